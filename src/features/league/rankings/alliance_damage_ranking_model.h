#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "core/player/common_reward_data.h"

namespace GameProto {
class Alliance_boss_level_response;
class Alliance_rank_response;
}  // namespace GameProto

enum class AllianceDamageRankingType : int {
    Boss,      ///< ranks the members by their damage to one boss
    Alliance,  ///< ranks all alliances by their damage to all bosses
};

/// One entry of a damage ranking.
struct AllianceDamageRankingItemData {
    std::string Hurt() const;
    bool IsValid() const { return hurtValue >= 1 && userId > 0; }

    AllianceDamageRankingType type{};
    int index = 0;  ///< place in the ranking, starting from 1
    std::int64_t hurtValue = 0;
    std::vector<CommonRewardData> rewardList;
    // Only for members:
    int userId = 0;
    std::string name, avatarUrl;
    int avatarAndFrame = 0;
    // Only for alliances:
    int allncId = 0, allncIcon = 0;
    std::string allncName;
};

/// The two rankings of the boss war. They contain only places that have a reward.
class AllianceDamageRankingModel {
public:
    using Ranking = std::vector<AllianceDamageRankingItemData>;
    static constexpr int kOfAlliances = -1;

    static void Init();  ///< reads the reward of each place from the tables
    static void RequestPlayerDamageRankData(int bossLevelId);
    static void RequestAllianceDamageRankData();
    static void ReadPlayerDamage(int bossLevelId, const GameProto::Alliance_boss_level_response& reply);
    static void ReadAllianceDamage(const GameProto::Alliance_rank_response& reply);

    static const std::map<int, Ranking>& PlayerDamageRankDict();  ///< by boss level
    static const Ranking& AlliaceDamageRankList();
    static int AllianceRankEndTimer();

    /// Raised when a ranking has arrived: with the boss's level, or with `kOfAlliances` for the ranking of alliances.
    static constinit inline Event<void(int)> Event_AllianceDamageRankRefresh;
};
