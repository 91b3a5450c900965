// What the player finds when a silent reconnect is over.
#include "game/game.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"

namespace {

class CoveredGame : public Game {};

TEST_F(CoveredGame, TheWindGoesOnBringingThings) {
    constexpr int kDrifting[] = {70014, 70015};
    int count = 0;
    MapMgr::Event_MapObjectOutPool.Add([&](MapObject& made) { count += std::ranges::count(kDrifting, made.Id()) > 0; });
    CutConnection();
    Reconnect();
    Skip(241s);
    Wait(6);
    EXPECT_GT(count, 0);
}

}  // namespace
