/*
 * Checks how assets are found, shared, released and overlaid by packs, and how a manifest orders
 * the packs that another one needs. The Resources fixture writes loose files through ContentFolder
 * and archives through WritePack, then loads them at once or through a Pending that Wait polls.
 * Loaded assets are shared, so a changed file shows only after a release. The error count at the
 * end of a test covers the steps since the list was last seen empty.
 */
#include <gmock/gmock.h>

#include <thread>

#include "engine/assets/content_folder.h"
#include "engine/assets/pack.h"
#include "engine/assets/template.h"
#include "engine/base/zip.h"
#include "engine/scene/component.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Resources : public testing::Test {
protected:
    ContentFolder content;

    // Makes the folder first and returns the full path for PackFile. The same name gives the same
    // path, so a second call replaces the archive.
    std::string WritePack(const std::string& name, std::vector<std::pair<std::string, std::string>> files) const {
        const std::string path = Folders::content + "/packs/" + name;
        std::filesystem::create_directories(Folders::content + "/packs");
        ZipWriter writer(path);
        for (const auto& [file, text] : files) writer.Add(file, text);
        writer.Finish();
        return path;
    }
};

// Polls until the load is done and yields between looks so that other threads can work. It has no
// time limit: a load that never finishes hangs the test.
template <class T>
T Wait(Pending<T> pending) {
    while (!pending.IsDone()) std::this_thread::yield();
    return pending.Result();
}

// Gives "none" both for a null asset and for one of another type, since the cast yields null in
// either case.
std::string TextOf(const AssetPtr& asset) {
    const auto text = std::dynamic_pointer_cast<TextFile>(asset);
    return text ? text->text : "none";
}

}  // namespace

TEST_F(Resources, AreFoundByNameAndByFolder) {
    content.Add("tables/Crops.txt", "crops");
    content.Add("tables/sub/Crops.txt", "more crops");
    content.Add("tables/Animals.json", "{}");
    content.Add("icons/Crops.svg", "picture");
    // A name matches the end of a path from a folder boundary on. So "tables/Crops" finds the
    // first file and not the one in tables/sub.
    EXPECT_EQ(TextOf(LoadResource<TextFile>("sub/Crops")), "more crops");
    EXPECT_EQ(TextOf(LoadResource<TextFile>("tables/Crops")), "crops");
    // The three are both Crops files and Animals.json: subfolders count, and so do JSON files when
    // text is asked for.
    EXPECT_EQ(LoadFolder("tables", typeid(TextFile)).size(), 3u);
    EXPECT_THAT(content.errors, IsEmpty());
    // A part of a name, a step upwards, a file ending, a leading slash and an empty name must each
    // fail with one error.
    for (const char* name : {"Crop", "../tables/Crops", "tables/Crops.txt", "/tables/Crops", ""}) {
        EXPECT_FALSE(LoadResource<TextFile>(name)) << name;
    }
    EXPECT_EQ(content.errors.size(), 5u);
}

TEST_F(Resources, AreSharedUntilTheyAreReleased) {
    content.Add("a.txt", "first");
    const auto first = LoadResource<TextFile>("a");
    // The file changes on disk, but the loads below must still give the first object until it is
    // released.
    content.Add("a.txt", "second");
    EXPECT_EQ(LoadResource<TextFile>("a"), first);
    EXPECT_EQ(Wait(LoadResourceLater("a", typeid(TextFile))), first);
    ReleaseUnusedResources();
    EXPECT_EQ(LoadResource<TextFile>("a"), first) << "the resource is still in use";
    ReleaseResource(first);
    EXPECT_EQ(LoadResource<TextFile>("a")->text, "second");
    EXPECT_TRUE(first->IsReleased());
    EXPECT_EQ(first->text, "first");
}

TEST_F(Resources, PacksServeTheirAssetsAndCanBeReplaced) {
    content.Add("windows/Shop.json", R"({"name": "built in"})");
    const std::string path = WritePack("shop", {{"windows/Shop.json", R"({"name": "from the pack"})"}, {"t.txt", "1"}});
    auto pack = Wait(PackFile::OpenLater(path));
    ASSERT_TRUE(pack);
    EXPECT_EQ(pack->Name(), "shop");
    const auto text = pack->Load<TextFile>("t");
    // Inside a pack the name may carry its ending, and both forms give the same shared object.
    EXPECT_EQ(pack->Load("t.txt", typeid(TextFile)), text);
    EXPECT_EQ(Wait(pack->LoadLater("t", typeid(TextFile))), text);
    // Searches anew on each call, so it shows whether the pack or the content folder currently
    // provides the layout.
    const auto found = [] { return std::dynamic_pointer_cast<Template>(FindAsset("Shop", typeid(Template))); };
    EXPECT_EQ(found()->Root().Name(), "from the pack");

    pack->Close(true);
    EXPECT_TRUE(text->IsReleased());
    EXPECT_EQ(text->text, "1") << "the asset stays valid while it is held";
    EXPECT_EQ(found()->Root().Name(), "built in");
    EXPECT_THAT(content.errors, IsEmpty());
    EXPECT_FALSE(pack->Load<TextFile>("t"));

    std::string damaged = ReadFile(path);
    // "Shop.json" has 9 letters, so offset 12 is the fourth byte after the name's first mention,
    // which is in the entry's header. One flipped bit there spoils the entry, while the directory
    // at the end stays whole.
    damaged[damaged.find("Shop.json") + 12] ^= 1;
    WriteFile(path, damaged);
    pack = PackFile::Open(path);
    EXPECT_EQ(found()->Root().Name(), "built in") << "a damaged pack hides nothing";

    WritePack("shop", {{"t.txt", "2"}});
    pack = PackFile::Open(path);
    EXPECT_EQ(TextOf(pack->Load<TextFile>("t")), "2");
    pack->Close(false);

    WriteFile(path, "no archive");
    EXPECT_FALSE(PackFile::Open(path));
    // Three steps went wrong since the list was empty: loading from the closed pack, the spoiled
    // entry and the file that is no archive.
    EXPECT_EQ(content.errors.size(), 3u);
}

TEST(PackManifest, ListsAllNeededPacksInTheirOrder) {
    // Needed packs come before those that need them: "base" before "icons", then "fonts". "base"
    // is listed once though two need it, and the circle from "fonts" back to "shop" neither loops
    // nor lists "shop".
    const PackManifest manifest(R"({"shop": ["icons", "fonts"], "icons": ["base"], "fonts": ["base", "shop"]})");
    EXPECT_THAT(manifest.NeededBy("shop"), ElementsAre("base", "icons", "fonts"));
    EXPECT_THAT(manifest.NeededBy("unknown"), IsEmpty());
    EXPECT_THROW(PackManifest("[1]"), std::exception);
    // Names that lead out of the pack folder are dropped, and the rest of the list still counts.
    EXPECT_THAT(PackManifest(R"({"shop": ["../outside", "/etc/passwd", "icons"]})").NeededBy("shop"),
                ElementsAre("icons"));
}

TEST(PackManifest, LimitsChainsThatAreTooDeepForTheStack) {
    std::string chain = "{";
    // Pack 0 needs 1, 1 needs 2 and so on. Following all 200,000 links by recursion could exhaust
    // the stack, so the walk has to stop at 200 packs.
    for (int i = 0; i < 200'000; ++i) chain += Format(R"({0}"{1}": ["{2}"])", i > 0 ? "," : "", i, i + 1);
    EXPECT_EQ(PackManifest(chain + "}").NeededBy("0").size(), 200u);
}
