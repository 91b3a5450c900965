/*
 * Filters the table of board objects by plain substring, respecting upper and lower case, and
 * keeps the table's order.
 */
#include "tools/object_search.h"

#include "config/rows/map_rows.h"
#include "core/text/l10n_mgr.h"
#include "map/land/terrain_editor_model.h"

std::vector<RowPtr<MapObjectData>> FindObjectRows(std::string_view text, bool alsoByShownName) {
    const auto isIn = [&](std::string_view name) { return name.find(text) != std::string_view::npos; };
    std::vector<RowPtr<MapObjectData>> found;
    for (const auto& row : TerrainEditorModel::AllOjbectElements()) {
        // The id is compared as digits, so "12" finds 3120 too.
        if (isIn(std::to_string(row->id)) || isIn(row->currentName) || isIn(row->standbyName) ||
            (alsoByShownName && isIn(L10NMgr::GetText(row->name)))) {
            found.push_back(row);
        }
    }
    return found;
}
