#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "config/row.h"
#include "core/player/player_state.h"
#include "engine/base/event.h"
#include "features/plunder/plunder_battle_player_cache_data.h"
#include "net/requests/request.h"

struct RankData;

namespace GameProto {
class Plunder_event;
class Report_plunder_result_event;
class Report_plunder_result_response;
}  // namespace GameProto

/// The result of a raid or a challenge: its report, the server's answer and the trophies. A base class of
/// `PlunderInProgressModel`.
class RaidResult {
public:
    static constexpr int kStarsOfScore = -1;

    /// Creates the report of the current fight, and sets `StarMount`. `startMount` is the number of stars, or
    /// `kStarsOfScore` to compute it from the score.
    static GameProto::Report_plunder_result_event PlunderCheckDataConvertToProtobuffData(int playerTrophyCount,
                                                                                         int startMount);
    /// Creates the request that asks how many trophies are at stake.
    static GameProto::Plunder_event PlunderCheckDataConvertToProtobuffData();
    static void AddLoot(const std::vector<PlunderRewardSendData>& harvests,
                        GameProto::Report_plunder_result_event& report);
    /// Sends the report, and keeps it on the device until the server has answered. If the answer is lost, the next
    /// login sends the report again.
    static void SendReport(const GameProto::Report_plunder_result_event& report,
                           std::function<void(const Answer<GameProto::Report_plunder_result_response>&)> finish);
    /// Returns true if the server has accepted the report, else logs an error.
    static bool CheckAccepted(const Answer<GameProto::Report_plunder_result_response>& answer);
    /// Call this with the server's answer to the report. Gives the player the trophies and the loot if the server has
    /// accepted the report, and forgets the raid in any case.
    static void ApplyResultAnswer(const Answer<GameProto::Report_plunder_result_response>& answer);
    /// Gives the player the trophies and the loot from a reply.
    static void TakeTrophiesAndLoot(const GameProto::Report_plunder_result_response& reply);
    static void UpdateBattleCombatRecordModelAttackList();
    /// Returns the report of the current raid. Null before the fight is decided, and again after the report was sent.
    static std::shared_ptr<GameProto::Report_plunder_result_event> DecidedReport();
    /// Remembers the fight, so that it appears in the history even if the answer to the report is lost.
    static void RecordUnansweredFight(const GameProto::Report_plunder_result_event& report);
    static void SaveOnDevice();

    /// Estimates how many trophies a side gains or loses. `cupMount` is the number that this side has now.
    static int GetCupNumber(int cupMount, int enemyMount, bool winOrLose, bool AttackOrDefend);
    /// Returns the tier for this number of trophies, or the lowest tier if the number is too low for any.
    static RowPtr<RankData> GetSingleRankInfoTableDataForScore(int score);

    /// Raised with the number of stars when the server has accepted the result. If this is found out only after a
    /// restart or reload, raised only for a win.
    static constinit Event<void(int)> Event_PlunderResult;
    static inline auto& unansweredReport = PlayerState<std::shared_ptr<GameProto::Report_plunder_result_event>>();
    static constinit int StarMount;
    static constinit int getSelfTrophyMount, getEnemyTrophyMount;        ///< trophies gained or lost by the last result
    static constinit std::vector<PlunderRewardSendData> AllCollectData;  ///< items harvested during the raid
    static constinit int tropyObjectIdCount;                             ///< number of medals in the last loot
    /// True if the home map had no room for the loot, and the player has agreed to raid without it.
    static constinit bool leavesLoot;
};
