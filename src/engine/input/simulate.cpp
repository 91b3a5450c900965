/*
 * Puts made-up events into the same queue as other input, through `InputEvents::Add`, so nothing
 * happens until a frame takes them. The functions that look up objects turn an object or its path
 * into a screen point to aim at.
 */
#include "engine/input/simulate.h"

#include <array>
#include <stdexcept>

#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/input/events.h"
#include "engine/scene/object.h"
#include "engine/scene/scene.h"
#include "engine/scene/touch_box.h"
#include "engine/ui/glance.h"
#include "engine/ui/rectangle.h"

using Kind = InputEvent::Kind;

namespace {
constexpr std::size_t kFingers = 10;
std::array<Vec2, kFingers> points;

void Add(Kind kind, Vec2 point, int finger) {
    // `at` throws for a finger outside 0 to 9, before anything is queued. The point is kept
    // because `Release` is given none.
    points.at(static_cast<std::size_t>(finger)) = point;
    InputEvents::Add({.kind = kind, .finger = finger, .isMouse = finger == 0, .point = point});
}

/// Returns the point of an object at which a player would aim, in the object's own coordinates.
Vec2 MiddleOf(const SceneObject& object) {
    // The touch box comes first because picking tests it, and it may lie away from the picture.
    if (const auto* box = object.Get<TouchBox>()) return box->Offset();
    if (object.GetRectangle()) return object.GetRectangle()->Local().Center();
    const auto* drawable = object.Get<Drawable>();
    return drawable ? drawable->LocalBounds().Center() : Vec2();
}
}  // namespace

void Simulated::Press(Vec2 screenPoint, int finger) {
    Add(Kind::Press, screenPoint, finger);
}
void Simulated::Move(Vec2 screenPoint, int finger) {
    Add(Kind::Move, screenPoint, finger);
}
void Simulated::Release(int finger) {
    Add(Kind::Release, points.at(static_cast<std::size_t>(finger)), finger);
}
void Simulated::Wheel(Vec2 screenPoint, float steps) {
    // The finger stays 0, so this also moves the primary pointer, but not the point that `Release`
    // uses.
    InputEvents::Add({.kind = Kind::Wheel, .point = screenPoint, .wheel = {0, steps}});
}
void Simulated::PressKey(Key key) {
    // The key counts as held until `ReleaseKey`, so a simulated Shift also marks the events queued
    // after it.
    InputEvents::Add({.kind = Kind::KeyDown, .key = key});
}
void Simulated::ReleaseKey(Key key) {
    InputEvents::Add({.kind = Kind::KeyUp, .key = key});
}
void Simulated::Type(std::string_view text) {
    InputEvents::Add({.kind = Kind::Text, .text = std::string(text)});
}

// Both events are queued at once; the release then waits, because a touch that has just begun
// cannot end in the same frame.
void Simulated::Tap(Vec2 screenPoint, int finger) {
    Glance::TakeTime();
    Press(screenPoint, finger);
    Release(finger);
}

std::optional<Vec2> Simulated::ScreenPointOf(const SceneObject& object) {
    const auto& cameras = Camera::All();
    // Searches from the last camera to the first, so the last one that sees the object's layer
    // decides the point.
    for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
        if ((*camera)->Sees(object.Layer())) return (*camera)->WorldToScreen(object.ToWorld(MiddleOf(object))).XY();
    }
    return std::nullopt;
}

SceneObject* Simulated::Find(std::string_view path) {
    return FindByPath(Scene::Roots(), path, true);
}

Vec2 Simulated::ScreenPointOf(std::string_view path) {
    const SceneObject* object = Find(path);
    if (!object) throw std::runtime_error("There is no object " + std::string(path));
    const auto point = ScreenPointOf(*object);
    if (!point) throw std::runtime_error("No camera shows " + std::string(path));
    return *point;
}
