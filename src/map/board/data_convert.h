#pragma once

#include "map/board/board_reports.h"
#include "map/board/record_conversions.h"

/// Turns board objects into what the server and the local stores keep, and tells the server how the board changed.
class DataConvert : public RecordConversions, public BoardReports {};
