/*
 * Keeps the cameras that are on in a list sorted by order, and converts points between world,
 * viewport, screen and an object's local space. The conversions go through `ToView`, which works
 * relative to the origin of the object tree, so world positions have the origin subtracted on the
 * way in and added on the way out. `TurnedOn` creates the draw list and enters the camera in the
 * shared list; `TurnedOff` undoes both.
 */
#include "engine/draw/camera.h"

#include <algorithm>

#include "engine/draw/layers.h"
#include "engine/draw/triangles/draw_list.h"
#include "engine/draw/window.h"
#include "engine/scene/register.h"

template class RegisterClass<Camera>;

namespace {
std::vector<Camera*>& List() {
    // The vector is never deleted, so it remains usable even while static objects are destroyed at
    // exit.
    static auto* cameras = new std::vector<Camera*>;
    return *cameras;
}

void SortCameras() {
    // The sort is stable: cameras with equal order keep their relative positions, so a newly added
    // one draws after its equals.
    std::stable_sort(List().begin(), List().end(),
                     [](const Camera* a, const Camera* b) { return a->Order() < b->Order(); });
}
}  // namespace

Camera::Camera() = default;
Camera::~Camera() = default;

const std::vector<Camera*>& Camera::All() {
    return List();
}

void Camera::TurnedOn() {
    list = std::make_unique<DrawList>();
    List().push_back(this);
    SortCameras();
}

void Camera::TurnedOff() {
    std::erase(List(), this);
    list.reset();
}

void Camera::SetOrder(int newOrder) {
    order = newOrder;
    SortCameras();
}

void Camera::SetHalfHeight(float units) {
    halfHeight = units;
}

Rect Camera::Area() const {
    const Vec2 window = GameWindow::Size();
    return {area.x * window.x, area.y * window.y, area.width * window.x, area.height * window.y};
}

float Camera::HalfWidth() const {
    const Rect shown = Area();
    // With a half height of 5 and an area of 1600 x 800 pixels, this gives 5 * 1600 / 800 = 10.
    return halfHeight * shown.width / shown.height;
}

void Camera::SetLayers(std::vector<std::string> names) {
    layers = std::move(names);
    // 0 means "not computed yet"; the next call of `Mask` looks the names up again.
    mask = 0;
}

std::uint32_t Camera::Mask() const {
    if (mask == 0) {
        for (const std::string& name : layers) {
            // Unknown names are ignored. Layers 0 and 3 give 1 | 8 = 9. If no name is known, the
            // mask stays 0 and every call repeats the lookup.
            if (const int number = RenderLayers().Number(name); number >= 0) mask |= 1u << number;
        }
    }
    return mask;
}

Rect Camera::View() const {
    const Vec3 middle = Object().Position();
    return {middle.x - HalfWidth(), middle.y - halfHeight, 2 * HalfWidth(), 2 * halfHeight};
}

bool Camera::Sees(const Rect& box) const {
    const Rect view = View();
    // Boxes that merely touch the edge of the view count as seen.
    return box.x <= view.x + view.width && view.x <= box.x + box.width && box.y <= view.y + view.height &&
           view.y <= box.y + box.height;
}

float Camera::NearestDepth() const {
    return Object().Placement().t.z + nearPlane;
}

Affine Camera::ToView() const {
    // The inverse placement is applied first, then the scaling: with a half height of 5, a point 5
    // units above an unscaled camera gets y = 1.
    return Affine{1 / HalfWidth(), 0, 0, 1 / halfHeight, {}} * Inverse(Object().Placement());
}

Vec3 Camera::WorldToViewport(Vec3 world) const {
    const Vec3 view = ToView().Apply(world - Object().Origin());
    return {(view.x + 1) / 2, (view.y + 1) / 2, view.z};
}

Vec3 Camera::ViewportToWorld(Vec3 point) const {
    return Inverse(ToView()).Apply({point.x * 2 - 1, point.y * 2 - 1, point.z}) + Object().Origin();
}

Vec3 Camera::WorldToScreen(Vec3 world) const {
    const Vec3 point = WorldToViewport(world);
    const Rect shown = Area();
    return {shown.Min() + point.XY() * shown.Size(), point.z};
}

Vec2 Camera::ScreenToViewport(Vec2 point) const {
    const Rect shown = Area();
    return {(point.x - shown.x) / shown.width, (point.y - shown.y) / shown.height};
}

Vec3 Camera::ScreenToWorld(Vec3 point) const {
    return ViewportToWorld({ScreenToViewport(point.XY()), point.z});
}

std::optional<Vec2> Camera::ScreenToLocal(Vec2 point, const SceneObject& plane) const {
    const Affine& place = plane.Placement();
    // A placement with determinant 0 flattens the plane to a line or point and has no inverse.
    if (place.Determinant() == 0) return std::nullopt;
    // Add only the difference of the origins: the origins themselves may be so large that floats would lose precision.
    const Vec2 inTree = Inverse(ToView()).Apply(ScreenToViewport(point) * 2 - Vec2{1, 1});
    return Inverse(place).Apply(inTree + (Object().Origin() - plane.Origin()).XY());
}
