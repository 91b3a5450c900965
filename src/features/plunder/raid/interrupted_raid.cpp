/*
 * Restores a raid that a restart or reload cut short, and ends it if the player gives it up.
 * `LoadCacheRewardData` fills the shared fields from the device. `PrepareAbnormalRestore` relies
 * on those fields: it settles or resends a fight whose report is still unanswered, or else builds
 * two messages from the first entry of `abnormalData`. `CancelAbnormalRestore` sends the second of
 * them, and `RequestCheckDataCallBack` takes over trophies and loot once the server has accepted a
 * report.
 */
#include "features/plunder/raid/interrupted_raid.h"

#include "core/player/com_util.h"
#include "core/player/unanswered/own_deed.h"
#include "engine/base/debug.h"
#include "engine/base/hash.h"
#include "features/plunder/plunder_battle_combat_record_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/settlement/plunder_settlement_ui.h"
#include "features/plunder/window/plunder_ui_ctrl.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/notices/toast.h"

using History = PlunderBattleCombatRecordModel;

namespace {
GameProto::Plunder_event EventAbout(const AbnormalExit& raid) {
    GameProto::Plunder_event event;
    event.set_operate(GameProto::PLUNDER_OPERATE_VERIFY);
    event.set_enemy_id(static_cast<std::uint32_t>(raid.enemyId));
    GameProto::Plunder_check_data& check = *event.mutable_check_data();
    check.set_start_time(static_cast<std::uint64_t>(raid.startTime));
    check.set_enemy_trophy(raid.enemyTrophy);
    check.set_my_trophy(raid.myTrophy);
    return event;
}

// Returns a reference to the message that `ComUtil::attack_plunder` points to, not a new one.
// `ReportOfLoss` therefore copies it into its report.
const GameProto::Attack_army_data& KeptArmy() {
    const auto& ids = InterruptedRaid::attack_army;
    const auto& onlyIds = InterruptedRaid::attack_armyOnlyId;
    ComUtil::GetAttackBossArmyDataPlunder_Server();
    // The saved list may be shorter or longer than a line-up, so the smaller size limits the loop.
    // An id of 0 marks an empty slot. A creature without an entry in `onlyIds` is passed on with
    // 0.
    for (std::size_t slot = 0; slot < std::min(ids.size(), std::tuple_size_v<PlunderLineUp>); ++slot) {
        if (ids[slot] != 0)
            ComUtil::GetMonsterDataPlunder_Server(slot < onlyIds.size() ? onlyIds[slot] : 0, ids[slot], "");
    }
    return *ComUtil::attack_plunder;
}

// Builds the report from the saved raid alone, because the fight itself is gone. It sets no stars,
// which fits a defeat.
GameProto::Report_plunder_result_event ReportOfLoss(const AbnormalExit& raid) {
    GameProto::Report_plunder_result_event report;
    report.set_time(raid.startTime);
    report.set_user_id(static_cast<std::uint32_t>(raid.enemyId));
    report.set_attacker_trophy(static_cast<std::uint32_t>(raid.myTrophy));
    report.set_defender_trophy(static_cast<std::uint32_t>(raid.enemyTrophy));
    *report.mutable_army_data() = KeptArmy();
    PlunderInProgressModel::AddLoot(InterruptedRaid::rewardDataList, report);
    report.set_drop_reward(raid.leavesLoot);
    return report;
}

// Returns null for an empty string, for text that is not valid Base64 and for bytes that are not a
// valid message, so callers only have to test the pointer.
std::shared_ptr<GameProto::Report_plunder_result_event> ReadReport(const std::string& base64) {
    auto report = std::make_shared<GameProto::Report_plunder_result_event>();
    try {
        if (!base64.empty() && report->ParseFromString(FromBase64(base64))) return report;
    } catch (const std::invalid_argument& error) {
        Debug::LogWarningFormat("The report of a fight is damaged: {0}", error.what());
    }
    return nullptr;
}

/// Counts a won raid for activities and tasks. Call this once, when the result is settled after a restart or reload.
void CountLateWin(const GameProto::Report_plunder_result_event& report) {
    if (report.star() == 0) return;
    // This must be a named variable: a temporary would be destroyed before the two calls below.
    const OwnDeed earlier;
    PlunderInProgressModel::Event_PlunderResult(static_cast<int>(report.star()));
    PlunderSettlementUI::CountWin();
}

/// Handles the server's answer about a fight that was decided before the last restart or reload. Shows the change of
/// trophies in a toast, because no settlement window opens.
void TakeLateResult(const GameProto::Report_plunder_result_event& report,
                    const Answer<GameProto::Report_plunder_result_response>& answer) {
    constexpr int kCounted = 92700026;
    // This has to come first, because it takes over the trophies from the answer, and the change
    // is read below.
    InterruptedRaid::RequestCheckDataCallBack(answer);
    if (!answer || answer->status() != GameProto::GAME_COMMON_STATUS_SUCCESS) return;
    const int change = PlunderInProgressModel::getSelfTrophyMount;
    // A negative number brings its own sign, so only a gain needs one: 12 becomes "+12", -8 stays
    // "-8" and 0 stays "0".
    ShowToast(kCounted, (change > 0 ? "+" : "") + TextOf(change));
    CountLateWin(report);
}

/// Settles the unanswered report if the server has already accepted it. The loaded data then contains the trophies and
/// the loot, but not the progress of activities and tasks.
void SettleAcceptedReport() {
    auto& unanswered = PlunderInProgressModel::unansweredReport;
    if (!unanswered ||
        !History::HasAttackSince(static_cast<int>(unanswered->time()), static_cast<int>(unanswered->user_id()))) {
        return;
    }
    // The exchange empties the shared pointer before the win is counted, while the temporary keeps
    // the report alive during the call. The device is saved afterwards, when the report is no
    // longer pending.
    CountLateWin(*std::exchange(unanswered, nullptr));
    // An interrupted raid may still be waiting for its own result, so the list is kept for it.
    if (InterruptedRaid::abnormalData.empty()) History::PlunderHistoryAbnormalDataAttackList.clear();
    PlunderInProgressModel::SaveOnDevice();
}
}  // namespace

// Leaves `unansweredReport` alone, because that belongs to a fight that was already decided.
void InterruptedRaid::ForgetInterruptedRaid() {
    abnormalData.clear();
    rewardDataList.clear();
    attack_army.clear();
    attack_armyOnlyId.clear();
    abnormalPlunderEvent = nullptr;
    report_plunder_result_event = nullptr;
}

void InterruptedRaid::LoadCacheRewardData() {
    ForgetInterruptedRaid();
    // Forget the raid in memory, because the one saved on the device replaces it.
    PlunderInProgressModel::ClearOnDroppedMsg();
    auto& unanswered = PlunderInProgressModel::unansweredReport;
    // Reset this before the early return below, or a report from before the reload would survive
    // when nothing is saved on the device.
    unanswered = nullptr;
    const auto cache = PlayerProfile::LoadLeagueRewardData();
    if (!cache) return Debug::Log("缓存中数据为Null");
    rewardDataList = cache->reward_List;
    abnormalData = cache->plunder_abnormal;
    attack_army = cache->attack_army;
    attack_armyOnlyId = cache->attack_armyOnlyId;
    unanswered = ReadReport(cache->unanswered_report);

    // Forget a raid that is already in the server's history, or it would be reported twice.
    if (!abnormalData.empty() && History::HasAttackSince(abnormalData[0].startTime, abnormalData[0].enemyId)) {
        ForgetInterruptedRaid();
    }
    if (abnormalData.empty() && !unanswered) History::PlunderHistoryAbnormalDataAttackList.clear();
}

void InterruptedRaid::LoadPlunderFromLocalCache() {
    PlunderUIModel::FollowMapLoads();
    const auto cache = PlayerProfile::LoadLeagueRewardData();
    if (!cache) return Debug::Log("缓存中数据为Null");
    PlunderUIModel::battleServerData = cache->attack_armyOnlyId;
    PlunderUIModel::defendServerData = cache->defense_armyOnlyId;
}

// An unanswered report takes precedence: it is sent again, and the messages for giving up are not
// prepared.
void InterruptedRaid::PrepareAbnormalRestore() {
    SettleAcceptedReport();
    if (PlunderInProgressModel::unansweredReport) {
        // The callback captures this copy of the shared pointer, so the report outlives the wait
        // for the answer even if `unansweredReport` is reset meanwhile.
        const auto report = PlunderInProgressModel::unansweredReport;
        return PlunderInProgressModel::SendReport(*report,
                                                  [report](const auto& answer) { TakeLateResult(*report, answer); });
    }
    if (abnormalData.empty()) return;
    abnormalPlunderEvent = std::make_shared<GameProto::Plunder_event>(EventAbout(abnormalData.front()));
    report_plunder_result_event =
        std::make_shared<GameProto::Report_plunder_result_event>(ReportOfLoss(abnormalData.front()));
}

void InterruptedRaid::CancelAbnormalRestore() {
    // Null unless `PrepareAbnormalRestore` found an interrupted raid, so giving up without one
    // sends nothing.
    if (report_plunder_result_event) {
        PlunderInProgressModel::SendReport(*report_plunder_result_event, &RequestCheckDataCallBack);
    }
}

void InterruptedRaid::RequestCheckDataCallBack(const Answer<GameProto::Report_plunder_result_response>& answer) {
    if (!PlunderInProgressModel::CheckAccepted(answer)) return;
    PlunderInProgressModel::TakeTrophiesAndLoot(*answer);
    // Uses the trophy change, so it must follow `TakeTrophiesAndLoot`.
    History::AddAbnormalDataToAttackList(PlunderInProgressModel::getSelfTrophyMount);
    // The answer may arrive while the window does not exist. The data is updated anyway, and only
    // the display is skipped.
    if (PlunderUICtrl* window = PlunderUICtrl::Instance()) window->ShowTrophies();
}
