#pragma once

#include <array>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "config/row.h"
#include "core/basics/point.h"
#include "engine/scene/component.h"
#include "map/land/terrain_editor_model.h"
#include "map/saves/map_data_cache.h"

class Button;
class DropDown;
class Label;
class MapObject;
class Picture;
class ScriptableTile;
class TerrainEditorContentEditorInterface;
class TerrainEditorSelectItem;
class TerrainEditorVegetation;
class TextInput;
class TileMap;
class TileSceneObjectRenderer;
class Toggle;

/// The controls of the terrain editor's window.
struct TerrainEditorControls {
    Ref<DropDown> editorSelectDropDown;
    Ref<TextInput> numberField, widthField, heightField;
    Ref<TextInput> hueInputFiled, saturationInputFiled, brightnessInputFiled, vegetationInputFiled, sealLockInputFiled;
    Ref<Button> loadButton, exitButton, previewButton, settingButton, settingExitButton, settingOKButton;
    Ref<Button> changeAllButton, backChangeAllButton, sealLockMultipleButton;
    Ref<Toggle> isEditorToggle, isCopyToggle;
    Ref<Toggle> showTerrainToggle, showVegetionToggle, showObjectToggle, showMaskToggle, showSealLockToggle;
    Ref<SceneObject> settingPanel, showTogglePanel, cursor;
    Ref<Label> tipText, mousePosText, terrainText, vegetationText, entityText, deadText, lockText;
    Ref<TerrainEditorContentEditorInterface> panel;

    BOOST_DESCRIBE_CLASS(TerrainEditorControls, (),
                         (editorSelectDropDown, numberField, widthField, heightField, hueInputFiled,
                          saturationInputFiled, brightnessInputFiled, vegetationInputFiled, sealLockInputFiled,
                          loadButton, exitButton, previewButton, settingButton, settingExitButton, settingOKButton,
                          changeAllButton, backChangeAllButton, sealLockMultipleButton, isEditorToggle, isCopyToggle,
                          showTerrainToggle, showVegetionToggle, showObjectToggle, showMaskToggle, showSealLockToggle,
                          settingPanel, showTogglePanel, cursor, tipText, mousePosText, terrainText, vegetationText,
                          entityText, deadText, lockText, panel),
                         (), ())
};

/// The editor's five layers, the same as those of the game's board.
struct TerrainEditorLayers {
    Ref<TileMap> wallMap, vegetationMap, objectMap, purificationMap, sealLockMap;
    Ref<TileSceneObjectRenderer> wallRenderer, vegetationRenderer, objectRenderer, purificationRenderer,
        sealLockRenderer;

    std::array<Ref<TileMap>, 5> AllLayers() const {
        return {wallMap, vegetationMap, objectMap, purificationMap, sealLockMap};
    }

    BOOST_DESCRIBE_CLASS(TerrainEditorLayers, (),
                         (wallMap, vegetationMap, objectMap, purificationMap, sealLockMap, wallRenderer,
                          vegetationRenderer, objectRenderer, purificationRenderer, sealLockRenderer),
                         (), ())
};

/// Shows a map's layout as the game draws it and lets designers try changes on every layer. Runs in its own scene,
/// "MapEditor", and saves nothing.
class TerrainEditorUICtrl : public Component, public TerrainEditorControls, public TerrainEditorLayers {
public:
    using Tile = std::shared_ptr<ScriptableTile>;

    static constexpr std::string_view Base_Camp = "Map_BaseCamp", ExpansionMapData = "Map_ExpansionData",
                                      ExpansionMapData_MS = "Map_ExpansionData_MS",
                                      PurificationName = "purificationTile";
    static constinit inline Ref<TerrainEditorUICtrl> Instance;

    /// Returns the picture with this name, or `sp` if there is none.
    static std::shared_ptr<Picture> GetSprite(std::string_view spriteName, std::shared_ptr<Picture> sp);
    static std::shared_ptr<Picture> GetSpriteByName(std::string_view name) { return GetSprite(name, nullptr); }
    static bool IsEditor();
    static bool IsCopy();

    // --- choosing, loading and leaving a layout (terrain_editor_ui_ctrl.cpp)
    void EditorSelectDropDownValueChange(int index);
    void OnLoadButtonClick();
    void OnExitButtonClick();
    void OnPreviewButtonClick();
    void OnSettingButtonClick();
    void OnSettingExitButtonClick();
    void OnSettingOKButtonClick();
    void SaveEdiotr() {}  ///< does nothing: edit the text files in scripts/maps instead
    void ShowTipText(std::string_view text);
    MapGridGameData& CellAt(Point cell);

    // --- what to paint with (terrain_editor_choices.cpp)
    void DropDownSelectChange(DropDownSelectType type, const std::string& text);
    void EventSelectVegetationItem(TerrainEditorVegetation& item);
    void SelectObjectItem(DropDownSelectType type, TerrainEditorSelectItem& item);
    void IsEditorToggleValueChange(bool isOn);
    void IsCopyToggleValueChange(bool isOn);
    void OnSealLockMultipleButtonClick();
    void OnChangeAllVegetationForTableDataMatButtonClick();
    void OnChangeAllVegetationForNewMatButtonClick();

    // --- painting with the mouse (terrain_editor_brush.cpp)
    void DragStart();
    void Drag();
    void DragEnd();

    void Created() override;
    void FirstStep() override;
    void Step(float seconds) override;

    std::vector<MapGridGameData> mapDataList;  ///< ordered column by column
    int mapWidth = 35, mapHeight = 35;
    RowPtr<VegetationData> currentSelectVegetationItemData;
    RowPtr<MapObjectData> currentSelectObjectItemData;

private:
    void BindControls();
    void ShowEditingControls(bool isEditing);
    void LoadEditor();
    void ExitEditor();
    void LoadData();
    void SaveAllLeveData();
    void Resize();
    /// Calls `step` after `seconds`, unless the designer has left the layout by then.
    void Later(float seconds, void (TerrainEditorUICtrl::*step)());

    // --- drawing the cells (terrain_editor_layers.cpp)
    void BindLayers();
    /// Makes all layers visible while `change` runs, because a hidden renderer ignores changes of its tile map.
    void WithAllLayersShown(const std::function<void()>& change);
    void LoadMapObject();
    void DrawCells();
    bool LoadObjectOf(const MapGridGameData& cell);
    void ShowLooks();
    void ShowDeadOrCured(const MapGridGameData& cell);
    void LinkFootprint(Point anchor, const MapObjectData& row);
    void RemoveObjectAt(Point cell);
    void OnVegetationRederTile(int x, int y, SceneObject* object);
    void OnPurificationRederTile(int x, int y, SceneObject* object);
    void OnSealLockRederTile(int x, int y, SceneObject* object);
    void DistinguishSealLock(const std::string& id);
    Tile MaskTile(int level);
    const Tile& GroundTile() const {
        return editorType == EditorType::MountainsSeas ? vegetationMSTile : vegetationTile;
    }
    static MapObject* PieceAt(const TileSceneObjectRenderer& layer, Point cell);

    void ChooseLayout(EditoryLayoutType layout);
    std::vector<MapObject*> TurfOfTypedId();

    Point CellUnderMouse() const;
    void FollowMouse();
    void WriteReadout(const MapGridGameData& cell);
    void GetRegion(Point cell);
    void GetRegion(Point cell, Point end);
    void BrushTile();
    /// Paints or erases one cell. Returns false if the remaining cells of the region must be skipped.
    bool BrushCell(Point cell, const Tile& tile);
    bool MayPlaceObject(Point anchor);
    void WriteCell(MapGridGameData& cell, const Tile& tile);
    void MoveStep(Point cell);
    void StepOfMapDataListClear(Point cell);
    void StepOfMapDataLoad(Point cell);

    EditorType editorType = EditorType::BaseCamp;
    EditoryLayoutType layoutType = EditoryLayoutType::Purification;
    BrushStyle brushStyle = BrushStyle::None;
    Tile wallTile, vegetationTile, vegetationMSTile, sealLockTile, editingSealLockTile, objectTile, purificationTile;
    std::map<int, Tile> maskTiles;
    Ref<TileMap> currentSelectTileMap;
    Tile currentScriptableTile;  ///< null to erase
    Ref<TerrainEditorVegetation> currentSelectVegetationItem;
    Ref<TerrainEditorSelectItem> currentSelectObjectItem;
    std::array<bool, 5> tileMapActiveSelfDict{};  ///< which layers were shown before the preview
    int keyDownCount = 0;
    int exits = 0;  ///< how many layouts the designer has closed; `Later` drops its step when this number changes

    std::vector<Point> region;
    Point lineGridPoint{-1, -1}, lastGridPoint{-1, -1}, startPoint{-1, -1}, copyPoint;
    bool isBoxUp = false;  ///< true while dragging a rectangle with the right button, which erases cells
    bool isChangePoint = false, clickIsRmove = true, isReadyCopy = false, isShowTip = false;

    BOOST_DESCRIBE_CLASS(TerrainEditorUICtrl, (Component, TerrainEditorControls, TerrainEditorLayers), (), (), ())
};
