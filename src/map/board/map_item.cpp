#include "map/board/map_item.h"

#include <algorithm>

#include "map/board/map_grid.h"

bool MapItem::IsPurified() const {
    return !staticMapGridList.empty() && std::ranges::all_of(staticMapGridList, [](const auto& cell) {
        return cell->Status() == MapGridState::UnlockAndCured;
    });
}
