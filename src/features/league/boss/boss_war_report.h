#pragma once

#include <cstdint>
#include <vector>

#include "ui/rewards/common_reward_data.h"

namespace GameProto {
class Alliance_boss_level_event;
}

/// A finished war against a boss.
struct FinishedWar {
    int level = 0, bossId = 0, diamonds = 0;
    std::int64_t hurt = 0;
    std::vector<CommonRewardData> loot;
};

/// Reports finished wars to the server. Diamonds are taken and the loot is given when the reply arrives. If the reply
/// was lost, or the game was killed before it came, the next load of the home map settles the war.
class BossWarReport {
public:
    static void Send(const GameProto::Alliance_boss_level_event& event, const FinishedWar& war);
    static void SettleUnanswered();
};
