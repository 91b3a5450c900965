/*
 * Runs a GameServer on a temporary folder and checks it through the client's own network code.
 * Tests send reports through NetMgr or ask questions through TestClient, and then compare the
 * answers, or the Login_data from a later request, with what was sent. server.Control causes
 * faults and pushes messages by order, while plain sockets play further clients.
 * TestClient::RunUntil keeps the client going until a condition holds, so a test has to call it
 * before it can see a disconnection or a pushed message.
 */
#include "server/game_server.h"

#include <gmock/gmock.h>
#include <google/protobuf/text_format.h>

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/write.hpp>
#include <boost/json.hpp>

#include "core/app/login_state.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/device/web.h"
#include "protocol/messages.h"
#include "protocol/msg_header.h"
#include "protocol/msg_tool.h"
#include "test_client.h"

using boost::asio::ip::tcp;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// The order of the members matters. The server needs folder for its settings, and the client needs
// the port of a running server. They are destroyed in reverse, so the client goes before the
// server.
class StandIn : public testing::Test {
protected:
    void SetUp() override { Folders::persistent = folder + "/client"; }
    void TearDown() override {
        NetMgr::CloseSocketSliently();
        std::filesystem::remove_all(folder);
    }

    // Builds the event from protobuf text. ASSERT_TRUE leaves only this function, so after a
    // misspelt text nothing is sent, but the test is marked as failed and continues.
    template <class Event>
    static void Report(int cmd, const std::string& text) {
        Event event;
        ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &event)) << text;
        NetMgr::CacheSend(cmd, event, MapMode::Normol);
    }
    /// Returns the numbers from `ReportNumber` that the server has applied: each is the id of a ball.
    static std::string Applied() {
        std::string all;
        const GameProto::Login_data game = TestClient::Game();
        for (const auto& ball : game.game_data().camp_data().floating()) {
            all += std::to_string(ball.id()) + " ";
        }
        return all;
    }
    // Adds one ball for each report, so a lost report leaves a gap in Applied(), a repeated one
    // shows twice, and a late one is out of order.
    static void ReportNumber(int number) {
        Report<GameProto::Update_object_event>(CmdProto::UpdateObject,
                                               "add_floating {id: " + std::to_string(number) + "}");
    }

    /// Connects a second client, which sends and receives plain bytes.
    tcp::socket Connect() {
        tcp::socket socket(context);
        socket.connect({boost::asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(server.GamePort())});
        return socket;
    }

    boost::asio::io_context context;
    // The process id keeps test programs that run at the same time out of each other's folders.
    const std::string folder = std::filesystem::temp_directory_path() / ("server" + std::to_string(getpid()));
    GameServer server{{.data = folder + "/saves", .content = SOURCE_DIR "/content", .obeysWeb = true}};
    TestClient client{server.GamePort()};
};

// Returns a pointer into game, which therefore has to outlive it, or null if no cell has these
// coordinates.
const GameProto::Grid_data* CellOf(const GameProto::Login_data& game, unsigned x, unsigned y) {
    for (const auto& cell : game.game_data().camp_data().grid()) {
        if (cell.coord().x() == x && cell.coord().y() == y) return &cell;
    }
    return nullptr;
}

}  // namespace

TEST_F(StandIn, GivesNewPlayersAMapAndTasks) {
    ASSERT_TRUE(client.LogIn());
    const GameProto::Login_data game = TestClient::Game();
    const auto& camp = game.game_data().camp_data();
    EXPECT_EQ(static_cast<unsigned>(camp.grid_size()), camp.map_size().width() * camp.map_size().height());
    EXPECT_GT(camp.grid_size(), 100);
    EXPECT_GE(camp.task_data_size(), 3);
    EXPECT_EQ(game.essential_data().level(), 1u);
    for (const auto& task : camp.task_data()) EXPECT_NE(task.reward(), 0u);
}

TEST_F(StandIn, RequiresTheRightPassword) {
    ASSERT_TRUE(client.LogIn());
    const int user = NetMgr::uid;
    // The second login must find the account that the first one stored in the client's folder, and
    // not register another player.
    ASSERT_TRUE(client.LogIn());
    EXPECT_EQ(NetMgr::uid, user);

    GameProto::Login_event event;
    event.ParseFromString(ReadFile(Folders::persistent + "/account"));
    const std::string password = event.password();
    event.set_password("guess");
    const auto answer = TestClient::Ask<GameProto::Login_response>(CmdProto::LoginCmdAccountPasswordLogin, &event);
    EXPECT_EQ(answer->status(), GameProto::LOGIN_STATUS_ACCOUNT_PASSWORD_ERR);
    EXPECT_EQ(answer->user_id(), 0u);
    // The password that the client keeps in its account file must not appear as plain text in the
    // server's save.
    EXPECT_THAT(ReadFile(ListFiles(folder + "/saves").at(0)), testing::Not(HasSubstr(password)));
}

TEST_F(StandIn, KeepsTheGameAsThePlayerLeftIt) {
    using namespace GameProto;
    ASSERT_TRUE(client.LogIn());
    NetMgr::SendString(CmdProto::SaveTutorial, R"({"Save":3})", MapMode::Normol);
    Report<Modify_base_info_event>(CmdProto::UpdateBaseInfo, "name: '小花'");
    Report<Update_object_event>(CmdProto::UpdateObject, R"(
        add_object {coord {x: 1 y: 1} object {id: 5}}
        add_monster {identity {only_id: 2 monster_id: 50102} ap: 3}
        add_floating {id: 9 include_objects {id: 1} include_objects {id: 2} include_objects {id: 3}})");
    // Move the object away, and put another one on its cell.
    Report<Update_object_event>(CmdProto::GameSerMergeObject, R"(
        remove_coord {coord {x: 1 y: 1} id: 5}
        add_object {coord {x: 2 y: 1} object {id: 5}} add_object {coord {x: 1 y: 1} object {id: 6}})");
    // The numbers to remove are positions, not ids. The floating object holds the ids 1, 2 and 3,
    // so removing positions 2 and 0 leaves id 2.
    Report<Update_floating_event>(CmdProto::GameSerUpdateFloating, R"(
        total_floating_size: 1 type: UPDATE_FLOATING_TYPE_UPDATE remove_included_objects: 2 remove_included_objects: 0
        update_object {add_object {coord {x: 3 y: 1} object {id: 3}}})");
    Report<Monster_collect_event>(CmdProto::MonsterCollect, R"(
        identity {only_id: 2} remove_ap: 1 mount_id: 77 remove_coord {x: 3 y: 1})");
    // The first entry leaves out dead_level, and the second one sets it to 0. The server has to
    // tell these apart: the first cell keeps its level, while the second is cured and its count
    // goes back to 0 despite the reported 9.
    Report<Update_terrain_event>(CmdProto::UpdateTerrainState, R"(
        list {type: 4 coord {x: 9 y: 0} cure_count: 8} list {type: 2 coord {x: 1 y: 3} dead_level: 0 cure_count: 9})");
    Report<Unlock_foggy_event>(CmdProto::UnlockFoggyCoord, "id: 100");
    Report<Update_material_event>(CmdProto::UpdateMaterial, "list {count: 30 data_type: MATERIAL_EXP}");
    Report<Update_material_event>(CmdProto::UpdateMaterial, "list {count: -40 data_type: MATERIAL_DIAMOND}");
    Report<Change_task_event>(CmdProto::UpdateTask, "id: 1001 add_count: 2");
    Report<Complete_task_event>(CmdProto::FinishTask, "id: 1001 reward_floating {id: 20101}");
    TestClient::Settle();
    ASSERT_TRUE(client.LogIn());

    const Login_data game = TestClient::Game();
    const Camp_data& camp = game.game_data().camp_data();
    // Twelve reports were sent, and the index is twice that number, so adding or removing a report
    // above changes it.
    EXPECT_EQ(game.data_save_index(), 24u);
    EXPECT_EQ(game.game_data().tutorial_data(), R"({"Save":3})");
    EXPECT_EQ(game.player_data().name(), "小花");
    EXPECT_EQ(CellOf(game, 2, 1)->entity().id(), 5u);
    // The removal has to be applied before the additions of the same report, or it would clear the
    // cell that object 6 has just taken.
    EXPECT_EQ(CellOf(game, 1, 1)->entity().id(), 6u);
    EXPECT_FALSE(CellOf(game, 3, 1)->has_entity()) << "harvested until nothing was left";
    const Monster_data& monster = game.game_data().monster_list(1).list(0);
    EXPECT_EQ(monster.ap(), 2u);
    EXPECT_EQ(monster.mount_id(), 77u);
    // One is the object with id 9, and the other is the reward of the finished task.
    ASSERT_EQ(camp.floating_size(), 2);
    ASSERT_EQ(camp.floating(0).include_objects_size(), 1);
    EXPECT_EQ(camp.floating(0).include_objects(0).id(), 2u);
    EXPECT_EQ(CellOf(game, 9, 0)->cure_count(), 8u);
    EXPECT_GT(CellOf(game, 9, 0)->dead_level(), 0u) << "only the cure count was reported";
    EXPECT_EQ(CellOf(game, 1, 3)->dead_level(), 0u);
    EXPECT_EQ(CellOf(game, 1, 3)->cure_count(), 0u);
    EXPECT_EQ(CellOf(game, 7, 7)->seallock_id(), 0u);
    // Level 1 takes 20 exp, so the 30 reported lead to level 2 with 10 left over. The diamonds go
    // from 100 to 60.
    EXPECT_EQ(game.essential_data().level(), 2u);
    EXPECT_EQ(game.essential_data().exp(), 10u);
    EXPECT_EQ(game.essential_data().diamond(), 60u);
    EXPECT_EQ(camp.star(), 1u);
    EXPECT_EQ(camp.task_data(0).finish_count(), 2u);
    EXPECT_TRUE(camp.task_data(0).is_completed());
}

TEST_F(StandIn, AppliesEachReportOnceWhateverHappensToTheConnection) {
    ASSERT_TRUE(client.LogIn());
    // Four reports follow each fault, so the ten faults cover forty numbers. A fault may cut the
    // connection in the middle of its four, which is why the loop checks it before every report.
    const char* const faults[] = {"drop-before", "drop-after", "swallow 2", "split 1", "join 3",
                                  "drop",        "swallow 9",  "split 0",   "join 1",  "drop-after"};
    std::string expected;
    int number = 0;
    for (const char* fault : faults) {
        EXPECT_EQ(server.Control(fault), "");
        for (int i = 0; i < 4; ++i) {
            if (!TestClient::IsConnected()) client.LogInAgain();
            LoginState::StatusWhenDisconnected = DisconnectStatus::NormalPlayGaming;
            ReportNumber(++number);
            expected += std::to_string(number) + " ";
            // The condition is never true, so the client just runs up to the limit of 5. The next
            // report may thus leave before the last one is answered.
            TestClient::RunUntil([] { return false; }, 5);
        }
    }
    server.Control("join 1");
    server.Control("swallow 0");
    // Forces one more login, so that the numbers are read over a new connection. By then the
    // client's cache must be empty too, because an unconfirmed report would still have its file
    // there.
    server.Control("drop");
    TestClient::RunUntil([] { return !TestClient::IsConnected(); });
    client.LogInAgain();
    EXPECT_EQ(Applied(), expected);
    EXPECT_THAT(ListFiles(Folders::persistent + "/Cache", "*.dat", true), ElementsAre());
}

TEST_F(StandIn, RefusesWrongReports) {
    const std::pair<const char*, DisconnectStatus> cases[] = {
        {"status 100", DisconnectStatus::Rollback},
        {"index-error", DisconnectStatus::ErrorFlow},
    };
    for (const auto& [fault, status] : cases) {
        ASSERT_TRUE(client.LogIn());
        LoginState::StatusWhenDisconnected = DisconnectStatus::NormalPlayGaming;
        server.Control(fault);
        ReportNumber(1);
        EXPECT_TRUE(TestClient::RunUntil([] { return !TestClient::IsConnected(); }));
        EXPECT_EQ(LoginState::StatusWhenDisconnected, status);
        // Without this the refused report would still be waiting at the next login and could be
        // sent again, and Applied() below would not be empty.
        NetMgr::ClearAllMessages();
    }
    ASSERT_TRUE(client.LogIn());
    EXPECT_EQ(Applied(), "");
    server.Control("elsewhere");
    EXPECT_TRUE(TestClient::RunUntil([] { return !TestClient::IsConnected(); }));
    EXPECT_EQ(LoginState::StatusWhenDisconnected, DisconnectStatus::AccountAlreadyInGame);
    TakeLoggedFailures();  // expected: an error about the missing file of a refused report
}

TEST_F(StandIn, LetsOnlyTheLatestClientUseAnAccount) {
    ASSERT_TRUE(client.LogIn());
    LoginState::StatusWhenDisconnected = DisconnectStatus::NormalPlayGaming;
    tcp::socket second = Connect();
    // Uses the account file of the first client, so both connections log in as the same player.
    const std::string login = MsgTool::Encode(MsgHeader(CmdProto::LoginCmdAccountPasswordLogin, 1),
                                              ReadFile(Folders::persistent + "/account"), true);
    boost::asio::write(second, boost::asio::buffer(login));
    EXPECT_TRUE(TestClient::RunUntil([] { return !TestClient::IsConnected(); }));
    EXPECT_EQ(LoginState::StatusWhenDisconnected, DisconnectStatus::AccountAlreadyInGame);
    // Only the header is read, because its command is enough to recognise the answer: it is the
    // number of the request plus 1.
    std::array<char, MsgHeader::HEADER_LENGTH> reply{};
    boost::asio::read(second, boost::asio::buffer(reply));
    EXPECT_EQ(MsgHeader::Parse({reply.data(), reply.size()}).Cmd(), CmdProto::LoginCmdAccountPasswordLogin + 1);
}

TEST_F(StandIn, ChangesAndSavesTheWeather) {
    const auto ask = [](int cmd, const google::protobuf::Message* event = nullptr) {
        return TestClient::Ask<GameProto::Weather_data_response>(cmd, event).value().data();
    };
    // With a step of 0 the clock stands still between calls, and only Jump and SetDate move it.
    ClockControl::UseFixedStep(0, WallClock::Utc());  // the test compares end times, which count whole seconds
    ASSERT_TRUE(client.LogIn());
    const auto first = ask(CmdProto::GenerateWeatherData);
    EXPECT_EQ(first.cur_type(), GameProto::WEATHER_TYPE_SUNNY);
    EXPECT_NE(first.next_type(), GameProto::WEATHER_TYPE_SUNNY);
    ClockControl::Jump(static_cast<double>(first.duration_time()));
    const auto spell = ask(CmdProto::ChangeWeather);
    EXPECT_EQ(spell.cur_type(), first.next_type());
    // No time has passed since the last change, so a second request must return the same weather
    // instead of moving on to the next.
    EXPECT_EQ(ask(CmdProto::ChangeWeather).cur_type(), first.next_type()) << "repeated because the answer was lost";
    constexpr std::int64_t kSetBack = 100;
    // Stops 100 seconds before the weather ends. The request still has to bring the next weather,
    // so the server must accept one that comes a little early.
    ClockControl::Jump(static_cast<double>(spell.duration_time() - kSetBack));
    EXPECT_EQ(ask(CmdProto::ChangeWeather).cur_type(), GameProto::WEATHER_TYPE_SUNNY)
        << "the client's clock is ahead, because the date was set back";
    ClockControl::SetDate(WallClock::Utc() - 86'400'000);
    EXPECT_NE(ask(CmdProto::ChangeWeather).cur_type(), GameProto::WEATHER_TYPE_SUNNY) << "the date was wrong";

    GameProto::Debug_weather_type_change_event forced;
    forced.mutable_data()->set_cur_type(GameProto::WEATHER_TYPE_NIGHT);
    EXPECT_EQ(ask(CmdProto::DebugWeatherChange, &forced).cur_type(), GameProto::WEATHER_TYPE_NIGHT);

    Report<GameProto::Update_object_event>(CmdProto::UpdateObject, "add_object {coord {x: 7 y: 1} object {id: 70050}}");
    GameProto::Use_item_weather_type_change_event charm;
    google::protobuf::TextFormat::ParseFromString("object {coord {x: 7 y: 1} id: 70050}", &charm);
    const auto rain = ask(CmdProto::ChangeWeatherByProp, &charm);
    EXPECT_EQ(rain.cur_type(), GameProto::WEATHER_TYPE_RAINY);
    // The second charm lengthens the rain instead of starting it anew. If it began at 1000 and
    // lasted 600, its end moves from 1600 to 2200 and its duration becomes 1200, so end minus
    // duration is still 1000.
    const auto longRain = ask(CmdProto::ChangeWeatherByProp, &charm);
    EXPECT_EQ(longRain.end_time(), rain.end_time() + rain.duration_time()) << "a second charm is not lost";
    EXPECT_EQ(longRain.end_time() - longRain.duration_time(), rain.end_time() - rain.duration_time());
    const GameProto::Login_data game = TestClient::Game();
    EXPECT_EQ(game.game_data().weather_data().cur_type(), GameProto::WEATHER_TYPE_RAINY);
    EXPECT_FALSE(CellOf(game, 7, 1)->has_entity());
}

TEST_F(StandIn, PushesMessagesThatATestOrders) {
    ASSERT_TRUE(client.LogIn());
    unsigned id = 0;
    NetMgr::RegisterServerPushMessage(
        12550, [&](int, const Reply& reply, bool) { id = reply.As<GameProto::Friend_list_response>().status(); });
    EXPECT_EQ(server.Control("push 12550 Friend_list_response status: GAME_COMMON_STATUS_SUCCESS"), "");
    EXPECT_TRUE(TestClient::RunUntil([&] { return id == 1; }));

    // Cleared so that the next wait can end only through the second push.
    id = 0;
    // The same order comes over HTTP here, with a plus sign for each space.
    const auto order =
        WebRequest::Send({.address = Format("http://127.0.0.1:{0}/control/push+12550+Friend_list_response+status:+1",
                                            server.HttpPort())});
    EXPECT_TRUE(TestClient::RunUntil([&] { return id == 1; })) << "without waiting for the next message";
    EXPECT_THAT(server.Control("push 12550 Nonsense a: 1"), HasSubstr("no message Nonsense"));
    EXPECT_THAT(server.Control("dance"), HasSubstr("unknown"));
}

TEST_F(StandIn, DisconnectsIdleAndOverloadingClients) {
    // Reads until the connection ends and returns the number of bytes. If the server did not close
    // the socket, the test would hang here instead of failing.
    const auto readToTheEnd = [](tcp::socket& socket) {
        std::string heard;
        boost::system::error_code end;
        boost::asio::read(socket, boost::asio::dynamic_buffer(heard), end);
        return heard.size();
    };
    tcp::socket deaf = Connect();
    const std::string megabyte(1 << 20, 'x');
    for (int i = 0; i < 30; ++i) server.Control("push 12550 Login_response account: \"" + megabyte + "\"");
    // Thirty messages of 1 MiB were pushed without a read in between. Receiving less than that in
    // total means that the connection was closed before everything was delivered.
    EXPECT_LT(readToTheEnd(deaf), 30 * megabyte.size()) << "a client that does not read is disconnected";

    tcp::socket wordy = Connect();
    const std::string endless = MsgTool::Encode(MsgHeader(CmdProto::LoginCmdGuestRegister, 1), megabyte, true);
    boost::system::error_code isCut;
    // Sends only half of a message that is too long for a client without a login. The server may
    // hang up during the write, so the error goes into isCut instead of being thrown.
    boost::asio::write(wordy, boost::asio::buffer(endless.data(), endless.size() / 2), isCut);
    readToTheEnd(wordy);

    std::vector<tcp::socket> crowd;
    for (int i = 0; i < 120; ++i) crowd.push_back(Connect());
    EXPECT_TRUE(client.LogIn());
    // Positions 120 and up are newer than the client's connection. Once number 130 has been
    // closed, the client would have been closed before it if its login did not protect it.
    for (int i = 0; i < 120; ++i) crowd.push_back(Connect());
    readToTheEnd(crowd[130]);  // the oldest connections are closed first, and the client's is older than this one
    EXPECT_TRUE(TestClient::Ask<GameProto::Login_data>(CmdProto::GetGameInfo)) << "a logged-in client stays connected";
}

TEST_F(StandIn, GivesClientsTheAddressesOfItsServices) {
    const std::string web = "http://127.0.0.1:" + std::to_string(server.HttpPort()) + "/";
    // The request is answered only while the client runs, so the helper waits with RunUntil before
    // it takes the answer.
    const auto get = [&](const std::string& page) {
        const auto request = WebRequest::Send({.address = web + page});
        TestClient::RunUntil([&] { return request->IsDone(); });
        return request->Answer();
    };
    const auto control = ParseJson(get("versionControl?bundleId=a&promotionChannel=b").text);
    // The ports are chosen at run time, so both addresses have to be those of this very server,
    // and web_addr must keep its final slash.
    EXPECT_EQ(control.at("connect_addr").at("addr").at(0).as_string(),
              "127.0.0.1:" + std::to_string(server.GamePort()));
    EXPECT_EQ(control.at("connect_addr").at("web_addr").as_string(), web);
    EXPECT_EQ(get("announcement?packId=a").text, "null");
    EXPECT_EQ(get("a/AssetPack/versionInfo.txt").status, 200);
    EXPECT_EQ(get("nothing").status, 404);
}
