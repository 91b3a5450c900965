// What has begun on the home map is done, once, for who leaves it meanwhile.

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "game/game.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "server/game_server.h"
#include "ui/dialogs/object_removal.h"

namespace {

constexpr int kFlower = 20103, kNextFlower = 20104;

int CountOf(int id) {
    return MapMgr::GetMapObjectEntityCountByID(id);
}

/// Three in a row; the server hears of them.
std::vector<MapObject*> Plant(int id) {
    const std::vector<Point> free = MapMgr::GetEnptyPlotList();
    const auto isFree = [&](Point point) { return std::ranges::count(free, point) > 0; };
    const Point first = *std::ranges::find_if(
        free, [&](Point point) { return isFree(point + Point(1, 0)) && isFree(point + Point(2, 0)); });
    std::vector<MapObject*> planted;
    for (const int x : {0, 1, 2}) planted.push_back(MapMgr::AddMapObjectOnGrid(first + Point(x, 0), id));
    DataConvert::addList() = {planted.begin(), planted.end()};
    DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_ADD);
    Game::Wait(1);
    return planted;
}

class Leaving : public VeteranGame {
protected:
    struct Way {
        const char* name;
        void (*go)();
    };
    static constexpr Way kWays[] = {
        {"to another map", [] { LeaveForChapter(1), ComeHome(); }},
        {"he signs out", [] { SignOut(), SignInAgain(); }},
        {"he quits", [] { Restart(); }},
    };
};

TEST_F(Leaving, AnAreaThatWasPaidForIsOpen) {
    const struct {
        int area, product;
        Way way;
    } cases[] = {{502, 302, kWays[0]}, {503, 301, kWays[1]}, {504, 303, kWays[2]}};
    for (const auto& [area, product, way] : cases) {
        SCOPED_TRACE(way.name);
        CameraGestureMgr::Instance()->MoveCameraInstant({0, 0, 0});
        ASSERT_TRUE(MapMgr::IsUnlockHighEndArea(area));
        ASSERT_EQ(Server().Control(Format("buy 1 {0}", product)), "");
        WaitFor("the view on its way", [] { return CameraGestureMgr::Instance()->isCameraMoving; });
        way.go();
        EXPECT_FALSE(MapMgr::IsUnlockHighEndArea(area));
        WaitForRest();
        ExpectAgreement();
    }
}

TEST_F(Leaving, WhatWasSentAwayIsGone) {
    for (const auto& [name, go] : kWays) {
        SCOPED_TRACE(name);
        MapObject& flower = *Plant(kFlower).front();
        const int before = CountOf(kFlower);
        ObjectRemoval::ShrinkAway(flower, &ObjectRemoval::Remove);
        EXPECT_EQ(CountOf(kFlower), before);
        go();
        EXPECT_EQ(CountOf(kFlower), before - 1);
        ExpectAgreement();
    }
}

TEST_F(Leaving, WhatWasPutTogetherHasMerged) {
    for (const auto& [name, go] : kWays) {
        SCOPED_TRACE(name);
        const auto flowers = Plant(kFlower);
        const int before = CountOf(kNextFlower);
        ASSERT_TRUE(Drag(*flowers[0], flowers[1]->StaticPos()));
        ASSERT_EQ(flowers[1]->CurrentMergeState(), MergeState::MergeAnimation);
        go();
        EXPECT_GT(CountOf(kNextFlower), before);
        ExpectAgreement();
    }
}

}  // namespace
