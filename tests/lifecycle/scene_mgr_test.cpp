/*
 * Starts the game repeatedly on a small artificial device and checks which resource packs it ends
 * up using. `ShipPacks` fills the install package, and `Boot` builds the start scene by hand, runs
 * frames until the scene changes or an error text appears, and leaves `log` and `error` for the
 * test. Between two boots, the tests change files, the version or the saved version, which is how
 * they simulate updates and damage. A boot that is not preceded by `PackStore::EndStart` counts as
 * following an unfinished start.
 */
#include "lifecycle/scene_mgr.h"

#include <gmock/gmock.h>

#include <thread>

#include "account/update/res_update_mgr.h"
#include "account/web/server_choice.h"
#include "core/basics/hash_util.h"
#include "core/pack_folder.h"
#include "core/resources/pack_store.h"
#include "engine/assets/binding.h"
#include "engine/base/clock.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "storage/player_profile.h"

using testing::HasSubstr;
using testing::Not;

namespace {

/// A device on which the game starts for the first time. `ShipPacks` adds packs to the install package.
class BootScene : public testing::Test {
protected:
    // The tests begin at program version 1.0.0 without packs. The package folder exists from the
    // start, even for tests that ship nothing.
    BootScene() {
        ClockControl::UseFixedStep(0.1, 1'748'736'000'000);
        device.Add("version.txt", "1.0.0\n");
        device.Add("config.json", "{}");
        device.Add("scenes/Main.json", "{}");
        std::filesystem::create_directories(Shipped(""));
    }

    // The index is needed twice, as a resource of the device and as a file in the package.
    // `ShipPack` computes the version file, so the manifest has to be written before it to be
    // covered.
    void ShipPacks() const {
        // Each line gives the asset, its file and its pack, for example asset LoginUI, file
        // LoginUI.txt, pack login.
        const std::string index = "LoginUI|LoginUI.txt|login\nTextDataSet|TextDataSet.json|textdataset";
        device.Add("assetPackIni.txt", index);
        WriteFile(Shipped("assetPackIni.txt"), index);
        PackFolder::WriteZip(Shipped("AssetPack"), {{"AssetPackManifest.json", "{}"}});
        ShipPack("textdataset", "TextDataSet.json", "[]");
        ShipPack("login", "LoginUI.txt", "[]");
    }
    // Writes the pack twice: as it is, and wrapped in a zip that has the pack as its entry.
    // Calling it again with other content gives the pack a new hash, and thereby simulates a new
    // release.
    static void ShipPack(const std::string& name, const std::string& file, const std::string& content) {
        PackFolder::WriteZip(Shipped(name), {{file, content}});
        PackFolder::WriteZip(Shipped(name) + ".zip", {{name, ReadFile(Shipped(name))}});
        // Must come last, because the hashes are taken from the files that are in the folder at
        // this moment.
        HashUtil::ComputeVersionAndHash(Shipped(""), "versionInfo.txt", HashUtil::HashType::MD5);
    }
    static std::string Shipped(const std::string& name) { return Folders::package + "/Android/AssetPack/" + name; }

    /// Starts the game. True if it continues to the main scene, false if it stops with an error.
    bool Boot() {
        Scene::Load("Boot");
        // The loop below ends at once unless the scene is already named "Boot".
        RunFrame();
        SceneObject& boot = SceneObject::Create("boot");
        // The names matter: `BindByName` connects the manager to these objects by them, and the
        // loop below reads `errorText`.
        for (const char* name :
             {"loadingText", "versionTimestampText", "errorText", "attDescText", "attContinueButtonText"}) {
            SceneObject::Create(name, &boot).Add<Label>();
        }
        SceneObject::Create("loadingSlider", &boot).Add<Slider>();
        SceneObject::Create("attContinueButton", &boot).Add<Button>();
        for (const char* name : {"errorObj", "attScreen"}) SceneObject::Create(name, &boot);
        SceneMgr& manager = boot.Add<SceneMgr>();
        BindByName(manager);
        // Each boot starts with empty texts, so the tests see just the lines of their latest boot.
        // An old error would also end the loop before its first frame.
        log.clear();
        error.clear();
        SetLogCallback([this](std::string_view line, const CallStack&, LogKind) { log.append(line) += '\n'; });
        // The sleep gives work on other threads real time, at least 10 seconds over 10,000 frames.
        // The error is read before the frame runs, so an error shown in one frame ends the loop
        // after the next one.
        for (int frame = 0; frame < 10'000 && Scene::Name() == "Boot" && error.empty(); ++frame) {
            error = manager.errorText->Text();
            RunFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        // The callback holds `this` and must not outlive the fixture.
        SetLogCallback(nullptr);
        // If the frames run out, the result is false too, but `error` is empty.
        return Scene::Name() == "Main";
    }
    static std::string Login() { return ResMgr::GetAssetPackFullName("login"); }

    PackFolder device;
    std::string log, error;
};

}  // namespace

TEST_F(BootScene, EntersTheGameWithoutShippedPacks) {
    EXPECT_TRUE(Boot());
    EXPECT_TRUE(ResMgr::noLocalHotAssets);
    // The version file lists a pack that is not on the disk, so the second boot has to log login
    // as damaged. The flag is reset by hand, so that the last check proves that this boot has set
    // it again.
    WriteFile(ResMgr::GetAssetPackFullName("versionInfo.txt"), "1\nlogin|lost|1");
    ResMgr::noLocalHotAssets = false;
    PackStore::EndStart();
    EXPECT_TRUE(Boot());
    EXPECT_THAT(log, HasSubstr("login损坏"));
    EXPECT_TRUE(ResMgr::noLocalHotAssets);
}

TEST_F(BootScene, ReadsNoPacksWhileAnUpdateWaitsToBeMoved) {
    WriteFile(ResMgr::GetAssetPackFullName("versionInfo.txt"), "1");
    ResMgr::noLocalHotAssets = false;
    PackStore::EndStart();
    // Succeeds while no update is waiting, so the refusal below can be attributed to the folder
    // AssetPack.new.
    EXPECT_TRUE(PackStore::BeginStart());
    PackStore::EndStart();
    WriteFile(Folders::persistent + "/AssetPack.new/versionInfo.txt", "2");  // as if a full disk had stopped the update
    EXPECT_FALSE(PackStore::BeginStart());
}

TEST_F(BootScene, CopiesThePacksOncePerVersion) {
    ShipPacks();
    ASSERT_TRUE(Boot()) << error;
    // The log says that 4 resources need to be copied.
    EXPECT_THAT(log, HasSubstr("共有4个资源需要复制"));
    EXPECT_TRUE(ResMgr::Load<TextFile>("LoginUI"));
    EXPECT_FALSE(std::filesystem::exists(Folders::persistent + "/AssetPack.new"));

    PlayerProfile::SaveVersionCache("1.0.0");  // saves the version, as the login does
    PackStore::EndStart();
    ASSERT_TRUE(Boot());
    // The log says that the version is unchanged, and has no line about copying.
    EXPECT_THAT(log, AllOf(HasSubstr("版本号没变，进入主场景"), Not(HasSubstr("复制"))));
    EXPECT_FALSE(ResMgr::noLocalHotAssets);

    PackStore::EndStart();
    device.Add("version.txt", "1.0.1\n");
    // Drops the text that an earlier boot may have loaded, so that 1.0.1 is read.
    ReleaseResource(LoadResource<TextFile>("version"));
    // Just the hash of login changes, so textdataset must not be copied again.
    ShipPack("login", "LoginUI.txt", "[\"changed\"]");
    ASSERT_TRUE(Boot());
    EXPECT_THAT(log, AllOf(HasSubstr("版本号改变，重新释放安装包内资源"), HasSubstr("复制成功：login"),
                           Not(HasSubstr("复制成功：textdataset"))));
}

TEST_F(BootScene, AnUnfinishedStartKeepsTheLatestUpdate) {
    ShipPacks();
    ASSERT_TRUE(Boot()) << error;
    PlayerProfile::SaveVersionCache("1.0.0");
    // Puts a newer pack among the installed ones. The version file is then computed anew, as the
    // pack would otherwise not match its hash.
    PackFolder::AddPack("login", {{"LoginUI.txt", "[\"newer\"]"}});
    HashUtil::ComputeVersionAndHash(ResMgr::GetAssetPackFullName(""), "versionInfo.txt", HashUtil::HashType::MD5);
    const std::string newer = ReadFile(Login());
    ASSERT_TRUE(Boot()) << error;
    EXPECT_EQ(ReadFile(Login()), newer);
    ServerChoice::RedirectToReview = true;
    // Each round has to behave like the first: the boot distrusts the packs, and `Init` accepts
    // them again.
    for (int starts = 0; starts < 3; ++starts) {
        ASSERT_TRUE(Boot()) << error;
        EXPECT_TRUE(ResMgr::noLocalHotAssets) << "the packs may have caused the unfinished start";
        ResUpdateMgr::Init("assets");
        EXPECT_FALSE(ResMgr::noLocalHotAssets) << "the packs are used, because no update replaces them";
        PackStore::EndStart();
    }
}

TEST_F(BootScene, IgnoresPacksOfAnOlderProgramVersion) {
    PackFolder::AddManifest("{}");
    PackFolder::AddPack("login", {{"LoginUI.txt", "[]"}});
    HashUtil::ComputeVersionAndHash(ResMgr::GetAssetPackFullName(""), "versionInfo.txt", HashUtil::HashType::MD5);
    ResMgr::noLocalHotAssets = false;
    PackStore::EndStart();
    ServerChoice::RedirectToReview = true;
    // The installed packs are used with 1.0.0 and ignored with 1.0.1. The second start with 1.0.1
    // shows that they stay ignored when the version no longer changes.
    for (const char* version : {"1.0.0", "1.0.1", "1.0.1"}) {
        device.Add("version.txt", version);
        ReleaseResource(LoadResource<TextFile>("version"));
        ASSERT_TRUE(Boot()) << error;
        ResUpdateMgr::Init("assets");
        EXPECT_EQ(ResMgr::noLocalHotAssets, std::string(version) == "1.0.1");
        PackStore::EndStart();
    }
}

TEST_F(BootScene, ReturnsToTheShippedPacksWithoutAnAssetServer) {
    ShipPacks();
    ASSERT_TRUE(Boot());
    int finished = 0;
    ResUpdateMgr::Event_DownloadFinish.Add([&] { ++finished; });
    // With an empty address the event is raised within the call, so the count can be checked
    // without running a frame.
    ResUpdateMgr::Init("");
    EXPECT_EQ(finished, 1);
    EXPECT_TRUE(std::filesystem::exists(Login())) << "these are the shipped ones";
    PlayerProfile::SaveVersionCache("1.0.0");
    ASSERT_TRUE(Boot());
    EXPECT_TRUE(ResMgr::noLocalHotAssets) << "the last start was not finished";
    ResUpdateMgr::Init("");
    EXPECT_EQ(finished, 2);
    EXPECT_FALSE(ResMgr::noLocalHotAssets);

    // The installed version file now differs from the shipped one. `Init` therefore deletes the
    // packs without raising the event, and the next boot copies the shipped ones again.
    WriteFile(ResMgr::GetAssetPackFullName("versionInfo.txt"), "of an update");
    ResUpdateMgr::Init("");
    EXPECT_EQ(finished, 2) << "the player has to restart";
    EXPECT_FALSE(std::filesystem::exists(Login()));
    ASSERT_TRUE(Boot());
    EXPECT_TRUE(std::filesystem::exists(Login()));
    TakeLoggedFailures();  // clears the expected errors about missing windows
}

TEST_F(BootScene, CopiesThePacksAgainIfARequiredOneIsDamaged) {
    ShipPacks();
    ASSERT_TRUE(Boot());
    const std::string whole = ReadFile(Login());
    PackStore::EndStart();
    WriteFile(Login(), "damaged");
    ASSERT_TRUE(Boot()) << error;
    EXPECT_THAT(log, HasSubstr("必需资源：login损坏，将自动修复"));
    EXPECT_EQ(ReadFile(Login()), whole);

    WriteFile(Login(), "damaged");
    // The plain shipped pack is still whole, yet the copy fails, because copying depends on the
    // zip.
    WriteFile(Shipped("login.zip"), "damaged, too");
    EXPECT_FALSE(Boot());
    EXPECT_EQ(error, "复制失败：login");
    TakeLoggedFailures();
}
