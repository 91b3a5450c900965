/*
 * Turns, flies, places and fades scene objects. Each component works on its own and shares no
 * state with the others. `Step` or `TurnedOn` moves the object directly, and a flight first needs
 * `InitData`, without which its `Step` does nothing.
 */
#include "ui/motion/self_motion.h"

#include <cmath>

#include "engine/base/random.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"

template class RegisterClass<CircularMotion>;
template class RegisterClass<FlyAnimationComponent>;
template class RegisterClass<RandomPosition>;
template class RegisterClass<Illustration2>;

void CircularMotion::UpdatePosition(float newAngle) {
    angle = newAngle;
    // `angle` keeps growing, so whole turns are dropped before the conversion: 450 becomes 90
    // degrees, an offset of (0, 30) at radius 30.
    const float turn = std::fmod(angle, 360.0f) * kDegreesToRadians;
    const Vec3 offset = Vec3(std::cos(turn), std::sin(turn)) * radius;
    if (!localOrWorld) return target->SetPosition(center->Position() + offset);
    const Vec3 place = center->ToWorld(offset);
    // Only x and y follow the circle; the target keeps its own depth.
    target->SetPosition({place.x, place.y, target->Position().z});
}

void FlyAnimationComponent::InitData(Vec3 end, std::function<void()> whenThere) {
    startPos = Object().Position();
    endPos = end;
    callback = std::move(whenThere);
    isRun = true;
    mTime = 0;
    speed = RandomFloat(0, 0.25f);
    accelerationVlaue = 1;
}

void FlyAnimationComponent::Step(float seconds) {
    constexpr float kNear = 0.2f, kGainPerFrame = 0.07f;
    if (!isRun) return;
    mTime += seconds * accelerationVlaue;
    // Grows by call, not by time: after 10 steps the factor is 1.7.
    accelerationVlaue += kGainPerFrame;
    const Vec3 place = Lerp(startPos, endPos, Clamp01(mTime * speed));
    Object().SetPosition(place);
    if (Distance(place, endPos) >= kNear) return;
    isRun = false;
    if (callback) callback();
}

void RandomPosition::TurnedOn() {
    const Vec2 place{RandomFloat(rangeMin.x, rangeMax.x), RandomFloat(rangeMin.y, rangeMax.y)};
    Object().SetLocalPosition({place, Object().LocalPosition().z});
}

void Illustration2::TurnedOn() {
    timer = 0;
    isPlaying = true;
    if (initAlpha < 0) {
        initAlpha = target->Alpha();
    } else {
        // The fade at the end of the last run left the image transparent.
        target->SetAlpha(initAlpha);
    }
}

void Illustration2::Step(float seconds) {
    if (!isPlaying) return;
    timer += seconds;
    Object().SetAngle(Object().Angle() + seconds * angularVelocity);
    if (timer < lifeTime) return;
    isPlaying = false;
    TweenAlpha(*target, 0, 0.2f).OnComplete([self = Ref(this)] { self->Object().SetActive(false); });
}
