#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "config/row.h"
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

    /// Creates the report. `startMount` is the number of stars, or `kStarsOfScore` to compute it from the score.
    static GameProto::Report_plunder_result_event PlunderCheckDataConvertToProtobuffData(int playerTrophyCount,
                                                                                         int startMount);
    /// Creates the request that asks how many trophies are at stake.
    static GameProto::Plunder_event PlunderCheckDataConvertToProtobuffData();
    /// Adds the harvests to a report, and marks the report if the home map has no room for them.
    static void AddLoot(const std::vector<PlunderRewardSendData>& harvests,
                        GameProto::Report_plunder_result_event& report);
    /// Sends the report, and keeps it on the device until the server has answered. If the answer is lost, the next
    /// login sends the report again.
    static void SendReport(const GameProto::Report_plunder_result_event& report,
                           std::function<void(const Answer<GameProto::Report_plunder_result_response>&)> finish);
    /// Returns false, and logs the reason, if the server has not accepted the report. (If the answer was lost, the game
    /// reloads, because the server may have booked trophies and loot.)
    static bool CheckAccepted(const Answer<GameProto::Report_plunder_result_response>& answer);
    /// Books what the server granted, or nothing if it refused. Clears the raid in both cases.
    static void ApplyResultAnswer(const Answer<GameProto::Report_plunder_result_response>& answer);
    /// Takes only the trophies and the loot from a reply.
    static void TakeTrophiesAndLoot(const GameProto::Report_plunder_result_response& reply);
    static void UpdateBattleCombatRecordModelAttackList();
    /// Returns the report that the raid would send if it ended now; null until its fight is decided.
    static std::shared_ptr<GameProto::Report_plunder_result_event> DecidedReport();
    /// Remembers the fight for the history, which shows it when the report has been answered, perhaps after a restart.
    static void RecordUnansweredFight(const GameProto::Report_plunder_result_event& report);
    static void SaveOnDevice();

    /// Returns the trophies that the side with `cupMount` trophies gains or loses. Used for interrupted raids, whose
    /// result the server does not know yet.
    static int GetCupNumber(int cupMount, int enemyMount, bool winOrLose, bool AttackOrDefend);
    /// Returns the row of the tier that this score reaches; the first row if the score is too low for any tier.
    static RowPtr<RankData> GetSingleRankInfoTableDataForScore(int score);

    /// Sent with the number of stars when the server has accepted the result.
    static constinit Event<void(int)> Event_PlunderResult;
    static constinit std::shared_ptr<GameProto::Report_plunder_result_event> unansweredReport;
    static constinit int StarMount;
    static constinit int getSelfTrophyMount, getEnemyTrophyMount;        ///< trophies gained or lost by the last result
    static constinit std::vector<PlunderRewardSendData> AllCollectData;  ///< items harvested during the raid
    static constinit int tropyObjectIdCount;                             ///< number of medals in the last loot
};
