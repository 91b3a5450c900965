#include "account/notices/re_connect_ui.h"
#include "core/app/login_state.h"
#include "engine/base/clock.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "net/peer.h"
#include "net/reports/cache_send_data.h"
#include "net/reports/map_journal.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr int kReport = CmdProto::UpdateObject;

class Journal : public Connection {
protected:
    void SetUp() override {
        Connection::SetUp();
        NetMgr::uid = 7;
    }
    static std::string Folder() { return CacheSendData::FolderOf(7); }
    static void WriteReport(const std::string& name, int flow, const std::string& data = "left over") {
        WriteFile(Folder() + "/" + name, CacheSendData::WriteRecord({.cmd = kReport, .flow = flow, .data = data}));
    }
    static std::vector<std::string> Files() {
        std::vector<std::string> names;
        for (const std::string& path : ListFiles(Folder())) names.push_back(std::filesystem::path(path).filename());
        return names;
    }
    void Acknowledge(std::initializer_list<int> flows, int cmd = kReport) {
        std::string frames;
        for (const int flow : flows) frames += Peer::Frame(cmd + 1, flow, kSuccess);
        peer.Say(frames);
    }
    void LoseConnection() {
        peer.ListenAgain();
        ASSERT_TRUE(RunUntil([] { return NetMgr::GetClientState() == SocketState::Closed; }));
    }
    void Reconnect() {
        LoseConnection();
        Connect();
    }
};

}  // namespace

TEST_F(Journal, KeepsAReportUntilTheServerHasAnswered) {
    NetMgr::InitCache(40, MapMode::Normol);
    EXPECT_TRUE(NetMgr::IsAllCachedDataSended(MapMode::Normol));
    NetMgr::CacheSend(kReport, MapMode::Normol);
    NetMgr::SendString(CmdProto::SaveTutorial, "step 3", MapMode::Normol);
    EXPECT_THAT(Files(), ElementsAre("Sended_00000042.dat", "Sended_00000044.dat"));
    EXPECT_EQ(ReadFile(Folder() + "/Sended_00000042.dat").substr(0, 16),
              std::string("\x2A\0\0\0\x11\x32\0\0\x2A\0\0\0\0\0\0\0", 16));
    EXPECT_EQ(ReadFile(Folder() + "/Sended_00000044.dat").substr(12, 10), std::string("\6\0\0\0step 3", 10));
    EXPECT_EQ(Heard(2), "42:12817 44:13121 ");

    Acknowledge({42});
    EXPECT_TRUE(RunUntil([] { return Files().size() == 1; }));
    peer.Say(Peer::Frame(CmdProto::SaveTutorialResponse, 44, ""));  // a refusal is also an answer
    EXPECT_TRUE(RunUntil([] { return Files().empty(); }));
    EXPECT_EQ(NetMgr::GetClientState(), SocketState::Connected);
}

TEST_F(Journal, SendsMissingReportsAgain) {
    for (const int flow : {42, 44, 46, 48}) WriteReport(Format("Sended_{0:D8}.dat", flow), flow);
    WriteReport("Anniversary_00000046.dat", 46);  // belongs to another map
    std::vector<MapMode> finished;
    NetMgr::Event_AllCacheDataSended.Add([&](MapMode mode) { finished.push_back(mode); });

    NetMgr::InitCache(44, MapMode::Normol);
    EXPECT_FALSE(NetMgr::IsAllCachedDataSended(MapMode::Normol));
    EXPECT_EQ(Heard(2), "46:12817 48:12817 ");
    Acknowledge({46});
    RunUntil([] { return !std::filesystem::exists(Folder() + "/Sended_00000046.dat"); });
    EXPECT_THAT(finished, ElementsAre());
    Acknowledge({48});
    EXPECT_TRUE(RunUntil([&] { return !finished.empty(); }));
    EXPECT_THAT(finished, ElementsAre(MapMode::Normol));
    EXPECT_TRUE(NetMgr::IsAllCachedDataSended(MapMode::Normol));
    EXPECT_THAT(Files(), ElementsAre("Anniversary_00000046.dat"));
}

TEST_F(Journal, SendsWaitingReportsBeforeNewMessages) {
    for (const int flow : {42, 44}) WriteReport(Format("Sended_{0:D8}.dat", flow), flow);
    WriteReport("MountainsSeas_00000002.dat", 2);
    const auto open = [] {
        NetMgr::InitCache(40, MapMode::Normol);
        NetMgr::InitCache(0, MapMode::MountainsSeas);
    };
    open();
    Ask(CmdProto::UpdateSign, nullptr);
    EXPECT_EQ(Heard(4), "42:12817 44:12817 2:12817 1:12803 ");
    open();
    NetMgr::CacheSend(CmdProto::BuyProtectTime, MapMode::Anniversary);
    EXPECT_EQ(Heard(4), "42:12817 44:12817 2:12817 2:12851 ");
}

TEST_F(Journal, SendsReportsOfAllMapsInTheOrderOfTheirCreation) {
    // Reports of earlier versions contain no date, so they are sorted by the times of their files.
    const std::pair<const char*, int> leftOver[] = {{"Sended_00000002.dat", 2},
                                                    {"MountainsSeas_00000002.dat", 2},
                                                    {"MountainsSeas_00000004.dat", 4},
                                                    {"Sended_00000004.dat", 4}};
    auto time = std::filesystem::file_time_type::clock::now() - 1h;
    for (const auto& [name, flow] : leftOver) {
        WriteReport(name, flow, name[0] == 'S' ? "home" : "island");
        std::filesystem::last_write_time(Folder() + "/" + name, time += 1s);
    }
    const auto open = [] {
        for (const MapMode map : {MapMode::Normol, MapMode::Anniversary, MapMode::MountainsSeas})
            NetMgr::InitCache(0, map);
    };
    const auto heard = [this](std::size_t count) {
        RunUntil([&] { return peer.Count() >= count; });
        std::string all;
        for (const MsgData& frame : peer.Take()) all += std::to_string(frame.flow) + *frame.data + " ";
        return all;
    };
    open();
    EXPECT_EQ(heard(4), "2home 2island 4island 4home ");

    // Create reports without a connection, and set the device's clock back after the first one.
    LoseConnection();
    NetMgr::SendString(kReport, "island", MapMode::MountainsSeas);
    ClockControl::UseFixedStep(0.001, 1'748'750'400'000);
    NetMgr::SendString(kReport, "map", MapMode::Anniversary);
    NetMgr::SendString(kReport, "home", MapMode::Normol);
    NetMgr::SendString(kReport, "island", MapMode::MountainsSeas);
    Connect();
    open();
    EXPECT_EQ(heard(8), "2home 2island 4island 4home 6island 2map 6home 8island ");
}

TEST_F(Journal, StopsAtADamagedReport) {
    const std::pair<const char*, std::function<void(std::string&)>> damages[] = {
        {"empty", [](std::string& bytes) { bytes.clear(); }},
        {"cut off", [](std::string& bytes) { bytes.resize(18); }},
        {"another number", [](std::string& bytes) { bytes[0] = 52; }},
        {"longer than it is", [](std::string& bytes) { bytes[12] = 99; }},
        {"another message", [](std::string& bytes) { bytes[17] ^= 1; }},
        {"missing", nullptr},
    };
    const std::string path = Folder() + "/Sended_00000044.dat";
    const auto passTime = [] { ClockControl::SetDate(WallClock::Utc() + 10'000); };
    for (const auto& [damage, spoil] : damages) {
        SCOPED_TRACE(damage);
        NetMgr::InitCache(40, MapMode::Normol);
        NetMgr::InitCache(0, MapMode::MountainsSeas);
        passTime();
        NetMgr::CacheSend(kReport, MapMode::Normol);
        NetMgr::CacheSend(kReport, MapMode::MountainsSeas);
        NetMgr::SendString(kReport, "home", MapMode::Normol);
        const std::chrono::sys_time<std::chrono::milliseconds> made(WallClock::Utc() * 1ms);
        passTime();
        NetMgr::SendString(kReport, "home", MapMode::Normol);
        NetMgr::CacheSend(kReport, MapMode::MountainsSeas);
        EXPECT_EQ(Heard(5), "42:12817 2:12817 44:12817 46:12817 4:12817 ");
        LoseConnection();
        std::string bytes = ReadFile(path);
        std::filesystem::remove(path);
        if (spoil) {
            spoil(bytes);
            WriteFile(path, bytes);
            std::filesystem::last_write_time(path, std::chrono::file_clock::from_sys(made));
        }
        Connect();
        EXPECT_FALSE(NetMgr::TakeLoss());
        NetMgr::InitCache(40, MapMode::Normol);
        NetMgr::InitCache(0, MapMode::MountainsSeas);
        EXPECT_EQ(TakeLoggedFailures().size(), 1u);
        EXPECT_TRUE(NetMgr::TakeLoss());
        EXPECT_THAT(Files(), ElementsAre("MountainsSeas_00000002.dat", "Sended_00000042.dat"));
        NetMgr::CacheSend(kReport, MapMode::Normol);
        EXPECT_EQ(Heard(3), "42:12817 2:12817 44:12817 ");
        NetMgr::ClearAllMessages();
    }

    WriteReport("MountainsSeas_00000004.dat", 4);
    NetMgr::InitCache(0, MapMode::MountainsSeas);
    EXPECT_EQ(TakeLoggedFailures().size(), 1u);
    NetMgr::CacheSend(kReport, MapMode::Normol);
    EXPECT_EQ(Heard(1), "46:12817 ");
    Reconnect();
    NetMgr::InitCache(44, MapMode::Normol);
    EXPECT_EQ(Heard(1), "46:12817 ") << "earlier damage no longer matters";
}

TEST_F(Journal, ALoginWaitsForAllReportsButNotForASilentServer) {
    const auto login = [] {
        const auto isDelivered = std::make_shared<bool>(false);
        WriteReport("Sended_00000002.dat", 2);
        WriteReport("Anniversary_00000002.dat", 2);
        MapJournal::DeliverAll(0, MapMode::Normol, [isDelivered] { *isDelivered = true; });
        return isDelivered;
    };
    auto isDelivered = login();
    EXPECT_EQ(Heard(1), "1:81921 ");
    peer.Say(Peer::Frame(CmdProto::AnniversaryCmdGetFlowResponse, 1, ""));
    EXPECT_EQ(Heard(2), "2:12817 2:12817 ");
    Acknowledge({2});
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_FALSE(*isDelivered);
    Acknowledge({2});
    EXPECT_TRUE(RunUntil([&] { return *isDelivered; }));

    // Log in again, and lose the connection before the server answers. Then log in a third time.
    Reconnect();
    isDelivered = login();
    EXPECT_EQ(Heard(1), "3:81921 ");
    Reconnect();
    isDelivered = login();
    EXPECT_EQ(Heard(1), "5:81921 ");
    EXPECT_FALSE(*isDelivered);
    ClockControl::UseFixedStep(0.1, 0);
    EXPECT_EQ(Heard(1), "2:12817 ") << "after a while, the home map's reports are sent anyway";
    ClockControl::UseFixedStep(0, 0);
    Acknowledge({2});
    EXPECT_TRUE(RunUntil([&] { return *isDelivered; }));
    EXPECT_THAT(Files(), ElementsAre("Anniversary_00000002.dat"));
}

TEST_F(Journal, DistinguishesReportsWithTheSameNumber) {
    NetMgr::InitCache(0, MapMode::Normol);
    NetMgr::InitCache(0, MapMode::Anniversary);
    NetMgr::InitCache(0, MapMode::MountainsSeas);
    NetMgr::CacheSend(kReport, MapMode::Normol);
    NetMgr::CacheSend(CmdProto::AnniversaryCmdUpdateObject, MapMode::Anniversary);
    NetMgr::CacheSend(CmdProto::BuyProtectTime, MapMode::MountainsSeas);
    EXPECT_EQ(Heard(3), "2:12817 2:81927 2:12851 ");
    Acknowledge({2}, CmdProto::AnniversaryCmdUpdateObject);
    EXPECT_TRUE(RunUntil([] { return Files().size() == 2; }));
    EXPECT_THAT(Files(), ElementsAre("MountainsSeas_00000002.dat", "Sended_00000002.dat"));
    Acknowledge({2});
    EXPECT_TRUE(RunUntil([] { return Files().size() == 1; }));
    Acknowledge({2}, 12849);  // replies to `BuyProtectTime` have the command 12850, and `Acknowledge` adds 1
    EXPECT_TRUE(RunUntil([] { return Files().empty(); }));
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre());
}

TEST_F(Journal, WaitsAfterAReconnectForTheServersCount) {
    NetMgr::InitCache(0, MapMode::Normol);
    NetMgr::CacheSend(kReport, MapMode::Normol);
    NetMgr::CacheSend(kReport, MapMode::Normol);
    EXPECT_EQ(Heard(2), "2:12817 4:12817 ");
    Reconnect();
    // this report waits for `InitCache`, because earlier ones may have to be sent again first
    NetMgr::CacheSend(CmdProto::UpdateMaterial, MapMode::Normol);
    NetMgr::InitCache(2, MapMode::Normol);
    EXPECT_EQ(Heard(2), "4:12817 6:12883 ");

    // Lose the connection twice before the server answers reports 4 and 6.
    Reconnect();
    NetMgr::InitCache(2, MapMode::Normol);
    Reconnect();
    NetMgr::CacheSend(CmdProto::ActAp, MapMode::Normol);
    EXPECT_THAT(Files(), ElementsAre("Sended_00000004.dat", "Sended_00000006.dat", "Sended_00000008.dat"));
}

TEST_F(Journal, KeepsReportsWithoutAConnectionUnlessTheGameIsOutdated) {
    using enum DisconnectStatus;
    NetMgr::InitCache(0, MapMode::Normol);
    NetMgr::CloseConnect("test");
    for (const DisconnectStatus status : {Rollback, ErrorFlow, AccountAlreadyInGame}) {
        LoginState::StatusWhenDisconnected = status;
        NetMgr::CacheSend(kReport, MapMode::Normol);
    }
    EXPECT_THAT(Files(), ElementsAre());

    const DisconnectStatus losses[] = {BeforeLogin, LoadingMap, SignOut, AppStayTooLongInBackground, NormalPlayGaming};
    ReConnectUI::ErrorTextLocalizeKey = 0;
    for (const DisconnectStatus status : losses) {
        LoginState::StatusWhenDisconnected = status;
        NetMgr::CacheSend(kReport, MapMode::Normol);
        EXPECT_EQ(LoginState::StatusWhenDisconnected, status == NormalPlayGaming ? SocketClosedWhenSending : status);
    }
    EXPECT_EQ(ReConnectUI::ErrorTextLocalizeKey, 30700004);
    peer.ListenAgain();
    Connect();
    NetMgr::uid = 8;
    NetMgr::InitCache(0, MapMode::Normol);
    EXPECT_TRUE(NetMgr::IsAllCachedDataSended(MapMode::Normol)) << "the reports belong to another player";
    NetMgr::uid = 7;
    NetMgr::InitCache(0, MapMode::Normol);
    EXPECT_EQ(Heard(5), "2:12817 4:12817 6:12817 8:12817 10:12817 ");
}

TEST_F(Journal, SendsReportsEvenWhenTheDiskIsFull) {
    NetMgr::InitCache(0, MapMode::Normol);
    WriteFile(Folder(), "no folder can be here");
    NetMgr::CacheSend(kReport, MapMode::Normol);
    EXPECT_EQ(Heard(1), "2:12817 ");
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(HasSubstr("SaveSendedMessage:2 Error:")));
    NetMgr::ClearAllMessages();
    EXPECT_FALSE(std::filesystem::exists(Folder()));
}
