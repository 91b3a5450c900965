/*
 * Takes a creature through walking to a house, the entering animation, sleeping and the leaving
 * animation. The Enter handlers of the first three states put it on one of the house's lists and
 * set `rest.house`; their Quit handlers take it off again through LeaveHouse, so each state signs
 * in anew. SleepSucceed and LeaveFor store the quit reason before they switch the state, because
 * SleepingStatusQuit passes that reason on to its listeners.
 */
#include "map/creatures/resting_creature.h"

#include "core/app/const_value_mgr.h"
#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "engine/motion/skeleton.h"
#include "map/board/map_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/objects/map_object.h"
#include "ui/animations/anim_mgr.h"

namespace {
constexpr float kDoorDistance = 1;
constexpr float kWayOut = 2;
}  // namespace

int RestingCreature::* RestingCreature::PointsHere() {
    if (IsIn(GameState::MainSceneMode)) return &RestingCreature::currentAP;
    return IsIn(GameState::AnniversaryScene) ? &RestingCreature::anniversaryAP : nullptr;
}

bool RestingCreature::IsTired() const {
    const auto points = PointsHere();
    return points && this->*points < 1;
}

void RestingCreature::SpendActionPoint() {
    if (const auto points = PointsHere()) --(this->*points);
}

void RestingCreature::SleepSucceed(QuitBuildingReason reason, bool exit, bool paid) {
    MapObject& self = Self(this);
    rest.quitReason = reason;
    if (const auto points = PointsHere()) {
        // Overwrites the old count, so leftover points are not added: with a ceiling of 5 and 2
        // extra points, a paid rest gives 7, whatever was left.
        this->*points = aPCeiling + (paid ? ConstValueMgr::SkipSleepExtraAp() : 0);
    }
    if (!exit) return;
    // A creature can also get its points while it is not asleep in a house. It then needs no
    // leaving animation and goes straight to Idle.
    const bool isInside = self.CurrentStatusName() == StatusName::Sleeping;
    self.SwitchStatus(isInside ? StatusName::QuitHomeAnimation : StatusName::Idle);
    if (PlunderLineUpData* record = MonsterMgr::GetMonsterLineUp(self.MonsterOnlyId())) {
        record->SetState(BiologicalState::InBaseCampHome, false);
    }
}

void RestingCreature::LeaveFor(QuitBuildingReason reason, StatusName next) {
    rest.quitReason = reason;
    Self(this).SwitchStatus(next);
}

void RestingCreature::LeaveHouse() {
    // Clears the field before the call, so a second LeaveHouse does nothing and the house does not
    // log a creature that it no longer lists.
    if (rest.house) std::exchange(rest.house, nullptr)->RemoveSleeper(Self(this));
}

/// Stops the animation of entering or leaving a house, and makes the creature fully visible again.
void RestingCreature::BreakOff(Sequence& tween) {
    MapObject& self = Self(this);
    // a creature that is being sold or merged must not become free again
    if (self.CurrentMergeState() != MergeState::MergeAnimation) self.SetCurrentMergeState(MergeState::CanMerge);
    // After a normal end the callback has already emptied the tween, so the reset below is for an
    // animation that was cut short.
    if (tween == Sequence()) return;
    std::exchange(tween, {}).Kill();
    AnimMgr::SetOpacity(self, 1);
    self.Object().SetLocalScale({1, 1, 1});
}

// --- going to a house

void RestingCreature::MoveToSleepStatusEnter() {
    MapObject& self = Self(this);
    rest.house = self.TargetObject();
    if (!rest.house) return Debug::LogErrorFormat("Creature {0} goes to rest without a house", self.MonsterOnlyId());
    rest.house->IncreaseSleeper(self);
}

void RestingCreature::MoveToSleepStatusUpdate() {
    MapObject& self = Self(this);
    if (!rest.house) return self.SwitchStatus(StatusName::Idle);
    if (self.CalculateDistance() > kDoorDistance) return self.Move();
    self.SwitchStatus(StatusName::EnterHomeAnimation);
}

void RestingCreature::EnterHomeAnimationStatusEnter() {
    MapObject& self = Self(this);
    // Reads the target again, because MoveToSleepStatusQuit clears `rest.house`.
    rest.house = &self.Target();
    rest.house->IncreaseSleeper(self);
    self.SetIsCanBeSelected(false);
    self.SetCurrentMergeState(MergeState::EnterHomeAnimation);
    rest.enterTween = AnimMgr::PlayEnterHomeAnimation(self, rest.house->Object().Position(), [creature = Ref(&self)] {
        creature->Object().SetActive(false);
        // Must come before the switch to Sleeping: otherwise EnterHomeAnimationStatusQuit would
        // find the tween and kill it from within its own callback.
        creature->rest.enterTween = {};
        creature->SwitchStatus(StatusName::Sleeping);
    });
}

void RestingCreature::EnterHomeAnimationStatusQuit() {
    BreakOff(rest.enterTween);
    Self(this).SetIsCanBeSelected(true);
    LeaveHouse();
}

// --- inside the house

void RestingCreature::SleepingStatusEnter() {
    MapObject& self = Self(this);
    rest.house = &self.Target();
    rest.house->AddSleeper(self);
    Event_EnterSleepBuilding(self);
}

void RestingCreature::PutInside(MapObject& house) {
    MapObject& self = Self(this);
    self.Object().SetActive(false);
    self.Object().SetPosition(house.Object().Position());
    // Sets the same field as SleepingStatusEnter, but then uses TakeInSleeper instead of
    // AddSleeper, so that no new rest starts while a saved one is still being loaded.
    rest.house = &house;
    self.RestoreStatus(StatusName::Sleeping, house);
    house.TakeInSleeper(self);
    MapMgr::MonsterEnterSleepBuilding(self);
}

void RestingCreature::SleepingStatusQuit() {
    // Leaves first, so that listeners find the house's list without this creature.
    LeaveHouse();
    Event_QuitSleepBuilding(Self(this), rest.quitReason);
}

// --- leaving the house

void RestingCreature::QuitHomeAnimationStatusEnter() {
    MapObject& self = Self(this);
    self.SetCurrentMergeState(MergeState::QuitHomeAnimation);
    const Vec3 door = (self.TargetObject() ? *self.TargetObject() : self).Object().Position();
    rest.quiteTween =
        AnimMgr::PlayQuitHomeAnimation(self, door, SomewhereAround(door, kWayOut), [creature = Ref(&self)] {
            creature->rest.quiteTween = {};
            creature->SwitchStatus(StatusName::Idle);
        });
}

void RestingCreature::QuitHomeAnimationStatusQuit() {
    BreakOff(rest.quiteTween);
}
