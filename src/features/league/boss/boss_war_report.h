#pragma once

#include <cstdint>
#include <vector>

#include "core/player/common_reward_data.h"

namespace GameProto {
class Alliance_boss_level_event;
}

/// A finished war against a boss.
struct FinishedWar {
    int level = 0, bossId = 0, diamonds = 0;
    std::int64_t hurt = 0;
    std::vector<CommonRewardData> loot;
};

/// Reports finished wars to the server. When the reply arrives, the player pays the diamonds and gets the loot. If the
/// reply was lost, `SettleUnanswered` gives the loot, or reports the war again.
class BossWarReport {
public:
    static void Send(const GameProto::Alliance_boss_level_event& event, const FinishedWar& war);
    static void SettleUnanswered();
};
