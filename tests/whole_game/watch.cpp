#include "watch.h"

#include "core/time/timer_mgr.h"
#include "game/board_rules.h"
#include "game/game.h"
#include "lockstep.h"
#include "sight.h"

namespace {

/// Parts of errors that are the game's own way to note something that a player or a bad line can cause.
constexpr std::string_view kExpectedErrors[] = {
    "寻找到的格子信息为NUll",  // a large object was sent across the edge of the map
};

constexpr float kLongestWait = 10;
/// Windows below which a player has to wait longer, in seconds.
constexpr std::pair<std::string_view, float> kLongerWaits[] = {
    {"AutoReconnectUI", 30},
};

float LongestWait() {
    for (const auto& [window, seconds] : kLongerWaits) {
        if (Game::Top() == window) return seconds;
    }
    return kLongestWait;
}

}  // namespace

void Watch::ExpectNoErrors() {
    for (const std::string& error : TakeLoggedFailures()) {
        const auto isIn = [&](std::string_view part) { return error.find(part) != error.npos; };
        if (std::ranges::none_of(kExpectedErrors, isIn)) ADD_FAILURE() << "logged: " << error;
    }
}

void Watch::ExpectTouchesWork() {
    std::string top = Game::Top();
    for (double since = Lockstep::Now(); !Sight::CanTouchAnything(); Lockstep::Play(0.5)) {
        if (std::exchange(top, Game::Top()) != Game::Top()) since = Lockstep::Now();
        ASSERT_LT(Lockstep::Now() - since, LongestWait()) << "no touch works: " << Sight::Describe();
    }
}

void Watch::ExpectSoundHome() {
    EXPECT_EQ(FrameClock::TimeScale(), 1);
    EXPECT_FALSE(TimerMgr::IsPaused());
    ExpectSoundBoard();
    Game::ExpectAgreement();
}
