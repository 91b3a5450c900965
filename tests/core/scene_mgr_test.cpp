/*
 * Boots the game's start scene on a bare device folder and checks whether it reaches the main
 * scene, copies the shipped packs, or repairs them. The fixture first writes the device's own
 * files; ShipPacks then adds archives to the install package, and Boot builds the objects that
 * SceneMgr needs and runs frames until the scene changes. Each boot leaves its log and last error
 * text in the fixture for the test to examine. Files and the player's profile carry over from one
 * boot to the next within a test, so the order of the boots matters.
 */
#include "core/app/scene_mgr.h"

#include <gmock/gmock.h>

#include <thread>

#include "core/basics/hash_util.h"
#include "core/pack_folder.h"
#include "engine/assets/binding.h"
#include "engine/scene/clock.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "storage/player_profile.h"

using testing::HasSubstr;
using testing::Not;

namespace {

/// A device without packs, and an install package that ships two: "login" and the texts.
class BootScene : public testing::Test {
protected:
    BootScene() {
        ClockControl::UseFixedStep(0.1, 1'748'736'000'000);
        device.Add("version.txt", "1.0.0\n");
        device.Add("config.json", "{}");
        device.Add("scenes/Main.json", "{}");
        std::filesystem::create_directories(Shipped(""));
    }

    void ShipPacks() const {
        // Each line is name|file|pack. Device and package get the same text.
        const std::string index = "LoginUI|LoginUI.txt|login\nTextDataSet|TextDataSet.json|textdataset";
        device.Add("assetPackIni.txt", index);
        WriteFile(Shipped("assetPackIni.txt"), index);
        PackFolder::WriteZip(Shipped("AssetPack"), {{"AssetPackManifest.json", "{}"}});
        std::string versions = "20250601";
        // A scratch file that each round overwrites. The finished pack is read back and put into
        // an outer zip, where its entry bears the pack's name.
        const std::string pack = Shipped("pack");
        for (const auto& [name, file] :
             {std::pair("login", "LoginUI.txt"), std::pair("textdataset", "TextDataSet.json")}) {
            PackFolder::WriteZip(pack, {{file, "[]"}});
            PackFolder::WriteZip(Shipped(name) + ".zip", {{name, ReadFile(pack)}});
            // The hash belongs to the inner pack, not to the zip around it, so it must be taken
            // before the next round overwrites the scratch file.
            versions += std::string("\n") + name + "|" + HashUtil::ComputeMD5(pack) + "|100";
        }
        WriteFile(Shipped("versionInfo.txt"), versions);
    }
    static std::string Shipped(const std::string& name) { return Folders::package + "/Android/AssetPack/" + name; }

    /// The game goes on to the main scene, or stays and says what is wrong.
    bool Boot() {
        Scene::Load("Boot");
        RunFrame();
        SceneObject& boot = SceneObject::Create("boot");
        // BindByName connects the manager's fields to these children, so they must exist, with
        // these names, before it runs.
        for (const char* name :
             {"loadingText", "versionTimestampText", "errorText", "attDescText", "attContinueButtonText"}) {
            SceneObject::Create(name, &boot).Add<Label>();
        }
        SceneObject::Create("loadingSlider", &boot).Add<Slider>();
        SceneObject::Create("attContinueButton", &boot).Add<Button>();
        for (const char* name : {"errorObj", "attScreen"}) SceneObject::Create(name, &boot);
        SceneMgr& manager = boot.Add<SceneMgr>();
        BindByName(manager);
        // Emptied for each boot, so that a test sees only the lines of its latest one.
        log.clear();
        SetLogCallback([this](std::string_view line, const CallStack&, LogKind) { log.append(line) += '\n'; });
        // The limit of 100 frames ends a boot that stays on its error. The error text is read
        // before the frame runs, while the manager's scene is known to be still there.
        for (int frame = 0; frame < 100 && Scene::Name() == "Boot"; ++frame) {
            error = manager.errorText->Text();
            RunFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        // The callback captures the fixture, so it must not outlive the test.
        SetLogCallback(nullptr);
        return Scene::Name() == "Main";
    }
    /// As the main scene does once it stands.
    static void RememberVersion() { PlayerProfile::SaveVersionCache("1.0.0"); }
    static std::string Login() { return ResMgr::GetAssetPackFullName("login"); }

    PackFolder device;
    std::string log, error;
};

}  // namespace

TEST_F(BootScene, WithoutPacksEntersTheGame) {
    EXPECT_TRUE(Boot());
    EXPECT_TRUE(ResMgr::noLocalHotAssets);
    // With the version saved, the second boot takes the branch for an unchanged version.
    RememberVersion();
    EXPECT_TRUE(Boot());
    EXPECT_THAT(log, HasSubstr("版本号没变，进入主场景"));
}

TEST_F(BootScene, CopiesThePacksOnceForEachVersion) {
    ShipPacks();
    ASSERT_TRUE(Boot()) << error;
    EXPECT_THAT(log, HasSubstr("共有5个资源需要复制"));
    EXPECT_TRUE(ResMgr::Load<TextFile>("LoginUI"));
    EXPECT_EQ(PlayerProfile::LoadGameLaunchCount(), 0);
    RememberVersion();
    ASSERT_TRUE(Boot());
    EXPECT_THAT(log, Not(HasSubstr("复制")));
    device.Add("version.txt", "1.0.1\n");
    // Drops the loaded text, so that the next boot reads the new version from the file.
    ReleaseResource(LoadResource<TextFile>("version"));
    ASSERT_TRUE(Boot());
    EXPECT_THAT(log, HasSubstr("版本号改变"));
    // The saved version matches again, so only the missing files can tell the boot to copy.
    std::filesystem::remove_all(ResMgr::GetAssetPackFullName(""));
    PlayerProfile::SaveVersionCache("1.0.1");
    ASSERT_TRUE(Boot());
    EXPECT_TRUE(std::filesystem::exists(Login())) << "the version is the same, but the packs are gone";
}

TEST_F(BootScene, RepairsWhatIsDamaged) {
    ShipPacks();
    ASSERT_TRUE(Boot());
    RememberVersion();
    const std::string whole = ReadFile(Login());
    // The same damage is repaired in two ways: the first round copies everything again, the second
    // goes through FixLocalInitRequiredAssets. The launch count is 2 after both.
    for (const char* repair : {"共有5个资源需要复制", "FixLocalInitRequiredAssets"}) {
        WriteFile(Login(), "damaged");
        for (const std::string_view name : ResMgr::LOCAL_ASSET_PACK_NAMES) {
            const std::string archive = Shipped(std::string(name) + ".zip");
            // ShipPacks makes archives for two packs only. The other local packs get a
            // placeholder, and archives that exist are kept.
            if (!std::filesystem::exists(archive)) PackFolder::WriteZip(archive, {{std::string(name), "pack"}});
        }
        ASSERT_TRUE(Boot()) << error;
        EXPECT_THAT(log, HasSubstr("必需资源：login损坏，将自动修复"));
        EXPECT_THAT(log, HasSubstr(repair));
        EXPECT_EQ(ReadFile(Login()), whole);
    }
    EXPECT_EQ(PlayerProfile::LoadGameLaunchCount(), 2);
    WriteFile(Login(), "damaged");
    // With the archive damaged as well, nothing is left to repair from, so the boot stays and
    // names the archive.
    WriteFile(Shipped("login.zip"), "damaged, too");
    EXPECT_FALSE(Boot());
    EXPECT_THAT(error, HasSubstr("login.zip 出错"));
}

TEST_F(BootScene, SaysThatItCannotReadTheListOfFiles) {
    // A folder in the place of the file exists but cannot be read as text. The comparison of
    // hashes must then not start.
    std::filesystem::create_directories(ResMgr::GetAssetPackFullName("versionInfo.txt"));
    Boot();
    EXPECT_THAT(log, HasSubstr("解析versionInfo.txt出错："));
    EXPECT_THAT(log, Not(HasSubstr("对比必需资源MD5")));
}
