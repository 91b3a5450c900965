#pragma once

#include <functional>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Image;

// Not used at present. Small components that move or turn objects by themselves.

/// Keeps an object circling around another one.
class CircularMotion : public Component {
public:
    void UpdatePosition(float newAngle);

    void FirstStep() override { UpdatePosition(angle); }
    void Step(float seconds) override { UpdatePosition(angle + seconds * speed); }

    Ref<SceneObject> target, center;

private:
    float radius = 30;
    bool localOrWorld = true;  ///< true if the circle rotates and scales with `center`
    float speed = 300;         ///< degrees per second
    float angle = 0;

    BOOST_DESCRIBE_CLASS(CircularMotion, (Component), (target, center, radius, localOrWorld, speed), (), ())
};

/// Flies its object straight to a point, faster and faster.
class FlyAnimationComponent : public Component {
public:
    void InitData(Vec3 end, std::function<void()> whenThere);

    void Step(float seconds) override;

private:
    Vec3 startPos, endPos;
    bool isRun = false;
    std::function<void()> callback;
    float mTime = 0, speed = 0, accelerationVlaue = 1;

    BOOST_DESCRIBE_CLASS(FlyAnimationComponent, (Component), (), (), ())
};

/// Moves its object to a random position in a rectangle whenever it is switched on.
class RandomPosition : public Component {
public:
    void TurnedOn() override;

private:
    Vec2 rangeMin, rangeMax;

    BOOST_DESCRIBE_CLASS(RandomPosition, (Component), (rangeMin, rangeMax), (), ())
};

/// Rotates its object for a while, then fades out `target` and hides the object.
class Illustration2 : public Component {
public:
    void TurnedOn() override;
    void Step(float seconds) override;

    Ref<Image> target;

private:
    float angularVelocity = 90;  ///< degrees per second
    float lifeTime = 3;
    float timer = 0;
    bool isPlaying = false;
    float initAlpha = -1;  ///< original alpha of the image; -1 until it is known

    BOOST_DESCRIBE_CLASS(Illustration2, (Component), (target, angularVelocity, lifeTime), (), ())
};
