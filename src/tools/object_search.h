#pragma once

#include <string_view>
#include <vector>

#include "config/row.h"

struct MapObjectData;

/// Returns the objects whose id or internal names contain the text. With `alsoByShownName`, also searches the names
/// that players see.
std::vector<RowPtr<MapObjectData>> FindObjectRows(std::string_view text, bool alsoByShownName);
