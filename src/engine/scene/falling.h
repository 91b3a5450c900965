#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

/// A round body that falls, rolls off fixed shapes and other bodies, and comes to rest. Meant for a handful of bodies,
/// because each is tested against all others.
class FallingBody : public Component {
public:
    float Radius() const { return radius; }  ///< in the object's space
    void SetRadius(float value) { radius = value; }
    /// A frozen body neither falls nor is pushed away, but other bodies still collide with it.
    void SetFrozen(bool value);
    Vec2 Velocity() const { return velocity; }  ///< world units per second

    void TurnedOn() override;
    void TurnedOff() override;

private:
    friend class FallingStep;
    float radius = 0.5f;
    float gravity = 9.81f;  ///< in world units per second squared
    float bounce = 0.3f;    ///< fraction of the speed that is left after a collision
    bool frozen = false;

    /// `place` is measured from `Origin()`, the zero point that all objects below one root share
    Vec2 velocity, place;
    float reach = 0;  ///< radius in the world

    BOOST_DESCRIBE_CLASS(FallingBody, (Component), (radius, gravity, bounce, frozen), (), ())
};

/// A wall or floor for falling bodies: straight segments from point to point. The points are in the object's space.
class FixedShape : public Component {
public:
    void SetPoints(std::vector<Vec2> newPoints) { points = std::move(newPoints); }
    void TurnedOn() override;
    void TurnedOff() override;

private:
    friend class FallingStep;
    std::vector<Vec2> points;

    BOOST_DESCRIBE_CLASS(FixedShape, (Component), (points), (), ())
};
