// The part of `TerrainEditorUICtrl` that chooses what to paint with, and tries out colours.

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/parts.h"
#include "engine/ui/text_input.h"
#include "engine/ui/toggle.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/tilemap/map_util.h"
#include "map/tilemap/tile_map.h"
#include "map/tilemap/tile_scene_object_renderer.h"
#include "tools/terrain_editor/palettes.h"
#include "tools/terrain_editor/terrain_editor_ui_ctrl.h"

using Editor = TerrainEditorUICtrl;
using Layout = EditoryLayoutType;

void Editor::DropDownSelectChange(DropDownSelectType type, const std::string& text) {
    const auto& layouts = TerrainEditorModel::editoryLayouts;
    switch (type) {
        case DropDownSelectType::Layout:
            if (const auto* found = std::ranges::find(layouts, text); found != std::end(layouts)) {
                // The index of the matching text is cast straight to the enum, so `editoryLayouts`
                // must list the names in the order of the enum values. An unknown text changes
                // nothing.
                ChooseLayout(static_cast<Layout>(found - layouts));
            }
            return;
        case DropDownSelectType::Object:
            if (layoutType == Layout::Purification)
                currentScriptableTile = purificationTile = MaskTile(panel->ChosenId());
            if (layoutType == Layout::SealLock) DistinguishSealLock(text);
            return;
        case DropDownSelectType::BrushStyle:
            brushStyle = text == TerrainEditorModel::brushStyleElements[0] ? BrushStyle::None : BrushStyle::BoxUp;
            return;
    }
}

void Editor::ChooseLayout(Layout layout) {
    constexpr int kOneCell[] = {1, 1};
    // Selecting an object may have enlarged the highlight to that object's area, so it goes back
    // to a single cell.
    MapUtil::Instance()->DrawGridHightLight(kOneCell);
    layoutType = layout;
    // This must come before the table below, which copies `purificationTile`.
    if (layout == Layout::Purification) purificationTile = MaskTile(panel->ChosenId());
    // The rows are indexed by the value of `layout`, so their order must match the enum. A row
    // holds the layer to paint on and the tile last chosen for it.
    const std::pair<Ref<TileMap>, Tile> tools[] = {{vegetationMap, GroundTile()},
                                                   {objectMap, objectTile},
                                                   {purificationMap, purificationTile},
                                                   {sealLockMap, editingSealLockTile}};
    std::tie(currentSelectTileMap, currentScriptableTile) = tools[static_cast<int>(layout)];

    const bool isSeal = layout == Layout::SealLock;
    // Sets the layer as well as the checkbox, so that the two agree even if something else hid or
    // showed the layer before.
    const auto show = [](Toggle& toggle, TileMap& layer, bool isShown) {
        toggle.SetChecked(isShown);
        layer.Object().SetActive(isShown);
    };
    show(*showTerrainToggle, *wallMap, true);
    show(*showVegetionToggle, *vegetationMap, true);
    show(*showObjectToggle, *objectMap, !isSeal);
    show(*showMaskToggle, *purificationMap, layout == Layout::Purification);
    show(*showSealLockToggle, *sealLockMap, isSeal);
    if (isSeal) DistinguishSealLock(std::to_string(panel->ChosenId()));
}

void Editor::EventSelectVegetationItem(TerrainEditorVegetation& item) {
    if (currentSelectVegetationItem) currentSelectVegetationItem->IsSelect(false);
    currentSelectVegetationItem = &item;
    currentSelectVegetationItemData = item.Data();
    // Selecting comes after deselecting the previous item, so clicking the same item twice leaves
    // it selected.
    item.IsSelect(true);
    currentScriptableTile = GroundTile();
}

void Editor::SelectObjectItem(DropDownSelectType, TerrainEditorSelectItem& item) {
    if (currentSelectObjectItem) currentSelectObjectItem->IsSelect(false);
    currentSelectObjectItem = &item;
    currentSelectObjectItemData = item.Data();
    item.IsSelect(true);
    // `objectTile` keeps the choice, so that `ChooseLayout` can bring it back after the designer
    // has worked on another layer.
    currentScriptableTile = objectTile = MapMgr::ObjectTile(item.Data()->id);
    MapUtil::Instance()->DrawGridHightLight(item.Data()->area);
}

void Editor::IsEditorToggleValueChange(bool isOn) {
    panel->DisableVegetationSelect();
    panel->DisableObjectSelect();
    // Switching off stops here and leaves the copy toggle alone. Since both handlers act on the
    // other toggle only when switched on, the two exclude each other without calling back and
    // forth.
    if (!isOn) return;
    if (layoutType == Layout::Vegetation) panel->EnableVegetationSelect();
    if (layoutType == Layout::Object) panel->EnableObjectSelect();
    isCopyToggle->SetChecked(false);
}

void Editor::IsCopyToggleValueChange(bool isOn) {
    if (isOn) isEditorToggle->SetChecked(false);
}

// --- trying out colours, without changing cells

void Editor::OnSealLockMultipleButtonClick() {
    const auto factor = ReadNumber<float>(sealLockInputFiled->Text());
    if (!factor) return ShowTipText("请输入 锁定树林要变更的倍数");
    for (const MapGridGameData& cell : mapDataList) {
        // `PieceAt` gives null where the seal is drawn by a `SealockItem` instead of a board
        // object, and such cells are skipped.
        MapObject* seal = cell.sealLockId >= 1 ? PieceAt(*sealLockRenderer, {cell.x, cell.y}) : nullptr;
        if (seal) seal->RefreshSealLockMat(TableDataMgr::GetSingleDeadLandData(cell.purificationLevel).get(), *factor);
    }
}

std::vector<MapObject*> Editor::TurfOfTypedId() {
    const auto id = ReadNumber<int>(vegetationInputFiled->Text());
    if (!id) ShowTipText("请输入 草皮ID");
    std::vector<MapObject*> found;
    for (const MapGridGameData& cell : mapDataList) {
        // An empty `id` equals no number, so without a valid input the list stays empty and the
        // callers change nothing.
        MapObject* turf = cell.hasVegetation == id ? PieceAt(*vegetationRenderer, {cell.x, cell.y}) : nullptr;
        if (turf) found.push_back(turf);
    }
    return found;
}

void Editor::OnChangeAllVegetationForTableDataMatButtonClick() {
    for (MapObject* turf : TurfOfTypedId()) turf->RefreshVegetationMat();
}

void Editor::OnChangeAllVegetationForNewMatButtonClick() {
    const auto hue = ReadNumber<int>(hueInputFiled->Text());
    const auto saturation = ReadNumber<float>(saturationInputFiled->Text());
    const auto brightness = ReadNumber<float>(brightnessInputFiled->Text());
    for (MapObject* turf : TurfOfTypedId()) {
        // Checked inside the loop so that this message appears only if some turf matched.
        // Otherwise it would replace the message about a missing ID. The check fails on the first
        // turf, before a material has changed.
        if (!hue || !saturation || !brightness) return ShowTipText("三个参数都不能为空  必须全部输入值");
        turf->RefreshVegetationMat(*hue, *saturation, *brightness);
    }
}
