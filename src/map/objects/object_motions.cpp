// The part of `ObjectDisplay` that animates objects.

#include "config/rows/map_rows.h"
#include "core/app/is_in.h"
#include "engine/base/random.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/frame.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/object_steps.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"

namespace {
/// Values of a row's `idleAnimation`.
enum IdleKind : int { kNone, kShake, kBreath, kFloat };

/// Shortest delay before an idle movement is tried again, if the picture was busy with another movement.
constexpr float kRetrySeconds = 0.2f;

// An object without a row counts as one without idle movement.
int IdleKindOf(const MapObject& object) {
    return object.BasicData() ? object.BasicData()->idleAnimation : kNone;
}

/// True if the player would not see the object move. Skipping such objects keeps large maps fast.
bool IsFarOutOfView(const MapObject& object) {
    // The margin is added to half the view. With a half width of 5, an object 10 to the side still
    // moves, and one 12 to the side is skipped.
    constexpr float kMargin = 6;
    const CameraGestureMgr* camera = CameraGestureMgr::Instance();
    // Without a camera nothing counts as far away, so idle movements play as usual.
    if (!camera) return false;
    const Vec3 away = object.Object().Position() - camera->CameraPosition();
    return std::abs(away.x) > camera->CameraOrthoHalfWidth() + kMargin ||
           std::abs(away.y) > camera->CameraOrthoHalfHeight() + kMargin;
}

/// Objects out of view. They play no idle movements until the camera moves.
std::vector<Ref<MapObject>>& FarSleepers() {
    // The list is allocated once and not deleted, so no destructor releases the references when
    // the program ends.
    static auto* objects = new std::vector<Ref<MapObject>>;
    return *objects;
}

void SleepUntilViewChanges(MapObject& object) {
    // Room for one object per cell is reserved at once, so the list need not grow bit by bit on a
    // large map.
    FarSleepers().reserve(static_cast<std::size_t>(MapMgr::mapWidth * MapMgr::mapHeight));
    FarSleepers().emplace_back(&object);
}

void WakeIfViewChanged() {
    static constinit Vec2 lastPlace, lastReach;
    const CameraGestureMgr* camera = CameraGestureMgr::Instance();
    if (!camera) return;
    const Vec2 place = camera->CameraPosition().XY();
    const Vec2 reach{camera->CameraOrthoHalfWidth(), camera->CameraOrthoHalfHeight()};
    // While the camera rests, this comparison is all the work. A zoom changes only the reach, so
    // both values must be compared.
    if (place == lastPlace && reach == lastReach) return;
    lastPlace = place, lastReach = reach;
    for (const Ref<MapObject>& object : FarSleepers()) {
        // Check the object again, because the pool may have reused it as something else meanwhile.
        if (object && IdleKindOf(*object) != kNone && object->IsGroundObject())
            ObjectSteps::AwaitIdleAnimation(*object, RandomFloat(2, 10));
    }
    // Objects that are still far away return to the list by themselves: when their new delay ends,
    // `IdleAnimationIsDue` tests the distance again.
    FarSleepers().clear();
}

const FrameSystem beforeTheObjects{Phase::Steps, &WakeIfViewChanged};
}  // namespace

// Each bit of `appearParticle` stands for one map and one source: 1 new and 8 bought on the main
// scene, 2 new and 4 bought in a chapter. A value of 9 therefore shows the effect for both sources
// on the main scene but for neither in a chapter. On other maps the bit stays 0 and nothing is
// shown.
void ObjectDisplay::InitEffect() {
    MapObject& self = Self(this);
    if (!self.BasicData() || MapMgr::isMapInitializeLoading) return;
    if (self.MapObjectSourcesType() == MapObejctSourcesType::None) return;
    const bool isBought = self.MapObjectSourcesType() == MapObejctSourcesType::ShopBuy;
    int bit = 0;
    if (IsIn(GameState::MainSceneMode)) bit = isBought ? 8 : 1;
    if (MapKind::Current().IsChapter()) bit = isBought ? 4 : 2;
    if (self.BasicData()->appearParticle & bit) VFXMgr::PlayItemShowEffect(self.Object());
}

// The order matters: old movements are stopped and the pose is restored, then the interval is
// drawn, and only then does `EntityIdleAnimationEnd` schedule the next movement with that
// interval.
void ObjectDisplay::EntityAnimationInit() {
    MapObject& self = Self(this);
    KillTweens(self.Object());
    self.RainCloudStartMove();  // restarts the drift of a cloud, which `KillTweens` has stopped
    StopEntityIdleAnimation();
    ResetEntityIdleAnimationInterval();
    EntityIdleAnimationEnd();
    if (shadowNode) {
        KillTweens(*shadowNode);
        // A stopped tween leaves the shadow at a size in between, so its first size is restored.
        shadowNode->SetLocalScale(shadowNodeInitScale);
    }
    if (!entityNode || (self.IsFloatingObject() && !self.IsMonster())) return;
    // What already stood on a map does not pop up when the map is opened.
    if (!MapMgr::isMapInitializeLoading) AnimMgr::PlayNewbornAnimation(*entityNode);
    if (entityVFXNode) PlayBirthEffect();
}

// The caller must have checked `entityVFXNode`. With a skeleton, the node hides itself when the
// animation completes; without one it stays visible.
void ObjectDisplay::PlayBirthEffect() {
    entityVFXNode->SetActive(true);
    auto* figure = entityVFXNode->Get<Skeleton>();
    if (!figure) return;
    figure->completed.Set([node = entityVFXNode](const std::string&) { node->SetActive(false); });
    figure->Play(0, MapObject::ANI_NAME_IDLE, false);
}

void ObjectDisplay::PlayIdleAnimation() {
    Skeleton* skeleton = skeletonAnimation.Get();
    if (!skeleton || !skeleton->Plan()) return;
    skeleton->SetSpeed(1);
    skeleton->Play(0, MapObject::ANI_NAME_IDLE, true);
    // Collecting only pauses the floating movement. Resuming it avoids a second tween on the same
    // node.
    if (floatingAnim) {
        floatingAnim.Resume();
    } else if (Self(this).HandBook() == Handbook::Monster) {
        floatingAnim = AnimMgr::PlayFloatingAnimation(skeleton->Object(), entityNodeInitPos.y, 0.2f, 1);
    }
}

void ObjectDisplay::PlayCollectAnimation() {
    Skeleton* figure = skeletonAnimation.Get();
    if (!figure || !figure->Plan()) return;
    figure->SetSpeed(1);
    // Clearing the tracks leaves the bones as the last animation posed them, so the setup pose is
    // restored before collecting starts.
    figure->ClearTracks();
    figure->SetToSetupPose();
    // Skeletons without the complete collecting animation play its loop instead.
    const bool inOnePiece = figure->Plan()->FindAnimation(MapObject::ANI_NAME_COLLECT) != nullptr;
    figure->Play(0, inOnePiece ? MapObject::ANI_NAME_COLLECT : MapObject::ANI_NAME_COLLECT_LOOP, true);
    floatingAnim.Pause();
}

// --- idle movements

void ObjectDisplay::ResetEntityIdleAnimationInterval() {
    // Shaking objects rest for several seconds between movements. Breathing and floating ones need
    // no rest, because they run on until something stops them.
    const int kind = IdleKindOf(Self(this));
    if (kind == kShake) entityIdleAnimationInterval = static_cast<float>(RandomInt(4, 30));
    if (kind == kBreath || kind == kFloat) entityIdleAnimationInterval = 0;
}

void ObjectDisplay::AwaitIdleAnimation() {
    MapObject& self = Self(this);
    // A due time of 0 or more means that the object is already waiting. A paused object is not
    // scheduled either, until `EntityIdleAnimationEnd` has set the state back to `stop`.
    if (idleAnimationDue >= 0 || PlayingEnityIdleAnimation != IdleAnimType::stop) return;
    if (IdleKindOf(self) != kNone && self.IsGroundObject())
        ObjectSteps::AwaitIdleAnimation(self, entityIdleAnimationInterval);
}

void ObjectDisplay::IdleAnimationIsDue() {
    MapObject& self = Self(this);
    // Clearing the due time first lets the object be scheduled again, whichever way this function
    // ends.
    idleAnimationDue = -1;
    // If the object cannot move now, `AwaitIdleAnimation` is called again when it can.
    if (PlayingEnityIdleAnimation != IdleAnimType::stop || !entityNode) return;
    if (!self.IsOn() || !self.IsEntity() || !self.IsPurified()) return;
    if (IsFarOutOfView(self)) return SleepUntilViewChanges(self);
    EntityIdleAnimationStart();
    // This draws the interval for the next wait, also when a movement has just started: a shake
    // uses it when it completes.
    ResetEntityIdleAnimationInterval();
    // Still `stop` means that no movement began, for example because the newborn animation is
    // running. A breathing object with interval 0 then tries again after 0.2 seconds rather than
    // in each frame.
    if (PlayingEnityIdleAnimation == IdleAnimType::stop)
        ObjectSteps::AwaitIdleAnimation(self, std::max(entityIdleAnimationInterval, kRetrySeconds));
}

void ObjectDisplay::EntityIdleAnimationStart() {
    // Two tweens on the same node would fight over its position or scale.
    if (!entityNode || IsTweening(*entityNode)) return;
    Tween movement;
    switch (IdleKindOf(Self(this))) {
        case kFloat:
            movement = AnimMgr::PlayFloatingAnimation(*entityNode, entityNodeInitPos.y, 0.1f, 3);
            // The random delay keeps floating objects that start together from moving in step.
            movement.SetDelay(static_cast<float>(RandomInt(0, 3)));
            break;
        case kBreath:
            movement = AnimMgr::PlayBreathAnimation(*entityNode, 1.15f, 1);
            break;
        case kShake:
            movement = AnimMgr::PlayShakeAnimation(*entityNode, 0.5f, 0.1f, 20);
            // Of the three movements, only the shake reports its end, which schedules the next
            // shake.
            movement.OnComplete([self = Ref(&Self(this))] { self->EntityIdleAnimationEnd(); });
            break;
        default:
            break;
    }
    if (movement) PlayingEnityIdleAnimation = IdleAnimType::play;
}

// Both values must be reset before the call, because `AwaitIdleAnimation` returns early if either
// shows a movement or a wait.
void ObjectDisplay::EntityIdleAnimationEnd() {
    PlayingEnityIdleAnimation = IdleAnimType::stop;
    idleAnimationDue = -1;
    AwaitIdleAnimation();
}

// This leaves `PlayingEnityIdleAnimation` and the due time alone, so callers must set the state
// that they need.
void ObjectDisplay::StopEntityIdleAnimation() {
    if (!entityNode) return;
    KillTweens(*entityNode);
    entityNode->SetLocalPosition(entityNodeInitPos);
    entityNode->SetLocalScale({1, 1, 1});
}

void ObjectDisplay::EntityIdleAnimationPause() {
    PlayingEnityIdleAnimation = IdleAnimType::pause;
    StopEntityIdleAnimation();
    // Restore the size that shows how many taps are left, because `StopEntityIdleAnimation` has reset it.
    Self(this).InitClickZoomOutNest();
}
