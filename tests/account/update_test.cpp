/*
 * Runs whole asset updates against a small web server in the same process, from the list of files
 * to the packs on the device. An update first loads versionInfo.txt and compares it with the
 * device, then asks the player, and then downloads what differs. New files wait in AssetPack.new
 * until the update is complete. At the first login they are put into AssetPack at once; during
 * play this happens only in PackStore::TakeOver, which stands for the restart. The tests change
 * the server's folder, publish a list, and follow the dialogs.
 */
#include <gmock/gmock.h>

#include <boost/asio.hpp>
#include <filesystem>
#include <thread>

#include "account/notices/inform_ui.h"
#include "account/update/ios_util.h"
#include "account/update/pack_writer.h"
#include "account/update/res_update_mgr.h"
#include "account/web/in_game_announcement_ui_ctrl.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/login_state.h"
#include "core/basics/hash_util.h"
#include "core/resources/pack_store.h"
#include "core/time/timer_mgr.h"
#include "engine/base/hash.h"
#include "engine/base/log.h"
#include "engine/base/zip.h"
#include "engine/device/device.h"
#include "engine/draw/picture.h"
#include "engine/motion/skeleton_plan.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "lifecycle/version_control.h"
#include "server/line/web_service.h"
#include "ui/dialogs/confirm_ui.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_scene.h"

namespace fs = std::filesystem;
namespace asio = boost::asio;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

/// A web server for the files of a folder.
class ResourceServer {
public:
    explicit ResourceServer(std::string folder) : folder(std::move(folder)) {
        // The first accept must be pending before the thread starts, because run() returns at once
        // when the io_context has no work.
        Accept();
        thread = std::thread([this] { io.run(); });
    }
    ~ResourceServer() {
        // The thread uses the other members, so it has to end before they are destroyed. Without
        // stop(), run() would not return, since an accept is always pending.
        io.stop();
        thread.join();
    }
    std::string Address() const { return "http://127.0.0.1:" + std::to_string(acceptor.local_endpoint().port()) + "/"; }
    std::vector<std::string> TakeAsked() {
        // The names are added on the server's thread and taken on the test's thread, hence the
        // lock. Taking them empties the list, so the next check sees only later requests.
        std::lock_guard lock(mutex);
        return std::exchange(asked, {});
    }

private:
    void Accept() {
        acceptor.async_accept([this](boost::system::error_code error, asio::ip::tcp::socket socket) {
            if (error) return;
            ServeWeb(std::move(socket),
                     [this](const std::string& path, const std::string&) -> std::optional<std::string> {
                         std::lock_guard lock(mutex);
                         // Noted before the file is looked up, so requests for missing files count
                         // as well. These are answered with HTTP 404.
                         asked.push_back(fs::path(path).filename());
                         if (!fs::exists(folder + path)) return std::nullopt;
                         return ReadFile(folder + path);
                     });
            // Each accept serves one connection, so the next one has to be requested here.
            Accept();
        });
    }
    std::string folder;
    std::mutex mutex;
    std::vector<std::string> asked;
    asio::io_context io;
    // Port 0 lets the system pick a free port, which Address() then reads back.
    asio::ip::tcp::acceptor acceptor{io, asio::ip::tcp::endpoint(asio::ip::address_v4::loopback(), 0)};
    std::thread thread;
};

/// A device, a server with three packs, and the dialogs of an update. `Start` looks for an update, `Accept` downloads
/// it.
class Update : public testing::Test {
protected:
    void SetUp() override {
        fs::create_directories(packs);
        Folders::persistent = folder + "/device";
        Device::Get().country = "US";  // the dialogs of an update are Chinese only in China
        SceneObject::Create("update").Add<ResUpdateMgr>();
        ResUpdateMgr::Event_DownloadFinish.Add([this] { ++finished; });
        for (const char* pack : {"shop", "map", "music"}) Offer(pack, pack);
        Publish();
    }
    void TearDown() override { fs::remove_all(folder); }

    // Writes the pack both as it is and as an archive. The list names both: the plain file gives
    // the size and hash of the unpacked result, the archive is what gets downloaded. The list does
    // not change until Publish is called, and some tests use this to make the two disagree.
    void Offer(const std::string& name, const std::string& text) const {
        WriteFile(packs + "/" + name, text);
        ZipWriter archive(packs + "/" + name + ".zip");
        archive.Add(name, text);
        archive.Finish();
    }
    void Publish() const { HashUtil::ComputeVersionAndHash(packs, "versionInfo.txt", HashUtil::HashType::MD5); }
    // Writes a list by hand. The first line is followed by lines of the form path|MD5|size.
    void PublishText(const std::string& text) const { WriteFile(packs + "/versionInfo.txt", text); }
    std::string Local(const std::string& name) const {
        const std::string file = Folders::persistent + "/AssetPack/" + name;
        return fs::is_regular_file(file) ? ReadFile(file) : "none";
    }
    bool IsAnythingWaiting() const { return fs::exists(Folders::persistent + "/AssetPack.new"); }

    /// Runs frames until a dialog opens or the update ends. Returns the dialog's text, "finished", or "nothing" after a
    /// timeout, which is long because the machine may be busy.
    std::string WaitForAnswer() {
        // The count only grows, so an update that finished earlier is not taken for the answer to
        // this call.
        const int before = finished;
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(90);
        while (finished == before && std::chrono::steady_clock::now() < end) {
            RunFrame();
            if (const auto* asked = UIMgr::GetUI<ConfirmUI>("ConfirmUI")) return asked->content->Text();
            if (const auto* told = UIMgr::GetUI<InformUI>("InformUI")) return told->describe->Text();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return finished > before ? "finished" : "nothing";
    }
    std::string Start() {
        // A dialog left from the step before would be returned as the answer to the new update.
        for (const char* dialog : {"ConfirmUI", "InformUI"}) {
            if (UIMgr::IsOpen(dialog)) UIMgr::HideUI(dialog);
        }
        WindowScene::Settle();
        ResUpdateMgr::Init(server.Address());
        return WaitForAnswer();
    }
    std::string Accept() {
        UIMgr::GetUI<ConfirmUI>("ConfirmUI")->YesButtonOnClick();
        return WaitForAnswer();
    }
    std::string Close() {
        UIMgr::GetUI<InformUI>("InformUI")->CloseButtonOnClick();
        return WaitForAnswer();
    }

    WindowScene scene;
    // Members are initialized in the order of their declaration, and the packs path and the server
    // are built from this folder, so it must stay above them.
    const std::string folder = fs::temp_directory_path() / ("update" + std::to_string(getpid()));
    const std::string packs = folder + "/server/Android/AssetPack";
    ResourceServer server{folder + "/server"};
    int finished = 0;
};

}  // namespace

TEST_F(Update, BringsTheDeviceUpToDate) {
    EXPECT_THAT(Start(), HasSubstr("Bytes"));
    EXPECT_EQ(Local("shop"), "none") << "nothing before the player agrees";
    EXPECT_EQ(Accept(), "finished") << "the first login needs no restart";
    EXPECT_THAT((std::vector{Local("shop"), Local("map"), Local("music")}), ElementsAre("shop", "map", "music"));
    server.TakeAsked();

    EXPECT_EQ(Start(), "finished");
    EXPECT_THAT(server.TakeAsked(), ElementsAre("versionInfo.txt")) << "nothing has changed";

    // Three differences at once: shop has new content, music is no longer offered, and map is
    // damaged on the device only. Downloads are needed for shop and map, but not for music.
    Offer("shop", "new offers");
    fs::remove(packs + "/music");
    fs::remove(packs + "/music.zip");
    Publish();
    WriteFile(Folders::persistent + "/AssetPack/map", "damaged");
    LoginState::IsFirstLogin = false;
    Start();
    EXPECT_THAT(Accept(), HasSubstr("restart")) << "during play the new files count after a restart";
    EXPECT_THAT(server.TakeAsked(), testing::UnorderedElementsAre("versionInfo.txt", "map.zip", "shop.zip"));
    EXPECT_THAT(Start(), HasSubstr("restart")) << "also after a lost connection";
    // The folder in use is untouched until the restart: the damaged map is still there, and so is
    // the withdrawn music. A request to restart does not count as finished, which leaves the count
    // at 2.
    EXPECT_THAT((std::vector{Local("shop"), Local("map"), Local("music")}), ElementsAre("shop", "damaged", "music"));
    EXPECT_EQ(finished, 2);
    PackStore::TakeOver();
    EXPECT_THAT((std::vector{Local("shop"), Local("map"), Local("music")}), ElementsAre("new offers", "map", "none"));
    EXPECT_FALSE(IsAnythingWaiting());
}

/// When the player reconnects during the game, the files are checked again only if the server's list has changed.
TEST_F(Update, ComparesAnUnchangedListOnlyOnceDuringPlay) {
    int compared = 0;
    ResUpdateMgr::Event_Verifying.Add([&](int index, int) { compared = index; });
    Start();
    Accept();
    LoginState::IsFirstLogin = false;
    // Three packs, each as a plain file and an archive, make six files. The exchange sets the
    // value back to 0, so the next check shows that nothing was compared again.
    EXPECT_EQ(std::exchange(compared, 0), 6);
    EXPECT_EQ(Start(), "finished");
    EXPECT_EQ(compared, 0);
    Offer("shop", "new offers");
    Publish();
    EXPECT_THAT(Start(), HasSubstr("Bytes"));
}

TEST_F(Update, RemovesTheFilesOfAWithdrawnUpdate) {
    Start();
    Accept();
    const std::string list = ReadFile(packs + "/versionInfo.txt");
    Offer("shop", "new offers");
    Offer("map", "new land");
    Publish();
    // Removed after the list was published, so the list still names it and its download fails
    // while that of shop succeeds.
    fs::remove(packs + "/map.zip");
    Start();
    EXPECT_THAT(Accept(), HasSubstr("1 assets download failed"));
    EXPECT_EQ(Local("shop"), "shop") << "an incomplete update must not be used";
    EXPECT_TRUE(IsAnythingWaiting());
    // With the old list the device is already up to date. The new shop that still waits must go,
    // or a later restart would bring in half of the withdrawn update.
    PublishText(list);
    EXPECT_EQ(Start(), "finished");
    EXPECT_EQ(Local("shop") + Local("map"), "shopmap");
    EXPECT_FALSE(IsAnythingWaiting());
}

TEST_F(Update, DownloadsFilesAgainThatAPowerCutHasEmptied) {
    Start();
    Accept();
    Offer("shop", "new offers");
    Publish();
    LoginState::IsFirstLogin = false;
    Start();
    EXPECT_THAT(Accept(), HasSubstr("restart"));
    // Imitates a power cut after which the file exists but its content was never written. TakeOver
    // must notice this and keep the old pack, and the next update must load the file again.
    fs::resize_file(Folders::persistent + "/AssetPack.new/shop", 0);
    PackStore::TakeOver();
    EXPECT_EQ(Local("shop"), "shop");
    Start();
    Accept();
    PackStore::TakeOver();
    EXPECT_EQ(Local("shop"), "new offers");
}

TEST_F(Update, ReplacesFoldersByFilesAndFilesByFolders) {
    // Offers a folder with one plain file and no archive under a name that was a pack before. On
    // the device a file and a folder can't share a path, so the old one has to be removed before
    // the new one is put in place.
    const auto offerInside = [&](const std::string& folder) {
        fs::remove(packs + "/" + folder);
        fs::remove(packs + "/" + folder + ".zip");
        WriteFile(packs + "/" + folder + "/inside", "inside");
    };
    offerInside("shop");
    Publish();
    Start();
    EXPECT_EQ(Accept(), "finished");
    EXPECT_EQ(Local("shop/inside"), "inside");

    fs::remove_all(packs + "/shop");
    Offer("shop", "shop");
    offerInside("map");
    Publish();
    Start();
    EXPECT_EQ(Accept(), "finished");
    EXPECT_EQ(Local("shop") + Local("map/inside"), "shopinside");
}

TEST_F(Update, ATruncatedListDeletesNoPackThatTheIndexNames) {
    // The index names shop and music but not map. When the list is cut off at map, only map may be
    // deleted, because the index still vouches for the other two.
    WriteFile(packs + "/assetPackIni.txt", "Shop|Shop.json|shop\nMusic|Music.json|music");
    Publish();
    Start();
    Accept();
    const std::string list = ReadFile(packs + "/versionInfo.txt");
    PublishText(list.substr(0, list.find("map|")));
    EXPECT_EQ(Start(), "finished");
    EXPECT_THAT((std::vector{Local("shop"), Local("map"), Local("music")}), ElementsAre("shop", "none", "music"));
    PublishText(list);
    Start();
    EXPECT_EQ(Accept(), "finished");
    EXPECT_EQ(Local("map"), "map");
}

TEST_F(Update, UnpacksNoMoreThanTheListAllows) {
    const auto pack = [&](const std::vector<std::pair<std::string, std::string>>& files) {
        ZipWriter archive(packs + "/shop.zip");
        for (const auto& [name, bytes] : files) archive.Add(name, bytes);
        archive.Finish();
        // The list is published after the archive was changed, so the archive itself matches its
        // hash. What fails is the unpacking: "shop and more" has 13 bytes, while the list gives 4
        // for shop.
        Publish();
        Start();
        return Accept();
    };
    EXPECT_THAT(pack({{"shop", "shop and more"}}), HasSubstr("shop.zip: shop: larger than it may be"));
    const std::string most(64 << 20, 'x');  // within the size limit by itself, but not together with another file
    EXPECT_THAT(pack({{"shop", "shop"}, {"more", "x"}, {"most", most}}), HasSubstr("1 assets download failed"));
    EXPECT_EQ(pack({{"shop", "shop"}, {"more", "x"}}), "finished");
}

TEST_F(Update, DownloadsFailedFilesAgain) {
    const std::string archive = ReadFile(packs + "/map.zip");
    fs::remove(packs + "/map.zip");
    // The list is not published again, so it still describes the whole archive. The cut one fails
    // its check, and together with the missing map.zip that makes two failures.
    WriteFile(packs + "/music.zip", ReadFile(packs + "/music.zip").substr(0, 60));
    Start();
    EXPECT_THAT(Accept(), HasSubstr("2 assets download failed\nError : HTTP 404"));
    EXPECT_EQ(Local("shop"), "none") << "one pack without the others";
    server.TakeAsked();
    WriteFile(packs + "/map.zip", archive);
    Offer("music", "music");
    Publish();
    // Closing the message starts the update again. The shop archive is not requested a second
    // time, because its download from the first attempt is still waiting.
    Close();
    EXPECT_EQ(Accept(), "finished");
    EXPECT_THAT(server.TakeAsked(), testing::UnorderedElementsAre("versionInfo.txt", "map.zip", "music.zip"));
    EXPECT_EQ(Local("map") + Local("music"), "mapmusic");
}

TEST_F(Update, AcceptsOnlyFilesThatMatchTheList) {
    Start();
    Accept();
    Offer("shop", "new offers");
    Offer("map", "new land");
    Publish();
    Offer("shop", "bad offers");  // has the listed size, but different content
    // One MiB more than the list says, so this archive fails by its size, while shop above fails
    // by its hash.
    WriteFile(packs + "/map.zip", ReadFile(packs + "/map.zip") + std::string(1 << 20, 'x'));
    Start();
    EXPECT_THAT(Accept(), HasSubstr("2 assets download failed"));
    EXPECT_EQ(Local("shop") + Local("map"), "shopmap");
}

TEST_F(Update, KeepsItsPacksWhenTheListIsUnreadable) {
    Start();
    Accept();
    // In order: a login page, a plain sentence, a line without a size, a path listed twice with
    // different values, a path that leads out of the folder, and two paths with a dot as a part.
    // An open network can answer like the first two, so none of them may be read as a list without
    // packs, which would delete everything.
    const char* lists[] = {"<html>\n<body>Sign in</body>\n</html>",
                           "Welcome to the airport",
                           "1\nshop|x",
                           "1\nshop|x|1\nshop|y|2",
                           "1\n../outside|x|1",
                           "1\n./shop|x|1\n.|x|1"};
    for (const char* list : lists) {
        PublishText(list);
        EXPECT_THAT(Start(), HasSubstr("Download versionInfo failed")) << list;
    }
    EXPECT_EQ(Local("shop") + Local("map"), "shopmap");
    // Three entries are logged: one from the list with ../outside and two from the last list. The
    // lists before them are rejected without a log entry.
    EXPECT_THAT(TakeLoggedFailures(), testing::ElementsAre(HasSubstr("../outside"), HasSubstr("./shop"), testing::_));
    PublishText("");
    EXPECT_EQ(Start(), "finished") << "an empty list means that there is no update";
    EXPECT_EQ(Local("shop"), "shop");
    fs::remove(packs + "/versionInfo.txt");
    EXPECT_THAT(Start(), HasSubstr("HTTP 404"));
    Publish();
    EXPECT_EQ(Close(), "finished") << "the player can try again";
}

TEST_F(Update, IgnoresAnUnreadableListOnTheDevice) {
    const std::string list = Folders::persistent + "/AssetPack/versionInfo.txt";
    fs::create_directories(fs::path(list).parent_path());
    // A link to itself exists but can't be opened, which gives an unreadable file even when the
    // tests run as an administrator. The update then goes on as if the device had no list.
    fs::create_symlink(list, list);
    Start();
    EXPECT_EQ(Accept(), "finished");
    EXPECT_EQ(Local("shop"), "shop");
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(HasSubstr("versionInfo.txt")));
}

TEST_F(Update, ClosingTheAnnouncementsLaterStartsNoSecondUpdate) {
    VersionControl::IsGameControlPassed = true;
    SceneObject::Create("timers").Add<TimerMgr>();
    Start();
    Accept();
    UIMgr::ShowUI<InGameAnnouncementUICtrl>("InGameAnnouncementUI")->closeButton->clicked();
    // Enough frames for a second update to show up in the count, if closing the window had started
    // one.
    scene.Run(60);
    EXPECT_EQ(finished, 1);
}

TEST_F(Update, WritesNothingOutsideItsFolder) {
    Start();
    Accept();
    // The archive is listed with its true hash and size, so it passes the download check. Only the
    // unpacking can stop its first entry.
    ZipWriter trap(packs + "/trap.zip");
    trap.Add("../../outside", "x");
    trap.Add("shop", "x");
    trap.Finish();
    const auto line = [&](const std::string& path, const std::string& file) {
        const std::string bytes = ReadFile(packs + "/" + file);
        return path + "|" + Md5(bytes) + "|" + std::to_string(bytes.size()) + "\n";
    };
    // The first three paths lead outside in different ways: upwards, absolute, and upwards from
    // within a folder. Each is logged, which gives the three failures below, and the rest of the
    // list is still used.
    PublishText("2\n" + line("../outside", "shop") + line("/tmp/outside", "shop") + line("a/../../outside", "shop") +
                line("shop", "shop") + line("map", "map") + line("music", "music") + line("trap.zip", "trap.zip"));
    LoginState::IsFirstLogin = true;
    Start();
    EXPECT_THAT(Accept(), HasSubstr("leads out of its folder"));
    EXPECT_EQ(TakeLoggedFailures().size(), 3u);
    EXPECT_EQ(Local("shop"), "shop");
    std::set<std::string> found;
    for (const auto& file : ListFiles(folder + "/device", "*", true)) found.insert(fs::path(file).filename());
    EXPECT_FALSE(found.contains("outside"));
    // From AssetPack or AssetPack.new in the device folder, ../../outside leads to this path.
    EXPECT_FALSE(fs::exists(folder + "/outside"));
}

TEST_F(Update, DeletesThePacksWhenThereIsNoAssetServer) {
    Start();
    Accept();
    // An empty address ends the update within the call, without a frame. The count is 2 because
    // the update above finished once already.
    ResUpdateMgr::Init("");
    EXPECT_EQ(finished, 2);
    EXPECT_FALSE(fs::exists(Folders::persistent + "/AssetPack"));
}

TEST_F(Update, ANewUpdateReplacesTheOneInProgress) {
    Start();
    ResUpdateMgr::Init(server.Address());
    // The click belongs to the first update. It must not start a download, and the second update
    // has to ask for itself.
    UIMgr::GetUI<ConfirmUI>("ConfirmUI")->YesButtonOnClick();  // answers the dialog of the replaced update
    EXPECT_THAT(WaitForAnswer(), HasSubstr("Bytes"));
    EXPECT_EQ(Accept(), "finished");
}

TEST(DeviceModels, AreReadFromTheBeginningOfTheText) {
    const std::tuple<const char*, std::string, int, int> cases[] = {
        {"iPhone6,2", "iPhone", 6, 2}, {"iPad13,18 beta", "iPad", 13, 18}, {"6,2", "Failed", 0, 0},
        {"iPhone6", "Failed", 0, 0},   {"iPhone6,x", "Failed", 0, 0},      {"", "Failed", 0, 0}};
    for (const auto& [text, type, generation, variant] : cases) {
        // A failed read also fills the result, with the type Failed and two zeros. Text after the
        // second number is ignored, so "iPad13,18 beta" gives 13 and 18.
        DeviceModelInfo info;
        EXPECT_EQ(iOSUtil::GetDeviceModelInfo(text, info), type != "Failed") << text;
        EXPECT_EQ(std::tie(info.type, info.generation, info.variant), std::tie(type, generation, variant)) << text;
    }
}

/// Packs and serves the real content. The game must find its pictures and tables in the downloaded packs.
TEST_F(Update, ServesThePackedContent) {
    PackWriter::Write(SOURCE_DIR "/content", packs);
    for (const auto name : ResMgr::LOCAL_ASSET_PACK_NAMES) {
        const bool isMade = name == "privacyprotectionagreementuiatlas" || fs::exists(packs + "/" + std::string(name));
        EXPECT_TRUE(isMade) << name;
    }
    Start();
    EXPECT_EQ(Accept(), "finished");
    // The sprites and files below must come from the new packs, so the loaders are set up again
    // after the download.
    ResMgr::ReInit();
    UISpriteAtlasMgr::ReloadSpriteAtlasIni();
    const auto panel = UISpriteAtlasMgr::LoadSprite("panel", "");
    ASSERT_TRUE(panel);
    EXPECT_EQ(panel->Atlas(), "uiAtlas");
    EXPECT_TRUE(ResMgr::LoadAssetPackOnly<TextFile>("MapObjectDataTable"));
    EXPECT_TRUE(ResMgr::LoadAssetPackOnly<SkeletonPlan>("bond_ring"));
}

TEST_F(Update, EqualContentMakesEqualPacks) {
    std::string lists[2];
    for (std::string& list : lists) {
        PackWriter::Write(SOURCE_DIR "/content/effects", packs);
        list = ReadFile(packs + "/versionInfo.txt").substr(14);  // skips the time at the beginning
    }
    EXPECT_EQ(lists[0], lists[1]);
    // Both packs may have been written within the same two seconds, which is the precision of an archive's times. So
    // also check that the first file's time, in the archive's first header, begins with the fixed year 1980.
    EXPECT_EQ(ReadFile(packs + "/AssetPack").at(13) >> 1, 0);
}
