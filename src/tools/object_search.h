#pragma once

#include <string_view>
#include <vector>

#include "config/row.h"

struct MapObjectData;

/// The objects whose id or working names contain the text, in the table's order; on request also by the name that
/// players read.
std::vector<RowPtr<MapObjectData>> FindObjectRows(std::string_view text, bool alsoByShownName);
