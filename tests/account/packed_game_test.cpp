/*
 * Checks that packs written from a changed copy of the content take the place of the built-in
 * files. The test edits a text, a picture's scale, an object and a map, packs the copy, and
 * reinitializes the loaders so that they look into the packs. The loops after that load assets
 * that were not edited, because a pack that loses one would otherwise go unnoticed.
 */
#include <gtest/gtest.h>

#include "account/update/pack_writer.h"
#include "assets/sound/sound_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/assets/template.h"
#include "engine/draw/picture.h"
#include "map/board_scene.h"

namespace fs = std::filesystem;

namespace {

constexpr int kCrystal = 10101;

// Changes only the first occurrence. If the old text is missing, find gives npos and
// string::replace throws, so the test can't go on with unchanged content.
void Replace(const std::string& file, std::string_view old, std::string_view with) {
    std::string text = ReadFile(file);
    WriteFile(file, text.replace(text.find(old), old.size(), with));
}

/// Packs the content with a few changes. The game must show them and still find all other assets.
TEST(PackedGame, UsesTheContentOfAnUpdate) {
    BoardScene scene;
    // Measured before the packs exist, since the expected width is twice this one.
    const Vec2 oldSize = UISpriteAtlasMgr::LoadSprite(TextOf(kCrystal), "")->Size();
    const std::string content = Folders::persistent + "/content";
    fs::copy(Folders::content, content, fs::copy_options::recursive);
    Replace(content + "/texts/land.json", "总灵力", "新的灵力");
    Replace(content + "/looks.json", R"("10101": {)", R"("10101": {"scale": 2, )");
    Replace(content + "/objects/GridObject.json", R"({"name": "hitPosition"})",
            R"({"name": "hitPosition"}, {"name": "news"})");
    // Map 1 gets the content of map 2, so two loaded files can be compared without a fixed text.
    fs::copy(content + "/maps/2.json", content + "/maps/1.json", fs::copy_options::overwrite_existing);
    PackWriter::Write(content, Folders::persistent + "/AssetPack");

    ResMgr::noLocalHotAssets = false;  // lets the game use downloaded packs, as after an update
    ResMgr::ReInit();
    UISpriteAtlasMgr::ReloadSpriteAtlasIni();
    TableDataMgr::UnloadAllData();
    L10NMgr::ReInit();
    EXPECT_EQ(L10NMgr::GetText(22700006), "新的灵力");
    EXPECT_TRUE(ResMgr::Load<Template>(TextOf(kCrystal))->Root().Child("news"));
    EXPECT_NEAR(UISpriteAtlasMgr::LoadSprite(TextOf(kCrystal), "")->Size().x, oldSize.x * 2, 2);
    EXPECT_EQ(ResMgr::Load<TextFile>("1")->text, ResMgr::Load<TextFile>("2")->text);

    for (const auto& row : TableDataMgr::GetAllMapObjectDatas()) {
        EXPECT_TRUE(ResMgr::Load<Template>(TextOf(row->id))) << row->id;
    }
    for (const fs::path file : ListFiles(content + "/pictures", "*.svg", true)) {
        EXPECT_TRUE(UISpriteAtlasMgr::LoadSprite(file.stem().string(), "")) << file;
    }
    for (const fs::path file : ListFiles(content + "/effects", "*.json")) {
        EXPECT_TRUE(ResMgr::Load<Template>(file.stem().string())) << file;
    }
    EXPECT_TRUE(SoundMgr::GetClip("sfx_merge"));
    scene.Load(TestMap::Named("Map_BaseCamp"));
    scene.Run(5);
}

}  // namespace
