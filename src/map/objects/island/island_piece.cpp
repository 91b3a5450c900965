/*
 * Implements the island side of a board object: its kind, saved status and goods, its countdowns,
 * the build time of ruins and factories, the ball with a special offer and the islanders'
 * animation. `IslandPiece` is one part of `MapObject`, and `Self` leads from the part to the whole
 * object. Work that happens later goes through timers or countdowns that call back into the
 * object. They therefore have to be stopped, or test whether the object still exists.
 */
#include "protocol/messages.h"
// The messages come first: they are precompiled.
#include <numeric>

#include "account/analytics/tdga_model.h"
#include "config/island_rows.h"
#include "config/map_rows.h"
#include "config/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/time/timer_mgr.h"
#include "engine/base/random.h"
#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "features/island/balls/ms_special_item.h"
#include "features/island/guide/ms_guide_arrow_tip.h"
#include "features/island/ms_model.h"
#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_section.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/object_grade_star.h"
#include "storage/map_object_game_data.h"
#include "ui/windows/ui_util.h"

namespace {
constexpr int kExpPerRepairConstant = 1816;
// All objects share this one timer, and -1 means that none has been started. A new delayed close
// therefore replaces a pending one, even if that belongs to another object.
constinit int closeUpgradeTimer = -1;
}  // namespace

// --- kinds

void IslandPiece::InitializeIslandKind(const MapObjectData& row) {
    greenHillType = row.greenHillType;
    isSecondMiracle = MSModel::IsSecondaryMiracle(row.id);
}

bool IslandPiece::IsMSBall() const {
    return Self(this).Id() == 97901;
}
bool IslandPiece::IsMSSpecialBall() const {
    return Self(this).Id() == 97902;
}
bool IslandPiece::IsSyntheticStone() const {
    return Self(this).Id() == 97004;
}
bool IslandPiece::IsMSGuidWorker() const {
    return Self(this).Id() == 97402;
}
bool IslandPiece::IsMSWorker() const {
    return Self(this).Id() == 97401;
}
// Unlike the checks above, this one compares the type, so it covers all ids of that type.
bool IslandPiece::IsLingshi() const {
    return Self(this).ObjectType() == 109;
}

// --- coming and going

void IslandPiece::InitializeMSGameData(const MapObjectGameData& data, bool) {
    Self(this).mapObjectStatus = static_cast<GameProto::MAP_OBJECT_STATUS>(data.status);
    storeDataList = data.msStoreDataList;
}

void IslandPiece::InitializeExtraMSGameData() {
    // Takes the status from the table row instead of from saved data. The row is read without a
    // check, so it must exist.
    MapObject& self = Self(this);
    self.mapObjectStatus =
        self.BasicData()->initLock ? GameProto::MAP_OBJECT_STATUS_LOCK : GameProto::MAP_OBJECT_STATUS_NORMAl;
}

void IslandPiece::ShowAnimation() {
    if (isSecondMiracle) InitSecondaryMiracle();
}

// The islander's timer and the ball's countdown call back into this object, so both must be
// stopped when it leaves.
void IslandPiece::LeaveIsland() {
    storeDataList.clear();
    HideStoreIcon();
    HideMSBuildSpriteIcon();
    ClearMSPlayerAnimation();
    SetRuinTerrainItem(nullptr);
    msSpecailBallTimeForm.StopTiming();
    SetMSSpecialItem(nullptr);
}

// --- countdowns

void IslandPiece::PlantTimeClear() {
    if (IsPlant()) plantTimeFormData.StopTiming();
}
void IslandPiece::MiracleTimeClear() {
    if (IsMiracle()) miracleTimeFormData.StopTiming();
}
void IslandPiece::RestorePlantTimeTimeOut() {
    // A plant that still has goods in its store does not start a new countdown.
    if (IsPlant() && !HasStore()) plantTimeFormData.StartTiming({&Self(this), &IslandPiece::PlantTimeFinish});
}
void IslandPiece::RestoreMiracleTimeTimeOut() {
    // Only a miracle with the normal status counts down, so a locked one stays idle.
    if (IsMiracle() && Self(this).MapObjectStatus() == GameProto::MAP_OBJECT_STATUS_NORMAl)
        miracleTimeFormData.StartTiming({&Self(this), &IslandPiece::MiracleTimeFinish});
}

// --- ruins and factories

std::int64_t IslandPiece::ServerMapObjectExp() const {
    // Computes the experience gained within the current star level. The list holds the cost of
    // each level: with costs 100, 200 and 400 and star level 3, two levels are paid, so `spent` is
    // 300, and a total of 450 leaves 150. The clamp keeps the sum inside the list, also when there
    // is no upgrade data.
    const int starsBefore =
        std::clamp(mSUpgradeData ? mSUpgradeData->starLevel - 1 : 0, 0, static_cast<int>(upgradeSmallLevelList.size()));
    const std::int64_t spent =
        std::accumulate(upgradeSmallLevelList.begin(), upgradeSmallLevelList.begin() + starsBefore, std::int64_t{0});
    // If the total is below the cost of the paid levels, the result is 0 and not negative.
    return std::max(mapObjectExp, spent) - spent;
}

int IslandPiece::GetBuildTimeInt() const {
    if (!mSUpgradeData) return 0;
    const auto expPerRepair = TableDataMgr::GetSingleConstValue(kExpPerRepairConstant);
    // Both numbers are divisors below. If one is zero or the constant is missing, the base time
    // applies.
    if (!expPerRepair || expPerRepair->value == 0 || mSUpgradeData->factoryNumber == 0) return mSUpgradeData->time;
    // The build time grows with each full round of repairs, and both divisions round down. With
    // 1000 experience, 100 per repair and 2 factories there are 1000 / 100 / 2 = 5 rounds. A base
    // time of 60 and an increment of 10 then give 110 seconds.
    const std::int64_t rounds = ServerMapObjectExp() / expPerRepair->value / mSUpgradeData->factoryNumber;
    return mSUpgradeData->time + mSUpgradeData->timeIncrement * static_cast<int>(rounds);
}

std::int64_t IslandPiece::GetBuildTimeLong() const {
    // The result is the end time in milliseconds on the server's clock. The seconds are widened
    // before the multiplication, because an `int` would overflow from about 2.1 million seconds.
    return TimerMgr::MServerTimestampLong() + std::int64_t{GetBuildTimeInt()} * 1000;
}

// The arrow appears in two cases. A locked ruin whose guide is not complete also unlocks that
// guide. A ruin with normal status gets the arrow once that guide is complete and the repair guide
// is not. In all other cases the method returns early.
void IslandPiece::CheckMSBigRuinGuideArrow() {
    using enum TutorialSection;
    MapObject& self = Self(this);
    const bool knowsRuins = TutorialModel::IsTutorialComplete(MSBigRuinGuide);
    if (self.MapObjectStatus() == GameProto::MAP_OBJECT_STATUS_LOCK && !knowsRuins) {
        TutorialModel::UnLockTutorial(MSBigRuinGuide);
    } else if (self.MapObjectStatus() != GameProto::MAP_OBJECT_STATUS_NORMAl || !knowsRuins ||
               !TutorialModel::IsTutorialNotComplete(MSBigRuinRepairGuide)) {
        return;
    }
    MSGuideArrowTip& arrow = MSWorkerGuideArrow();
    arrow.Init(*self.tipMountPosition);
    arrow.Object().SetLocalScale({1, 1, 1});
    arrow.Object().SetLocalPosition({0, 1.42f, 0});
}

void IslandPiece::CloseUpgrade() {
    if (gradeStar) gradeStar->Object().SetActive(false);
}

void IslandPiece::CloseUpgrade(float delay) {
    TimerMgr::CloseOneTimer(closeUpgradeTimer);
    // The object may be gone when the timer fires, so the callback holds a reference to the node
    // and tests it first.
    closeUpgradeTimer = TimerMgr::OpenOneTimerWithSecond(delay, [node = UseRef(&Self(this).Object())] {
        if (node) node->Get<MapObject>()->CloseUpgrade();
    });
}

// --- the ball with a special offer

void IslandPiece::InitMsSpecailBall(std::int64_t timeStamp) {
    // The end time is set before the countdown starts, and the widget below receives the same
    // countdown, so both follow one clock.
    msSpecailBallTimeForm.overTimeStamp = timeStamp;
    msSpecailBallTimeForm.StartTiming({&Self(this), &IslandPiece::MSSpecailBallTimeOver});
    if (msSpecailIcon && HasStore()) {
        msSpecailIcon->SetPicture(ComUtil::GetSprite(TextOf(storeDataList.front().id)));
        UIUtil::ScaleSprite(*msSpecailIcon, 80, 80, 750, 5);
    }
    MSSpecialItem().Init(msSpecailBallTimeForm);
}

void IslandPiece::MSSpecailBallTimeOver(const std::any&) {
    // The widget is removed while the ball still exists. The offer and the ball follow, and the
    // final analytics call no longer uses the object.
    SetMSSpecialItem(nullptr);
    MSModel::MS_Delete_Special_Offer(Self(this));
    MSModel::DelOneSpecialBall(Self(this));
    TDGAModel::UserDefineEvent(SelfEvent::MS_OpenSpecialOfferCount, "");
}

// --- islanders

void IslandPiece::StartPlayerMSPlayerAnimation() {
    PlayIslanderAnimation(true);
}

void IslandPiece::PlayIslanderAnimation(bool standing) {
    // Closing the old timer first keeps a single chain running. Otherwise two timers would switch
    // the animation against each other.
    ClearMSPlayerAnimation();
    MapObject& self = Self(this);
    // Standing lasts a random whole multiple of the idle duration: 2 seconds with a factor of 4
    // give 8 seconds. Working lasts for its own duration once.
    const float seconds = standing ? mSPlayeridleDuration * static_cast<float>(RandomInt(3, 7)) : mSPlayeridle2Duration;
    // A duration of zero would make the timer switch back and forth without a pause, so such an
    // islander gets no animation from here.
    if (!self.objectSkeletonAnimation || seconds <= 0) return;
    self.objectSkeletonAnimation->Play(0, standing ? MapObject::ANI_NAME_IDLE : MapObject::ANI_NAME_WORK_ALIAS, true);
    // Each timer starts the opposite animation, which sets the next timer. This goes on until
    // `ClearMSPlayerAnimation` is called or the islander no longer exists.
    mSPlayerAnimationTimer = TimerMgr::OpenOneTimerWithSecond(seconds, [islander = Ref(&self), standing] {
        if (islander) islander->PlayIslanderAnimation(!standing);
    });
}

void IslandPiece::ClearMSPlayerAnimation() {
    // The member is set back to -1 in the same step, so a repeated call cannot close a timer that
    // was started later under the same number.
    TimerMgr::CloseOneTimer(std::exchange(mSPlayerAnimationTimer, -1));
}
