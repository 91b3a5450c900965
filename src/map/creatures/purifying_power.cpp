/*
 * Flies a power to a dead cell or an enemy, spends it there and sends the rest on as new powers.
 * `Launch` registers the power with `MapMgr` and starts the flight. On arrival, `Vanish` schedules
 * the removal, and only then is `purificationPowerValue` spent on the cell's need or the enemy's
 * hit points. `Retire` undoes the registration, so both must treat automatic and other powers
 * alike.
 */
#include "map/creatures/purifying_power.h"

#include <cmath>
#include <numbers>

#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/random.h"
#include "engine/scene/frame.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/creatures/purify_progressbar.h"
#include "map/objects/map_object.h"
#include "map/saves/map_data_cache.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"

namespace {
using Source = PurificationPowerSourceType;
constexpr float kSpeed = 7;  // world units a second
constexpr float kVanishSeconds = 0.2f;
constexpr int kCrowdedSky = 40;  // with this many powers in flight, `Split` no longer splits
constexpr int kIncurableText = 22900010;

class Power final : public ObjectKind {
public:
    Power() : ObjectKind(MapObject::OBJECT_TYPE_PURIFY_POWER) {}

    // The tween moves the object. The steps only advance `flyTimer`, from which the sideways swing
    // is computed.
    bool HasSteps() const override { return true; }
    void Step(MapObject& power) const override { power.PurificationPowerUpdate(); }
};
const Power powers;
}  // namespace

bool PurifyingPower::IsUnLocked() const {
    return Self(this).IsFloatingObject() || Self(this).IsTrophyBallPurified();
}

// --- the flight

void PurifyingPower::PurificationPowerMoveTo(MapGrid& grid, int power, Source source) {
    // Shares ownership of the cell, so that it stays valid until the power has landed and retired.
    purifyTargetGrid = grid.shared_from_this();
    const MapObject* turf = grid.Vegetation();
    const Vec3 target = turf ? turf->Object().Position() : MapMgr::GetWorldPosByPoint(grid.point);
    Launch(power, source, target, &PurifyingPower::PurificationTweenFinish);
}

void PurifyingPower::PurificationPowerAttackMonster(MapObject& zombie, int power, Source source) {
    attackTargetObject = &zombie.Object();
    // `Retire` takes this back, and finds the enemy through `attackTargetObject`. The flight goes
    // to the enemy's position at launch and does not follow it.
    zombie.IncreasePurificationPower(Self(this));
    Launch(power, source, zombie.Object().Position(), &PurifyingPower::AttackTweenFinish);
}

void PurifyingPower::Launch(int power, Source source, Vec3 target, void (PurifyingPower::*arrive)()) {
    MapObject& self = Self(this);
    purificationPowerValue = power;
    purificationPowerSourceType = source;
    // Each launch takes the next index. An automatic power is registered under it, and `Retire`
    // needs the same index to remove it.
    purificationIndex = MapMgr::PurificationIndex();
    MapMgr::SetPurificationIndex(purificationIndex + 1);
    self.Object().SetName(std::to_string(purificationIndex));
    if (self.entityNode->ChildCount() > 0) {
        // The size grows with the logarithm of the power: 1 gives 0.5, 19 gives 1 and 199 gives
        // 1.5.
        const float size = (std::log10(static_cast<float>(power) * 0.5f + 0.5f) + 1) * 0.5f;
        self.entityNode->Children().front()->SetLocalScale({size, size, size});
    }

    // Only powers that are not automatic raise the count, so `Retire` lowers it only for those.
    if (source == Source::Automatic) {
        MapMgr::SetPurificationPowerAutomaticCureGird(purificationIndex, self);
    } else {
        MapMgr::AddPurification(self);
        MapMgr::SetPurificationCount(MapMgr::PurificationCount() + 1);
    }

    // Must be set before the flight starts, because the sideways offset is derived from it.
    flyDirection = (target - self.Object().Position()).XY();
    flyDistance = Length(flyDirection);
    PlayCurveFlyToTarget(target, FlightSeconds(flyDistance), [flying = Ref(&self), arrive] { (*flying.*arrive)(); });
}

float PurifyingPower::FlightSeconds(float distance) {
    // A distance of 14 takes 2 seconds plus 0.5 to 1. The random part spreads the landings of
    // powers that start together, and keeps the duration above 0 even at distance 0, as the swing
    // divides by it.
    return distance / kSpeed + RandomFloat(0.5f, 1);
}

ReleasedPower PurifyingPower::StillCarried() const {
    const MapObject& self = Self(this);
    // A power aimed at an enemy has no target cell, so its own current cell is given instead.
    const Point cell = purifyTargetGrid ? purifyTargetGrid->point : self.InstantPos();
    return {.id = self.Id(),
            .power = purificationPowerValue,
            .x = cell.x,
            .y = cell.y,
            .isAutomatic = purificationPowerSourceType == Source::Automatic};
}

void PurifyingPower::PlayCurveFlyToTarget(Vec3 target, float duration, std::function<void()> completion) {
    MapObject& self = Self(this);
    flyTimer = 0;
    flyDuration = duration;
    const float side = RandomInt(0, 2) == 1 ? 1.0f : -1.0f;
    // This is at a right angle to the flight, to a random side, and between an eighth and a
    // quarter of the distance long. A flight of 8 units swings out by 1 to 2 units.
    offsetDirection = Vec3(flyDirection.y, -flyDirection.x) * (side * RandomFloat(1, 2) / 8);
    TweenPosition(self.Object(), target, duration)
        .SetEase(AnimMgr::Instance().purificationPowerFlyCurve)
        .OnUpdate([flying = Ref(&self)] { flying->PlayCurveFlyToTargetUpdate(); })
        .OnComplete(std::move(completion));
    self.JoinSteps();
}

/// Swings the figure to one side and back, while the object itself flies in a straight line.
void PurifyingPower::PlayCurveFlyToTargetUpdate() {
    const MapObject& self = Self(this);
    // The sine is 0 at the start, 1 halfway and 0 at the end. The clamp keeps the figure from
    // swinging to the other side if the timer runs past the duration.
    const float swing = std::sin(std::numbers::pi_v<float> * Clamp01(flyTimer / flyDuration));
    self.entityNode->SetLocalPosition(self.entityNodeInitPos + offsetDirection * swing);
}

void PurifyingPower::PurificationPowerUpdate() {
    flyTimer += FrameClock::Seconds();
}

// --- the end of the flight

/// Fades the power out and then removes it. Call this before the power takes effect, so that it is removed even if the
/// effect throws an exception.
void PurifyingPower::Vanish() {
    MapObject& self = Self(this);
    self.entityNode->SetLocalPosition(self.entityNodeInitPos);
    AnimMgr::PlayDisappearAnimation(*self.entityNode, kVanishSeconds, true).SetEase(Ease::Linear);
    // The removal waits for the fade. Until then the targets stay set, and the arrival methods
    // that run right after this call need them.
    Sequence::Start().Wait(kVanishSeconds).SetTarget(self.Object()).OnComplete([landed = Ref(&self)] {
        static_cast<PurifyingPower&>(*landed).Retire();
    });
}

void PurifyingPower::PurificationMoveKill() {
    // Ends a flight at once, without fading or taking effect. The tweens must stop before the
    // object is recycled, or they would go on moving it in its next use.
    KillTweens(Self(this).Object());
    Retire();
}

void PurifyingPower::Retire() {
    MapObject& self = Self(this);
    // The enemy must be told before `attackTargetObject` is cleared, because `AimedAt` reads it.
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

// --- arriving at an enemy

MapObject* PurifyingPower::AimedAt() const {
    return attackTargetObject ? attackTargetObject->Get<MapObject>() : nullptr;
}

void PurifyingPower::AttackTweenFinish() {
    Vanish();
    AttackMonsterProcess();
}

void PurifyingPower::AttackMonsterProcess() {
    MapObject* zombie = AimedAt();
    // The enemy is gone or already dead, so the power starts again from here undivided. It gets at
    // least the table value of its id: one that carries 3 with a table value of 5 starts with 5. A
    // missing row counts as 0.
    if (!zombie || zombie->CurrentHP() < 1) {
        const auto row = TableDataMgr::GetSingleLifePowerData(Self(this).Id());
        purificationPowerValue = std::max(row ? row->value : 0, purificationPowerValue);
        return StartPower(Self(this).Id(), purificationPowerValue);
    }
    // A power of 30 against 12 hit points deals 12, and the other 18 fly on. The minimum is taken
    // in 64 bits, and the result fits an `int` because it is at most the power.
    const auto damage = static_cast<int>(std::min<std::int64_t>(purificationPowerValue, zombie->CurrentHP()));
    purificationPowerValue -= damage;
    zombie->DeductionHP(damage);
    BreakDownPurificationPower(purificationPowerValue);
}

// --- arriving at a cell
// Subtract used power from `purificationPowerValue` before sending a report, because the remaining power is saved with
// the report.

void PurifyingPower::PurificationTweenFinish() {
    Vanish();
    SoundMgr::PlayPurifyingLand();
    LifePowerPurificationMapGridProcess();
}

void PurifyingPower::LifePowerPurificationMapGridProcess() {
    MapGrid& grid = *purifyTargetGrid;
    const RowPtr<DeadLandData> land = grid.deadLandData;
    // A cell without dead land data was cured while the power was in the air.
    if (!land) return FlyOn();
    VFXMgr::PlayPurificationPowerWorkingVFX(grid);
    if (land->ignorePure) {
        TurnIntoExperience();
        return AnimMgr::PlayFirstLevelTipFromMap(L10NMgr::GetText(kIncurableText), Self(this).Object().Position());
    }

    // With 10 needed and 4 already given, `need` is 6. A power of 9 cures the cell and has 3 left,
    // while a power of 5 is used up and raises the progress to 9. `need` is 0 if the progress is
    // already past the goal.
    const int before = grid.CurPurificationValue(), need = std::max(land->pureNeed1 - before, 0);
    if (purificationPowerValue >= need) {
        CureTargetGrid(need);
        return BreakDownPurificationPower(purificationPowerValue);
    }
    const int given = std::exchange(purificationPowerValue, 0);
    const UpdateTerrainInfo change{.point = grid.point, .cure_count = before + given};
    grid.SetCurPurificationValue(change.cure_count);
    PurifyProgressbar::Show(grid, before, change.cure_count, land->pureNeed1);
    // An automatic power sends its change at once. Changes of other powers are handed to a list in
    // `MapMgr`.
    if (purificationPowerSourceType == Source::Automatic) {
        MapMgr::SendGridStatusChange(UpdateTerrainEventType::CureCountChange, {{grid.point, change}});
    } else {
        MapMgr::SetPurificationPowerGridCureValueChangeList(change);
    }
}

void PurifyingPower::CureTargetGrid(int need) {
    const std::shared_ptr<MapGrid> grid = purifyTargetGrid;
    SoundMgr::PlayCureCompleted();
    // Read before the cell is cured, because a cured cell may no longer have dead land data.
    const int full = grid->deadLandData->pureNeed1;
    PurifyProgressbar::Show(*grid, grid->CurPurificationValue(), full, full);
    const UpdateTerrainInfo change = MapMgr::CureGrid(*grid, true);
    purificationPowerValue -= need;
    MapMgr::SetPurificationPowerGridAllChangeList(change);
}

/// Call if the target cell was cured in the meantime. Sends the power on to another dead cell, or turns it into
/// experience if there is none.
void PurifyingPower::FlyOn() {
    const Vec3 here = Self(this).Object().Position();
    const std::shared_ptr<MapGrid> next = GlobalVariable::FindDeadLandGrid(purifyTargetGrid->point);
    if (!next) {
        TurnIntoExperience();
        return VFXMgr::PlayPurificationPowerToScoreVFX(here);
    }
    // This object is already fading out, so a new one carries the power on. Its position must be
    // set first, because `Launch` measures the flight from there. The value is moved, not copied,
    // so that it does not count twice.
    MapObject& successor = MapMgr::CreateMapObject(Self(this).Id());
    successor.Object().SetPosition(here);
    successor.PurificationPowerMoveTo(*next, std::exchange(purificationPowerValue, 0), purificationPowerSourceType);
    VFXMgr::PlayTrailVFX(*successor.entityNode, "MapEffect");
}

void PurifyingPower::TurnIntoExperience() {
    MapMgr::AddPurifyingExp(std::exchange(purificationPowerValue, 0));
    // Setting the count to 0 grants the experience now. While the count is above 0, the last power to land does this
    // later.
    if (!MapMgr::IsPurifying()) MapMgr::SetPurificationCount(0);
}

// --- the remaining power

void PurifyingPower::BreakDownPurificationPower(int remaining) {
    // This power still counts as in flight if it is not automatic, because `Retire` has not run
    // yet. The value is cleared after the new powers have started, since `StartPower` passes a
    // pointer to it.
    Split(remaining, MapMgr::PurificationCount(), [this](int id, int value) { StartPower(id, value); });
    purificationPowerValue = 0;
}

void PurifyingPower::Split(int remaining, int inTheAir, const std::function<void(int id, int value)>& start) {
    const auto sizes = TableDataMgr::GetAllLifePowerDatas();
    if (remaining <= 0 || sizes.empty()) return;
    // In a crowded sky the whole rest flies as one power with the first row's id.
    if (inTheAir >= kCrowdedSky) return start(sizes[0]->id, remaining);
    // Takes the largest sizes first, which relies on rows sorted by rising value. With sizes 1, 5
    // and 20, a rest of 47 becomes 20, 20, 5, 1 and 1. Rows without a positive value are skipped,
    // or the inner loop would never end.
    for (std::size_t i = sizes.size(); i-- > 0;) {
        const RowPtr<LifePowerData> size = sizes[i];
        for (; size->value > 0 && remaining >= size->value; remaining -= size->value) start(size->id, size->value);
    }
}

void PurifyingPower::StartPower(int id, int value) {
    const MapObject& self = Self(this);
    // The new power starts where this one landed and inherits its source, so the rest of an
    // automatic power stays automatic.
    MapMgr::CreatPurificationPowerLogic(self.InstantPos(), self.Object().Position(), id, GameProto::MATERIAL_EXP,
                                        GameProto::ECMT_CLICK_THE_BALL_OF_LIFE, purificationPowerSourceType, value,
                                        &purificationPowerValue);
}
