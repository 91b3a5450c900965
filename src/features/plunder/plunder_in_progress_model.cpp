/*
 * Starts, resets and interrupts a raid. `RefreshData` notes a new raid in `abnormalExitList`, and
 * this entry marks the raid as one that can be recorded. Both `SaveRunningRaid` and
 * `RefreshDataOnDropped` then record the present state: the real report if the fight is decided,
 * otherwise a loss. `ClearOnDroppedMsg` removes the entry, after which nothing more is recorded.
 */
#include "features/plunder/plunder_in_progress_model.h"

#include "config/rows/map_rows.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/life.h"
#include "engine/scene/register.h"
#include "features/battle/hurt_information_model.h"
#include "features/battle/league_war_model.h"
#include "features/plunder/plunder_battle_combat_record_model.h"
#include "features/plunder/plunder_fighting_mgr.h"
#include "features/plunder/plunder_mgr.h"
#include "features/plunder/plunder_ui_model.h"
#include "map/creatures/yoke_helper.h"
#include "map/objects/producers/collect_mgr.h"
#include "net/reports/own_board.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"

template class RegisterClass<PlunderInProgressModel>;

constinit std::vector<AbnormalExit> PlunderInProgressModel::abnormalExitList;

using enum PlunderInProgressUIState;

void PlunderInProgressModel::FirstStep() {
    // The event is static and outlives this component. Removing the handler first keeps it from
    // being registered twice.
    PlunderFightingMgr::Event_OnEndOfFighting.Remove(&Event_OnEndOfFighting);
    PlunderFightingMgr::Event_OnEndOfFighting.Add(&Event_OnEndOfFighting);
}

/// Stops the raid's time and the timers of its harvests while the app is paused.
void PlunderInProgressModel::AppPaused(bool paused) {
    if (!IsIn(GameState::PlunderMode)) return;
    if (!paused) return CollectMgr::StartTimer();
    Life::WaitForReturn();
    CollectMgr::StopTimer();
}

// Needs `EnemyList` to be filled already, because the bonds of both sides are found here.
void PlunderInProgressModel::InitData(const PlunderLineUp& lineUp) {
    YokeHelper::ResetYoke();
    MonsterList = lineUp;
    for (PlunderLineUpData* slot : MonsterList) {
        if (!slot) continue;
        // The slots point to records that outlast a raid, so the marks of the previous one must be
        // cleared.
        slot->SetGoToBattle(false);
        slot->SetIsDie(false);
        YokeHelper::AddOneMonster_Attacker(slot->objectData->id);
    }
    for (const auto& defender : EnemyList) {
        if (defender) YokeHelper::AddOneMonster_Defener(defender->objectData->id);
    }
    LeagueWarModel::idList = YokeHelper::ReportActivatedYokes("");
}

void PlunderInProgressModel::RefreshData(bool addAbnormalData) {
    if (addAbnormalData) {
        // The server remembers only the latest raid, so an older one can no longer be continued.
        PlunderUIModel::ForgetInterruptedRaid();
        // Replaces the whole list, so that it never holds more than one entry. The trophies are
        // those before the raid, and `starLevel` stays 0.
        abnormalExitList = {{.startTime = TimerMgr::GetSeconds(),
                             .enemyId = enemyId,
                             .myTrophy = PlayerModel::Data().TrophyCount(),
                             .enemyTrophy = OtherPlayerTrophyMount,
                             .nextMount = NextCount,
                             .leavesLoot = leavesLoot}};
    }
    // The rest applies to both cases. If `addAbnormalData` is false, an existing entry in
    // `abnormalExitList` is kept.
    AllCollectData.clear();
    StarMount = tropyObjectIdCount = 0;
    ResetRun();
    PlunderMgr::StopEnterFightingAnimation();
    PlunderMgr::plunderTimingPause = false;
    PlunderMgr::theEnemyRemainingAmount = PlunderMgr::theRemainingAmount = 0;
    AllMonsterEnterPool();
}

// --- interruption

static void RecordForNextLogin() {
    using Raid = PlunderInProgressModel;
    // The opponent's data is required too, because recording a loss dereferences
    // `enemyPlayerData`.
    const bool isRaiding = !Raid::abnormalExitList.empty() && Raid::enemyPlayerData;
    if (!isRaiding || Raid::PlunderProgressState == ObservationPeriod) return;
    if (const auto report = Raid::DecidedReport()) return Raid::RecordUnansweredFight(*report);
    Raid::UpdateBattleCombatRecordModelAttackListAbnormal();
}

void PlunderInProgressModel::RefreshDataOnDropped() {
    StartTiming = false;
    // This must come before the list is cleared, because nothing is recorded for an empty list.
    RecordForNextLogin();
    if (const auto report = DecidedReport()) {
        unansweredReport = report;
        // A decided raid lives on only as `unansweredReport`, so it must not also be kept as one
        // to continue. An undecided raid keeps its entry.
        abnormalExitList.clear();
        SaveOnDevice();
    }
}

static const OwnBoard::Writer board{GameState::PlunderMode, &PlunderInProgressModel::SaveRunningRaid};

void PlunderInProgressModel::SaveRunningRaid() {
    if (abnormalExitList.empty()) return;
    const int stars = StarMount;
    RecordForNextLogin();
    // Restore the stars that `RecordForNextLogin` has set to 0, because the raid may continue.
    StarMount = stars;
    SaveOnDevice();
}

// Records the raid as lost with 0 stars. This overwrites `StarMount`, so a caller whose raid may
// go on must restore it.
void PlunderInProgressModel::UpdateBattleCombatRecordModelAttackListAbnormal() {
    const int trophies = PlayerModel::Data().TrophyCount();
    StarMount = 0;
    getSelfTrophyMount = GetCupNumber(trophies, OtherPlayerTrophyMount, false, true);
    // The same result from the opponent's side: the trophies and both flags are swapped.
    getEnemyTrophyMount = GetCupNumber(OtherPlayerTrophyMount, trophies, true, false);
    // The opponent's trophies are passed as a new total, but the player's only as a change.
    PlunderBattleCombatRecordModel::UpdateAbnormalExitAttackList(
        *enemyPlayerData, enemyId, static_cast<int>(plunderData.trophy()) + getEnemyTrophyMount, false,
        serverNeedData.ai_flag(), getSelfTrophyMount, monster, enemyLevel, enemyMonsterSkinDic);
}

void PlunderInProgressModel::ClearOnDroppedMsg() {
    // Read the phase before it is reset below, or `hasFought` would always be false.
    const bool hasFought = PlunderProgressState == BattlePeriod || PlunderProgressState == BattleOverPeriod;
    HurtInformationModel::CanShow = EnemyHasMonster() && hasFought;
    PlunderProgressState = ObservationPeriod;
    abnormalExitList.clear();
    enemyPlayerData.reset();
}
