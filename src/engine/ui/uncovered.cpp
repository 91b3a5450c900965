#include "engine/ui/uncovered.h"

#include <algorithm>
#include <tuple>

#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/touchable.h"

namespace {

bool LetsTouchesThrough(const SceneObject& object) {
    const auto* group = object.Get<AlphaGroup>();
    return group && group->IsEnabled() && !group->BlocksTouches();
}

/// True if the canvas belongs to the game board, not to a window. The signs on board canvases come and go all the time,
/// so they do not count as covers.
bool IsOfBoard(const Canvas& canvas) {
    const SceneObject* parent = canvas.Object().Parent();
    const Canvas* around = parent ? parent->GetAbove<Canvas>() : nullptr;
    return around ? IsOfBoard(*around) : canvas.Kind() == CanvasKind::World;
}

bool Hid(const SceneObject& object, Vec2 point, const Camera& camera, float opaque) {
    const Rectangle* box = object.GetRectangle();
    if (!box || !box->ContainsScreenPoint(point, &camera)) return false;
    return std::ranges::any_of(object.Components(), [opaque](const auto& component) {
        const auto* element = component->IsEnabled() ? As<Touchable>(*component) : nullptr;
        return element && !As<TouchArea>(*component) && element->IsVisible() && element->CatchesTouch() &&
               element->Alpha() > opaque;
    });
}

/// Returns the front-most part of a vanished object that covered this point and caught touches, or null.
const SceneObject* FindCover(const SceneObject& object, Vec2 point, const Camera& camera, float opaque) {
    const auto* list = object.Get<ScrollView>();
    if (list && !list->Viewport().ContainsScreenPoint(point, &camera)) return nullptr;
    const auto children = object.Children();
    for (std::size_t i = children.size(); i-- > 0;) {
        if (!children[i]->IsActive() || !HidesSomething(*children[i])) continue;
        if (const SceneObject* found = FindCover(*children[i], point, camera, opaque)) return found;
    }
    return Hid(object, point, camera, opaque) ? &object : nullptr;
}

/// True if `object` is in front of `other` in the same canvas: later siblings are in front of earlier ones, and
/// children in front of their parents.
bool IsInFrontInTree(const SceneObject& object, const SceneObject& other) {
    if (other.IsBelow(object)) return false;
    const SceneObject* branch = &object;
    while (branch->Parent() && !other.IsBelow(*branch->Parent())) branch = branch->Parent();
    if (branch->Parent() == &other) return true;
    const SceneObject* otherBranch = &other;
    while (otherBranch->Parent() != branch->Parent()) otherBranch = otherBranch->Parent();
    return branch->SiblingIndex() > otherBranch->SiblingIndex();
}

bool IsInFront(const SceneObject& cover, const Canvas& canvas, const Camera& camera, const WindowHit& hit) {
    if (!hit.object) return true;  // the board
    if (&canvas == hit.canvas) return IsInFrontInTree(cover, *hit.object);
    const auto place = [](const Canvas& of, const Camera& by) {
        return std::tuple(by.Order(), of.SortingLayer(), of.SortingOrder());
    };
    return place(canvas, camera) >= place(*hit.canvas, *hit.camera);
}

}  // namespace

bool HidesSomething(const SceneObject& object) {
    constexpr float kUnseen = 0.05f;
    const auto* group = object.Get<AlphaGroup>();
    return !LetsTouchesThrough(object) && !(group && group->IsEnabled() && group->Alpha() <= kUnseen);
}

bool HasUncovered(const SceneObject& gone, const WindowHit& hit, Vec2 point, float opaque) {
    const bool isBack = gone.IsActiveInTree() && !LetsTouchesThrough(gone);
    const Canvas* canvas = isBack ? nullptr : gone.GetAbove<Canvas>();
    const Camera* camera = canvas && !IsOfBoard(*canvas) ? canvas->GetCamera() : nullptr;
    const SceneObject* cover = camera ? FindCover(gone, point, *camera, opaque) : nullptr;
    if (!cover) return false;
    const SceneObject* button = FindTaker(hit.object, TakesPress | TakesClick);
    const bool isLightOnButton = button && cover->IsBelow(*button);
    return !isLightOnButton && IsInFront(*cover, *cover->GetAbove<Canvas>(), *camera, hit);
}
