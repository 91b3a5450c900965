#pragma once

#include "map/reports/board_reports.h"
#include "map/reports/record_conversions.h"
#include "map/reports/shop_reports.h"

/// Turns board objects into what the server and the local stores keep, and tells the server how the board changed.
class DataConvert : public RecordConversions, public BoardReports, public ShopReports {};
