/*
 * Plays on a new player's home map with a real game server running locally, and checks that the
 * game and the server keep the same board. The fixture connects, registers a guest and opens the
 * map; `Ask` and `Wait` turn the asynchronous messages into plain calls. After each action,
 * `ExpectSameBoards` fetches the saved game again and compares it with the objects on the board.
 * The restart test closes the map and uses `Open` a second time.
 */
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "map/objects/producers/producer_scene.h"
#include "protocol/messages.h"
#include "server/game_server.h"

namespace {

/// A new player's home map, connected to a local game server.
class WithServer : public ProducerScene {
protected:
    // The server member is built before the body runs, so its port is known when the connection
    // starts. The steps depend on each other: requests need the connection, and `Open` asks for
    // the saved game of the player who has just been registered.
    WithServer() : server({.data = Folders::persistent + "/server", .content = Folders::content}) {
        GlobalVariable::AutoCollect = false;
        NetMgr::CloseSocketSliently();
        NetMgr::StartConnect("127.0.0.1", server.GamePort());
        Wait([] { return NetMgr::GetClientState() == SocketState::Connected; });
        GameProto::Login_event event;
        event.set_version("1.0.0");
        Ask<GameProto::Login_response>(CmdProto::LoginCmdGuestRegister, event);
        NetMgr::InitCache(0, MapMode::Normol);
        Open();
    }

    /// Handles messages until the condition holds, without running frames.
    template <class Condition>
    static void Wait(Condition holds) {
        // The condition is tested before each update, so one that already holds returns at once.
        // 200,000 tries of at least 200 microseconds give the server 40 seconds or more; after
        // that the exception ends the test instead of letting it hang.
        for (int tries = 0; !holds(); ++tries) {
            if (tries > 200'000) throw std::runtime_error("the server does not answer");
            NetMgr::Update();
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
    }
    // Sends the request and handles messages until the callback has stored the reply. The default
    // request is an empty message, for commands that need no data.
    template <class Response>
    static Response Ask(int cmd, const google::protobuf::Message& request = GameProto::Coord()) {
        std::optional<Response> answer;
        NetMgr::Send(cmd, request, [&](int, const Reply& reply, bool) { answer = reply.As<Response>(); });
        Wait([&] { return answer.has_value(); });
        return *answer;
    }
    static GameProto::Login_data SavedGame() { return Ask<GameProto::Login_data>(CmdProto::GetGameInfo); }

    /// Loads the home map from the server and the local database, as a login does.
    static void Open() {
        const GameProto::Login_data game = SavedGame();
        // Clearing the old board first lets the same function serve the first login and a restart.
        // The server's data has to be in `BaseCampModel` before its scene data is passed to the
        // map.
        MapMgr::ClearAllMapData();
        PlayerModel::Data().SetGoldCeiling(10'000);
        PlayerModel::Data().SetCurrentGold(static_cast<int>(game.essential_data().coin()));
        BaseCampModel::LoadDataFromServer(game.game_data());
        const GameSceneData& home = BaseCampModel::SceneData();
        GlobalVariable::SetGameState(GameState::MainSceneMode);
        MapMgr::LoadMapInitialzeData(home.entityAndMonsterData, true, home.mapData, home.purificationData, "");
        FinishLoad();
    }

    // Returns the first object of this kind that is on cured land; creatures are accepted
    // anywhere. It throws rather than returning null, so tests can use the result directly.
    static MapObject& Usable(int id) {
        for (MapObject* object : MapMgr::entityMapObjectDic()[id]) {
            if (object->IsPurified() || object->IsMonster()) return *object;
        }
        throw std::runtime_error("a new player has no " + std::to_string(id));
    }

    static void ExpectSameBoards() {
        const GameProto::Login_data game = SavedGame();
        const auto line = [](const GameProto::Map_object_data& object) {
            return Format("{0}: taps {1}/{2}, harvests {3}, spawns {4}", object.id(), object.left_tap_count(),
                          object.tap_max_mount(), object.left_collect_count(), object.left_spawn_count());
        };
        for (const auto& cell : game.game_data().camp_data().grid()) {
            const Point point(static_cast<int>(cell.coord().x()), static_cast<int>(cell.coord().y()));
            const MapObject* object = At(point.x, point.y);
            // An object larger than one cell is compared only at its own position. Its other
            // cells, like free ones, are compared with an empty message, which reads "0: taps 0/0,
            // harvests 0, spawns 0".
            const bool isAnchor = object && object->StaticPos() == point;
            EXPECT_EQ(line(cell.entity()),
                      line(isAnchor ? DataConvert::GetMapObjectData(*object) : GameProto::Map_object_data()))
                << point.ToString();
        }
        EXPECT_EQ(game.game_data().camp_data().floating_size(), std::ssize(TrophyBallMgr::BaseCampTrophyBallList()));
        EXPECT_EQ(game.essential_data().coin(), static_cast<unsigned>(PlayerModel::Data().CurrentGold()));
    }

    GameServer server;
};

TEST_F(WithServer, BothBoardsAgreeAfterEachKindOfProduction) {
    ExpectSameBoards();
    // replaces the tree's usual loot, which is random
    TapEventData coinsOnly = *TableDataMgr::GetSingleTapEventData(kTree);
    coinsOnly.mainOutputList = Always(kCoins);
    SetTapRow(kTree, coinsOnly);
    MapObject& tree = Usable(kTree);
    // Makes sure that the loop taps at least once; without a charge the comparison would prove
    // nothing.
    ASSERT_GT(tree.ClickOutPutCurrentMount(), 0);
    while (tree.ClickOutPutCurrentMount() > 0) Tap(tree);
    // Tapping the coins adds them to the gold, which `ExpectSameBoards` compares too.
    Tap(Usable(kCoins));
    ExpectSameBoards();

    MapObject& creature = Usable(55002);
    Usable(kSprout).FindOneMonsterCollect();
    for (int frame = 0; frame < 3000 && creature.CarriedArticleId() == 0; ++frame) RunFrame();
    ASSERT_NE(creature.CarriedArticleId(), 0);
    creature.SwitchStatusToIdle();
    ExpectSameBoards();

    // The creature is paused so that its work doesn't mix with the expiry of the dew. The cell is
    // noted beforehand, because the dew is gone when its remains are checked.
    creature.MapObejctTimeout(true);
    const Point dew = Usable(kDew).StaticPos();
    Skip(Usable(kDew).SurvivalTime() + 1);
    RunSeconds(1);
    EXPECT_EQ(IdAt(dew.x, dew.y), kSprout);
    ExpectSameBoards();
}

TEST_F(WithServer, ACooldownKeepsItsRemainingTimeAfterARestart) {
    // One charge is used and half of its cooldown passes before the save. The day spent away must
    // neither add a charge nor shorten the rest: the other half still remains, and the tree is
    // full only after that has passed in the game.
    const int half = TableDataMgr::GetSingleTapEventData(kTree)->cooldown / 2;
    const Point cell = Usable(kTree).StaticPos();
    Tap(Usable(kTree));
    const int charges = Usable(kTree).ClickOutPutCurrentMount();
    Skip(half);
    // Saving comes before clearing, while the objects and their timers are still on the board.
    LocalCache::SaveAllMapObject();
    MapMgr::ClearAllMapData();
    ClockControl::Jump(86'400);

    Open();
    const MapObject& tree = *At(cell.x, cell.y);
    EXPECT_EQ(tree.ClickOutPutCurrentMount(), charges);
    EXPECT_NEAR(tree.ClickOutPutCooldownCurrentTime(), half, 1);
    Skip(half);
    EXPECT_EQ(tree.ClickOutPutCurrentMount(), tree.ClickOutPutMaxMount());
}

}  // namespace
