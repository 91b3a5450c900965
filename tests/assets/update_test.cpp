/*
 * Runs the content update end to end: a small web server on this computer offers a folder of
 * packs, ResUpdateMgr fetches its list and archives, and the fixture answers the dialogs as a
 * player would. A test changes the served folder with Offer, Publish or PublishText, starts a
 * pass, and then compares the dialog text, the files on the device and the names that were
 * requested. The server works on its own thread, while the game side advances only when frames are
 * run. Two smaller checks cover device model names and the packing of the real content.
 */
#include <gmock/gmock.h>

#include <boost/asio.hpp>
#include <filesystem>
#include <thread>

#include "account/login/login_ui_model.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "assets/update/content_packs.h"
#include "assets/update/ios_util.h"
#include "assets/update/res_update_mgr.h"
#include "core/app/version_control.h"
#include "core/basics/hash_util.h"
#include "core/time/timer_mgr.h"
#include "engine/base/hash.h"
#include "engine/base/log.h"
#include "engine/base/zip.h"
#include "engine/device/device.h"
#include "engine/draw/picture.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "net/thread_util.h"
#include "server/line/web_service.h"
#include "ui/dialogs/confirm_ui.h"
#include "ui/dialogs/inform_ui.h"
#include "ui/notices/in_game_announcement_ui_ctrl.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_scene.h"

namespace fs = std::filesystem;
namespace asio = boost::asio;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

/// Offers a folder on this computer.
class ResourceServer {
public:
    // Accept queues the first wait before the thread starts. Without pending work io.run() would
    // return at once and no request would be answered.
    explicit ResourceServer(std::string folder) : folder(std::move(folder)) {
        Accept();
        thread = std::thread([this] { io.run(); });
    }
    // The thread uses the members below, so it has to end before they are destroyed.
    ~ResourceServer() {
        io.stop();
        thread.join();
    }
    std::string Address() const { return "http://127.0.0.1:" + std::to_string(acceptor.local_endpoint().port()) + "/"; }
    // Returns the names requested since the last call and forgets them, so a test can look at one
    // pass alone. The lock is needed because the server thread adds to the list.
    std::vector<std::string> TakeAsked() {
        std::lock_guard lock(mutex);
        return std::exchange(asked, {});
    }

private:
    // Handles one connection and then queues the wait for the next one. An error ends this chain.
    void Accept() {
        acceptor.async_accept([this](boost::system::error_code error, asio::ip::tcp::socket socket) {
            if (error) return;
            ServeWeb(std::move(socket),
                     [this](const std::string& path, const std::string&) -> std::optional<std::string> {
                         std::lock_guard lock(mutex);
                         // Only the file name is kept, so tests compare "map.zip" without its
                         // folders. Requests for files that don't exist are recorded too.
                         asked.push_back(fs::path(path).filename());
                         if (!fs::exists(folder + path)) return std::nullopt;
                         return ReadFile(folder + path);
                     });
            Accept();
        });
    }
    std::string folder;
    std::mutex mutex;
    std::vector<std::string> asked;
    asio::io_context io;
    // Port 0 lets the system pick a free port, which Address() reads back. `io` has to be declared
    // before the acceptor that is built on it.
    asio::ip::tcp::acceptor acceptor{io, asio::ip::tcp::endpoint(asio::ip::address_v4::loopback(), 0)};
    std::thread thread;
};

/// A device, a server with three packs, and the windows between them. The player accepts every download.
class Update : public testing::Test {
protected:
    // The server is a member and runs before this folder exists. That works because it looks for a
    // file only when one is requested.
    void SetUp() override {
        fs::create_directories(packs);
        Folders::persistent = folder + "/device";
        SceneObject::Create("managers").Add<ThreadUtil>();
        SceneObject::Create("update").Add<ResUpdateMgr>();
        ResUpdateMgr::Event_DownloadFinish.Add([this] { ++finished; });
        for (const char* pack : {"shop", "map", "music"}) Offer(pack, pack);
        Publish();
    }
    void TearDown() override { fs::remove_all(folder); }

    // Writes the plain file and an archive that contains it. The published list stays as it was
    // until Publish is called, so a test can let the two disagree.
    void Offer(const std::string& name, const std::string& text) const {
        WriteFile(packs + "/" + name, text);
        ZipWriter archive(packs + "/" + name + ".zip");
        archive.Add(name, text);
        archive.Finish();
    }
    void Publish() const { HashUtil::ComputeVersionAndHash(packs, "versionInfo.txt", HashUtil::HashType::MD5); }
    void PublishText(const std::string& text) const { WriteFile(packs + "/versionInfo.txt", text); }
    std::string Local(const std::string& name) const {
        const std::string file = Folders::persistent + "/AssetPack/" + name;
        return fs::exists(file) ? ReadFile(file) : "none";
    }

    /// Frames until there is a dialog or the start-up goes on; returns what the dialog says.
    std::string WaitForAnswer() {
        // Only a finish after this point counts. One that happens inside the preceding call is not
        // seen here, so the finish has to come while the frames run. With 4000 rounds of at least
        // 1 ms each, the wait gives up after four seconds or more and returns "nothing".
        const int before = finished;
        for (int i = 0; i < 4000 && finished == before; ++i) {
            RunFrame();
            if (const auto* asked = UIMgr::GetUI<ConfirmUI>("ConfirmUI")) return asked->content->Text();
            if (const auto* told = UIMgr::GetUI<InformUI>("InformUI")) return told->describe->Text();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return finished > before ? "finished" : "nothing";
    }
    std::string Start() {
        ResUpdateMgr::Init(server.Address());
        return WaitForAnswer();
    }
    std::string Accept() {
        // Needs an open ConfirmUI, so call this only after an answer that came from that dialog.
        UIMgr::GetUI<ConfirmUI>("ConfirmUI")->YesButtonOnClick();
        return WaitForAnswer();
    }
    std::string Close() {
        UIMgr::GetUI<InformUI>("InformUI")->CloseButtonOnClick();
        return WaitForAnswer();
    }

    WindowScene scene;
    // The process id keeps test processes that run at the same time out of each other's folders.
    // `packs` and `server` are initialised from this string and must stay below it.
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
    // Drops the requests of the first pass, so that the next check sees only those of the second.
    server.TakeAsked();

    EXPECT_EQ(Start(), "finished");
    EXPECT_THAT(server.TakeAsked(), ElementsAre("versionInfo.txt")) << "nothing has changed";

    // Three changes at once: "shop" has new content, "music" is no longer offered, and the copy of
    // "map" on the device is spoiled. The pass must fetch shop and map, and remove music.
    Offer("shop", "new offers");
    fs::remove(packs + "/music");
    fs::remove(packs + "/music.zip");
    Publish();
    WriteFile(Folders::persistent + "/AssetPack/map", "damaged");
    LoginUIModel::IsFirstLogin = false;
    Start();
    EXPECT_THAT(Accept(), HasSubstr("restart")) << "during play the new files count after a restart";
    EXPECT_THAT(server.TakeAsked(), testing::UnorderedElementsAre("versionInfo.txt", "map.zip", "shop.zip"));
    EXPECT_THAT((std::vector{Local("shop"), Local("map"), Local("music")}), ElementsAre("new offers", "map", "none"));
    // The third pass ends in the restart dialog instead of a finish, so the count stays at the two
    // earlier passes.
    EXPECT_EQ(finished, 2);
}

TEST_F(Update, TriesAgainWhatFailed) {
    const std::string archive = ReadFile(packs + "/map.zip");
    fs::remove(packs + "/map.zip");
    // Sixty bytes are only the beginning of the archive. Together with the missing map.zip this
    // makes the two failures that the dialog reports.
    WriteFile(packs + "/music.zip", ReadFile(packs + "/music.zip").substr(0, 60));
    Start();
    EXPECT_THAT(Accept(), HasSubstr("2 assets download failed\nError : HTTP 404"));
    EXPECT_EQ(Local("shop"), "shop") << "the others are there";
    EXPECT_EQ(Local("music"), "none") << "half an archive is none";
    server.TakeAsked();
    WriteFile(packs + "/map.zip", archive);
    Offer("music", "music");
    Publish();
    // Closing the failure dialog starts another pass. It asks for the list again, but not for
    // shop.zip, because that pack has already arrived.
    Close();
    EXPECT_EQ(Accept(), "finished");
    EXPECT_THAT(server.TakeAsked(), testing::UnorderedElementsAre("versionInfo.txt", "map.zip", "music.zip"));
    EXPECT_EQ(Local("map") + Local("music"), "mapmusic");
}

TEST_F(Update, TakesNoOtherBytesThanTheListedOnes) {
    Start();
    Accept();
    Offer("shop", "new offers");
    Offer("map", "new land");
    Publish();
    // "new offers" and "bad offers" both have 10 characters, so the size agrees with the list and
    // only the hash can tell them apart.
    Offer("shop", "bad offers");  // as long as the listed one
    // The listed file is unchanged here, but its archive has grown by 1 MiB of extra bytes, which
    // must make the download fail.
    WriteFile(packs + "/map.zip", ReadFile(packs + "/map.zip") + std::string(1 << 20, 'x'));
    Start();
    EXPECT_THAT(Accept(), HasSubstr("2 assets download failed"));
    EXPECT_EQ(Local("shop") + Local("map"), "shopmap");
}

TEST_F(Update, KeepsWhatIsGoodWhenTheListIsBad) {
    Start();
    Accept();
    // Each list is bad in its own way: a web page, plain text, a line without a size, a name
    // listed twice, a path that leads out of the folder, and names with a "." part.
    const char* lists[] = {"<html>\n<body>Sign in</body>\n</html>",
                           "Welcome to the airport",
                           "1\nshop|x",
                           "1\nshop|x|1\nshop|y|2",
                           "1\n../outside|x|1",
                           "1\n./shop|x|1\n.|x|1"};
    for (const char* list : lists) {
        PublishText(list);
        EXPECT_THAT(Start(), HasSubstr("Download versionInfo failed")) << list;
        // The dialog is hidden instead of closed, since closing it would begin another pass while
        // the old list is still served.
        UIMgr::HideUI("InformUI");
        scene.Settle();
    }
    EXPECT_EQ(Local("shop") + Local("map"), "shopmap");
    // Only the last two lists leave logged failures, one for the first and two for the second.
    EXPECT_THAT(TakeLoggedFailures(), testing::ElementsAre(HasSubstr("../outside"), HasSubstr("./shop"), testing::_));
    PublishText("");
    EXPECT_EQ(Start(), "finished") << "an empty list means that there is no update";
    EXPECT_EQ(Local("shop"), "shop");
    fs::remove(packs + "/versionInfo.txt");
    EXPECT_THAT(Start(), HasSubstr("HTTP 404"));
    Publish();
    EXPECT_EQ(Close(), "finished") << "the player can try again";
}

TEST_F(Update, AnUnreadableListOnTheDeviceCountsAsNone) {
    const std::string list = Folders::persistent + "/AssetPack/versionInfo.txt";
    fs::create_directories(fs::path(list).parent_path());
    // A link that points to itself exists as a directory entry, but opening it fails. This gives a
    // list that is there and can't be read.
    fs::create_symlink(list, list);
    Start();
    EXPECT_EQ(Accept(), "finished");
    EXPECT_EQ(Local("shop"), "shop");
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(HasSubstr("versionInfo.txt")));
}

TEST_F(Update, GoesOnWhenThePlayerClosesTheAnnouncementsMeanwhile) {
    VersionControl::IsGameControlPassed = true;
    SceneObject::Create("timers").Add<TimerMgr>();
    Start();
    Accept();
    UIMgr::ShowUI<InGameAnnouncementUICtrl>("InGameAnnouncementUI")->closeButton->clicked();
    scene.Run(60);
    EXPECT_EQ(finished, 1);
}

TEST_F(Update, WritesNothingOutsideItsFolder) {
    Start();
    Accept();
    // The archive is listed with its true hash and size, so only the path of its entry can give it
    // away. From device/AssetPack, "../../outside" would land directly in the test's folder. Its
    // "shop" entry must not replace the real pack either.
    ZipWriter trap(packs + "/trap.zip");
    trap.Add("../../outside", "x");
    trap.Add("shop", "x");
    trap.Finish();
    // Builds one line of the list, path|MD5|size, from a served file. The path can thus be wrong
    // while hash and size are right.
    const auto line = [&](const std::string& path, const std::string& file) {
        const std::string bytes = ReadFile(packs + "/" + file);
        return path + "|" + Md5(bytes) + "|" + std::to_string(bytes.size()) + "\n";
    };
    PublishText("2\n" + line("../outside", "shop") + line("/tmp/outside", "shop") + line("a/../../outside", "shop") +
                line("shop", "shop") + line("map", "map") + line("music", "music") + line("trap.zip", "trap.zip"));
    LoginUIModel::IsFirstLogin = true;
    Start();
    EXPECT_THAT(Accept(), HasSubstr("leads out of its folder"));
    EXPECT_EQ(TakeLoggedFailures().size(), 3u);
    EXPECT_EQ(Local("shop"), "shop");
    // "../outside" and "a/../../outside" would both end up in device/, beside AssetPack, so the
    // whole device folder is searched.
    std::set<std::string> found;
    for (const auto& file : ListFiles(folder + "/device", "*", true)) found.insert(fs::path(file).filename());
    EXPECT_FALSE(found.contains("outside"));
    EXPECT_FALSE(fs::exists(folder + "/outside"));
}

TEST_F(Update, WithoutAServerThePacksGo) {
    Start();
    Accept();
    // An empty address finishes inside the call, without frames or dialogs, so the count is
    // checked directly.
    ResUpdateMgr::Init("");
    EXPECT_EQ(finished, 2);
    EXPECT_FALSE(fs::exists(Folders::persistent + "/AssetPack"));
}

TEST_F(Update, ANewStartEndsTheOldOne) {
    Start();
    ResUpdateMgr::Init(server.Address());
    // The second Init has replaced the pass that asked this, so the answer must not start a
    // download. The new pass has to ask its own question.
    UIMgr::GetUI<ConfirmUI>("ConfirmUI")->YesButtonOnClick();  // the question of the pass before
    EXPECT_THAT(WaitForAnswer(), HasSubstr("Bytes"));
    EXPECT_EQ(Accept(), "finished");
}

TEST(DeviceModels, AreReadFromTheStart) {
    // A model is letters, a number, a comma and a number, and text after that is ignored. If a
    // part is missing, the type must read "Failed" and both numbers 0.
    const std::tuple<const char*, std::string, int, int> cases[] = {
        {"iPhone6,2", "iPhone", 6, 2}, {"iPad13,18 beta", "iPad", 13, 18}, {"6,2", "Failed", 0, 0},
        {"iPhone6", "Failed", 0, 0},   {"iPhone6,x", "Failed", 0, 0},      {"", "Failed", 0, 0}};
    for (const auto& [text, type, generation, variant] : cases) {
        DeviceModelInfo info;
        EXPECT_EQ(iOSUtil::GetDeviceModelInfo(text, info), type != "Failed") << text;
        EXPECT_EQ(std::tie(info.type, info.generation, info.variant), std::tie(type, generation, variant)) << text;
    }
}

/// The whole way: the content is packed and served, and the game finds its things in what it has loaded.
TEST_F(Update, ServesThePackedContent) {
    ContentPacks::Write(SOURCE_DIR "/content", packs);
    for (const auto name : ResMgr::LOCAL_ASSET_PACK_NAMES) {
        // This one name may be without a pack; all other names in the list need a file.
        const bool isMade = name == "privacyprotectionagreementuiatlas" || fs::exists(packs + "/" + std::string(name));
        EXPECT_TRUE(isMade) << name;
    }
    Start();
    EXPECT_EQ(Accept(), "finished");
    ResMgr::ReInit();
    UISpriteAtlasMgr::ReloadSpriteAtlasIni();
    const auto panel = UISpriteAtlasMgr::LoadSprite("panel", "");
    ASSERT_TRUE(panel);
    EXPECT_EQ(panel->Atlas(), "uiAtlas");
    EXPECT_TRUE(ResMgr::LoadAssetPackOnly<TextFile>("MapObjectDataTable"));
}

TEST_F(Update, EqualContentMakesEqualPacks) {
    std::string lists[2];
    for (std::string& list : lists) {
        ContentPacks::Write(SOURCE_DIR "/content/effects", packs);
        // The rest of the list holds hashes and sizes, so equal lists mean that packing twice gave
        // the same bytes.
        list = ReadFile(packs + "/versionInfo.txt").substr(14);  // after the time
    }
    EXPECT_EQ(lists[0], lists[1]);
}
