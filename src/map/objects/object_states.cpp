/*
 * Runs the state machine of a board object. `SwitchStatus` quits the old state, replaces it and
 * enters the new one; the enter, update and quit methods here do the work for several of those
 * states. A target given to `SpecifiedTargetObject` is turned into a behaviour and then into a
 * walking state, while entering idle drops the target again. `ObjectSteps` is told of each new
 * state, and `HasWork` tells whether the object needs updates in it. Selecting and dragging
 * interrupt most states and pause the object's timers where needed.
 */
#include "map/objects/object_states.h"

#include "config/rows/map_rows.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/frame.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/creatures/focus_collect.h"
#include "map/objects/map_object.h"
#include "map/objects/object_steps.h"
#include "map/objects/producers/collect_mgr.h"
#include "ui/widgets/hp_slider.h"

namespace {
// seconds until an idle creature decides what to do next
constexpr float kShortestThought = 2.5f, kLongestThought = 5.5f;
// Both are distances on the board: the first is near enough to hand over a load, the second to end
// a stroll.
constexpr float kWithinReach = 1, kEndOfStroll = 0.2f;

/// True for states that run to their end even if the player selects or drags the object.
bool IsUnbreakable(StatusName state) {
    using enum StatusName;
    return state == AttackFront || state == AttackAnimation || state == ShootWait || state == DeadAnimationStatus ||
           state == DeadStatus || state == EnterHomeAnimation || state == Sleeping;
}
}  // namespace

// --- switching

void ObjectStates::InitializeStatus() {
    // There is no earlier state to quit here, and the enter step of idle is not run.
    SetCurrentStatus(StatusName::Idle);
}

void ObjectStates::SetCurrentStatus(StatusName name) {
    // `emplace` destroys the old state object, so code running inside a state must not use that
    // object after a switch. The object joins the steps again because the new state may need
    // updates where the old one did not.
    currentStatus.emplace(Self(this), name);
    JoinSteps();
}

// The old state quits while `CurrentStatusName` still returns its name, and the new one enters
// when its own name is set. An unregistered name leaves the current state untouched.
void ObjectStates::SwitchStatus(StatusName name) {
    if (!IStatus::IsRegistered(name))
        return Debug::LogErrorFormat("要切换的状态未注册，请先注册该状态！状态名：{0}", static_cast<int>(name));
    if (currentStatus) {
        currentStatus->StatusQuit();
    } else {
        Debug::LogErrorFormat("当前{0}的状态为空，检查！", IStatus::TextOf(name));
    }
    SetCurrentStatus(name);
    currentStatus->StatusEnter();
}

void ObjectStates::SwitchStatusToIdle() {
    MapObject& self = Self(this);
    // The load is put down where the creature stands, before the state changes. A plain switch to
    // `Idle` would leave it carried.
    if (self.CollectArticleMapObject()) self.UnloadingCollectObject(self.Object().Position());
    SwitchStatus(StatusName::Idle);
}

// The state is set without its enter step, so whatever that step would start or reset is left as
// it is.
void ObjectStates::RestoreStatus(StatusName name, MapObject& target) {
    targetObject = &target;
    SetCurrentStatus(name);
}

void ObjectStates::PutAway() {
    isSelected = isDraged = isDoubleClick = isPlayerOperate = isTimeStill = false;
    // Going through `SwitchStatus` lets the running state quit properly, and entering idle then
    // drops the target and restarts the thinking time.
    SwitchStatus(StatusName::Idle);
    currentItemStatus = ItemStatus::None;
}

MapObject* ObjectStates::TargetObject() const {
    return targetObject.Get();
}

// Call this only while there is a target; use `TargetObject` if there may be none.
MapObject& ObjectStates::Target() const {
    return *targetObject;
}

void ObjectStates::ObeyPlayer(MapObject& target, bool hurries) {
    // The flags are set after this call, because a change of state on the way may pass through
    // idle, which clears both.
    SpecifiedTargetObject(&target);
    if (Self(this).IsMonster()) isPlayerOperate = true;
    if (hurries) isDoubleClick = true;
}

void ObjectStates::SpecifiedTargetObject(MapObject* value) {
    // End the current harvest first, because its end clears the target.
    if (value && value == TargetObject() && CurrentStatusName() == StatusName::Collecting) Self(this).EndCollect();
    targetObject = value;
    // Null only clears the target; the state stays as it is. The same holds for a target that
    // calls for no behaviour, except that the target is then kept.
    if (!value) return;
    switch (MapMgr::CalculateBehaviour(Self(this), *value)) {
        case BehaviourOfObjects::NormalAttack:
        case BehaviourOfObjects::PlunderAttack:
            Self(this).RandomAttackDistance();
            return SwitchStatus(StatusName::MoveToAttack);
        case BehaviourOfObjects::Pollute:
            return SwitchStatus(StatusName::MoveToPollute);
        case BehaviourOfObjects::Collect:
            return SwitchStatus(StatusName::MoveToCollect);
        case BehaviourOfObjects::Build:
            return SwitchStatus(StatusName::MoveToBuild);
        case BehaviourOfObjects::Sleep:
            return SwitchStatus(StatusName::MoveToSleep);
        case BehaviourOfObjects::Transport:
            return SwitchStatus(StatusName::Transport);
        case BehaviourOfObjects::None:
            return;
    }
}

// --- updates

void ObjectStates::JoinSteps() {
    ObjectSteps::Join(Self(this));
}

bool ObjectStates::HasWork() const {
    const MapObject& self = Self(this);
    if (!self.IsOn() || !self.BasicData() || self.IsCopyMapObject() || !currentStatus) return false;
    // A visible health bar needs updates even in a state that has none, because it must follow the
    // object.
    return currentStatus->HasUpdate() || self.ShowHPSlider() || self.Kind().HasSteps();
}

void ObjectStates::Update(float) {
    MapObject& self = Self(this);
    // Frozen time stops the state and the kind's steps, but the health bar still follows.
    // `HasWork` has already made sure that there is a state.
    if (!isTimeStill) {
        currentStatus->StatusUpdate();
        self.Kind().Step(self);
    }
    self.FollowWithHpSlider();
}

// --- idle

void ObjectStates::ResetIdleTimer() {
    idleTimer = 0;
    // A new random wait each time keeps idle creatures from all deciding in the same frame.
    idleMoment = RandomFloat(kShortestThought, kLongestThought);
}

// Adds up the frame times and returns true once per wait. With a wait of 3 seconds and frames of
// 0.5, the sixth call returns true and draws the next wait.
bool ObjectStates::IsTimeToThink() {
    idleTimer += FrameClock::Seconds();
    if (idleTimer < idleMoment) return false;
    ResetIdleTimer();
    return true;
}

void ObjectStates::IdleStatusEnter() {
    MapObject& self = Self(this);
    ResetIdleTimer();
    targetObject = nullptr;
    if (self.IsMonster()) isPlayerOperate = false;
    isDoubleClick = false;
    self.PlayIdleAnimation();
}

void ObjectStates::IdleStatusUpdate() {
    MapObject& self = Self(this);
    if (self.IsMonster()) {
        // The timer is not checked for creatures here, so the map's rules are asked in each idle
        // update. Zombies are asked only when their wait is over.
        MonsterAutonomousBehaviour();
    } else if (self.IsZombies() && IsTimeToThink()) {
        MapMgr::ZombieAIForLevel(self);
    }
}

void ObjectStates::MonsterAutonomousBehaviour() {
    MapKind::Current().Decide(Self(this));
}

// --- selecting and dragging

void ObjectStates::FollowHand(bool held, StatusName state) {
    // An unbreakable state goes on although the flag has been set: a sleeping creature that is
    // selected stays in `Sleeping`. Letting go leads to `Idle`, not back to the state before.
    if (!IsUnbreakable(CurrentStatusName())) SwitchStatus(held ? state : StatusName::Idle);
}
void ObjectStates::SetIsSelected(bool selected) {
    isSelected = selected;
    FollowHand(selected, StatusName::Select);
}
void ObjectStates::SetIsDraged(bool dragged) {
    isDraged = dragged;
    FollowHand(dragged, StatusName::Drag);
}

void ObjectStates::SelectStatusEnter() {
    MapObject& self = Self(this);
    targetObject = nullptr;
    if (self.IsMonster()) isPlayerOperate = true;
    self.EndCollect();
    self.RainCloudStopMove();
    self.CloudOneFreeze();
    // A selected creature puts its load down at once, so it cannot be dragged away with it.
    if (self.CollectArticleMapObject()) self.UnloadingCollectObject(self.Object().Position());
    self.StopLeafMove();
    self.PlayIdleAnimation();
}

void ObjectStates::SelectStatusQuit() {
    MapObject& self = Self(this);
    self.RainCloudStartMove();
    self.CloudOneThaw();
    self.StartLeafMove();
}

void ObjectStates::DragStatusEnter() {
    MapObject& self = Self(this);
    targetObject = nullptr;
    if (self.IsMonster()) isPlayerOperate = true;
    self.RainCloudStopMove();
    // Only the object's own timers pause during a drag. `DragStatusEnd` must resume them with the
    // same argument.
    MapObejctTimeout(false);
    if (self.ObjectType() == MapObject::Foundation_ObjectType) self.ClearBuilder();
    if (self.BasicData() && self.BasicData()->canHarvest) self.StopAllWorkingMonster(false);
}

void ObjectStates::DragStatusEnd() {
    Self(this).RainCloudStartMove();
    MapObejctTimeRecovery(false);
}

// Pair each call with `MapObejctTimeRecovery` and the same argument. After a stop with true, a
// recovery with false would restart the object's timers but leave its state frozen and the harvest
// timer stopped.
void ObjectStates::MapObejctTimeout(bool stopAll) {
    MapObject& self = Self(this);
    if (stopAll) {
        isTimeStill = true;
        CollectMgr::StopTimer();
    }
    self.SurvivalTimeTimeOut();
    self.CollectChargeTimeTimeOut();
    self.ClickOutChargeTimeTimeOut();
    self.DerivativeChargeTimeTimeOut();
    self.StopLeafMove();
    self.StopPolluteSlider();
    BoardEvents::paused(self);
}

void ObjectStates::MapObejctTimeRecovery(bool restoreAll) {
    MapObject& self = Self(this);
    if (restoreAll) {
        isTimeStill = false;
        CollectMgr::StartTimer();
    }
    self.RestoreSurvivalTimeTimeOut();
    self.RestoreCollectChargeTimeTimeOut();
    self.RestoreClickOutChargeTimeTimeOut();
    self.RestoreDerivativeChargeTimeTimeOut();
    self.StartLeafMove();
    self.StartPolluteSlider();
    BoardEvents::resumed(self);
}

// --- walking

float ObjectStates::CalculateDistance() const {
    // Needs a target. Depth is left out, so objects drawn at different depths can still be in
    // reach.
    return Distance(Self(this).Object().Position().XY(), targetObject->Object().Position().XY());
}

void ObjectStates::Move() {
    MapObject& self = Self(this);
    SceneObject& node = self.Object();
    const bool carries = self.CollectArticleMapObject() != nullptr;
    // A creature with a load hurries while the collecting sprites are shown; without one it
    // hurries after a double tap. The load also decides which base speed is multiplied.
    const bool hurries = carries ? !FocusCollect::showCollectingSpriteDict().empty() : isDoubleClick;
    const float speed =
        (carries ? self.WeightSpeed() : self.MoveSpeed()) * (hurries ? MapObject::DOUBLE_CLICLK_SPEED : 1);

    StepTowards(self, targetObject->Object().Position(), speed);
    self.MoveSights((self.entityNode ? *self.entityNode : node).Position().XY());
}

void ObjectStates::UpdateFaceDirection(Vec3 targetPos) {
    SceneObject& node = Self(this).Object();
    const float ahead = targetPos.x - node.Position().x;
    if (ahead == 0) return;
    Vec3 scale = node.LocalScale();
    // A scale of 1 faces left and -1 mirrors the picture to the right: from x 2 towards x 5,
    // `ahead` is 3 and the scale becomes -1. A target straight above or below keeps the present
    // direction.
    scale.x = ahead > 0 ? -1 : 1;
    node.SetLocalScale(scale);
}

void ObjectStates::TransportStatusUpdate() {
    // The target can vanish during the walk, so it is tested before the distance is measured.
    if (!targetObject) return SwitchStatus(StatusName::Idle);
    if (CalculateDistance() > kWithinReach) return Move();
    const auto& cells = targetObject->StaticMapGridList();
    // If the target has no cell, or something already stands on its first one, the creature goes
    // idle and keeps its load.
    if (cells.empty() || cells.front()->Entity()) return SwitchStatus(StatusName::Idle);
    Self(this).UnloadingCollectObject(targetObject->Object().Position());
    SwitchStatus(StatusName::Idle);
}

void ObjectStates::WanderStatusUpdate() {
    MapObject& self = Self(this);
    // Ignore the depth (z), because strolling never changes it.
    if (Distance(self.Object().Position().XY(), self.TargetPos().XY()) > kEndOfStroll) return self.Wander();
    SwitchStatus(StatusName::Idle);
}

// --- events of the skeleton

void ObjectStates::AnimationStateListenSpinEvent() {
    // Cancelling first keeps one shot from being handled twice when this is called again.
    AnimationStateCancelSpinEvent();
    MapObject& self = Self(this);
    // The skeleton is remembered because the object may get another one later, and the handler
    // must be removed from the one that it was added to.
    heardSkeleton = self.skeletonAnimation;
    if (heardSkeleton) skeletonEvents = heardSkeleton->happened.Add(&self, &ObjectStates::HandleAnimationStateEvent);
}

void ObjectStates::AnimationStateCancelSpinEvent() {
    if (heardSkeleton) heardSkeleton->happened.Remove(skeletonEvents);
    heardSkeleton = nullptr;
}

void ObjectStates::HandleAnimationStateEvent(const std::string& event) {
    // Ignore shots after the attack has ended: its animation may still be playing.
    if (event != "shoot" || CurrentStatusName() != StatusName::AttackAnimation) return;
    // Objects for which `IsFrameMapObject` is true stay in their state on this event.
    if (!Self(this).IsFrameMapObject()) SwitchStatus(StatusName::ShootWait);
}
