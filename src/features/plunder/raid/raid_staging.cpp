/*
 * Runs two camera scenes as coroutines and hands the raid over to the fight. `PlayFinghtAnimation`
 * starts the intro, which shows the defenders' house, returns to the raiders and ends in
 * `StartStartFighting`. `HandleFinalMonsterDead` starts the close-up, which ends when the
 * creature's death animation reports back. Both scenes save the zoom in `EnterScale` before they
 * change it and put up the full-scene mask, so cutting one short means undoing both, as
 * `EndStaging` does.
 */
#include "features/plunder/raid/raid_staging.h"

#include "core/app/map_scene_mgr.h"
#include "core/player/com_util.h"
#include "core/time/owned_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/draw/sprite.h"
#include "features/plunder/plunder_fighting_mgr.h"
#include "features/plunder/plunder_mgr.h"
#include "features/plunder/raid/screen/plunder_in_progress_ui_ctrl.h"
#include "features/plunder/settlement/plunder_settlement_ui.h"
#include "map/battle/fighter_looks.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

constinit bool RaidStaging::plunderTimingPause = false;
constinit Vec3 RaidStaging::buildAppearPostion;
constinit float RaidStaging::EnterScale = 5.6f;

namespace {
constexpr float kZoomSeconds = 0.2f, kSlowMotion = 0.3f;
enum Mood : int { kAlert, kConfused };

TaskHandle intro, closeUp;
// The creature shown by the close-up, else null. It stays set after the task `closeUp` has run
// out, because the slowed death animation is still playing then; so test this pointer, not the
// task.
constinit MapObject* inCloseUp = nullptr;
constinit OwnedTimer zoomBackTimer;

CameraGestureMgr& View() {
    return *CameraGestureMgr::Instance();
}

/// Stops the camera. Call this before a zoom: the camera ignores a zoom while another one is running.
void StopView() {
    KillTweens(View());
    View().isCameraMoving = View().isCameraScaling = false;
}

void ZoomBack() {
    View().ScaleCamera(RaidStaging::EnterScale, kZoomSeconds);
}

void Freeze(MapObject& creature, Mood mood) {
    creature.SwitchStatus(StatusName::FreezeStatus);
    creature.MountingMonsterTip(mood);
}

void FreezeRaiders(Mood mood) {
    for (MapObject* raider : PlunderMgr::enterPlayerCampList) Freeze(*raider, mood);
}

// Lets the defenders grow from nothing one after another. With three of them, the tweens start
// after 0, 0.2 and 0.4 seconds, and the last one ends after 0.9.
void PopUpDefenders(Mood mood) {
    constexpr float kSeconds = 0.5f, kSecondsApart = 0.2f;
    float delay = 0;
    for (MapObject* defender : PlunderMgr::enemyCampList) {
        defender->Object().SetActive(true);
        defender->Object().SetLocalScale({});
        TweenScale(defender->Object(), 1, kSeconds).SetDelay(delay);
        Freeze(*defender, mood);
        delay += kSecondsApart;
    }
}
}  // namespace

// --- the intro

void RaidStaging::PlayFinghtAnimation() {
    if (!PlunderSettlementUI::prohibitTip) UIMgr::BackwardToUI("PlunderInProgressUI");
    MapSceneMgr::ShowFullSceneMask();
    EnterScale = View().OrthographicSize();
    intro.Stop();
    intro = StartTask(PlayIntro());
}

Task RaidStaging::PlayIntro() {
    constexpr int kNoDefenders = 29300028, kNoRaiders = 29300031;
    constexpr float kMoveSeconds = 1, kSecondsAtHouse = 1.5f;
    const auto& raiders = PlunderMgr::enterPlayerCampList;
    const bool hasDefenders = !PlunderMgr::enemyCampList.empty();
    for (MapObject* raider : raiders) {
        raider->SwitchStatus(StatusName::Idle);
        raider->SwitchStatus(StatusName::FreezeStatus);
    }
    plunderTimingPause = true;
    StopView();
    View().MoveCamera(buildAppearPostion, kMoveSeconds);
    View().ScaleCamera(ComUtil::Camera_Plunder_Enter_Battle_Size, kZoomSeconds);
    // Without defenders, the raiders show their confusion after the camera has come back to them.
    // Without raiders, the defenders pop up in the second half. If both sides are empty, the first
    // case applies.
    if (!hasDefenders) {
        Debug::LogFormat("({0}, {1}, {2})", buildAppearPostion.x, buildAppearPostion.y, buildAppearPostion.z);
        ShowToast(kNoDefenders);
    } else if (raiders.empty()) {
        ShowToast(kNoRaiders);
    } else {
        FreezeRaiders(kAlert);
        PopUpDefenders(kAlert);
    }
    co_await EndOfFrame();
    // If a harvest has started the fight, the harvesting raider has become idle again, so freeze it once more.
    for (MapObject* raider : raiders) raider->SwitchStatus(StatusName::FreezeStatus);
    co_await WaitSeconds(kSecondsAtHouse);

    // With no raiders the camera stays at the house, where the defenders are about to pop up.
    if (!raiders.empty()) View().MoveCamera(raiders.front()->Object().Position(), kMoveSeconds);
    ZoomBack();
    if (!hasDefenders) {
        FreezeRaiders(kConfused);
    } else if (raiders.empty()) {
        PopUpDefenders(kConfused);
    }
    co_await WaitSeconds(kMoveSeconds);

    MapSceneMgr::CloseFullSceneMask();
    plunderTimingPause = false;
    StartStartFighting();
}

// Stops the intro before it can start the fight. The paused clock and the changed zoom are left to
// `EndStaging`.
void RaidStaging::StopFinghtAnimation() {
    MapSceneMgr::CloseFullSceneMask();
    intro.Stop();
}

void RaidStaging::StartStartFighting() {
    for (const auto* camp : {&PlunderMgr::enterPlayerCampList, &PlunderMgr::enemyCampList}) {
        for (MapObject* creature : *camp) creature->SwitchStatus(StatusName::Idle);
    }
    PlunderFightingMgr::StartFighting(PlunderMgr::enterPlayerCampList, PlunderMgr::enemyCampList);
}

// --- the dark background of the fight

void RaidStaging::EnterFightingAnimation() {
    FighterLooks::Darken(*PlunderMgr::Instance()->plunderfinghtingMask);
}

void RaidStaging::StopEnterFightingAnimation() {
    if (const PlunderMgr* scene = PlunderMgr::Instance()) FighterLooks::Brighten(*scene->plunderfinghtingMask);
}

// --- the death of the last creature of a side

void RaidStaging::HandleFinalMonsterDead(MapObject& creature) {
    if (auto* window = PlunderInProgressUICtrl::Instance()) window->fllowMapObject = nullptr;
    // Added before the check below, so a second dying creature also reaches `TellGameOverOnce`,
    // though it gets no close-up of its own.
    creature.Event_DeathAnimationFinish.Add(&FinalMonster_DeathAnimationFinish);
    // The last creatures of both sides may have killed each other: one close-up is enough.
    if (inCloseUp) return;
    inCloseUp = &creature;
    EnterScale = View().OrthographicSize();
    MapSceneMgr::ShowFullSceneMask();
    closeUp = StartTask(PlayCloseUp(&creature));
}

Task RaidStaging::PlayCloseUp(MapObject* creature) {
    constexpr float kMoveSeconds = 0.2f, kSecondsClose = 1;
    StopView();
    View().MoveCamera((creature->entityNode ? *creature->entityNode : creature->Object()).Position(), kMoveSeconds);
    // Wait until the dying animation has started. That happens only after all handlers of the creature's death have
    // run.
    co_await EndOfFrame();
    // Holds the animation for about 0.4 seconds, 0.2 for the move and 0.2 for the zoom, so that it
    // plays when the camera is close.
    creature->PauseDyingAnimation();
    co_await WaitSeconds(kMoveSeconds);

    View().ScaleCamera(ComUtil::Camera_Dragon_Dead_Size, kZoomSeconds);
    co_await WaitSeconds(kZoomSeconds);

    FrameClock::SetTimeScale(kSlowMotion);
    creature->ResumeDyingAnimation();
    // The task ends here, but the scene goes on until the animation finishes. If that comes first,
    // `EndCloseUp` drops this timer and its caller restores the zoom.
    zoomBackTimer = TimerMgr::OpenOneTimerWithSecond(kSecondsClose, [](const std::any&) { ZoomBack(); });
}

void RaidStaging::FinalMonster_DeathAnimationFinish(MapObject& creature) {
    creature.Event_DeathAnimationFinish.Remove(&FinalMonster_DeathAnimationFinish);
    if (inCloseUp == &creature) {
        EndCloseUp();
        // Must follow `EndCloseUp`, which stops a zoom that may still be running.
        ZoomBack();
    }
    PlunderMgr::TellGameOverOnce();
}

void RaidStaging::EndSlowMotion() {
    // Undoes just the speed set by `PlayCloseUp`; another time scale stays as it is.
    if (FrameClock::TimeScale() == kSlowMotion) FrameClock::SetTimeScale(1);
}

void RaidStaging::EndCloseUp() {
    inCloseUp = nullptr;
    closeUp.Stop();
    zoomBackTimer = {};
    StopView();
    EndSlowMotion();
    MapSceneMgr::CloseFullSceneMask();
}

void RaidStaging::EndStaging() {
    // Without a scene, `EnterScale` may be left from an earlier one and would overwrite the zoom
    // the player has chosen since.
    if (!intro.IsRunning() && !inCloseUp) return;
    StopFinghtAnimation();
    EndCloseUp();
    plunderTimingPause = false;
    View().SetOrthographicSize(EnterScale);
}
