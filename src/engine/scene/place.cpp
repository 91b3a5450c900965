// Implements the position, angles and scale of `SceneObject`.

#include <cmath>

#include "engine/scene/life.h"
#include "engine/scene/object.h"
#include "engine/ui/rectangle.h"

namespace {
float Sign(float v) {
    return v < 0 ? -1.0f : 1.0f;
}
/// Returns cosine and sine. Quarter turns are exact, so that turned objects stay on whole pixels.
Vec2 Turn(float degrees) {
    if (degrees == 0) return {1, 0};
    const float quarters = degrees / 90;
    if (quarters == std::floor(quarters)) {
        constexpr Vec2 kQuarters[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
        return kQuarters[static_cast<int>(quarters - 4 * std::floor(quarters / 4))];
    }
    return {std::cos(degrees * kDegreesToRadians), std::sin(degrees * kDegreesToRadians)};
}
}  // namespace

Affine SceneObject::LocalPlacement() const {
    const Vec2 z = Turn(localAngles.z);
    Affine m{z.x, z.y, -z.y, z.x, localPosition, localScale.z};
    // turns about x and y are flattened onto the x-y plane, since there is no perspective
    if (localAngles.x != 0 || localAngles.y != 0) {
        const Vec2 x = Turn(localAngles.x), y = Turn(localAngles.y);
        m.a = y.x * z.x + y.y * x.y * z.y;
        m.b = x.x * z.y;
        m.c = -y.x * z.y + y.y * x.y * z.x;
        m.d = x.x * z.x;
    }
    m.a *= localScale.x, m.b *= localScale.x;
    m.c *= localScale.y, m.d *= localScale.y;
    return m;
}

// Runs in each frame for everything that moves. Inlining all calls makes it twice as fast.
[[gnu::flatten]] void SceneObject::UpdatePlacement() const {
    if (rectangle) rectangle->Settle();
    if (parent) {
        placement = parent->Placement() * LocalPlacement();
        origin = parent->origin;
    } else {
        placement = LocalPlacement();
    }
    moved = false;
}

const Affine& SceneObject::Placement() const {
    Rectangle::SettleAround(*this);
    if (moved) UpdatePlacement();
    return placement;
}

Vec3 SceneObject::Origin() const {
    Placement();
    return origin;
}

void SceneObject::SetOrigin(Vec3 newOrigin) {
    origin = newOrigin;
    MarkMoved();
}

void SceneObject::MarkMoved() {
    if (moved) return;
    moved = true;
    if (hearsPlace) Life::TellMoved(*this);
    for (SceneObject* child : children) child->MarkMoved();
}

Vec3 SceneObject::LocalPosition() const {
    if (rectangle) rectangle->Settle();
    return localPosition;
}

void SceneObject::SetLocalPosition(Vec3 position) {
    if (LocalPosition() == position) return;
    localPosition = position;
    if (rectangle) rectangle->LocalPositionWasSet();
    MarkMoved();
}
void SceneObject::SetLocalX(float x) {
    const Vec3 old = LocalPosition();
    SetLocalPosition({x, old.y, old.z});
}
void SceneObject::SetLocalY(float y) {
    const Vec3 old = LocalPosition();
    SetLocalPosition({old.x, y, old.z});
}
void SceneObject::SetLocalZ(float z) {
    const Vec3 old = LocalPosition();
    SetLocalPosition({old.x, old.y, z});
}

void SceneObject::SetLocalAngles(Vec3 degrees) {
    if (localAngles == degrees) return;
    localAngles = degrees;
    MarkMoved();
}

void SceneObject::SetLocalScale(Vec3 scale) {
    if (localScale == scale) return;
    localScale = scale;
    MarkMoved();
}

Vec3 SceneObject::ToWorld(Vec3 local) const {
    return Placement().Apply(local) + origin;
}

Vec3 SceneObject::ToLocal(Vec3 world) const {
    return Inverse(Placement()).Apply(world - origin);
}

Vec3 SceneObject::Position() const {
    return Placement().t + origin;
}

void SceneObject::SetPosition(Vec3 position) {
    MoveInTree(position - Origin());
}

void SceneObject::MoveInTree(Vec3 position) {
    if (!parent) return SetLocalPosition(position);
    const Affine& above = parent->Placement();
    const Vec3 local = Inverse(above).Apply(position), old = LocalPosition();
    // If the ancestors have scaled an axis to 0, its local value cannot be computed and stays as it is.
    SetLocalPosition({above.a == 0 && above.b == 0 ? old.x : local.x, above.c == 0 && above.d == 0 ? old.y : local.y,
                      above.depth == 0 ? old.z : local.z});
}

Vec3 SceneObject::ScaleForChildren() const {
    Vec3 scale{1, 1, 1};
    for (const SceneObject* at = this; at; at = at->parent) {
        // An object turned by more than 90 degrees about x or y is seen from behind, and looks mirrored.
        scale.x *= at->localScale.x * Sign(Turn(at->localAngles.y).x);
        scale.y *= at->localScale.y * Sign(Turn(at->localAngles.x).x);
        scale.z *= at->localScale.z;
    }
    return scale;
}

Vec3 SceneObject::Scale() const {
    const Vec3 above = parent ? parent->ScaleForChildren() : Vec3(1, 1, 1);
    return {above.x * localScale.x, above.y * localScale.y, above.z * localScale.z};
}

void SceneObject::SetScale(Vec3 scale) {
    const Vec3 above = parent ? parent->ScaleForChildren() : Vec3(1, 1, 1);
    SetLocalScale({above.x == 0 ? localScale.x : scale.x / above.x, above.y == 0 ? localScale.y : scale.y / above.y,
                   above.z == 0 ? localScale.z : scale.z / above.z});
}

/// Returns -1 if a turn about z looks reversed in the world, because an ancestor is mirrored or the object is seen from
/// behind, else 1.
float SceneObject::TurningSense() const {
    const Vec3 above = parent ? parent->ScaleForChildren() : Vec3(1, 1, 1);
    return Sign(above.x) * Sign(above.y) * Sign(Turn(localAngles.x).x) * Sign(Turn(localAngles.y).x);
}

float SceneObject::Angle() const {
    return (parent ? parent->Angle() : 0) + TurningSense() * localAngles.z;
}

void SceneObject::SetAngle(float degrees) {
    const float turned = degrees - (parent ? parent->Angle() : 0);
    SetLocalAngles({localAngles.x, localAngles.y, TurningSense() * turned});
}

void SceneObject::MoveTo(SceneObject* newParent) {
    const Vec3 position = Placement().t, oldOrigin = origin, scale = Scale();
    const float angle = Angle();
    Detach();
    Attach(newParent);
    MoveInTree(position + (oldOrigin - Origin()));
    SetAngle(angle);
    // Keep the local scale where the world scale was 0. Otherwise, an object that leaves a parent with scale 0 would
    // stay invisible.
    const Vec3 old = localScale;
    SetScale(scale);
    SetLocalScale({scale.x == 0 ? old.x : localScale.x, scale.y == 0 ? old.y : localScale.y,
                   scale.z == 0 ? old.z : localScale.z});
}
