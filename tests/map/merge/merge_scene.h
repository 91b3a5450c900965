#pragma once

#include <gmock/gmock.h>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "map/board/map_index.h"
#include "map/board_scene.h"
#include "map/merge/merge_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/reports/data_convert.h"
#include "server/frame/dispatch.h"
#include "storage/map_object_game_data.h"

namespace GameProto {
class Camp_data;
class Map_object_data;
class Update_object_event;
enum Grid_state : int;
}  // namespace GameProto

/// A board for tests of merges. `Reported` passes its reports to the server's code and compares the two maps.
class MergeScene : public testing::Test, public BoardScene {
protected:
    static constexpr int kFlower = 20101, kFlower2 = 20102, kFlower3 = 20103, kCoins = 10201, kHouse = 30101,
                         kEgg = 55001, kSpirit = 55002, kBubble = 73101;

    explicit MergeScene(Graphics graphics = kBlind) : BoardScene(graphics) {
        MergeMgr::GenerateSpecialDisabled = true;
        player.Essential().set_level(1);
    }

    /// Each string is a row of cells, beginning with y = 0. 'a', 'b', 'c' are flowers of level 1 to 3, and 'A' is an
    /// 'a' on dead land; 'o' is coins, 'e' an egg, 'H' the anchor of a house, '~' sky.
    void Start(std::initializer_list<std::string_view> lines, GameState state = GameState::MainSceneMode) {
        const std::map<char, int> ids = {{'a', kFlower}, {'A', kFlower}, {'b', kFlower2}, {'c', kFlower3},
                                         {'o', kCoins},  {'e', kEgg},    {'H', kHouse}};
        TestMap map = TestMap::Lawn(std::ssize(lines.begin()[0]), std::ssize(lines));
        for (const auto& cell : map.layout->playerDataList) {
            const char sign = lines.begin()[cell->y][cell->x];
            if (ids.contains(sign)) cell->entityId = ids.at(sign);
            if (sign == 'A') cell->purificationLevel = 1;
            if (sign == '~') cell->hasVegetation = cell->hasTerrain = 0;
        }
        StartOn(map, state);
    }
    void StartOn(const TestMap& map, GameState state = GameState::MainSceneMode) {
        using enum GameState;
        MapIndex::CurrentChapterIndex = state == MainSceneMode ? 0 : state == AnniversaryScene ? 4000 : 1;
        Load(map, state);
        AgreeWithServer();
    }

    static void Drop(Point from, Point to) {
        MapGrid& cell = Cell(to.x, to.y);
        At(from.x, from.y)->DragEnd(cell, cell, true);
    }
    static void DropAndWait(Point from, Point to) { Drop(from, to), RunSeconds(1); }
    static int Count(int id) {
        const auto* objects = MapMgr::GetMapObjectEntityListByID(id);
        return objects ? std::ssize(*objects) : 0;
    }

    /// Copies the client's map to the server.
    void AgreeWithServer() {
        TakeSent();
        *Camp().mutable_grid() = ClientMap().grid();
        *Camp().mutable_floating() = ClientMap().floating();
        *player.Anniversary().mutable_grid() = Camp().grid();
        *player.Anniversary().mutable_floating() = Camp().floating();
    }
    /// Lets the server process what was sent, and returns the messages of one command. On the home map and the
    /// anniversary map, also checks that the server's map equals the client's.
    template <class Message = GameProto::Update_object_event>
    std::vector<Message> Reported(int cmd = CmdProto::GameSerMergeObject) {
        std::vector<Message> messages;
        for (const MsgData& frame : TakeSent()) {
            Server::Dispatch(world, player, frame.cmd, frame.data.value_or(""));
            if (frame.cmd == cmd) messages.emplace_back().ParseFromString(frame.data.value_or(""));
        }
        const GameState state = GlobalVariable::GetGameState();
        if (state != GameState::MainSceneMode && state != GameState::AnniversaryScene) return messages;
        EXPECT_EQ(state == GameState::MainSceneMode ? Describe(Camp()) : Describe(player.Anniversary()),
                  Describe(ClientMap()));
        return messages;
    }

    /// Checks that no action is unfinished: the objects on cured land are on their cells, at their normal size, and can
    /// be touched.
    static void ExpectAllAtRest() {
        for (const auto& cell : MapMgr::MapGrids()) {
            const MapObject* object = cell->entity;
            if (!object || !cell->IsCured()) continue;
            SCOPED_TRACE(cell->point.ToString());
            EXPECT_TRUE(object->IsCanBeSelected());
            EXPECT_EQ(object->CurrentMergeState(), MergeState::CanMerge);
            EXPECT_EQ(object->CurrentStatusName(), StatusName::Idle);
            EXPECT_NEAR(Offset(*object), 0, 0.001);
            EXPECT_NEAR(object->Object().LocalScale().x, 1, 0.001);
        }
    }
    static float Offset(const MapObject& object) {
        return Length((object.Object().Position() - MapMgr::GetWorldPosByPoint(object.StaticPos())).XY());
    }

    GameProto::Camp_data& Camp() { return player.Camp(); }
    Server::World world{"", SOURCE_DIR "/content"};
    Server::Player player;

private:
    static GameProto::Camp_data ClientMap() {
        GameProto::Camp_data map;
        for (const auto& cell : MapMgr::MapGrids()) {
            auto& saved = *map.add_grid();
            *saved.mutable_coord() = DataConvert::GetCoord(cell->point);
            saved.set_state(static_cast<GameProto::Grid_state>(cell->Status()));
            if (cell->entity && cell->entity->StaticPos() == cell->point) {
                *saved.mutable_entity() = DataConvert::GetMapObjectData(*cell->entity);
            }
        }
        const int level = MapIndex::CurrentChapterIndex;
        const auto& balls =
            level == 0 ? TrophyBallMgr::BaseCampTrophyBallList() : TrophyBallMgr::ChapterEmptyBallDic()[level];
        for (const auto& ball : balls) *map.add_floating() = DataConvert::GetMapObjectData(*ball);
        return map;
    }
    static std::string Describe(const GameProto::Map_object_data& object) {
        std::string text = std::to_string(object.id());
        if (object.id() == kBubble || object.id() / 1000 == 40) text += "/" + std::to_string(object.status());
        for (const auto& content : object.include_objects()) text += "<" + Describe(content) + ">";
        return text + " ";
    }
    template <class Map>
    static std::string Describe(const Map& map)
        requires requires { map.grid(); }
    {
        std::string text;
        for (const auto& cell : map.grid()) text += std::to_string(cell.state()) + ":" + Describe(cell.entity());
        for (const auto& ball : map.floating()) text += "\nball " + Describe(ball);
        return text;
    }
};
