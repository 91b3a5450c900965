/*
 * Checks where ResMgr finds an asset by name: in a downloaded pack listed in an index, or else
 * among the built-in resources. Each test writes packs, indexes and resources to a PackFolder and
 * then calls Init, and ReInit after the files have changed. Assets and packs stay cached between
 * loads, so several tests compare pointers to tell a cached object from a newly loaded one. The
 * last tests cover sprites and templates, which build on the same loading.
 */
#include "core/resources/res_mgr.h"

#include <gmock/gmock.h>

#include <thread>

#include "assets/sprites/s_sprite.h"
#include "core/pack_folder.h"
#include "engine/assets/pack.h"
#include "engine/assets/template.h"
#include "engine/draw/sprite.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "map/board_scene.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// The helpers turn an asset into its text, and into "none" if it is null or of another type, so
// that a failed load can be compared like any other result.
class AssetsByName : public testing::Test {
protected:
    PackFolder device;

    static std::string Text(const AssetPtr& asset) {
        const auto text = std::dynamic_pointer_cast<TextFile>(asset);
        return text ? text->text : "none";
    }
    static std::string Load(std::string_view name) { return Text(ResMgr::Load<TextFile>(name)); }
};

}  // namespace

TEST_F(AssetsByName, ComeFromTheIndexedPackOrElseAreBuiltIn) {
    device.AddManifest("{}");
    device.AddPack("shop", {{"offers.txt", "packed"}, {"offers/june.txt", "packed june"}});
    // A line holds a name, a file and a pack. The last four lines are bad on purpose: a pack
    // outside the folder, a line without a pack, an empty line, and a file that the pack does not
    // contain. None of them may spoil the good line.
    device.AddIndex("offers|offers.txt|shop\r\nlost|lost.txt|../outside\r\nhalf|half.txt\r\n\r\nnever|never.txt|shop");
    // Here a line holds a name and a folder. It decides which of the two files named twice is
    // taken, while plain is found in its folder although the entry names none.
    device.Add("resIni.txt", "twice|second\nplain|\n");
    device.Add("offers.txt", "built-in");
    device.Add("first/twice.txt", "first");
    device.Add("second/twice.txt", "second");
    device.Add("texts/plain.txt", "plain");
    ResMgr::Init();
    // The name offers/june is in no index. It is found because offers leads to the pack shop,
    // which also holds a file of that longer name.
    const std::pair<const char*, const char*> cases[] = {
        {"offers", "packed"}, {"offers/june", "packed june"}, {"twice", "second"},
        {"plain", "plain"},   {"texts/plain", "plain"},
    };
    for (const auto& [name, text] : cases) EXPECT_EQ(Load(name), text) << name;
    EXPECT_EQ(ResMgr::Load<TextFile>("offers"), ResMgr::Load<TextFile>("offers"));
    EXPECT_EQ(Text(ResMgr::LoadResourcesOnly<TextFile>("offers")), "built-in");
    // This call does not fall back on the built-in file, and as the next check shows, it logs
    // nothing either.
    EXPECT_EQ(Text(ResMgr::LoadAssetPackOnly<TextFile>("plain")), "none");
    EXPECT_THAT(device.errors, IsEmpty());
    // Each of these names fails and logs exactly one error, even the empty one.
    for (const char* name : {"lost", "half", "never", ""}) EXPECT_EQ(Load(name), "none") << name;
    EXPECT_EQ(device.errors.size(), 4u);
    EXPECT_THAT(device.errors.back(), HasSubstr("你要加载的资源不存在 资源名称："));
}

TEST_F(AssetsByName, AreFoundByTheShippedIndexIfTheDevicesIndexLacksThem) {
    device.AddManifest("{}");
    device.AddPack("old", {{"a.txt", "old a"}, {"b.txt", "old b"}});
    device.AddPack("new", {{"a.txt", "new a"}});
    device.Add("assetPackIni.txt", "a|a.txt|old\nb|b.txt|old");
    device.AddIndex("");
    ResMgr::Init();
    EXPECT_EQ(Load("a") + Load("b"), "old aold b");
    // Only a moves to the new pack. The device's index still says nothing about b, so that has to
    // come from the shipped index as before.
    device.AddIndex("a|a.txt|new");
    ResMgr::ReInit();
    ResMgr::UnloadAsset("a");
    EXPECT_EQ(Load("a") + Load("b"), "new aold b");
}

/// Without packs, the game uses built-in resources. Handlers of `Event_LocalResInitFinish` can already load them.
TEST_F(AssetsByName, AreBuiltInWithoutPacks) {
    device.Add("login.txt", "built-in");
    int finished = 0;
    std::vector<std::string> failures;
    ResMgr::Event_LocalResInitFinish.Add([&] {
        ++finished;
        EXPECT_EQ(Load("login"), "built-in");
    });
    ResMgr::Event_LocalResInitFailed.Add([&](const std::string& why) { failures.push_back(why); });
    // Loading before Init logs one error but still works. It also raises the finish event once,
    // which is why the count is 2 after the explicit Init below.
    EXPECT_EQ(Load("login"), "built-in");
    EXPECT_THAT(device.errors, ElementsAre(HasSubstr("ResMgr Init执行前")));
    EXPECT_TRUE(ResMgr::noLocalHotAssets);
    ResMgr::Init();
    EXPECT_EQ(finished, 2);
    EXPECT_THAT(failures, IsEmpty());
    ResMgr::noLocalHotAssets = false;  // lets the game use downloaded packs, as after an update
    // A manifest that cannot be read is reported as a failure, yet the finish event follows all
    // the same, so the game can go on.
    WriteFile(ResMgr::GetAssetPackFullName("AssetPack"), "no archive");
    ResMgr::Init();
    EXPECT_EQ(finished, 3);
    EXPECT_EQ(failures.size(), 1u);
}

TEST_F(AssetsByName, AreUnloadedWithTheirPackUnlessStillHeld) {
    // The two packs need each other, so opening one must not run in a circle.
    device.AddManifest(R"({"shop": ["icons"], "icons": ["shop"]})");
    device.AddPack("icons", {{"coin.txt", "coin"}});
    device.AddPack("shop", {{"offers.txt", "offers"}});
    device.AddIndex("offers|offers.txt|shop\ncoin|coin.txt|icons");
    ResMgr::Init();
    // Whatever is loaded from here on belongs to ShopUI, until the next call names another.
    // Opening shop also opens icons, so icons belongs to ShopUI too, and unloading BagUI leaves it
    // open although the coin was loaded for BagUI.
    ResMgr::StartRecordUIAsset("ShopUI");
    const auto offers = ResMgr::Load<TextFile>("offers");
    ResMgr::StartRecordUIAsset("BagUI");
    const auto coin = ResMgr::Load<TextFile>("coin");
    ResMgr::StopRecordUIAsset();

    ResMgr::UnloadUIAsset("BagUI");
    EXPECT_TRUE(ResMgr::GetCachedAssetPack("icons")) << "it was open before";
    ResMgr::UnloadUIAsset("ShopUI");
    EXPECT_FALSE(ResMgr::GetCachedAssetPack("icons"));
    EXPECT_FALSE(ResMgr::GetCachedAssetPack("shop"));
    EXPECT_EQ(coin->text, "coin");

    // The pack was closed, so the coin is loaded afresh as a new object, while the one still held
    // above keeps its text.
    const auto again = ResMgr::Load<TextFile>("coin");
    EXPECT_NE(again, coin);
    ResMgr::UnloadAssetPackMemoryImage("icons");
    EXPECT_EQ(ResMgr::Load<TextFile>("coin"), again) << "only the file was closed";
    EXPECT_THAT(device.errors, IsEmpty());
    // Nothing may have been logged up to here. The steps below account for all four errors, down
    // to the pack that cannot be opened and the asset that then has no source.
    ResMgr::UnloadAssetPackMemoryImage("icons");
    ResMgr::UnloadAssetPack("shop");
    std::filesystem::remove(ResMgr::GetAssetPackFullName("shop"));
    EXPECT_EQ(Load("offers"), "none");
    EXPECT_THAT(device.errors, ElementsAre(HasSubstr("不归ResMgr管"), testing::_, HasSubstr("加载AssetPack:shop出错"),
                                           HasSubstr("你要加载的资源不存在")));
}

TEST_F(AssetsByName, AreBuiltInIfTheirPackIsDamagedOrDisabled) {
    device.AddManifest("{}");
    device.AddPack("shop", {{"offers.txt", "packed"}});
    device.AddIndex("offers|offers.txt|shop");
    device.Add("offers.txt", "built-in");
    const std::string path = ResMgr::GetAssetPackFullName("shop"), whole = ReadFile(path);
    ResMgr::Init();
    EXPECT_EQ(Load("offers"), "packed");
    std::string altered = whole;
    // Flips one bit inside the stored text. This relies on the archive holding it uncompressed, as
    // the word could not be found in it otherwise.
    altered[altered.find("packed")] ^= 1;
    // Tries a changed text, an archive cut off after 40 bytes and an empty file. Each must lead to
    // the built-in asset.
    for (const std::string& damaged : {altered, whole.substr(0, 40), std::string()}) {
        WriteFile(path, damaged);
        ResMgr::ReInit();
        EXPECT_EQ(Load("offers"), "built-in");
    }
    std::filesystem::remove(path);
    ResMgr::ReInit();
    EXPECT_EQ(Load("offers"), "built-in");

    WriteFile(path, whole);
    ResMgr::ReInit();
    // The pack is whole again and could be read, so only this switch can explain the built-in
    // text.
    ResMgr::noLocalHotAssets = true;
    EXPECT_EQ(Load("offers"), "built-in");
}

TEST_F(AssetsByName, AreDeliveredToEveryWaitingCallback) {
    device.AddManifest(R"({"shop": ["icons"]})");
    device.AddPack("icons", {{"coin.txt", "coin"}});
    device.AddPack("shop", {{"offers.txt", "offers"}});
    device.AddIndex("offers|offers.txt|shop\nbroken|broken.txt|missing");
    device.Add("plain.txt", "plain");
    ResMgr::Init();
    std::vector<std::string> answers;
    const AssetCallback first([&](const AssetPtr& asset) { answers.push_back("1 " + Text(asset)); });
    const AssetCallback second([&](const AssetPtr& asset) { answers.push_back("2 " + Text(asset)); });
    const auto ask = [](const char* name, const AssetCallback& callback) {
        ResMgr::LoadAsync(name, typeid(TextFile), callback);
    };
    const auto run = [&](std::size_t count) {
        // Runs frames until enough answers have come, with a pause so that loading in the
        // background can proceed. The limit keeps a lost answer from hanging the test, and the
        // extra frame at the end would reveal an answer too many.
        for (int i = 0; i < 5000 && answers.size() < count; ++i) {
            RunFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        RunFrame();
    };
    // The first callback is passed twice for the same asset but may be called only once, so three
    // requests give two answers.
    for (const auto& callback : {first, second, first}) ask("offers", callback);
    RunFrame();
    EXPECT_THAT(answers, IsEmpty()) << "nothing starts before the main scene";
    // Requests made earlier are kept and begin to load once this component is in the scene.
    SceneObject::Create("managers").Add<ResMgr>();
    run(2);
    EXPECT_THAT(answers, ElementsAre("1 offers", "2 offers"));
    EXPECT_TRUE(ResMgr::GetCachedAssetPack("icons"));
    ask("offers", first);
    EXPECT_EQ(answers.size(), 3u) << "it is there already";

    answers.clear();
    ask("plain", first);
    run(1);
    EXPECT_THAT(device.errors, IsEmpty());
    ask("broken", first);
    run(2);
    // No frame runs after these two requests, so both must be answered with null at once. The
    // second name points into the pack of offers, which has no such file.
    ask("nothing", second);
    ask("offers/june", second);
    EXPECT_THAT(answers, ElementsAre("1 plain", "1 none", "2 none", "2 none"));
}

TEST(Sprites, KeepThePictureTheyAlreadyShow) {
    SceneObject& object = SceneObject::Create("tree");
    Sprite& sprite = object.Add<Sprite>();
    const auto picture = std::make_shared<Picture>(Pixels(1, 1));
    // The picture is set before the names are first processed in a frame. The names must not
    // replace it.
    sprite.SetPicture(picture);
    SSprite& names = object.Add<SSprite>();
    names.mAtlasName = "Vegetation";
    names.mSpriteName = "oak";
    RunFrame();
    EXPECT_EQ(sprite.GetPicture(), picture);
    EXPECT_EQ(names.atlasName(), "Vegetation");
    names.SetAtlas({});
    EXPECT_EQ(names.atlasName(), "");
}

TEST(ObjectTemplate, StaysLoadedUntilAnUpdate) {
    BoardScene scene;
    // The test holds only a weak reference, so the template stays alive through the cache alone,
    // and ReInit has to let go of it.
    const std::weak_ptr<Template> first = ResMgr::Load<Template>("50303");
    EXPECT_EQ(ResMgr::Load<Template>("50303"), first.lock());
    EXPECT_FALSE(first.expired());
    ResMgr::ReInit();
    EXPECT_TRUE(first.expired()) << "an update must replace the template";
}
