/*
 * Turns a finished fight into a report, sends it, and applies the server's answer to the trophies,
 * the loot and the battle history. The report is built from the static state of the raid, so it
 * has to be created before that state is cleared. `SendReport` holds the report in
 * `unansweredReport` until an answer arrives, and `ApplyResultAnswer` then either pays out or
 * resets the values that the settlement window shows. `GetCupNumber` stands apart from this path
 * and only estimates the change in trophies.
 */
#include "features/plunder/raid_result.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/listener.h"
#include "features/activities/activity_rewards.h"
#include "features/battle/star_rule.h"
#include "features/plunder/plunder_battle_combat_record_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/window/raid_start.h"
#include "map/merge/trophy_ball_mgr.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"

using Raid = PlunderInProgressModel;

constinit Event<void(int)> RaidResult::Event_PlunderResult;
static const Listener fillsPools{RaidResult::Event_PlunderResult, &ActivityRewards::Event_PlunderResult};
constinit int RaidResult::StarMount = 0;
constinit int RaidResult::getSelfTrophyMount = 0, RaidResult::getEnemyTrophyMount = 0;
constinit std::vector<PlunderRewardSendData> RaidResult::AllCollectData;
constinit int RaidResult::tropyObjectIdCount = 0;
constinit bool RaidResult::leavesLoot = false;

namespace {
// Scales a trophy change by the stars of the fight. An attacker gets a factor from 0.6 for no star
// to 1.2 for three; for a defender, one star gives the smallest factor, 0.4.
float StarFactor(int stars, bool isAttacker) {
    constexpr std::array kOfAttacker{-0.4f, -0.2f, 0.0f, 0.2f}, kOfDefender{-0.5f, -0.6f, -0.5f, -0.4f};
    // A negative number of stars wraps to a huge index here, so the single check below also
    // catches it and the change stays unscaled.
    const auto index = static_cast<std::size_t>(stars);
    if (index >= kOfAttacker.size()) return 1;
    return 1 + (isAttacker ? kOfAttacker : kOfDefender)[index];
}

// Passes the filled slots of the line-up to `ComUtil` and then reads the army from its shared
// object. The result is a reference to that object, so copy it, as the report does, before the
// army is built again.
const GameProto::Attack_army_data& AttackArmy() {
    ComUtil::GetAttackBossArmyDataPlunder_Server();
    for (const PlunderLineUpData* slot : PlunderUIModel::battleLineUpList) {
        if (slot) ComUtil::GetMonsterDataPlunder_Server(slot->monsterOnlyId, slot->objectData->id, slot->monsterName);
    }
    return *ComUtil::attack_plunder;
}
}  // namespace

// --- tiers and trophies

RowPtr<RankData> RaidResult::GetSingleRankInfoTableDataForScore(int score) {
    constexpr int kLowestTier = 1;  // also for fewer trophies than it needs
    return TableDataMgr::GetSingleRankData(std::max(GlobalVariable::GetDuanIndex(score), kLowestTier));
}

int RaidResult::GetCupNumber(int cupMount, int enemyMount, bool winOrLose, bool AttackOrDefend) {
    // The expected chance to win, from the gap in trophies. Equal sides get 0.5; a side that is
    // 1000 trophies behind gets 1 / (10 + 1), about 0.09.
    const float expected = 1 / (std::pow(10.0f, static_cast<float>(enemyMount - cupMount) / 1000) + 1);
    Debug::LogFormat("获胜概率:{0}", expected);
    const auto tier = GetSingleRankInfoTableDataForScore(cupMount);
    // Without a tier row the weight is 0, so the fight itself moves no trophies.
    const float weight = tier ? static_cast<float>(tier->kValue) : 0;
    // `StarMount` is read here, so it must already hold the stars of the fight in question. With a
    // weight of 40, equal trophies and two stars, a winning attacker gets 1 * (1 - 0.5) * 40 = 20,
    // and three earlier wins raise that to 26 below.
    const float change = StarFactor(StarMount, AttackOrDefend) * (((winOrLose ? 1.0f : 0.0f) - expected) * weight);
    // Rounding up favours the side in question: a gain of 7.5 becomes 8, and a loss of 7.5 becomes
    // 7.
    const int roundedUp = static_cast<int>(std::ceil(change));
    if (!winOrLose) return roundedUp;

    const int streakBonus = 2 * Raid::winnings;
    // In float arithmetic the chance becomes exactly 1 when this side leads by more than about
    // 7,200 trophies. The change would then be 0, so the win is given one trophy besides the
    // bonus.
    if (expected == 1) return streakBonus + 1;
    if (AttackOrDefend) return roundedUp + streakBonus;
    // A defender gets no streak bonus here. A change of 7.5 gives 7 if the beaten attacker had
    // fewer trophies, otherwise 8.
    return enemyMount < cupMount ? static_cast<int>(std::floor(change)) : roundedUp;
}

// --- the report

GameProto::Report_plunder_result_event RaidResult::PlunderCheckDataConvertToProtobuffData(int playerTrophyCount,
                                                                                          int startMount) {
    StarMount = startMount == kStarsOfScore ? StarRule::GetStar(Raid::ScoreFormula(false)) : startMount;
    // The clock is read once, so that the check data and the report carry the same time.
    const int now = TimerMgr::GetSeconds();
    Raid::serverNeedData.set_star_level(static_cast<std::uint32_t>(StarMount));
    Raid::serverNeedData.set_start_time(static_cast<std::uint64_t>(now));
    Raid::serverNeedData.clear_coord_list();

    GameProto::Report_plunder_result_event report;
    report.set_star(static_cast<std::uint32_t>(StarMount));
    report.set_time(now);
    report.set_user_id(static_cast<std::uint32_t>(Raid::enemyId));
    report.set_attacker_trophy(static_cast<std::uint32_t>(playerTrophyCount));
    report.set_defender_trophy(static_cast<std::uint32_t>(Raid::OtherPlayerTrophyMount));
    *report.mutable_army_data() = AttackArmy();
    AddLoot(AllCollectData, report);
    // The choice travels inside the report, so the handler in `SendReport` goes by what was sent
    // and not by the current value of `leavesLoot`.
    report.set_drop_reward(leavesLoot);
    return report;
}

// Appends one entry for each record and merges nothing: two records of the same item give two
// entries.
void RaidResult::AddLoot(const std::vector<PlunderRewardSendData>& harvests,
                         GameProto::Report_plunder_result_event& report) {
    for (const PlunderRewardSendData& collected : harvests) {
        auto& item = *report.add_collect_list();
        item.set_id(static_cast<std::uint32_t>(collected.comeId));
        item.set_result(static_cast<std::uint32_t>(collected.rewardId));
        item.set_count(static_cast<std::uint32_t>(collected.count));
    }
}

GameProto::Plunder_event RaidResult::PlunderCheckDataConvertToProtobuffData() {
    // Both trophy counts are written anew for each request. The stars and the time in the check
    // data are those of the latest report, if one was created since the opponent was loaded.
    Raid::serverNeedData.set_my_trophy(PlayerModel::Data().TrophyCount());
    Raid::serverNeedData.set_enemy_trophy(Raid::OtherPlayerTrophyMount);
    GameProto::Plunder_event event;
    event.set_operate(GameProto::PLUNDER_OPERATE_GET_CHECK);
    event.set_enemy_id(static_cast<std::uint32_t>(Raid::enemyId));
    *event.mutable_check_data() = Raid::serverNeedData;
    return event;
}

std::shared_ptr<GameProto::Report_plunder_result_event> RaidResult::DecidedReport() {
    const bool isDecided = Raid::fightingCamp != FightingCamp::None;
    // `SendReport` empties `abnormalExitList`, and this check then keeps the same fight from being
    // reported a second time.
    if (!isDecided || Raid::abnormalExitList.empty() || !Raid::enemyPlayerData) return nullptr;
    const int shownStars = StarMount;
    const auto report = PlunderCheckDataConvertToProtobuffData(PlayerModel::Data().TrophyCount(), kStarsOfScore);
    // Creating the report has changed the number of stars. Restore it, because the raid may continue.
    StarMount = shownStars;
    return std::make_shared<GameProto::Report_plunder_result_event>(report);
}

// The caller must make sure that `enemyPlayerData` is set. The trophy change is passed as 0,
// because it is known only from the server's answer.
void RaidResult::RecordUnansweredFight(const GameProto::Report_plunder_result_event& report) {
    PlunderBattleCombatRecordModel::UpdateAbnormalExitAttackList(
        *Raid::enemyPlayerData, Raid::enemyId, static_cast<int>(Raid::plunderData.trophy()), report.star() > 0,
        Raid::serverNeedData.ai_flag(), 0, Raid::monster, Raid::enemyLevel, Raid::enemyMonsterSkinDic);
}

void RaidResult::SaveOnDevice() {
    LocalCache::SavePlunderCacheData();
    if (LocalCache::IsOpen()) LocalCache::SavePlunderHistoryArmyData();
}

void RaidResult::SendReport(const GameProto::Report_plunder_result_event& report,
                            std::function<void(const Answer<GameProto::Report_plunder_result_response>&)> finish) {
    // Keep the same object if the report is sent again, so that the first answer settles it.
    if (&report != unansweredReport.get()) {
        unansweredReport = std::make_shared<GameProto::Report_plunder_result_event>(report);
    }
    // This copy of the pointer keeps the report alive for the callback and identifies it there,
    // even if `unansweredReport` has been replaced in the meantime.
    const auto sent = unansweredReport;
    if (Raid::enemyPlayerData) RecordUnansweredFight(report);
    // After this report, neither this raid nor an earlier interrupted one can be continued, so forget both.
    Raid::abnormalExitList.clear();
    PlunderUIModel::ForgetInterruptedRaid();
    // Saves before the request goes out, so that a restart during the wait still finds the report
    // and the provisional history entry.
    SaveOnDevice();
    Ask<GameProto::Report_plunder_result_response>(
        CmdProto::PlunderCmdReportPlunderResult, *sent, [sent, finish = std::move(finish)](const auto& answer) {
            // Without an answer, the stored report and the provisional entry must both stay for
            // the next attempt, so nothing below may run.
            if (answer.IsLost()) return finish(answer);
            if (unansweredReport == sent) unansweredReport = nullptr;
            // The server grants no loot for this report, so the settlement window must not show any.
            if (sent->drop_reward()) AllCollectData.clear();
            // `finish` runs before the provisional entries are removed and the state is saved, so
            // the save includes what it changed, such as the final history entry.
            finish(answer);
            PlunderBattleCombatRecordModel::PlunderHistoryAbnormalDataAttackList.clear();
            SaveOnDevice();
        });
}

// --- the answer to the report

bool RaidResult::CheckAccepted(const Answer<GameProto::Report_plunder_result_response>& answer) {
    // `reply` can be null. The condition tests `answer` before it reads the status, and the log
    // line leaves out the name of the status if there is no reply.
    const auto* reply = answer.Message();
    if (answer && reply->status() == GameProto::GAME_COMMON_STATUS_SUCCESS) return true;
    Debug::Log("匹配数据失败" + (reply ? GameProto::Game_common_status_Name(reply->status()) : ""));
    return false;
}

void RaidResult::ApplyResultAnswer(const Answer<GameProto::Report_plunder_result_response>& answer) {
    if (CheckAccepted(answer)) {
        // The trophies come first, because the history entry below records `getSelfTrophyMount`.
        TakeTrophiesAndLoot(*answer);
        Debug::Log("效验掠夺数据正确");
        if (Raid::enemyPlayerData) UpdateBattleCombatRecordModelAttackList();
    } else {
        // Clear these values, or the settlement window would show trophies and loot that the server has not confirmed.
        getSelfTrophyMount = Raid::winnings = tropyObjectIdCount = 0;
        AllCollectData.clear();
    }
    // Must stay last: the steps above still need the opponent's data.
    Raid::ClearOnDroppedMsg();
}

void RaidResult::TakeTrophiesAndLoot(const GameProto::Report_plunder_result_response& reply) {
    constexpr int kMedalType = 624;
    constexpr std::int64_t kMostOfOneItem = 1000;
    // The trophies may have changed since the raid began, for example at the end of a season. Show only this result.
    RaidStart::enterPlunderInProgressTropy = PlayerModel::Data().TrophyCount();
    // The reply holds the new total, so the change must be computed before the player's data is
    // updated. With 1,480 trophies now and 1,500 in the reply, it is 20.
    getSelfTrophyMount = reply.trophy() - PlayerModel::Data().TrophyCount();
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_SETTLEMENT, TextOf(getSelfTrophyMount));
    PlayerModel::ChangePlayerData(PlayerDataType::TrophyMount, getSelfTrophyMount);

    std::vector<int> loot;
    for (const GameProto::Common_item& item : reply.list()) {
        const int id = static_cast<int>(item.id());
        // Each single item becomes one entry in `loot`, so the count also decides how far the list
        // grows. A count of 5,000 is cut to 1,000, and a negative one becomes 0.
        const auto count = static_cast<int>(std::clamp<std::int64_t>(item.count(), 0, kMostOfOneItem));
        loot.insert(loot.end(), static_cast<std::size_t>(count), id);
        // The division drops the last two digits: 62401 / 100 is 624, so the ids from 62400 to
        // 62499 all count as medals.
        if (id / 100 == kMedalType) tropyObjectIdCount += count;
    }
    TrophyBallMgr::SendHome(loot);
}

// Call this only while `enemyPlayerData` is set, and after `getSelfTrophyMount` has been updated.
void RaidResult::UpdateBattleCombatRecordModelAttackList() {
    const bool isWon = StarMount > 0;
    Event_PlunderResult(StarMount);
    getEnemyTrophyMount = 0;
    PlunderBattleCombatRecordModel::UpdateAttackList(
        *Raid::enemyPlayerData, Raid::enemyId, static_cast<int>(Raid::plunderData.trophy()), isWon,
        Raid::serverNeedData.ai_flag(), getSelfTrophyMount, Raid::monster, Raid::enemyLevel, Raid::enemyMonsterSkinDic);
}
