// The part of `IslandPiece` that sets up objects.

#include "features/island/pieces/island_piece.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/time/timer_mgr.h"
#include "engine/base/random.h"
#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "features/island/balls/ms_special_item.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "features/island/orders/ms_player_icon_item.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/touch/ms_guide_arrow_tip.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/windows/ui_util.h"

namespace {
// Objects without a row, or with another `particle` value than 1, get no effect.
void ShowParticles(MapObject& object) {
    const auto row = TableDataMgr::GetSingleGreenHillData(object.Id());
    if (row && row->particle == 1) VFXMgr::PlayMapChestUnlockedVFX(object);
}

void ChargeTaps(MapObject& object) {
    if (TableDataMgr::GetSingleTapEventData(object.Id())) object.ClickOutPutInit();
}
}  // namespace

template class RegisterClass<IslandPiece>;

// --- kinds

bool IslandPiece::Is(int kind) const {
    // An object without a basic row belongs to none of these kinds.
    const auto& row = Owner().BasicData();
    return row && row->greenHillType == kind;
}
// Compares the id with what the seats need, not with `greenHillType`, so an object can be a
// secondary miracle and also have one of the other kinds. Each call searches the table of seats.
bool IslandPiece::IsSecondMiracle() const {
    const auto isNeeded = [id = Owner().Id()](const auto& seat) { return seat->needItem == id; };
    return std::ranges::any_of(TableDataMgr::GetAllBaseDatas(), isNeeded);
}

// --- setting up and removing

void IslandPiece::InitializeMSGameData(const MapObjectGameData& data) {
    // The order matters: the status and the store come first, because the set-up of crops,
    // buildings and islanders reads them. Several steps can apply to one object, so the kinds are
    // tested one by one, without `else`.
    MapObject& self = Owner();
    if (!self.IsUnLocked()) return;
    self.SetIsCanBeSelected(true);
    const bool isLocked = data.status == GameProto::MAP_OBJECT_STATUS_LOCK;
    // Any saved status other than locked becomes normal.
    self.RestoreMapObjectStatus(isLocked ? GameProto::MAP_OBJECT_STATUS_LOCK : GameProto::MAP_OBJECT_STATUS_NORMAl);
    storeDataList = data.msStoreDataList;
    // `HasStore` only tests whether the list is empty, so a leftover entry with count 0 would make
    // a growing crop look ripe.
    std::erase_if(storeDataList, [](const Article& article) { return article.count < 1; });
    if (HasStore()) ShowStoreIcon();

    if (IsPlant()) PlantTimeInitForServer(data.MSPlantOverTimeStamp, data.MSAvailableCollected);
    if (IsMiracleRuin()) SeatInit(data.MSSeatCount);
    if (IsRuin()) RuinsTimeInit(data.MSAvailableCollected);
    ChargeTaps(self);
    // A building's end time takes precedence over a ruin's repair time. If both are 0, no fox is
    // at work.
    const std::int64_t workEnd = data.MSBuildingTimeStamp != 0 ? data.MSBuildingTimeStamp : data.MSRuinRepairTimeStamp;
    // The fox must be bound before `SetMSBuild` below, which shows the build icon only if no fox
    // is working.
    if (workEnd != 0) MSModel::BoundFox(self, workEnd, data.MSFoxType);
    if (IsMiracle() || IsRuinedFactory()) InitUpGradeData(data.MSStarLevel, data.MSExp);
    if (IsMiracle() || IsRuinedFactory() || IsBuilding()) SetMSBuild();
    if (IsMiracle()) {
        MiracleTimeInitForServer(data.MSMiracleHarvestOverTimeStamp);
        InitMiracleSeat();
    }
    if (IsRuinedFactory()) InitRuinFactoryFormServer(data.MSAvailableCollected);
    if (IsMSPlayer()) InitMSPlayer(true);
    if (IsMSGuidWorker() || IsMSWorker()) WorkerTimeInit();
    if (IsSecondMiracle()) InitSecondaryMiracle();
    ShowParticles(self);
}

// Without saved data, `initLock` in the basic row decides whether the object must still be built.
// That row must exist, because it is read without a check. The status is set first, since
// `SetMSBuild` depends on it.
void IslandPiece::InitializeExtraMSGameData() {
    MapObject& self = Owner();
    if (!self.IsUnLocked()) return;
    self.RestoreMapObjectStatus(self.BasicData()->initLock ? GameProto::MAP_OBJECT_STATUS_LOCK
                                                           : GameProto::MAP_OBJECT_STATUS_NORMAl);

    if (IsPlant()) PlantTimeInit();
    if (IsBuilding()) SetMSBuild();
    if (IsRuin()) RuinsTimeInit();
    if (IsMiracleRuin()) SeatInit();
    if (IsMiracle() || IsRuinedFactory()) {
        // Starts at star level 1, but passes on the experience that the object already has in its
        // state.
        InitUpGradeData(1, state.mapObjectExp);
        SetMSBuild();
    }
    if (IsMiracle()) MiracleTimeInit();
    if (IsRuinedFactory()) InitRuinFactory();
    if (IsSecondMiracle()) InitSecondaryMiracle();
    ChargeTaps(self);
    if (IsMSPlayer()) InitMSPlayer(true);
    if (IsMSWorker()) WorkerTimeInit();
    ShowParticles(self);
}

void IslandPiece::ShowAnimation() {
    if (IsSecondMiracle()) InitSecondaryMiracle();
}

void IslandPiece::Pause() {
    PlantTimeClear();
    MiracleTimeClear();
}

void IslandPiece::Resume() {
    RestorePlantTimeTimeOut();
    RestoreMiracleTimeTimeOut();
}

// Stops the timers, so that none of them fires for an object that waits in the pool. The progress
// in `state` stays.
void IslandPiece::PutAway() {
    Pause();
    storeDataList.clear();
    ClearMSPlayerAnimation();
    // `Pause` covers only crops and miracles, so the countdown of an offer ball is stopped here.
    state.msSpecailBallTimeForm.StopTiming();
    StopListeningAsSecondary();
    PutAwayWidgets();
}

void IslandPiece::LoopFigure(bool isReady) {
    if (const auto& figure = Owner().objectSkeletonAnimation)
        figure->Play(0, isReady ? MapObject::ANI_NAME_WORK_ALIAS : MapObject::ANI_NAME_IDLE, true);
}

// --- buildings

bool IslandPiece::IsBuilt() const {
    return Owner().MapObjectStatus() == GameProto::MAP_OBJECT_STATUS_NORMAl;
}

// There are three looks: locked without a fox is faded with an icon, locked with a fox is faded
// without one, and any other status is opaque without one. Call this again whenever the status or
// the fox changes.
void IslandPiece::SetMSBuild() {
    MapObject& self = Owner();
    const bool isLocked = self.MapObjectStatus() == GameProto::MAP_OBJECT_STATUS_LOCK;
    if (isLocked && !MSModel::FoxIsWorking(self)) {
        // The getter creates the icon, so calling it is enough to show it.
        MSBuildIcon();
    } else {
        HideMSBuildSpriteIcon();
    }
    self.SetMapObjectAlpa(isLocked ? 0.5f : 1);
}

// --- the ball with a special offer

void IslandPiece::InitMsSpecailBall(std::int64_t timeStamp) {
    // The end time must be in place before the timer starts, and the widget below is given the
    // same countdown.
    state.msSpecailBallTimeForm.overTimeStamp = timeStamp;
    state.msSpecailBallTimeForm.StartTiming({this, &IslandPiece::MSSpecailBallTimeOver});
    // The picture shows the first item of the offer, so the store must be filled before this
    // method is called.
    if (msSpecailIcon && HasStore()) {
        msSpecailIcon->SetPicture(ComUtil::GetSprite(TextOf(storeDataList.front().id)));
        UIUtil::ScaleSprite(*msSpecailIcon, 80, 80, 750, 5);
    }
    MSSpecialItem().Init(state.msSpecailBallTimeForm);
}

// Removes the countdown widget, reports the offer as deleted and then takes the ball away. The id
// is still read afterwards, so `DelOneSpecialBall` must leave the object in memory.
void IslandPiece::MSSpecailBallTimeOver(const std::any&) {
    MapObject& self = Owner();
    SetMSSpecialItem(nullptr);
    MSModel::MS_Delete_Special_Offer(self);
    MSModel::DelOneSpecialBall(self);
    TDGAModel::UserRightEvent(SelfEvent::MS_OpenSpecialOfferCount, "特惠球数据统计",
                              Format("id:{0} 时间到", self.Id()));
}

// --- islanders and workers

void IslandPiece::InitMSPlayer(bool limit) {
    // The animation starts before the tutorials are checked, so islanders move even while their
    // orders are hidden.
    ReadyPlayerMSPlayerAnimation();
    const bool knowsOrders = GuideProgress::IsTutorialComplete(TutorialSection::MSCollectCropGuide) &&
                             GuideProgress::IsTutorialComplete(TutorialSection::MSCollectTipFinishGuide);
    if (limit && !knowsOrders) return SetMsPlayerItem(nullptr);
    // Stored items take precedence over an order. The order widget is removed, so that the two
    // never show together.
    if (HasStore()) {
        ShowStoreIcon();
        return SetMsPlayerItem(nullptr);
    }
    const auto islander = MSNpcModel::GetPlayerData(Owner().ObjectType());
    // Without data for this islander, the order widget stays as it is.
    if (!islander) return;
    if (const auto order = islander->GetShowOrder()) {
        MsPlayerItem().Init(order);
    } else {
        SetMsPlayerItem(nullptr);
    }
}

void IslandPiece::ReadyPlayerMSPlayerAnimation() {
    ClearMSPlayerAnimation();
    const Skeleton* figure = Owner().objectSkeletonAnimation.Get();
    if (!figure) return;
    // 0 means not measured yet. The lengths are kept outside `state`, so resetting the progress
    // does not discard them.
    if (mSPlayeridleDuration == 0) mSPlayeridleDuration = island::LengthOf(*figure, MapObject::ANI_NAME_IDLE);
    if (mSPlayeridle2Duration == 0) mSPlayeridle2Duration = island::LengthOf(*figure, MapObject::ANI_NAME_WORK_ALIAS);
    StartPlayerMSPlayerAnimation();
}

void IslandPiece::StartPlayerMSPlayerAnimation() {
    PlayIslanderAnimation(true);
}

// Plays one of the two animations and sets a timer that calls this method again for the other one.
// Standing lasts a random whole number of loops: an idle animation of 2 seconds drawn 4 times
// takes 8 seconds. The other movement lasts for one run.
void IslandPiece::PlayIslanderAnimation(bool standing) {
    ClearMSPlayerAnimation();
    MapObject& self = Owner();
    const float seconds = standing ? mSPlayeridleDuration * static_cast<float>(RandomInt(3, 7)) : mSPlayeridle2Duration;
    // A length of 0 ends the alternation here. Otherwise the timer would fire at once, again and
    // again.
    if (!self.objectSkeletonAnimation || seconds <= 0) return;
    LoopFigure(!standing);
    mSPlayerAnimationTimer = TimerMgr::OpenOneTimerWithSecond(seconds, [islander = Ref(this), standing] {
        // The component may be gone when the timer fires, so the reference is tested first.
        if (islander) islander->PlayIslanderAnimation(!standing);
    });
}

// Points an arrow at the worker only between two tutorials: `MSWorkerGuide` must be complete and
// `MSGetWorkerGuide` must not be.
void IslandPiece::WorkerTimeInit() {
    using enum TutorialSection;
    if (GuideProgress::IsTutorialComplete(MSGetWorkerGuide) || !GuideProgress::IsTutorialComplete(MSWorkerGuide))
        return;
    GuideProgress::UnLockTutorial(MSGetWorkerGuide);
    MSWorkerGuideArrow().PointAt(*Owner().tipMountPosition, {0, 0});
}
