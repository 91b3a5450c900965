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

/// How a raid or a challenge ended: its report, the server's answer and the trophies. A facet of
/// `PlunderInProgressModel`.
class RaidResult {
public:
    static constexpr int kStarsOfScore = -1;

    /// The report. `startMount` is the stars, or `kStarsOfScore`.
    static GameProto::Report_plunder_result_event PlunderCheckDataConvertToProtobuffData(int playerTrophyCount,
                                                                                         int startMount);
    /// The question what is at stake.
    static GameProto::Plunder_event PlunderCheckDataConvertToProtobuffData();
    /// Writes the harvests into a report, and whether the home map has no room for them.
    static void AddLoot(const std::vector<PlunderRewardSendData>& harvests,
                        GameProto::Report_plunder_result_event& report);
    /// Keeps the report on the device until the server has answered it; after a lost answer the next login sends it
    /// again.
    static void SendReport(const GameProto::Report_plunder_result_event& report,
                           std::function<void(const Answer<GameProto::Report_plunder_result_response>&)> finish);
    /// Logs why not. After a lost answer the game is loaded anew: the server may have booked trophies and loot.
    static bool CheckAccepted(const Answer<GameProto::Report_plunder_result_response>& answer);
    /// Books what the server answered, or that nothing was won; the raid is cleared either way.
    static void ApplyResultAnswer(const Answer<GameProto::Report_plunder_result_response>& answer);
    /// Only the trophies and the loot of a reply.
    static void TakeTrophiesAndLoot(const GameProto::Report_plunder_result_response& reply);
    static void UpdateBattleCombatRecordModelAttackList();
    /// What a raid will report whose fight is decided, if it ended now; null before that.
    static std::shared_ptr<GameProto::Report_plunder_result_event> DecidedReport();
    /// The history takes the fight up once its report is answered, perhaps after a restart.
    static void RecordUnansweredFight(const GameProto::Report_plunder_result_event& report);
    static void SaveOnDevice();

    /// What the side with `cupMount` trophies gains or loses, for results that the server never answers.
    static int GetCupNumber(int cupMount, int enemyMount, bool winOrLose, bool AttackOrDefend);
    /// The first row also for less than it needs.
    static RowPtr<RankData> GetSingleRankInfoTableDataForScore(int score);

    static constinit Event<void(int)> Event_PlunderResult;  ///< with the stars, once the server has agreed
    static constinit std::shared_ptr<GameProto::Report_plunder_result_event> unansweredReport;
    static constinit int StarMount;
    static constinit int getSelfTrophyMount, getEnemyTrophyMount;        ///< changes by the last result
    static constinit std::vector<PlunderRewardSendData> AllCollectData;  ///< what was harvested on the way
    static constinit int tropyObjectIdCount;                             ///< medals in the last loot
};
