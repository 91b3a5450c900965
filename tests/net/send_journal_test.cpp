/*
 * Checks the journal that keeps numbered reports on disk until the server has answered them.
 * CacheSend and SendString write a file and send a frame; a reply deletes the file; after a
 * reconnect, InitCache takes the server's last number and sends again what lies above it. Numbers
 * rise by two, so a server count of 40 makes 42 the next one. The map modes used here have their
 * own counts and file prefixes, and players have their own folders, so a report is known by
 * player, mode and number together.
 */
#include "account/login/login_ui_model.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "net/cache_send_data.h"
#include "peer.h"
#include "protocol/messages.h"
#include "ui/notices/re_connect_ui.h"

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
    // A reply's command is cmd plus one, which for kReport turns 12817 into 12818.
    void Acknowledge(std::initializer_list<int> flows, int cmd = kReport) {
        std::string frames;
        for (const int flow : flows) frames += Peer::Frame(cmd + 1, flow, kSuccess);
        peer.Say(frames);
    }
};

}  // namespace

TEST_F(Journal, KeepsAReportUntilTheServerHasAnsweredIt) {
    NetMgr::InitCache(40, MapMode::Normol);
    EXPECT_TRUE(NetMgr::IsAllCachedDataSended(MapMode::Normol));
    NetMgr::CacheSend(kReport, MapMode::Normol);
    NetMgr::SendString(CmdProto::SaveTutorial, "step 3", MapMode::Normol);
    EXPECT_THAT(Files(), ElementsAre("Sended_00000042.dat", "Sended_00000044.dat"));
    // The explicit length keeps the zero bytes in the string. In little-endian order they read 42,
    // the command 12817 (0x3211), 42 again, and 0 as the length of the data.
    EXPECT_EQ(ReadFile(Folder() + "/Sended_00000042.dat"), std::string("\x2A\0\0\0\x11\x32\0\0\x2A\0\0\0\0\0\0\0", 16));
    EXPECT_THAT(ReadFile(Folder() + "/Sended_00000044.dat"), testing::EndsWith(std::string("\6\0\0\0step 3", 10)));
    EXPECT_EQ(Heard(2), "42:12817 44:13121 ");

    Acknowledge({42});
    EXPECT_TRUE(RunUntil([] { return Files().size() == 1; }));
    peer.Say(Peer::Frame(CmdProto::SaveTutorialResponse, 44, ""));  // also a refusal is an answer
    EXPECT_TRUE(RunUntil([] { return Files().empty(); }));
    EXPECT_EQ(NetMgr::GetClientState(), SocketState::Connected);
}

TEST_F(Journal, SendsAgainWhatTheServerLacks) {
    for (const int flow : {42, 44, 46, 48}) WriteReport(Format("Sended_{0:D8}.dat", flow), flow);
    WriteReport("Sended_00000050.dat", 52);                    // somebody has changed it
    WriteReport("Anniversary_00000046.dat", 46);               // of another map
    WriteFile(Folder() + "/Sended_00000054.dat", "\x36\0\0");  // cut off
    std::string longer = CacheSendData::WriteRecord({.cmd = kReport, .flow = 56, .data = "short"});
    // Byte 12 begins the length of the data, which now claims 99 bytes where 5 follow.
    longer[12] = 99;
    WriteFile(Folder() + "/Sended_00000056.dat", longer);
    std::vector<MapMode> finished;
    NetMgr::Event_AllCacheDataSended.Add([&](MapMode mode) { finished.push_back(mode); });

    // The server has everything up to 44, so the files 42 and 44 are dropped and 46 and 48 are
    // sent again. The three damaged files are logged but stay on the disk.
    NetMgr::InitCache(44, MapMode::Normol);
    EXPECT_FALSE(NetMgr::IsAllCachedDataSended(MapMode::Normol));
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(HasSubstr("篡改"), HasSubstr("00000054"), HasSubstr("00000056")));
    EXPECT_EQ(Heard(2), "46:12817 48:12817 ");
    Acknowledge({46});
    // Waits until the first reply has been handled; otherwise the check that nothing is finished
    // yet could pass too early.
    RunUntil([] { return !std::filesystem::exists(Folder() + "/Sended_00000046.dat"); });
    EXPECT_THAT(finished, ElementsAre());
    Acknowledge({48});
    EXPECT_TRUE(RunUntil([&] { return !finished.empty(); }));
    EXPECT_THAT(finished, ElementsAre(MapMode::Normol));
    EXPECT_TRUE(NetMgr::IsAllCachedDataSended(MapMode::Normol));
    EXPECT_THAT(Files(), ElementsAre("Anniversary_00000046.dat", "Sended_00000050.dat", "Sended_00000054.dat",
                                     "Sended_00000056.dat"));
}

TEST_F(Journal, NeverLetsANewReportOvertake) {
    for (const int flow : {42, 46}) WriteReport(Format("Sended_{0:D8}.dat", flow), flow, std::to_string(flow));
    NetMgr::InitCache(40, MapMode::Normol);
    NetMgr::SendString(CmdProto::SaveTutorial, "new", MapMode::Normol);
    RunUntil([&] { return peer.Count() == 3; });
    std::string all;
    for (const MsgData& frame : peer.Take()) all += std::to_string(frame.flow) + *frame.data + " ";
    // Number and data are joined: the report left as 46 moves down to 44 to close the gap, and the
    // new one becomes 46, behind both.
    EXPECT_EQ(all, "4242 4446 46new ");
    // The file of the former number 46 belongs to the new report.
    EXPECT_THAT(Files(), ElementsAre("Sended_00000042.dat", "Sended_00000044.dat", "Sended_00000046.dat"));
    EXPECT_THAT(ReadFile(Folder() + "/Sended_00000046.dat"), testing::EndsWith("new"));
}

TEST_F(Journal, TellsReportsOfTheSameNumberApart) {
    NetMgr::InitCache(0, MapMode::Normol);
    NetMgr::InitCache(0, MapMode::Anniversary);
    NetMgr::InitCache(0, MapMode::MountainsSeas);
    NetMgr::CacheSend(kReport, MapMode::Normol);
    NetMgr::CacheSend(CmdProto::AnniversaryCmdUpdateObject, MapMode::Anniversary);
    NetMgr::CacheSend(CmdProto::BuyProtectTime, MapMode::MountainsSeas);
    // All three modes start at 0 and so use the number 2; only the command tells the frames apart,
    // and only the prefix the files.
    EXPECT_EQ(Heard(3), "2:12817 2:81927 2:12851 ");
    Acknowledge({2}, CmdProto::AnniversaryCmdUpdateObject);
    EXPECT_TRUE(RunUntil([] { return Files().size() == 2; }));
    EXPECT_THAT(Files(), ElementsAre("MountainsSeas_00000002.dat", "Sended_00000002.dat"));
    Acknowledge({2});
    EXPECT_TRUE(RunUntil([] { return Files().size() == 1; }));
    // Acknowledge adds one, so this sends 12850 as the reply to 12851.
    Acknowledge({2}, 12849);  // answers that report, although their numbers do not fit
    EXPECT_TRUE(RunUntil([] { return Files().empty(); }));
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre());
}

TEST_F(Journal, WaitsAfterAReconnectUntilTheServerHasToldItsCount) {
    NetMgr::InitCache(0, MapMode::Normol);
    NetMgr::CacheSend(kReport, MapMode::Normol);
    NetMgr::CacheSend(kReport, MapMode::Normol);
    EXPECT_EQ(Heard(2), "2:12817 4:12817 ");
    peer.ListenAgain();
    ASSERT_TRUE(RunUntil([] { return NetMgr::GetClientState() == SocketState::Closed; }));
    Connect();
    NetMgr::CacheSend(CmdProto::UpdateMaterial, MapMode::Normol);  // the server may have got neither
    // Until this call the new report was only saved. The count 2 proves that the first report
    // arrived, so 4 goes out again and the new one follows as 6.
    NetMgr::InitCache(2, MapMode::Normol);
    EXPECT_EQ(Heard(2), "4:12817 6:12883 ");

    // The next connection ends while two still wait.
    peer.ListenAgain();
    ASSERT_TRUE(RunUntil([] { return NetMgr::GetClientState() == SocketState::Closed; }));
    Connect();
    NetMgr::InitCache(2, MapMode::Normol);
    peer.ListenAgain();
    RunUntil([] { return NetMgr::GetClientState() == SocketState::Closed; });
    Connect();
    // No InitCache has come on this connection, so the report is saved as 8 behind 4 and 6.
    NetMgr::CacheSend(CmdProto::ActAp, MapMode::Normol);
    EXPECT_THAT(Files(), ElementsAre("Sended_00000004.dat", "Sended_00000006.dat", "Sended_00000008.dat"));
}

TEST_F(Journal, KeepsReportsWithoutAConnectionUnlessTheGameIsOutdated) {
    using enum DisconnectStatus;
    NetMgr::InitCache(0, MapMode::Normol);
    NetMgr::CloseConnect("test");
    for (const DisconnectStatus status : {Rollback, ErrorFlow, AccountAlreadyInGame}) {
        LoginUIModel::StatusWhenDisconnected = status;
        NetMgr::CacheSend(kReport, MapMode::Normol);
    }
    EXPECT_THAT(Files(), ElementsAre());

    const DisconnectStatus losses[] = {BeforeLogin, LoadingMap, SignOut, AppStayTooLongInBackground, NormalPlayGaming};
    // Reset so that the value checked below must come from one of these sends.
    ReConnectUI::ErrorTextLocalizeKey = 0;
    for (const DisconnectStatus status : losses) {
        LoginUIModel::StatusWhenDisconnected = status;
        NetMgr::CacheSend(kReport, MapMode::Normol);
        EXPECT_EQ(LoginUIModel::StatusWhenDisconnected, status == NormalPlayGaming ? SocketClosedWhenSending : status);
    }
    EXPECT_EQ(ReConnectUI::ErrorTextLocalizeKey, 30700004);
    peer.ListenAgain();
    Connect();
    NetMgr::uid = 8;
    NetMgr::InitCache(0, MapMode::Normol);
    EXPECT_TRUE(NetMgr::IsAllCachedDataSended(MapMode::Normol)) << "they are another player's";
    NetMgr::uid = 7;
    NetMgr::InitCache(0, MapMode::Normol);
    // The five kept reports arrive as 2 to 10, without gaps for the three that were discarded.
    EXPECT_EQ(Heard(5), "2:12817 4:12817 6:12817 8:12817 10:12817 ");
}

TEST_F(Journal, SendsEvenWhenTheDiskIsFull) {
    NetMgr::InitCache(0, MapMode::Normol);
    // A plain file takes the place of the folder, so the attempt to save the report fails.
    WriteFile(Folder(), "no folder can be here");
    NetMgr::CacheSend(kReport, MapMode::Normol);
    EXPECT_EQ(Heard(1), "2:12817 ");
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(HasSubstr("SaveSendedMessage:2 Error:")));
    // Must clear the path even though it holds a file and not a folder.
    NetMgr::ClearAllMessages();
    EXPECT_FALSE(std::filesystem::exists(Folder()));
}
