/*
 * Runs the editor's window: it starts the services the scene needs, connects the controls, loads a
 * layout into `mapDataList`, and handles resizing, previewing and leaving. Loading goes from
 * `OnLoadButtonClick` through `LoadEditor` and `LoadData` to `Resize`, which clears the layers and
 * draws the cells after a delay. `mapDataList` is the shared state, and `mapWidth` and `mapHeight`
 * must agree with it, because `CellAt` computes positions from the height. Delayed steps are tied
 * to `exits`, so leaving a layout cancels those still waiting.
 */
#include "tools/terrain_editor/terrain_editor_ui_ctrl.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/basics/json_helper.h"
#include "core/resources/res_mgr.h"
#include "core/resources/table_data_event_mgr.h"
#include "core/text/l10n_mgr.h"
#include "core/time/real_time.h"
#include "core/time/timer.h"
#include "engine/base/debug.h"
#include "engine/base/json.h"
#include "engine/base/parts.h"
#include "engine/draw/picture.h"
#include "engine/input/keys.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/text_input.h"
#include "engine/ui/toggle.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/tilemap/map_util.h"
#include "map/tilemap/tile_map.h"
#include "map/tilemap/tile_scene_object_renderer.h"
#include "tools/terrain_editor/palettes.h"

using Editor = TerrainEditorUICtrl;

template class RegisterClass<Editor>;

namespace {
// The limit applies to sizes typed into the settings, not to those read from a layout.
constexpr int kLeastSide = 3;

/// Returns nullopt if the layout is missing or its cells do not match its size.
std::optional<MapDataCache> ReadLayout(std::string_view name) {
    const std::string resource = Format("maps/{0}", name);
    if (!HasResource(resource, typeid(TextFile))) return {};
    auto layout = FromJson<MapDataCache>(LoadResource<TextFile>(resource)->text);
    // The size is checked first, so that the product is computed from sensible sides. A layout of
    // 35x35 must have exactly 1225 cells.
    if (!layout.HasSoundSize() || std::ssize(layout.playerDataList) != layout.width * layout.height) return {};
    // The height matters as much as the width: with a height of 35, a cell (0,35) would get index
    // 35 in `CellAt` and overwrite (1,0).
    const auto isInside = [&](const auto& cell) {
        return cell && cell->x >= 0 && cell->x < layout.width && cell->y >= 0 && cell->y < layout.height;
    };
    if (!std::ranges::all_of(layout.playerDataList, isInside)) return {};
    return layout;
}

std::vector<MapGridGameData> EmptyCells(int width, int height) {
    std::vector<MapGridGameData> cells;
    // The columns must be the outer loop, because `CellAt` expects the cells of a column to lie
    // next to each other.
    for (int x = 0; x < width; ++x) {
        for (int y = 0; y < height; ++y) cells.push_back({.x = x, .y = y});
    }
    return cells;
}
}  // namespace

std::shared_ptr<Picture> Editor::GetSprite(std::string_view spriteName, std::shared_ptr<Picture> sp) {
    auto picture = UISpriteAtlasMgr::LoadSprite(spriteName, "");
    return picture ? picture : sp;
}

bool Editor::IsEditor() {
    // Needs `Instance`, which `Created` sets.
    return Instance->isEditorToggle->IsChecked();
}

bool Editor::IsCopy() {
    return Instance->isCopyToggle->IsChecked();
}

MapGridGameData& Editor::CellAt(Point cell) {
    // With a height of 35, the cell (2,3) has index 3 + 2 * 35 = 73. `at` throws for an index
    // outside the list, but a `y` beyond the height can land in the next column unnoticed, so
    // callers must pass cells inside the map.
    return mapDataList.at(static_cast<std::size_t>(cell.y + cell.x * mapHeight));
}

void Editor::Created() {
    JsonHelper::RuntimeInitialize();
    GlobalVariable::SetGameState(GameState::EventTemplate);
    TerrainEditorModel::SetIsRunMapEditor(true);
    Instance = this;
    ResMgr::Init();
    TableDataEventMgr::BindAllEvent();
    L10NMgr::Init();
}

void Editor::FirstStep() {
    // A provisional size for the time before a layout is chosen. `Resize` replaces it.
    wallMap->ResizeMap(30, 30, true);
    BindLayers();
    BindControls();
    ExitEditor();
    ShowTipText("来测试一下");
    CameraGestureMgr::Instance()->Init(5, {-60, -10, 120, 70});
    CameraGestureMgr::Instance()->MoveCameraInstant({6, 9, 0});
    RealTime::StartTime();
}

void Editor::BindControls() {
    panel->Event_BrushStyleChange.Add(this, &Editor::DropDownSelectChange);
    panel->Event_SelectObjectItem.Add(this, &Editor::SelectObjectItem);
    panel->Event_SelectVegetationItem.Add(this, &Editor::EventSelectVegetationItem);
    panel->Event_SaveEditor.Add(this, &Editor::SaveEdiotr);
    editorSelectDropDown->SetOptions(
        TerrainEditorModel::GetTerrainEditorDropDownOptionData(TerrainEditorModel::loadTemplateNames));
    editorSelectDropDown->changed.Add(this, &Editor::EditorSelectDropDownValueChange);
    isEditorToggle->changed.Add(this, &Editor::IsEditorToggleValueChange);
    isCopyToggle->changed.Add(this, &Editor::IsCopyToggleValueChange);

    const std::pair<Ref<Button>, void (Editor::*)()> buttons[] = {
        {loadButton, &Editor::OnLoadButtonClick},
        {exitButton, &Editor::OnExitButtonClick},
        {previewButton, &Editor::OnPreviewButtonClick},
        {settingButton, &Editor::OnSettingButtonClick},
        {settingExitButton, &Editor::OnSettingExitButtonClick},
        {settingOKButton, &Editor::OnSettingOKButtonClick},
        {changeAllButton, &Editor::OnChangeAllVegetationForNewMatButtonClick},
        {backChangeAllButton, &Editor::OnChangeAllVegetationForTableDataMatButtonClick},
        {sealLockMultipleButton, &Editor::OnSealLockMultipleButtonClick}};
    for (const auto& [button, handler] : buttons) button->clicked.Add(this, handler);

    const Ref<Toggle> shows[] = {showTerrainToggle, showVegetionToggle, showObjectToggle, showMaskToggle,
                                 showSealLockToggle};
    // Pairs toggles and layers by index, so `shows` must keep the order of `AllLayers`.
    for (std::size_t i = 0; i < std::size(shows); ++i) {
        shows[i]->changed.Add([layer = AllLayers()[i]](bool isOn) { layer->Object().SetActive(isOn); });
    }
}

void Editor::Step(float) {
    RealTime::StaticUpdate();
    if (Keys::WasPressed(Key('g')) && !TextInput::Focused()) {
        Debug::Log("全部按下了");
        // The count runs 1, 2, 3, 0, so every fourth press starts the check. Presses while typing
        // in a text field do not count.
        keyDownCount = (keyDownCount + 1) % 4;
        if (keyDownCount == 0) SaveAllLeveData();
    }
    FollowMouse();
}

/// Despite its name, saves nothing: only tries to read each level, and logs files with invalid JSON.
void Editor::SaveAllLeveData() {
    constexpr int kLevels = 200;
    // Each level has its own guard, so a file that cannot be parsed does not keep the later ones
    // from being read.
    for (int level = 0; level < kLevels; ++level) Guarded([&] { ReadLayout(std::to_string(level)); });
}

void Editor::Later(float seconds, void (Editor::*step)()) {
    // `before` keeps the value of `exits` at the time of scheduling. `OnExitButtonClick` raises
    // `exits`, so the comparison then fails and the step is dropped.
    Timer::AddDelayFunc(seconds, {this, [this, step, before = exits] {
                                      if (before == exits) (this->*step)();
                                  }});
}

void Editor::ShowTipText(std::string_view text) {
    isShowTip = true;
    tipText->SetText(text);
    // Stops the fade of an earlier message, which would otherwise go on fading this one and clear
    // its text too soon. The new message stays opaque for half a second and is gone after one
    // second.
    KillTweens(*tipText);
    tipText->SetColor({1, 1, 1, 1});
    TweenAlpha(*tipText, 0, 0.5f).SetDelay(0.5f).OnComplete([self = Ref<Editor>(this)] {
        self->isShowTip = false;
        self->tipText->SetText("");
    });
}

// --- choosing and loading a map

void Editor::ShowEditingControls(bool isEditing) {
    for (SceneObject* part : {&panel->Object(), &exitButton->Object(), &isEditorToggle->Object(),
                              &isCopyToggle->Object(), &settingButton->Object(), showTogglePanel.Get()}) {
        part->SetActive(isEditing);
    }
    isCopyToggle->SetChecked(false);
    isEditorToggle->SetChecked(false);
    settingPanel->SetActive(false);
}

void Editor::ExitEditor() {
    ShowEditingControls(false);
    editorSelectDropDown->Object().SetActive(true);
    loadButton->Object().SetActive(true);
    numberField->Object().SetActive(false);
    previewButton->Object().SetActive(false);
    // Leaves just the walls visible, as the background for choosing a map.
    for (const Ref<TileMap>& layer : AllLayers()) layer->Object().SetActive(layer == wallMap);
}

void Editor::EditorSelectDropDownValueChange(int index) {
    // Must come first, because it hides the number field, which is shown again below for levels.
    ExitEditor();
    // The index is cast directly, so the options must be in the order of `EditorType`.
    editorType = static_cast<EditorType>(index);
    numberField->Object().SetActive(editorType == EditorType::Level);
    numberField->placeholder->SetText("输入关卡数");
}

void Editor::OnLoadButtonClick() {
    constexpr std::size_t kDigitsOfFestivalLevel = 5;
    const std::string& number = numberField->Text();
    const bool isLevel = editorType == EditorType::Level;
    if (isLevel && !ReadNumber<int>(number)) return;
    // Counts characters, not the value: "1234" is an ordinary level, while "12345" is a festival
    // level.
    const bool isFestival = isLevel && number.size() >= kDigitsOfFestivalLevel;
    GlobalVariable::SetGameState(isFestival ? GameState::EventTemplate : GameState::MainSceneMode);

    // Log line and title for each `EditorType`.
    constexpr std::pair<std::string_view, std::string_view> kWords[] = {
        {"加载大本营地形!!!", "正在編輯\n大本營"},
        {"加载第{0}关地形", "第{0}关"},
        {"加載或創建资料片{0}的地形", "编辑资料片:\n{0}"},
        {"加載或創建山海经{0}的地形", "编辑资料片:\n{0}"}};
    const auto& [line, title] = kWords[static_cast<int>(editorType)];
    Debug::LogFormat(line, number);
    panel->Object().SetActive(true);
    panel->InitData(Format(title, number));
    // Must follow `InitData`, because `ChooseLayout` asks the panel for the chosen ID.
    LoadEditor();
}

void Editor::LoadEditor() {
    for (SceneObject* part : {&editorSelectDropDown->Object(), &numberField->Object(), &loadButton->Object()})
        part->SetActive(false);
    ShowEditingControls(true);
    previewButton->Object().SetActive(true);
    ChooseLayout(EditoryLayoutType::Purification);
    brushStyle = BrushStyle::None;
    // Undoes the hiding done by `ChooseLayout`, so that the layers are visible while loading.
    // `ShowLooks` later hides the seals again.
    for (const Ref<TileMap>& layer : AllLayers()) layer->Object().SetActive(true);
    Debug::Log("读取地图数据");
    LoadData();
}

void Editor::LoadData() {
    // Indexed by `editorType`, so the order must match the enum.
    const std::string_view names[] = {Base_Camp, numberField->Text(), ExpansionMapData, ExpansionMapData_MS};
    const auto layout = ReadLayout(names[static_cast<int>(editorType)]);
    // Without a usable layout the current size is kept, and the designer starts with an empty map
    // of that size.
    if (layout) {
        mapWidth = layout->width;
        mapHeight = layout->height;
    } else {
        Debug::Log("不存在這個关卡");
    }
    // Starting from empty cells gives each position a record, even if the layout lists one cell
    // twice and leaves out another. In that case the later record wins. The size must be set
    // before, since `CellAt` uses `mapHeight`.
    mapDataList = EmptyCells(mapWidth, mapHeight);
    if (layout) {
        for (const auto& cell : layout->playerDataList) CellAt({cell->x, cell->y}) = *cell;
    }
    wallMap->Object().SetActive(editorType != EditorType::MountainsSeas);
    Resize();
}

void Editor::Resize() {
    // Clear all layers before loading, or the objects that are still there would be logged as duplicates.
    WithAllLayersShown([this] {
        for (const Ref<TileMap>& layer : AllLayers()) {
            layer->CompleteReset();
            layer->ResizeMap(mapWidth, mapHeight, true);
        }
    });
    MapUtil::Instance()->DrawMapGridLine(mapWidth, mapHeight);
    // The cells are drawn from `mapDataList` half a second later, so the list must be complete
    // before `Resize` is called.
    Later(0.5f, &Editor::LoadMapObject);
}

void Editor::OnExitButtonClick() {
    // Cancels drawing steps that are still waiting, which would otherwise run on a layout that has
    // been closed.
    ++exits;
    for (const Ref<TileMap>& layer : AllLayers()) {
        // The layer must be visible before the reset, because a hidden renderer ignores changes of
        // its tile map. `ExitEditor` hides the layers again at the end.
        layer->Object().SetActive(true);
        layer->CompleteReset();
    }
    mapDataList.clear();
    currentSelectTileMap = nullptr;
    isReadyCopy = false;
    editorSelectDropDown->SetValue(0);
    editorType = EditorType::BaseCamp;
    ExitEditor();
}

// --- size and preview

void Editor::OnSettingButtonClick() {
    settingPanel->SetActive(true);
    widthField->SetText(std::to_string(mapWidth));
    heightField->SetText(std::to_string(mapHeight));
}

void Editor::OnSettingExitButtonClick() {
    settingPanel->SetActive(false);
}

void Editor::OnSettingOKButtonClick() {
    // Empty or unreadable input becomes 0, which the check below rejects as too small.
    const int width = ReadNumber<int>(widthField->Text()).value_or(0),
              height = ReadNumber<int>(heightField->Text()).value_or(0);
    if (std::min(width, height) < kLeastSide || std::max(width, height) > MapDataCache::kLongestSide) {
        return ShowTipText("请输入正确的尺寸！！！");
    }
    mapWidth = width;
    mapHeight = height;
    // The new size must already be stored, since `CellAt` places the old cells by the new height.
    // Going from 35x35 to 20x40, the cell (19,34) moves to index 34 + 19 * 40 = 794, while (20,0)
    // is dropped. Added cells stay empty.
    for (const MapGridGameData& old : std::exchange(mapDataList, EmptyCells(width, height))) {
        if (old.x < width && old.y < height) CellAt({old.x, old.y}) = old;
    }
    isReadyCopy = false;
    settingPanel->SetActive(false);
    Resize();
}

void Editor::OnPreviewButtonClick() {
    // The panel's visibility tells which way to switch: it is visible while editing and hidden
    // during the preview. It must be read before the next line changes it.
    const bool begins = panel->Object().IsActive();
    ShowEditingControls(!begins);
    const auto layers = AllLayers();
    // Runs only when the preview begins. It stores each layer's visibility before showing the
    // layer, but leaves the walls as they are, since `MountainsSeas` maps hide them.
    for (std::size_t i = 0; begins && i < layers.size(); ++i) {
        tileMapActiveSelfDict[i] = layers[i]->Object().IsActive();
        if (layers[i] != wallMap) layers[i]->Object().SetActive(true);
    }
    // The preview removes the masks with their level numbers and draws the seals with
    // `sealLockTile`. Ending it puts the editing tiles back.
    for (const MapGridGameData& cell : mapDataList) {
        if (cell.purificationLevel != 0)
            purificationMap->SetTileAt(cell.x, cell.y, begins ? nullptr : MaskTile(cell.purificationLevel), false);
        if (cell.sealLockId >= kFirstSeal)
            sealLockMap->SetTileAt(cell.x, cell.y, begins ? sealLockTile : editingSealLockTile, false);
    }
    if (begins) return MapUtil::Instance()->DisableDraw();
    MapUtil::Instance()->EnableDraw();
    // Restoring the visibility must come after the tiles are swapped back, because layers hidden
    // earlier would miss the change.
    for (std::size_t i = 0; i < layers.size(); ++i) layers[i]->Object().SetActive(tileMapActiveSelfDict[i]);
}
