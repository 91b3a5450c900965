/*
 * Keeps the objects of a loading picture drifting without end. `FirstStep` records where the
 * objects are and only then starts the drift, because each new target is chosen around the
 * recorded position and not the current one; otherwise the objects would wander off. In both
 * classes the last object of a group is the clock: when its tween completes, the whole group gets
 * new targets.
 */
#include "ui/animations/splash_screen_animation.h"

#include "core/time/timer.h"
#include "engine/base/random.h"
#include "engine/motion/lasting.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/ui/rectangle.h"

template class RegisterClass<SplashScreenAnimation>;
template class RegisterClass<SplashScreenAnimation_Festival>;

static std::vector<Vec3> PlacesOf(const std::vector<Ref<SceneObject>>& objects) {
    std::vector<Vec3> places;
    for (const Ref<SceneObject>& object : objects) places.push_back(object->LocalPosition());
    return places;
}

void SplashScreenAnimation::FirstStep() {
    flyingObjectsOriginPos = PlacesOf(flyingObjects);
    flyingObjects1OriginPos = PlacesOf(flyingObjects1);
    PlayFlyingShake(flyingObjects, flyingObjectsOriginPos);
    PlayFlyingShake(flyingObjects1, flyingObjects1OriginPos);
    for (std::size_t i = 0; i < birds.size(); ++i) {
        // Bird 0 sets out without delay, bird 1 after 0.4 s, bird 2 after 0.8 s.
        const auto setOut = [bird = birds[i]] { bird->Play(0, "animation", true); };
        Timer::AddDelayFunc(static_cast<float>(i) * 0.4f, {this, setOut});
    }
}

// `originPos` needs an entry for each object in `group`. Both are captured by reference for the
// next round, so pass members of this component, never temporaries.
void SplashScreenAnimation::PlayFlyingShake(const Group& group, const std::vector<Vec3>& originPos) {
    for (std::size_t i = 0; i < group.size(); ++i) {
        const Vec3 target = originPos[i] + Vec3(RandomInDisc() * 25) + Vec3(10, 10, 10);
        const bool isLast = i + 1 == group.size();
        // The last object takes 0.2 s longer than the others, so their tweens are over when the
        // next round begins.
        Tween drift = MakeLasting(TweenLocalPosition(*group[i], target, isLast ? 1.2f : 1).SetEase(Ease::Linear));
        if (isLast) drift.OnComplete([this, &group, &originPos] { PlayFlyingShake(group, originPos); });
    }
}

void SplashScreenAnimation_Festival::FirstStep() {
    Rectangle& screen = *Object().GetRectangle();
    // Moves the picture by half the difference in height: 200 up for a picture of 1600 on a canvas
    // of 1200.
    screen.SetAnchoredPosition(screen.AnchoredPosition() + Vec2{0, (screen.Height() - canvas->Height()) * 0.5f});
    layers = {{flyingObjectsFar, PlacesOf(flyingObjectsFar), 10},
              {flyingObjectsNear, PlacesOf(flyingObjectsNear), 15},
              {flyingObjectsCloset, PlacesOf(flyingObjectsCloset), 20}};
    for (std::size_t i = 0; i < layers.size(); ++i) PlayFlyingShake(i);
}

void SplashScreenAnimation_Festival::PlayFlyingShake(std::size_t number) {
    const Layer& layer = layers[number];
    for (std::size_t i = 0; i < layer.objects.size(); ++i) {
        SceneObject& object = *layer.objects[i];
        // Needed from the second round on: the other objects swing endlessly and are still moving
        // when the last one completes.
        KillTweens(object);
        const Vec3 target = layer.originPos[i] + Vec3(RandomInDisc() * layer.distance);
        Tween drift = TweenLocalPosition(object, target, static_cast<float>(RandomInt(2, 4)));
        MakeLasting(drift.SetEase(Ease::Linear));
        if (i + 1 < layer.objects.size()) {
            drift.SetLoops(-1, LoopType::Yoyo);
        } else {
            drift.OnComplete([this, number] { PlayFlyingShake(number); });
        }
    }
}
