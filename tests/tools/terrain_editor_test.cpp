/*
 * Operates the map editor as a user would, with presses, strokes, drop-downs and text fields, and
 * checks the cells, tiles and pictures that result. Most helpers translate a cell into a screen
 * position and spread the input over several frames. Tests load a map first, then choose a layer
 * and a palette row, and then paint, because a stroke acts on the current choice.
 */
#include <gmock/gmock.h>

#include "config/rows/map_rows.h"
#include "engine/draw/camera.h"
#include "engine/input/simulate.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/text_input.h"
#include "engine/ui/toggle.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/tilemap/tile_map.h"
#include "map/tilemap/tile_scene_object_renderer.h"
#include "tools/terrain_editor/palettes.h"
#include "tools/terrain_editor/terrain_editor_ui_ctrl.h"
#include "tools/tool_scene.h"

namespace {
using Layout = EditoryLayoutType;

struct TerrainEditor : ToolScene {
    TerrainEditor() { Open("MapEditor"); }
    static TerrainEditorUICtrl& Editor() { return *TerrainEditorUICtrl::Instance; }
    static TerrainEditorContentEditorInterface& Panel() { return *Editor().panel; }

    static void Load() {
        // Loading goes on over several frames, so the cells may be read only after these have
        // passed.
        Press(*Editor().loadButton);
        Frames(18);
    }
    /// Loads a level that has no file, which gives an empty grid to paint on.
    static void LoadMissingLevel() {
        Editor().editorSelectDropDown->SetValue(static_cast<int>(EditorType::Level));
        Editor().numberField->SetText("007");
        Load();
        Editor().isEditorToggle->SetChecked(true);
    }
    static void Choose(Layout layout) { Panel().layoutSelectDropDown->SetValue(static_cast<int>(layout)); }
    static void ChooseFirstRow(const SceneObject& palette) {
        // Gives the palette time to build its rows after a new layer or search.
        Frames(2);
        Press(*palette.GetBelow<PaletteRow>()->button);
    }
    static Vec2 Over(Point cell) {
        // Raises the position of the cell to its middle, so that a press does not land on the
        // border between cells.
        const Vec3 middle = Editor().vegetationMap->Coordinate2WorldPosition(cell) + Vec3(0, 0.75f);
        return CameraGestureMgr::Instance()->gameCamera->WorldToScreen(middle).XY();
    }
    // Leaves a frame between the steps, so that the editor sees press, move and release one after
    // the other. Equal cells make it a click.
    static void Stroke(Point from, Point to) {
        Simulated::Press(Over(from));
        Frames(1);
        Simulated::Move(Over(to));
        Frames(1);
        Simulated::Release();
        Frames(2);
    }
    static void Click(Point cell) { Stroke(cell, cell); }
    static void RightClick(Point cell) {
        // The key carries no position, so the pointer has to be there first.
        Simulated::Move(Over(cell));
        Simulated::PressKey(Key::RightMouseButton);
        Frames(1);
        Simulated::ReleaseKey(Key::RightMouseButton);
        Frames(1);
    }
    // Fills the box between two corners, which may be given in any order: {7, 5} and {5, 2} span 3
    // x 4 cells. The brush goes back to `None`, so later strokes affect single cells.
    static void PaintGround(Point from, Point to) {
        Choose(Layout::Vegetation);
        ChooseFirstRow(*Panel().vegetationPalette);
        Panel().brushStyleDropDown->SetValue(static_cast<int>(BrushStyle::BoxUp));
        Stroke(from, to);
        Panel().brushStyleDropDown->SetValue(static_cast<int>(BrushStyle::None));
    }
    static long CountGround() { return std::ranges::count(Editor().mapDataList, 1, &MapGridGameData::hasTerrain); }
};

TEST_F(TerrainEditor, DrawsTheHomeMapAndPreviewsIt) {
    Load();
    Picture("editor");
    const auto sealed =
        std::ranges::find_if(Editor().mapDataList, [](const auto& cell) { return cell.sealLockId > 99; });
    ASSERT_NE(sealed, Editor().mapDataList.end());
    for (const MapGridGameData& cell : Editor().mapDataList) {
        EXPECT_TRUE(cell.entityId == 0 || Editor().objectRenderer->GetTileSceneObject(cell.x, cell.y));
    }
    // Remembers the tile shown while editing. The preview must show another one, and leaving it
    // must bring this one back.
    const auto editing = Editor().sealLockMap->GetTileAt(sealed->x, sealed->y);

    Press(*Editor().previewButton);
    Picture("editor_preview");
    EXPECT_NE(Editor().sealLockMap->GetTileAt(sealed->x, sealed->y), editing);
    Press(*Editor().previewButton);
    EXPECT_EQ(Editor().sealLockMap->GetTileAt(sealed->x, sealed->y), editing);
    EXPECT_FALSE(Editor().sealLockMap->Object().IsActive());

    Press(*Editor().exitButton);
    Editor().editorSelectDropDown->SetValue(static_cast<int>(EditorType::MountainsSeas));
    Load();
    EXPECT_GT(CountGround(), 0);
}

TEST_F(TerrainEditor, PaintsEachLayerAndErases) {
    LoadMissingLevel();
    PaintGround({7, 5}, {5, 2});
    EXPECT_EQ(CountGround(), 12);

    Choose(Layout::Object);
    const auto& rows = Panel().selectDataList.Items();
    const int big =
        (*std::ranges::find_if(rows, [](const auto& row) { return row->area[0] == 2 && row->area[1] == 2; }))->id;
    // Narrows the palette to this id, so that its first row is the 2 x 2 object.
    Panel().searchInputField->SetText(std::to_string(big));
    Press(*Panel().searchButton);
    ChooseFirstRow(*Panel().objectPalette);
    // An object reaches right and up from its anchor. From {7, 5} it would need column 8 and row
    // 6, but the ground ends at column 7 and row 5.
    Click({7, 5});
    EXPECT_EQ(Editor().CellAt({7, 5}).entityId, 0) << "part of the object would lie outside the ground";
    // Placing must happen once per cell. A second attempt on {6, 3} would meet the object just
    // placed and show the tip.
    Simulated::Press(Over({6, 3}));
    Frames(1);
    Simulated::Move(Over({6, 3}) + Vec2(25, 0));  // moves, but stays on the first cell
    Frames(1);
    Simulated::Release();
    Frames(2);
    EXPECT_NE(Editor().tipText->Text(), "必须先移除物件 才可以继续放置物件");
    // From {5, 2} the object would cover {6, 3}, which is taken, so it is refused with the tip.
    Click({5, 2});
    EXPECT_EQ(Editor().CellAt({6, 3}).entityId, big);
    EXPECT_EQ(Editor().tipText->Text(), "必须先移除物件 才可以继续放置物件");
    Picture("editor_painting");
    Editor().isCopyToggle->SetChecked(true);
    // In this mode the first click picks a cell and the second moves it. Cell {7, 3} belongs to
    // the object but is not its anchor. The two clicks after the check move the cell back.
    Click({7, 3});
    Click({9, 4});
    EXPECT_EQ(Editor().CellAt({6, 3}).entityId, big) << "the object only overlaps the moved cell, so it stays";
    Click({9, 4});
    Click({7, 3});
    Editor().isEditorToggle->SetChecked(true);
    RightClick({7, 4});
    EXPECT_EQ(Editor().CellAt({6, 3}).entityId, 0) << "erasing any of its cells removes the object";

    Choose(Layout::Purification);
    Click({5, 5});
    // There is no ground at {8, 5}, so nothing may be painted there.
    Click({8, 5});
    EXPECT_EQ(Editor().CellAt({5, 5}).purificationLevel, Panel().ChosenId());
    EXPECT_EQ(Editor().CellAt({8, 5}).purificationLevel, 0);
    Choose(Layout::SealLock);
    Click({5, 5});
    EXPECT_EQ(Editor().CellAt({5, 5}).sealLockId, Panel().ChosenId());

    Editor().isCopyToggle->SetChecked(true);
    Click({5, 5});
    // Moves the ground together with its purification and seal lock, and leaves the old cell
    // empty.
    Click({9, 5});
    EXPECT_EQ(Editor().CellAt({5, 5}).hasTerrain, 0);
    EXPECT_NE(Editor().CellAt({9, 5}).purificationLevel, 0);
    EXPECT_TRUE(Editor().purificationRenderer->GetTileSceneObject(9, 5)) << "its layer was hidden";
    EXPECT_TRUE(Editor().sealLockRenderer->GetTileSceneObject(9, 5));

    Editor().isEditorToggle->SetChecked(true);
    Choose(Layout::Vegetation);
    // Nothing lies on this cell, so erasing it must not change the count.
    RightClick({9, 7});
    RightClick({9, 5});
    // Moving cells kept all 12 of them, and erasing {9, 5} takes one away, along with its seal
    // lock.
    EXPECT_EQ(CountGround(), 11);
    EXPECT_EQ(Editor().CellAt({9, 5}).sealLockId, 0);
}

TEST_F(TerrainEditor, ASmallerSizeKeepsTheCellsThatFit) {
    LoadMissingLevel();
    PaintGround({7, 5}, {5, 2});
    Choose(Layout::SealLock);
    Click({5, 5});
    Choose(Layout::Vegetation);
    // The widths "2" and "x" leave all 12 cells of ground. Width 6 keeps columns 0 to 5, and of
    // the painted columns 5 to 7 just the first remains, with its 4 rows. Growing to 20 does not
    // bring the others back.
    for (const auto& [width, ground] : {std::pair{"2", 12}, {"x", 12}, {"6", 4}, {"20", 4}}) {
        Editor().OnSettingButtonClick();
        Editor().widthField->SetText(width);
        Press(*Editor().settingOKButton);
        Frames(18);
        EXPECT_EQ(CountGround(), ground) << width;
    }
    Choose(Layout::SealLock);
    // Cell {5, 5} lies in the column that fits, so its lock must outlast each change of size.
    EXPECT_TRUE(Editor().sealLockRenderer->GetTileSceneObject(5, 5)) << "a hidden layer keeps its pictures too";
}
}  // namespace
