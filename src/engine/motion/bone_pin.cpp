/*
 * Carries a skeleton part's world position and angle over to the pinned object, which keeps its
 * own z.
 */
#include "engine/motion/bone_pin.h"

#include <cmath>

#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"

template class RegisterClass<BonePin>;

void BonePin::LateStep(float) {
    if (!skeleton) return;
    const Affine place = skeleton->PlaceOf(part);
    const SceneObject& figure = skeleton->Object();
    Vec3 position = figure.ToWorld(Vec3{place.t.XY()});
    position.z = Object().Position().z;
    Object().SetPosition(position);
    // atan2 gives the part's turn in radians, and the division converts it to degrees.
    Object().SetAngle(figure.Angle() + std::atan2(place.b, place.a) / kDegreesToRadians);
}
