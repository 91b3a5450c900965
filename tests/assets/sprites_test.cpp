/*
 * Tests which picture a sprite name leads to when an update pack lies over the built-in files, and
 * how images in a layout pick up the new pictures. The fixture fills a PackFolder with loose
 * files, an index and one pack before it starts ResMgr. The pictures differ only in width, so a
 * test reads the width to learn which source won.
 */
#include <gtest/gtest.h>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "assets/sprites/ui_sprite_loader.h"
#include "core/app/running_game.h"
#include "core/pack_folder.h"
#include "engine/base/clock.h"
#include "engine/draw/picture.h"
#include "engine/scene/frame.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"

namespace {

std::string Svg(int width) {
    return "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"" + std::to_string(width) +
           "\" height=\"4\"><rect width=\"9\" height=\"4\" fill=\"#ffffff\"/></svg>";
}

/// The width of a picture tells its origin: 1 if it is built in, 2 if it came with the first update, 3 with the second.
class Sprites : public testing::Test {
protected:
    // The built-in Shop atlas lists "both" and "old", the one in the pack lists "both" and "new",
    // and "alone" is in neither. All files and the index are in place before ResMgr::Init runs.
    void SetUp() override {
        for (const char* name : {"both", "old", "alone"}) device.Add(std::string(name) + ".svg", Svg(1));
        device.Add("Shop.json", R"({"UISpriteAtlas": {"spriteList": ["both", "old"]}})");
        // "lost" is assigned to Shop, but neither Shop atlas lists it and it has no picture, so
        // looking it up must give nothing.
        device.Add("spriteAtlasIni.json", R"({"both": ["Shop", "Map"], "lost": ["Shop"]})");
        AddUpdate(2);
        device.AddManifest("{}");
        device.AddIndex("Shop|Shop.json|shop");
        ResMgr::Init();
    }
    void AddUpdate(int width) {
        device.AddPack("shop", {{"Shop.json", R"({"UISpriteAtlas": {"spriteList": ["both", "new"]}})"},
                                {"both.svg", Svg(width)},
                                {"new.svg", Svg(width)}});
    }
    // A sprite that isn't found counts as width 0, so misses fit into the same table as hits.
    static float WidthOf(std::string_view sprite, std::string_view atlas) {
        const auto found = UISpriteAtlasMgr::LoadSprite(sprite, atlas);
        return found ? found->Size().x : 0;
    }
    PackFolder device;
};

}  // namespace

TEST_F(Sprites, OfAnUpdateReplaceBuiltInOnes) {
    const std::tuple<const char*, const char*, float> cases[] = {
        {"both", "Shop", 2}, {"new", "Shop", 2},   {"old", "Shop", 1}, {"both", "", 2}, {"alone", "", 1},
        {"alone", "Map", 1}, {"alone", "Shop", 0}, {"lost", "", 0},    {"none", "", 0}};
    for (const auto& [sprite, atlas, width] : cases)
        EXPECT_EQ(WidthOf(sprite, atlas), width) << sprite << " in " << atlas;

    // This pointer is held across the reload to show that the old picture outlives it.
    const auto shown = UISpriteAtlasMgr::LoadSprite("both", "");
    AddUpdate(3);
    // A new pack alone changes nothing: width 2 stays until the atlas ini is reloaded.
    EXPECT_EQ(WidthOf("both", ""), 2);
    UISpriteAtlasMgr::ReloadSpriteAtlasIni();
    EXPECT_EQ(WidthOf("both", ""), 3);
    EXPECT_EQ(shown->Size().x, 2) << "a sprite that is still shown keeps its size";
}

TEST_F(Sprites, AreRenewedInLayoutsAfterTheUpdate) {
    SceneObject& object = SceneObject::Create("window");
    auto& image = SceneObject::Create("icon", &object).Add<Image>();
    auto& other = SceneObject::Create("other", &object).Add<Image>();
    image.SetPicture(LoadResource<Picture>("both"));
    other.SetPicture(LoadResource<Picture>("old"));
    // The inactive image shows "old", which the pack does not contain, so it must keep its
    // built-in picture.
    other.Object().SetActive(false);
    object.Add<UISpriteLoader>();
    EXPECT_EQ(image.GetPicture()->Size().x, 1);
    RunningGame::Event_GameResReady();
    EXPECT_EQ(image.GetPicture()->Size().x, 2);
    EXPECT_EQ(other.GetPicture()->Size().x, 1);
}
