/*
 * Implements four ways for a projectile to start, turn and hit. Each `SetBulletData` picks a start
 * position and calls `Launch`. From then on, `BulletMove` asks `Fly` for the state of the flight
 * and calls `Hit` on arrival, while `Frame_MoveToTarget` only follows `logicBullet` and updates
 * the picture. Random start positions and offsets are scaled by the icons of the creatures.
 */
#include "map/battle/bullet_types.h"

#include "assets/scenery/skeleton_animation_time.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "engine/base/random.h"
#include "engine/draw/picture.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "map/objects/map_object.h"
#include "ui/pools/pool_mgr.h"

template class RegisterClass<BulletType_1>;
template class RegisterClass<BulletType_2>;
template class RegisterClass<BulletType_3>;
template class RegisterClass<BulletType_4>;

namespace {
constexpr float kSolidPartOfIcon = 0.6f;

/// Returns the size of an object's icon in world units.
Vec2 IconSize(int id) {
    const auto icon = UISpriteAtlasMgr::LoadSprite(TextOf(id), "");
    // An icon of 120 x 160 pixels counts as 1.2 x 1.6 units. Without an icon the size is zero,
    // which removes the random spread.
    return icon ? icon->Size() * 0.01f : Vec2{};
}

float RadiansOfWay(Vec3 from, Vec3 to) {
    return std::atan2(to.y - from.y, to.x - from.x);
}

float DegreesOfWay(Vec3 from, Vec3 to) {
    return RadiansOfWay(from, to) / kDegreesToRadians;
}

Vec3 BodyOf(const MapObject& creature) {
    return (creature.entityNode ? *creature.entityNode : creature.Object()).Position();
}

/// Returns a random position on a circle around the shooter's icon, on the side that faces the victim.
Vec3 SprayStart(Vec3 middle, int iconId, const MapObject& victim) {
    const Vec2 icon = IconSize(iconId);
    const float radius = Length(icon) / 2;
    // With an icon of 1.2 x 1.6, the radius is 1 and the spread 1.6 * 0.6 / 2 / 1 = 0.48 radians
    // to either side. The check avoids a division by zero; the start is then the middle itself.
    const float spread = radius > 0 ? icon.y * kSolidPartOfIcon / 2 / radius : 0;
    const float angle = RadiansOfWay(middle, victim.HitPosition()) + RandomFloat(-spread, spread);
    return {middle.XY() + Vec2{std::cos(angle), std::sin(angle)} * radius, victim.Object().Position().z};
}

/// Returns a random sideways offset within the width of the victim.
float SidewaysOn(const MapObject& victim) {
    // For an icon 1.2 units wide, the offset lies between -0.36 and 0.36.
    const float reach = IconSize(victim.Id()).x * kSolidPartOfIcon / 2;
    return RandomFloat(-reach, reach);
}
}  // namespace

// --- type 1: points in the direction of its flight

void BulletType_1::SetBulletData(BulletData shot) {
    constexpr int kBossWithoutIcon = 73806, kItsLookalike = 51902;
    const int id = shot.Attacker->Id();
    const Vec3 middle = shot.Attacker->HitPosition();
    // This one id borrows another creature's icon to get its radius and spread.
    const Vec3 start = SprayStart(middle, id == kBossWithoutIcon ? kItsLookalike : id, *shot.Victim);
    Launch(std::move(shot), start);
    // Chosen once per shot; `Turn` relies on it for the whole flight, even if the victim crosses
    // to the other side.
    rotation_X = start.x > targetPos().x ? 0 : 180;
    Turn(DegreesOfWay(middle, targetPos()));
}

void BulletType_1::Turn(float degrees) {
    // The picture points left, which is 180 degrees, so a flight to the left needs no turn. A
    // flight to the right, at 0 degrees, gets 180 around z, and the flip around x sets the picture
    // upright again. That flip also mirrors the turn, hence the changed sign.
    const float fromLeft = degrees - 180;
    Object().SetLocalAngles({rotation_X, 0, rotation_X == 0 ? fromLeft : -fromLeft});
}

void BulletType_1::BulletMove() {
    const Flight flight = Fly();
    if (flight == Flight::OnItsWay) Turn(DegreesOfWay(Object().Position(), targetPos()));
    // `Data()` may be used only after this check, since `Fly` may have recycled the projectile.
    if (flight == Flight::Arrived) Hit(Data()->Victim->Object().Position());
}

void BulletType_1::Frame_MoveToTarget() {
    FollowLogicBullet();
    Turn(DegreesOfWay(Object().Position(), targetPos()));
}

// --- type 2: an effect at the target

void BulletType_2::SetBulletData(BulletData shot) {
    // Drawn once per shot, so the effect keeps its place on the victim instead of jittering.
    offsetPos = {SidewaysOn(*shot.Victim), 0};
    const Vec3 start = BodyOf(*shot.Attacker);
    Launch(std::move(shot), start);
    PlaceEffect();
    if (!bulletEffect && bulletTransform) SetSkeletonBullet();
}

void BulletType_2::SetSkeletonBullet() {
    // The skeleton and its animation times are looked up once and kept for later shots, as
    // projectiles are reused. The timer below must restart with every shot.
    if (!skeleton) {
        skeleton = bulletTransform->Get<Skeleton>();
        if (!skeleton) return;
        skeletonAnimation = PoolMgr_SkeletonAnimationTime::GetSkeletonAnimationTime(skeleton->Plan());
    }
    skeletonStartTimer = 0;
    skeletonPlayOver = false;
    skeleton->Initialize();
}

void BulletType_2::PlaceEffect() {
    if (const auto& effect = bulletEffect ? bulletEffect : bulletTransform)
        effect->SetPosition(targetPos() + offsetPos);
}

void BulletType_2::BulletMove() {
    const Flight flight = Fly();
    if (flight == Flight::None) return;
    if (skeletonAnimation) {
        skeletonStartTimer += FrameClock::Seconds();
        const auto strike = skeletonAnimation->timeDic.find("single");
        // Time counts from the launch, not from the arrival. If "single" lasts 0.8 s and the
        // flight 0.5 s, the hit comes in the first frame after 0.8 s. Without such an animation
        // there is no wait.
        skeletonPlayOver = strike == skeletonAnimation->timeDic.end() || skeletonStartTimer > strike->second.time;
    }
    if (flight == Flight::OnItsWay) return PlaceEffect();
    // While the animation still runs, nothing happens here, and the next frame checks the flight
    // again.
    if (!skeletonAnimation || skeletonPlayOver) Hit(targetPos());
}

void BulletType_2::Frame_MoveToTarget() {
    FollowLogicBullet();
    PlaceEffect();
}

// --- type 3: never turns

void BulletType_3::SetBulletData(BulletData shot) {
    // The circle is centred on the body, not on the hit position as for type 1.
    const Vec3 start = SprayStart(BodyOf(*shot.Attacker), shot.Attacker->Id(), *shot.Victim);
    Launch(std::move(shot), start);
}

void BulletType_3::BulletMove() {
    if (Fly() == Flight::Arrived) Hit(Data()->Victim->Object().Position());
}

// --- type 4: falls onto the target

void BulletType_4::SetBulletData(BulletData shot) {
    constexpr float kHeight = 6;
    const MapObject& victim = *shot.Victim;
    // Starts 6 units above the hit position and slightly to the side, so it falls at a slant.
    const Vec3 start{victim.HitPosition().XY() + Vec2{SidewaysOn(victim), kHeight}, victim.Object().Position().z};
    Launch(std::move(shot), start);
    Turn();
}

void BulletType_4::Turn() {
    // The picture points down, so a fall straight down, at -90 degrees, gives 0.
    Object().SetLocalAngles({0, 0, DegreesOfWay(Object().Position(), targetPos()) + 90});
}

void BulletType_4::BulletMove() {
    const Flight flight = Fly();
    if (flight == Flight::OnItsWay) Turn();
    // Stays where it arrived instead of jumping to the victim's position.
    if (flight == Flight::Arrived) Hit(Object().Position());
}

void BulletType_4::Frame_MoveToTarget() {
    FollowLogicBullet();
    // Must follow the move, because the angle depends on the new position.
    Turn();
}
