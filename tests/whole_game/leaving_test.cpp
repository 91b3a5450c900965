// Tests that actions on the home map are completed exactly once, even if the player leaves the map.

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "game/game.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/removal/object_removal.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "server/game_server.h"

namespace {

// Three neighbouring kTree merge into a kNextTree, and three of those into a kThirdTree.
constexpr int kTree = 20201, kNextTree = 20202, kThirdTree = 20203;

int CountOf(int id) {
    return MapMgr::GetMapObjectEntityCountByID(id);
}

/// Puts these objects on free cells in rows of three, and reports them to the server.
std::vector<MapObject*> Plant(const std::vector<int>& ids) {
    const std::vector<Point> free = MapMgr::GetEnptyPlotList();
    const auto away = [](std::size_t i) { return Point(static_cast<int>(i) % 3, static_cast<int>(i) / 3); };
    // Tests whether the whole pattern fits with its first object on this cell. For five ids the
    // offsets are (0,0), (1,0), (2,0), (0,1) and (1,1); one that isn't free rejects the cell.
    const auto hasRoom = [&](Point first) {
        std::size_t i = 0;
        while (i < ids.size() && std::ranges::count(free, first + away(i)) > 0) ++i;
        return i == ids.size();
    };
    const auto first = std::ranges::find_if(free, hasRoom);
    if (first == free.end()) throw std::runtime_error("no room");
    std::vector<MapObject*> planted;
    for (std::size_t i = 0; i < ids.size(); ++i) {
        planted.push_back(MapMgr::AddMapObjectOnGrid(*first + away(i), ids[i]));
    }
    // The report call below takes no objects, so this list must be filled first. The wait then
    // gives the report time to go out before the test acts.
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
    // Each way ends with the player back in the game, so a test can check the map right after
    // `go`. The tests use the objects from `Plant` only before that call.
    static constexpr Way kWays[] = {
        {"to another map", [] { LeaveForChapter(1), ComeHome(); }},
        {"the player signs out", [] { SignOut(), SignInAgain(); }},
        {"the player quits", [] { Restart(); }},
    };
};

TEST_F(Leaving, TheMapOpensAPaidArea) {
    // Each way gets its own area because a purchase lasts: an area opened in one pass could not be
    // the closed one in the next.
    const struct {
        int area, product;
        Way way;
    } cases[] = {{502, 302, kWays[0]}, {503, 301, kWays[1]}, {504, 303, kWays[2]}};
    for (const auto& [area, product, way] : cases) {
        SCOPED_TRACE(way.name);
        CameraGestureMgr::Instance()->MoveCameraInstant({0, 0, 0});
        // Despite its name, this is true while the area is still closed, and must turn false
        // through the purchase.
        ASSERT_TRUE(MapMgr::IsUnlockHighEndArea(area));
        ASSERT_EQ(Server().Control(Format("buy 1 {0}", product)), "");
        // The moving camera shows that the game has reacted to the purchase, so leaving now
        // interrupts the opening.
        WaitFor("the view on its way", [] { return CameraGestureMgr::Instance()->isCameraMoving; });
        way.go();
        EXPECT_FALSE(MapMgr::IsUnlockHighEndArea(area));
        WaitForRest();
        ExpectAgreement();
    }
}

TEST_F(Leaving, TheMapRemovesAnObjectThatWasDisappearing) {
    for (const auto& [name, go] : kWays) {
        SCOPED_TRACE(name);
        MapObject& tree = *Plant({kTree}).front();
        const int before = CountOf(kTree);
        ObjectRemoval::ShrinkAway(tree, &ObjectRemoval::Remove);
        // Shrinking has not changed the count yet, so the removal is still pending when the player
        // leaves. Exactly one less afterwards rules out both a lost and a repeated removal.
        EXPECT_EQ(CountOf(kTree), before);
        go();
        EXPECT_EQ(CountOf(kTree), before - 1);
        ExpectAgreement();
    }
}

TEST_F(Leaving, TheMapCompletesAMergeAndItsChain) {
    for (const auto& [name, go] : kWays) {
        SCOPED_TRACE(name);
        const auto trees = Plant({kTree, kTree, kTree, kNextTree, kNextTree});
        const int before = CountOf(kThirdTree);
        // The three kTree fill the first row, and the two kNextTree start the second. Merging the
        // first row adds a third kNextTree beside them, which sets off the chain to kThirdTree.
        ASSERT_TRUE(Drag(*trees[0], trees[1]->StaticPos()));
        ASSERT_EQ(trees[1]->CurrentMergeState(), MergeState::MergeAnimation);
        go();
        EXPECT_GT(CountOf(kThirdTree), before);
        ExpectAgreement();
        ObjectRemoval::Remove(Usable(kThirdTree));  // makes room
    }
}

}  // namespace
