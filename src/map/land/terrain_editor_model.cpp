/*
 * Supplies the texts of the map editor's drop-down lists, mostly from the game's tables. Ids
 * become strings through `IdsOf`, and object descriptions come from `L10NMgr`. Vegetation rows and
 * both id lists are read once, on the first call, so the tables must be loaded by then.
 */
#include "map/land/terrain_editor_model.h"

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"

constinit bool TerrainEditorModel::isRunMapEditor = false;

template <class Row>
static TerrainEditorModel::Options IdsOf(const Rows<Row>& rows) {
    TerrainEditorModel::Options ids;
    for (const auto& row : rows) ids.push_back(std::to_string(row->id));
    return ids;
}

const std::vector<RowPtr<VegetationData>>& TerrainEditorModel::AllVegetationElements() {
    static const std::vector<RowPtr<VegetationData>> allVegetationElements = TableDataMgr::GetAllVegetationDatas();
    return allVegetationElements;
}

const std::vector<RowPtr<MapObjectData>>& TerrainEditorModel::AllOjbectElements() {
    static std::vector<RowPtr<MapObjectData>> allObjectElements;
    // The next call replaces the content, so callers must not keep iterators or references to its
    // elements.
    return allObjectElements = TableDataMgr::GetAllMapObjectDatas();
}

const TerrainEditorModel::Options& TerrainEditorModel::PurificationElements() {
    static const Options purificationElements = IdsOf(TableDataMgr::GetAllDeadLandDatas());
    return purificationElements;
}

const TerrainEditorModel::Options& TerrainEditorModel::SealLockElements() {
    static const Options sealLockElements = IdsOf(TableDataMgr::GetAllMapUnlockDatas());
    return sealLockElements;
}

TerrainEditorModel::Options TerrainEditorModel::GetTerrainEditorDropDownOptionData(
    std::span<const std::string_view> texts) {
    return {texts.begin(), texts.end()};
}

TerrainEditorModel::Options TerrainEditorModel::GetObjectElementsDropDownOptionData(int index) {
    Options options;
    for (const auto& row : AllOjbectElements()) {
        // Positions in the result differ from those in the table: with groups 1, 2, 1 and `index`
        // 1, the second option belongs to the third row.
        if (row->illustration == index) options.push_back(L10NMgr::GetText(row->describe));
    }
    return options;
}
