/*
 * Runs the clock of a raid and computes its score. `Tick` adds the time of each frame and leads
 * the raid from observation through a safe period and a period in which the fight may break out to
 * the battle, and after a victory to a last harvest. Harvests influence this course:
 * `CollectedAnItem` raises `CollectionMount`, which brings the battle nearer, and
 * `CollectionScore`, which earns stars. All of this state is static, so `ResetRun` must clear it
 * between raids, and `StartTiming` must be true for the clock to run.
 */
#include "features/plunder/raid/raid_run.h"

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "features/battle/star_rule.h"
#include "features/plunder/plunder_fighting_mgr.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_mgr.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/touch/scene_object_gesture_mgr.h"
#include "net/reports/own_board.h"
#include "protocol/messages.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/rewards/plunder_reward_ui.h"
#include "ui/windows/ui_mgr.h"

using Raid = PlunderInProgressModel;
using enum PlunderInProgressUIState;

constexpr int kFullLineUp = 5;

constinit Event<void(PlunderInProgressUIState, PlunderInProgressUIState)> RaidRun::Event_PlunderProgressChange;
constinit Event<void(float, float)> RaidRun::Event_UpdatePlunderInProgressUITime;
constinit Event<void(float, int)> RaidRun::Event_UpdateScore;
constinit Event<void()> RaidRun::Event_PlunderTimeOver, RaidRun::Event_PlunderGameOver;
constinit PlunderInProgressUIState RaidRun::PlunderProgressState = ObservationPeriod;
constinit bool RaidRun::StartTiming = false;
constinit float RaidRun::ProgressTimer = 0, RaidRun::safeTime = 0, RaidRun::PostWarPlunderTime = CHECK_TIME;
constinit int RaidRun::CollectionMount = 0, RaidRun::CollectionScore = 0, RaidRun::LiveNumber = kFullLineUp;
constinit FightingCamp RaidRun::fightingCamp = FightingCamp::None;
constinit int RaidRun::NextCount = 0;

void RaidRun::ResetRun() {
    // Sends the phase event at once, so its handlers still see the old timers and counts, which
    // are reset below.
    SetPlunderProgressState(ObservationPeriod);
    StartTiming = false;
    ProgressTimer = safeTime = 0;
    PostWarPlunderTime = CHECK_TIME;
    CollectionMount = CollectionScore = 0;
    LiveNumber = kFullLineUp;
    fightingCamp = FightingCamp::None;
}

// --- the phases

void RaidRun::SetPlunderProgressState(PlunderInProgressUIState phase) {
    constexpr float kSecondsToCatchBreath = 3;
    // The phase is stored before the event is sent, so handlers that read `PlunderProgressState`
    // already find the new one.
    const PlunderInProgressUIState previous = std::exchange(PlunderProgressState, phase);
    OwnBoard::SaveSoon();
    Event_PlunderProgressChange(previous, phase);
    // Starting below zero lengthens the first wait in `TickAfterBattle` by 3 seconds. Creatures
    // get time to start harvesting before the raid can end for lack of objects.
    if (phase == BattleOverPeriod) PostWarPlunderTime = -kSecondsToCatchBreath;
}

void RaidRun::EnterSafetyPeriod() {
    SetPlunderProgressState(SafetyPeriod);
    // The observation has its own time limit, so the raid's clock starts again from zero.
    ProgressTimer = 0;
}

void RaidRun::EnterBattlePeriod() {
    SetPlunderProgressState(BattlePeriod);
    SceneObjectGestureMgr::LetGo();  // a creature stops fighting if the player releases it during the fight
    PlunderMgr::PlayFinghtAnimation();
}

void RaidRun::Event_OnEndOfFighting(FightingCamp winner) {
    // Store the winner before the phase changes, because `ScoreFormula` counts survivors only for
    // the player's camp.
    fightingCamp = winner;
    // After a victory the clock keeps running, and the player's creatures stay to harvest.
    if (winner == FightingCamp::PlayerCamp) return SetPlunderProgressState(BattleOverPeriod);
    Raid::AllMonsterEnterPool();
    StartTiming = false;
    // `AllMonsterEnterPool` has removed the handler that usually announces the end of the raid, so announce it here.
    PlunderMgr::TellGameOverOnce();
}

// --- the clock

/// True while the player buys currency to pay for another opponent.
static bool IsShopping() {
    if (RaidRun::PlunderProgressState != ObservationPeriod) return false;
    return UIMgr::IsOpen("CurrencyNotEnoughUI") || UIMgr::IsOpen("ShopUI");
}

void RaidRun::Tick(float seconds) {
    if (!StartTiming || PlunderMgr::plunderTimingPause || IsShopping()) return;
    // Time stands still while the map loads, but the displays below are still updated.
    if (!MapMgr::isMapInitializeLoading) ProgressTimer += seconds;
    if (PlunderProgressState == ObservationPeriod) {
        TickObservation();
    } else {
        TickScore();
    }
    // Not `else if`: a phase that has just begun also runs in the same frame.
    if (PlunderProgressState == SafetyPeriod) TickSafety();
    if (PlunderProgressState == ProbabilityTriggerPeriod) TickTrigger();
    if (PlunderProgressState == BattlePeriod) TickBattle();
    if (PlunderProgressState == BattleOverPeriod) TickAfterBattle(seconds);
}

void RaidRun::TickScore() {
    const float score = ScoreFormula(false);
    // Handlers get the previous number of stars as an argument and can compare it with the new one
    // in `StarMount`.
    const int starsBefore = std::exchange(Raid::StarMount, StarRule::GetStar(score));
    Event_UpdateScore(score / StarRule::STAR_MOUNT_THREE, starsBefore);
}

void RaidRun::TickObservation() {
    Event_UpdatePlunderInProgressUITime(std::trunc(OBSERVATION_TIME - ProgressTimer), 0);
    if (ProgressTimer <= OBSERVATION_TIME) return;
    EnterSafetyPeriod();
    Debug::Log("进入安全采集期");
}

void RaidRun::TickSafety() {
    Event_UpdatePlunderInProgressUITime(TimeLeft(), SafeFormula());
    if (SafeFormula() < 1) return;
    // `TriggerFormula` measures from this moment and counts only later harvests. Without these two
    // resets, the safe period would raise the chance of a battle from the start.
    safeTime = ProgressTimer;
    CollectionMount = 0;
    SetPlunderProgressState(ProbabilityTriggerPeriod);
    Debug::Log("进入概率触发期");
}

void RaidRun::TickTrigger() {
    Event_UpdatePlunderInProgressUITime(TimeLeft(), TriggerFormula());
    if (TriggerFormula() < 1) return;
    EnterBattlePeriod();
    Debug::Log("进入战斗期");
}

void RaidRun::TickBattle() {
    Event_UpdatePlunderInProgressUITime(TimeLeft(), 0);
    // When the last defender has fallen, the fight is won or lost at the end of the death animation, even if the time
    // runs out before.
    const bool isDecidedSoon = PlunderFightingMgr::IsFighting() && PlunderFightingMgr::EnemySquad().empty();
    if (TimeLeft() > 0 || isDecidedSoon) return;
    // Running out of time counts as a defeat, so survivors add nothing to the score.
    fightingCamp = FightingCamp::EnemyCamp;
    EndByTime();
}

void RaidRun::TickAfterBattle(float seconds) {
    Event_UpdatePlunderInProgressUITime(TimeLeft(), 0);
    if (TimeLeft() <= 0) return EndByTime();
    PostWarPlunderTime += seconds;
    // Looks for something to collect only once per `CHECK_TIME`. If an object is left, the wait
    // starts again from zero. A harvest restarts it too.
    if (PostWarPlunderTime < CHECK_TIME) return;
    PostWarPlunderTime = 0;
    if (!MapMgr::GetOneMapObjectCanCollect()) EndByTime();
}

void RaidRun::EndByTime() {
    // Stops the clock first, so that the next `Tick` cannot end the raid a second time. The event
    // is sent while the creatures are still on the map.
    StartTiming = false;
    Event_PlunderTimeOver();
    Raid::AllMonsterEnterPool();
}

// Reaches 1, the end of the safe period, after 25 seconds without a harvest. With 8 items it takes
// 15 seconds: (60 + 40) / 100.
float RaidRun::SafeFormula() {
    return (ProgressTimer * 4 + static_cast<float>(CollectionMount) * 5) / 100;
}

// Gives the chance that a harvest starts the battle. It begins at 0.1. After 10 seconds and 5
// items it is 0.3 + 0.1 + 0.1 = 0.5. `TickTrigger` forces the battle when it reaches 1.
float RaidRun::TriggerFormula() {
    return (ProgressTimer - safeTime) * 0.03f + 0.1f + static_cast<float>(CollectionMount) * 0.02f;
}

// A harvest score of 50 yields 10 points. The bonus for survivors appears only in the running
// score, not when `isResult` is true.
float RaidRun::ScoreFormula(bool isResult) {
    const float harvest = static_cast<float>(CollectionScore) * 0.2f;
    const bool countsSurvivors = !isResult && fightingCamp == FightingCamp::PlayerCamp;
    return countsSurvivors ? harvest + StarRule::ScoreOfSurvivors(LiveNumber) : harvest;
}

// --- harvests

void RaidRun::Event_CollectSuccess(int bCollectId, int obj, int mount, Point point) {
    if (!IsIn(GameState::PlunderMode)) return;
    Debug::LogFormat("采集了一个物品ID为：{0}", obj);
    const auto item = TableDataMgr::GetSingleMapObjectData(obj);
    const auto source = TableDataMgr::GetSingleMapObjectData(bCollectId);
    // An id without a row in the table is ignored, so it changes neither loot nor score.
    if (item && source) CollectedAnItem(bCollectId, *item, mount, point, *source);
}

static void DarkenLandOf(const MapObjectData& harvested, Point point) {
    for (const auto& cell : MapMgr::GetMapGridDatas(point, MapMgr::AreaOf(harvested))) {
        MapMgr::SealOneLand(cell->point);
        VFXMgr::PlayPlunderFightingVFX(*cell);
        // Each cell is sealed on the board, but the server is told only about those of objects
        // with `scrambleLockTerrain`.
        if (!harvested.scrambleLockTerrain) continue;
        GameProto::Coord& coord = *Raid::serverNeedData.add_coord_list();
        coord.set_x(cell->point.x);
        coord.set_y(cell->point.y);
    }
}

void RaidRun::CollectedAnItem(int bCollectId, const MapObjectData& itemData, int mount, Point point,
                              const MapObjectData& bCollect) {
    PostWarPlunderTime = 0;
    // The list has no amounts, so an item harvested twice over is added twice.
    for (int i = 0; i < mount; ++i) Raid::serverNeedData.add_col_list(static_cast<std::uint32_t>(itemData.id));
    DarkenLandOf(bCollect, point);
    Raid::AllCollectData.push_back({bCollectId, itemData.id, mount});
    PlunderRewardUI::RefreshLootOfRaid();
    OwnBoard::SaveSoon();
    CollectionMount += mount;
    CollectionScore += mount * bCollect.harvestScore;
    // The count was raised above, so this harvest already increases its own chance of starting the
    // battle.
    if (PlunderProgressState == ProbabilityTriggerPeriod && RandomFloat(0, 1) < TriggerFormula()) EnterBattlePeriod();
}
