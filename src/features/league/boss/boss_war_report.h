#pragma once

#include <cstdint>
#include <vector>

#include "ui/rewards/common_reward_data.h"

namespace GameProto {
class Alliance_boss_level_event;
}

/// A war against the boss that is over.
struct FinishedWar {
    int level = 0, bossId = 0, diamonds = 0;
    std::int64_t hurt = 0;
    std::vector<CommonRewardData> loot;
};

/// Tells the server of finished wars. Diamonds are taken and the loot is given when it has answered; a war whose answer
/// was lost, or that was waiting when the game was killed, is settled by the next load of the home map.
class BossWarReport {
public:
    static void Send(const GameProto::Alliance_boss_level_event& event, const FinishedWar& war);
    static void SettleUnanswered();
};
