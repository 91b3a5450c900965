#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Rectangle;
class Skeleton;

/// Animates the picture behind the loading bar: objects drift around their positions, and birds take off one after
/// another.
class SplashScreenAnimation : public Component {
public:
    void FirstStep() override;

    std::vector<Ref<SceneObject>> flyingObjects, flyingObjects1;
    std::vector<Ref<Skeleton>> birds;

private:
    using Group = std::vector<Ref<SceneObject>>;
    void PlayFlyingShake(const Group& group, const std::vector<Vec3>& originPos);

    std::vector<Vec3> flyingObjectsOriginPos, flyingObjects1OriginPos;

    BOOST_DESCRIBE_CLASS(SplashScreenAnimation, (Component), (flyingObjects, flyingObjects1, birds), (), ())
};

/// Animates the loading picture of a festival: objects drift in three layers, and nearer ones drift further.
class SplashScreenAnimation_Festival : public Component {
public:
    void FirstStep() override;

    Ref<Rectangle> canvas;
    std::vector<Ref<SceneObject>> flyingObjectsFar, flyingObjectsNear, flyingObjectsCloset;

private:
    /// Objects that drift together, each within `distance` of its original position.
    struct Layer {
        std::vector<Ref<SceneObject>> objects;
        std::vector<Vec3> originPos;
        float distance;
    };
    void PlayFlyingShake(std::size_t layer);

    std::vector<Layer> layers;

    BOOST_DESCRIBE_CLASS(SplashScreenAnimation_Festival, (Component),
                         (canvas, flyingObjectsFar, flyingObjectsNear, flyingObjectsCloset), (), ())
};
