/*
 * Flies a power to a cell or an enemy, spends it there and releases what is left as new powers.
 * Both kinds of flight start in Launch, which registers the power with the board, and end in a
 * handler that calls Vanish before doing the work. Retire undoes the registration and recycles the
 * object after the fade. Automatic powers are registered by index and stay out of the board's
 * count, while those of other sources are counted. The source therefore has to stay the same from
 * launch to retirement, and is passed on to successors.
 */
#include "monsters/purifying_power.h"

#include <cmath>
#include <numbers>

#include "account/analytics/tdga_model.h"
#include "assets/animations/anim_mgr.h"
#include "assets/effects/vfx_mgr.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/random.h"
#include "engine/scene/frame.h"
#include "features/chapters/chapter_model.h"
#include "map/board/is_in.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "monsters/purify_progressbar.h"
#include "protocol/messages.h"

namespace {
using Source = PurificationPowerSourceType;
constexpr float kSpeed = 7;  // world units a second
constexpr float kVanishSeconds = 0.2f;
constexpr int kCrowdedSky = 40;  // powers in flight, from which on a rest is no longer split
constexpr int kIncurableText = 22900010;

void ReportOpenOutposts() {
    const auto* outposts = MapMgr::GetMapObjectEntityListByID(MapObject::OBJECT_ID_OUTPOST);
    const auto open = outposts ? std::ranges::count_if(*outposts, &MapObject::IsUnLocked) : 0;
    // The events are consecutive numbers: two open outposts report the first event plus 2. Beyond
    // five nothing is reported.
    if (open > 5) return;
    const int first = static_cast<int>(SelfEvent::Anniversary_Unlock_Terrain);
    TDGAModel::UserDefineEvent(SelfEvent{first + static_cast<int>(open)}, "");
}
}  // namespace

bool PurifyingPower::IsUnLocked() const {
    return Self(this).IsFloatingObject() || Self(this).IsTrophyBallPurified();
}

// --- the flight

void PurifyingPower::PurificationPowerMoveTo(MapGrid& grid, int power, Source source) {
    // Shared ownership keeps the cell alive until Retire lets go of it.
    purifyTargetGrid = grid.shared_from_this();
    const MapObject* turf = grid.Vegetation();
    const Vec3 target = turf ? turf->Object().Position() : MapMgr::GetWorldPosByPoint(grid.point);
    Launch(power, source, target, &PurifyingPower::PurificationTweenFinish);
}

// Registers with the enemy, which Retire reverses. The flight goes to where the enemy stands now
// and does not follow it.
void PurifyingPower::PurificationPowerAttackMonster(MapObject& zombie, int power, Source source) {
    attackTargetObject = &zombie.Object();
    zombie.IncreasePurificationPower(Self(this));
    Launch(power, source, zombie.Object().Position(), &PurifyingPower::AttackTweenFinish);
}

void PurifyingPower::Launch(int power, Source source, Vec3 target, void (PurifyingPower::*arrive)()) {
    MapObject& self = Self(this);
    purificationPowerValue = power;
    purificationPowerSourceType = source;
    // A running number that names the object and is the key under which an automatic power is
    // removed again.
    purificationIndex = MapMgr::PurificationIndex();
    MapMgr::SetPurificationIndex(purificationIndex + 1);
    self.Object().SetName(std::to_string(purificationIndex));
    if (self.entityNode->ChildCount() > 0) {
        // Grows with the logarithm, so large powers stay drawable: 1 gives size 0.5, 19 gives 1
        // and 199 gives 1.5.
        const float size = (std::log10(static_cast<float>(power) * 0.5f + 0.5f) + 1) * 0.5f;
        self.entityNode->Children().front()->SetLocalScale({size, size, size});
    }

    if (source == Source::Automatic) {
        MapMgr::SetPurificationPowerAutomaticCureGird(purificationIndex, self);
    } else {
        MapMgr::AddPurification(self);
        MapMgr::SetPurificationCount(MapMgr::PurificationCount() + 1);
    }

    // Not normalised: the sideways swing is derived from this vector and so widens with the
    // distance.
    flyDirection = (target - self.Object().Position()).XY();
    flyDistance = Length(flyDirection);
    // A distance of 14 takes 2 seconds plus the random half to whole second, which keeps powers
    // launched together from landing together.
    PlayCurveFlyToTarget(target, flyDistance / kSpeed + RandomFloat(0.5f, 1),
                         [flying = Ref(&self), arrive] { (*flying.*arrive)(); });
}

void PurifyingPower::PlayCurveFlyToTarget(Vec3 target, float duration, std::function<void()> completion) {
    MapObject& self = Self(this);
    flyTimer = 0;
    flyDuration = duration;
    const float side = RandomInt(0, 2) == 1 ? 1.0f : -1.0f;
    // Perpendicular to the flight, on a random side, and an eighth to a quarter of the distance
    // long: 1 to 2 units for a flight of 8.
    offsetDirection = Vec3(flyDirection.y, -flyDirection.x) * (side * RandomFloat(1, 2) / 8);
    TweenPosition(self.Object(), target, duration)
        .SetEase(AnimMgr::Instance().purificationPowerFlyCurve)
        .OnUpdate([flying = Ref(&self)] { flying->PlayCurveFlyToTargetUpdate(); })
        .OnComplete(std::move(completion));
    self.JoinSteps();
}

/// The object flies straight while its body swings out to one side and back.
void PurifyingPower::PlayCurveFlyToTargetUpdate() {
    const MapObject& self = Self(this);
    // Half a sine wave: 0 at the start, 1 midway, 0 at the end. The clamp stops the body from
    // swinging to the other side if the timer overruns the duration.
    const float swing = std::sin(std::numbers::pi_v<float> * Clamp01(flyTimer / flyDuration));
    self.entityNode->SetLocalPosition(self.entityNodeInitPos + offsetDirection * swing);
}

// Advances the time that the swing reads; the tween moves the object on its own clock.
void PurifyingPower::PurificationPowerUpdate() {
    flyTimer += FrameClock::Seconds();
}

// --- its end

/// Comes before its work: the board waits for every power, also for one whose work fails.
void PurifyingPower::Vanish() {
    MapObject& self = Self(this);
    self.entityNode->SetLocalPosition(self.entityNodeInitPos);
    AnimMgr::PlayDisappearAnimation(*self.entityNode, kVanishSeconds, true).SetEase(Ease::Linear);
    // Retire clears the targets only after this wait, so the work that follows Vanish in the same
    // frame still finds them.
    Sequence::Start().Wait(kVanishSeconds).SetTarget(self.Object()).OnComplete([landed = Ref(&self)] {
        static_cast<PurifyingPower&>(*landed).Retire();
    });
}

// Ends the power without its work. The tweens go first, since a completion that ran later would
// act on an object already recycled.
void PurifyingPower::PurificationMoveKill() {
    KillTweens(Self(this).Object());
    Retire();
}

void PurifyingPower::Retire() {
    MapObject& self = Self(this);
    // The enemy must be told before the target is cleared, because AimedAt reads it.
    if (MapObject* zombie = AimedAt()) zombie->RemovePurificationPower(self);
    attackTargetObject = {};
    purifyTargetGrid = nullptr;
    if (purificationPowerSourceType == Source::Automatic) {
        MapMgr::RemovePurificationPowerAutomaticCureGird(purificationIndex);
    } else {
        MapMgr::RemovePurification(self);
        MapMgr::SetPurificationCount(MapMgr::PurificationCount() - 1);
    }
    MapMgr::RecycleEntityMapObject(self);
}

// --- at an enemy

MapObject* PurifyingPower::AimedAt() const {
    return attackTargetObject ? attackTargetObject->Get<MapObject>() : nullptr;
}

void PurifyingPower::AttackTweenFinish() {
    Vanish();
    AttackMonsterProcess();
}

void PurifyingPower::AttackMonsterProcess() {
    MapObject* zombie = AimedAt();
    // With no living enemy the power is released again, with at least its size's table value: one
    // carrying 7 of a size worth 10 starts anew with 10.
    if (!zombie || zombie->CurrentHP() < 1) {
        const auto row = TableDataMgr::GetSingleLifePowerData(Self(this).Id());
        return StartPower(Self(this).Id(), std::max(row ? row->value : 0, purificationPowerValue));
    }
    // Taken in 64 bits because of the hit points; the result never exceeds the power, so it fits
    // an int. A power of 30 against 12 hit points deals 12 and leaves 18 to split.
    const auto damage = static_cast<int>(std::min<std::int64_t>(purificationPowerValue, zombie->CurrentHP()));
    zombie->DeductionHP(damage);
    BreakDownPurificationPower(purificationPowerValue - damage);
}

// --- at a cell

void PurifyingPower::PurificationTweenFinish() {
    Vanish();
    SoundMgr::PlayPurifyingLand();
    LifePowerPurificationMapGridProcess();
}

void PurifyingPower::LifePowerPurificationMapGridProcess() {
    MapGrid& grid = *purifyTargetGrid;
    const RowPtr<DeadLandData> land = grid.deadLandData;
    if (!land) return FlyOn();
    VFXMgr::PlayPurificationPowerWorkingVFX(grid);
    if (land->ignorePure) {
        TurnIntoExperience();
        return AnimMgr::PlayFirstLevelTipFromMap(L10NMgr::GetText(kIncurableText), Self(this).Object().Position());
    }

    // If 50 are needed and 30 are there, a power of 25 cures the cell and leaves 5, while one of
    // 15 only raises it to 45. A cell already beyond its need takes nothing.
    const int before = grid.CurPurificationValue(), need = std::max(land->pureNeed1 - before, 0);
    if (purificationPowerValue >= need) {
        CureTargetGrid();
        return BreakDownPurificationPower(purificationPowerValue - need);
    }
    const UpdateTerrainInfo change{.point = grid.point, .cure_count = before + purificationPowerValue};
    grid.SetCurPurificationValue(change.cure_count);
    PurifyProgressbar::Show(grid, before, change.cure_count, land->pureNeed1);
    // An automatic power sends its change at once; the others add theirs to a list that the board
    // keeps.
    if (purificationPowerSourceType == Source::Automatic) {
        MapMgr::SendGridStatusChange(UpdateTerrainEventType::CureCountChange, {{grid.point, change}});
    } else {
        MapMgr::SetPurificationPowerGridCureValueChangeList(change);
    }
}

void PurifyingPower::CureTargetGrid() {
    // Own copies of cell and row, so the steps below do not depend on what curing changes in the
    // members.
    const std::shared_ptr<MapGrid> grid = purifyTargetGrid;
    const RowPtr<DeadLandData> land = grid->deadLandData;
    SoundMgr::PlayCureCompleted();
    if (IsIn(GameState::LevelModel)) ChapterModel::AddChapterScore(land->exp);
    // Must come before the new value is set, as the bar starts from the old one.
    PurifyProgressbar::Show(*grid, grid->CurPurificationValue(), land->pureNeed1, land->pureNeed1);
    grid->SetCurPurificationValue(land->pureNeed1);

    const UpdateTerrainInfo change{
        .point = grid->point, .state = GameProto::GRID_STATE_UNLOCK_AND_CURED, .exp = land->exp};
    if (purificationPowerSourceType == Source::Automatic) {
        MapMgr::SendGridStatusChange(UpdateTerrainEventType::AllChange, {{grid->point, change}});
    } else {
        MapMgr::SetPurificationPowerGridAllChangeList(change);
    }
    if (grid->Entity() && grid->Entity()->Id() == MapObject::OBJECT_ID_OUTPOST) ReportOpenOutposts();
}

/// Its cell was cured while it flew.
void PurifyingPower::FlyOn() {
    const Vec3 here = Self(this).Object().Position();
    const std::shared_ptr<MapGrid> next = GlobalVariable::FindDeadLandGrid(purifyTargetGrid->point);
    if (!next) {
        TurnIntoExperience();
        return VFXMgr::PlayPurificationPowerToScoreVFX(here);
    }
    MapObject& successor = MapMgr::CreateMapObject(Self(this).Id());
    successor.Object().SetPosition(here);
    // The successor is launched while this power is still fading, so a counted flight raises the
    // board's count before Retire lowers it, and the count does not touch zero in between.
    successor.PurificationPowerMoveTo(*next, purificationPowerValue, purificationPowerSourceType);
    VFXMgr::PlayTrailVFX(*successor.entityNode, "MapEffect");
}

// Outside the main scene the power becomes chapter score at once; in it, the power adds to a sum
// kept by the board.
void PurifyingPower::TurnIntoExperience() const {
    if (!IsIn(GameState::MainSceneMode)) return ChapterModel::AddChapterScore(purificationPowerValue);
    MapMgr::purifyingExp += purificationPowerValue;
    // The board pays when its last counted power lands, and a purifier's powers are not counted.
    if (!MapMgr::IsPurifying()) MapMgr::SetPurificationCount(0);
}

// --- what is left over

void PurifyingPower::BreakDownPurificationPower(int remaining) {
    const auto sizes = TableDataMgr::GetAllLifePowerDatas();
    if (remaining <= 0 || sizes.empty()) return;
    // One power of the first size then carries the whole amount, so the number in flight grows by
    // one at most.
    if (MapMgr::PurificationCount() >= kCrowdedSky) return StartPower(sizes[0]->id, remaining);
    // Goes from the last row to the first, which relies on rows sorted by rising value. With sizes
    // 1, 5 and 10, a rest of 27 becomes 10, 10, 5, 1 and 1; whatever is below the smallest size is
    // dropped.
    for (std::size_t i = sizes.size(); i-- > 0;) {
        const RowPtr<LifePowerData> size = sizes[i];
        // A size worth 0 would never reduce the rest, so it is skipped to keep the loop finite.
        for (; size->value > 0 && remaining >= size->value; remaining -= size->value) StartPower(size->id, size->value);
    }
}

void PurifyingPower::StartPower(int id, int value) {
    const MapObject& self = Self(this);
    // The value is passed beside the id because it can differ from the size's table value, as it
    // does in a crowded sky.
    MapMgr::CreatPurificationPowerLogic(self.InstantPos(), self.Object().Position(), id, GameProto::MATERIAL_EXP,
                                        GameProto::ECMT_CLICK_THE_BALL_OF_LIFE, purificationPowerSourceType, value);
}
