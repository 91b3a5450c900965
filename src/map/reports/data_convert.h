#pragma once

#include "map/reports/board_reports.h"
#include "map/reports/record_conversions.h"
#include "map/reports/shop_reports.h"

/// Converts board objects for the server and the local databases, and reports changes of the board to the server.
class DataConvert : public RecordConversions, public BoardReports, public ShopReports {};
