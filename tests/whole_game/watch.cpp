#include "watch.h"

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "game/board_rules.h"
#include "game/game.h"
#include "lockstep.h"
#include "map/merge/trophy_ball_mgr.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/game_server.h"
#include "sight.h"
#include "storage/local_cache.h"

namespace {

/// Parts of the texts of errors that are no fault: a player or a bad connection can cause them.
constexpr std::string_view kExpectedErrors[] = {
    "寻找到的格子信息为NUll",     // the player tries to move a large object across the edge of the map
    "异常情况:活动异常关闭",      // a task of the exchange festival is still on the map after the festival's end
    "异常情况:强行关闭兑换活动",  // a task of an exchange festival is still on the map when the next festival has begun
    "第三方头像链接为空",         // the platform has no picture of the player
    "此高端区已经解锁",           // a reload has already opened a bought area before the reply arrives
    "数量超出上限",               // a reward exceeds the limit of gold or stone
    "引导数据异常",    // an object that a lesson needs was moved or merged; the lesson puts it back or is skipped
    "蛋不在初始位置",  // the eggs of the first lesson were moved or merged; the lesson is skipped
    "完成未知任务",    // the player skips a task at the moment when its chapter is won
};

constexpr float kLongestWait = 10;
/// Windows that may block all touches for longer than `kLongestWait`, each with its own limit in seconds.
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
        ASSERT_LT(Lockstep::Now() - since, LongestWait()) << "no touch has any effect: " << Sight::Describe();
    }
}

void Watch::ExpectSoundHome() {
    EXPECT_EQ(FrameClock::TimeScale(), 1);
    EXPECT_FALSE(TimerMgr::IsPaused());
    ExpectSoundBoard();
}

std::string Watch::GapToServer() {
    const PlayerData& shown = PlayerModel::Data();
    std::string gap;
    Game::Server().Visit([&](Server::Call& call) {
        const GameProto::Essential_data& purse = call.player.Essential();
        const auto ahead = [](std::int64_t booked, std::int64_t seen) { return booked - seen; };
        gap = Format("gold {0}, stone {1}, diamonds {2}, experience {3}, balls {4}",
                     ahead(purse.coin(), shown.CurrentGold()), ahead(purse.stone(), shown.CurrentStone()),
                     ahead(purse.diamond(), shown.CurrentGem()), ahead(purse.exp(), shown.CurrentExp()),
                     call.player.Camp().floating_size() - std::ssize(TrophyBallMgr::BaseCampTrophyBallList()));
    });
    return gap;
}

Shown Watch::WhatMustBeKept() {
    Shown shown = Shown::Now();
    shown.kinds[Kept::Loose].clear();
    return shown;
}

void Watch::ExpectKept(const Shown& before, const std::string& beforeWhat) {
    Shown now = Shown::Now();
    for (int kind = 0; kind < Kept::kKinds; ++kind) {
        if (before.kinds[kind].empty()) now.kinds[kind].clear();
    }
    ForgetNews(now, before);
    ExpectSameFacts(now.All(), before.All(), "before the " + beforeWhat);
}

void Watch::ExpectServerAgrees() {
    // Save first: `ExpectAgreement` also checks the local database, which may be a second behind the game.
    LocalCache::SaveAllMapObject();
    Game::ExpectAgreement();
}
