#pragma once

#include <string_view>
#include <vector>

#include "config/row.h"

struct MapObjectData;

/// Returns the objects whose id or working names contain the text, in the table's order. With `alsoByShownName`, also
/// searches the names that players see.
std::vector<RowPtr<MapObjectData>> FindObjectRows(std::string_view text, bool alsoByShownName);
