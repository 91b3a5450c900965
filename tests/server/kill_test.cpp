#include <SQLiteCpp/SQLiteCpp.h>
#include <sys/mman.h>

#include <atomic>
#include <random>

#include "core/app/global_variable.h"
#include "core/app/login_state.h"
#include "engine/base/debug.h"
#include "map/board/map_mgr.h"
#include "process_maker.h"
#include "protocol/messages.h"
#include "protocol/msg_data.h"
#include "server/game_server.h"
#include "storage/local_cache.h"
#include "test_client.h"

namespace {

constexpr int kKills = 200;

/// Memory that all processes share, so that it remains when a client is killed.
struct Progress {
    std::atomic<int> port;
    std::atomic<int> begun;     ///< number of the latest report that a client began to send
    std::atomic<int> promised;  ///< number of the latest report that must not get lost
    std::atomic<bool> isPlaying;
    std::atomic<const char*> fault = "";  ///< only string literals, whose addresses are valid in all forked processes
};

/// Counts the reports that the server has applied, and checks that they are complete and in order.
int CheckedCount(const GameProto::Login_data& game, Progress& progress) {
    int count = 0;
    for (const auto& ball : game.game_data().camp_data().floating()) {
        if (static_cast<int>(ball.id()) != ++count) progress.fault = "a report is repeated or out of order";
    }
    return count;
}

/// Checks the database that the previous client left when it was killed, and opens it.
void OpenDatabase(Progress& progress) {
    const std::string file = Folders::persistent + "/" + std::to_string(NetMgr::uid) + ".db";
    if (std::filesystem::exists(file)) {
        const SQLite::Database database(file);
        SQLite::Statement check(database, "PRAGMA integrity_check");
        if (!check.executeStep() || check.getColumn(0).getString() != "ok") progress.fault = "the database is damaged";
    }
    LocalCache::Init(NetMgr::uid);
    GlobalVariable::SetGameState(GameState::MainSceneMode);
    MapMgr::isMapInitializeLoading = false;
}

/// Plays until the process is killed.
[[noreturn]] void Play(Progress& progress) {
    TestClient client(progress.port);
    std::optional<GameProto::Login_data> game;
    while (!game) {  // repeats the login, because the connection may end before the game data arrives
        client.LogInAgain();
        game = TestClient::Ask<GameProto::Login_data>(CmdProto::GetGameInfo);
    }
    int number = CheckedCount(*game, progress);
    if (number < progress.promised) progress.fault = "a report is lost";
    OpenDatabase(progress);
    progress.isPlaying = true;
    while (true) {
        GameProto::Update_object_event event;
        event.add_add_floating()->set_id(static_cast<unsigned>(number + 1));
        progress.begun = number + 1;
        LoginState::StatusWhenDisconnected = DisconnectStatus::NormalPlayGaming;
        NetMgr::CacheSend(CmdProto::UpdateObject, event, MapMode::Normol);
        // the report is saved on the device, so it must not get lost from now on
        progress.promised = ++number;
        if (LoginState::StatusWhenDisconnected == DisconnectStatus::SocketClosedWhenSending) {
            client.LogInAgain();
        } else if (number % 4 == 0) {
            LocalCache::SaveAllData();
        }
        TestClient::RunUntil([] { return false; }, 2);
    }
}

void Wait(int milliseconds) {
    std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
}

pid_t StartClient(Progress* progress) {
    const pid_t client = fork();
    if (client == 0) Play(*progress);
    return client;
}

/// Handles one message before any client is forked: a process takes long for its first message, but clients that are
/// forked afterwards handle theirs quickly.
void ReceiveFirstMessage() {
    signal(SIGCHLD, SIG_IGN);
    Debug::Enabled = false;
    MsgData first{.cmd = CmdProto::GetGameInfoResponse, .data = ""};
    NetAPI::OnReceiveData(first);
}

}  // namespace

TEST(KilledClient, LosesNoReportAndRepeatsNone) {
    const std::string folder = std::filesystem::temp_directory_path() / ("kills" + std::to_string(getpid()));
    Folders::persistent = folder + "/client";
    void* shared = mmap(nullptr, sizeof(Progress), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    Progress& progress = *new (shared) Progress;
    const ProcessMaker<Progress*, pid_t> clients(&StartClient, &ReceiveFirstMessage);
    GameServer server{{.data = folder + "/saves", .content = SOURCE_DIR "/content"}};
    progress.port = server.GamePort();

    std::mt19937 random(1);
    const auto upTo = [&](int most) { return static_cast<int>(random() % static_cast<unsigned>(most + 1)); };
    const char* const faults[] = {"drop",   "drop-before", "drop-after", "swallow 3",
                                  "join 3", "join 1",      "split 1",    "split 0"};
    for (int kill = 0; kill < kKills; ++kill) {
        progress.isPlaying = false;
        const pid_t client = clients.Ask(&progress).value_or(-1);
        ASSERT_GT(client, 0);
        // Usually wait until the client has logged in. One client in four may be killed before that.
        for (int i = upTo(3) == 0 ? 0 : 2000; i > 0 && !progress.isPlaying; --i) Wait(1);
        for (int i = upTo(2); i > 0; --i) {
            Wait(upTo(30));
            const std::string fault = faults[upTo(std::size(faults) - 1)];
            server.Control(fault);
            if (!fault.starts_with("swallow")) continue;
            Wait(upTo(10));
            server.Control("swallow 0");
            // also end the connection, because a real one never loses replies while it stays open
            server.Control("drop");
        }
        Wait(upTo(60));
        ::kill(client, SIGKILL);
        while (::kill(client, 0) == 0) Wait(1);
        ASSERT_STREQ(progress.fault, "") << "after " << kill << " kills";
    }

    for (const char* calm : {"swallow 0", "join 1", "split 0"}) server.Control(calm);
    TestClient last(server.GamePort());
    last.LogInAgain();
    const int count = CheckedCount(TestClient::Game(), progress);
    EXPECT_STREQ(progress.fault, "");
    EXPECT_GE(count, progress.promised);
    EXPECT_LE(count, progress.begun);
    EXPECT_GT(count, kKills / 2) << "too few clients got as far as playing";
    std::printf("%d kills, %d reports, none lost, none repeated\n", kKills, count);
    NetMgr::CloseSocketSliently();
    std::filesystem::remove_all(folder);
}
