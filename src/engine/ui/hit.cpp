/*
 * Finds the elements under a screen point, front to back. `SearchAll` takes the canvases in their
 * drawing order and runs a `HitSearch` on each, which converts the point once and then walks down
 * the object tree. Each hit goes to a callback that decides whether to go on: `WindowHitsAt`
 * collects them all, `FirstWindowHit` stops at the first, and `TapPointOf` uses that to check that
 * nothing covers an object's middle.
 */
#include "engine/ui/hit.h"

#include <algorithm>

#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/canvas.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/touchable.h"

namespace {
// While this is null, every canvas is searched; a canvas that it refuses is skipped, and those
// behind it still get their turn.
constinit bool (*isCanvasOpen)(const Canvas&) = nullptr;

/// Passes the elements of one canvas under a point to `receive`, front to back, until `receive` returns true.
class HitSearch {
public:
    using Receive = bool (*)(const WindowHit&, void* context);
    HitSearch(Canvas& canvas, Vec2 point, Receive receive, void* context)
        : canvas(canvas), camera(canvas.GetCamera()), point(point), receive(receive), context(context) {}

    /// Searches the canvas. Returns true if `receive` has ended the search.
    bool Run() {
        const auto local = camera->ScreenToLocal(point, canvas.Object());
        if (!local) return false;
        // `Placement` maps from an object's own units to this common space, so `IsInside` needs
        // one inverse per rectangle. For an object moved by (100, 0) and scaled by 2, the point
        // (120, 10) becomes (10, 5).
        pointInTree = canvas.Object().Placement().Apply(*local);
        return IsOpenAround(canvas.Object().Parent()) && Search(canvas.Object(), nullptr);
    }

private:
    bool IsInside(const Rectangle& rectangle) const {
        const Affine& place = rectangle.Object().Placement();
        // An object scaled to zero has no inverse and contains no point.
        return place.Determinant() != 0 && rectangle.Local().Contains(Inverse(place).Apply(pointInTree));
    }

    /// True if no `AlphaGroup` or viewport around the canvas keeps touches away from it.
    bool IsOpenAround(const SceneObject* object) const {
        for (; object; object = object->Parent()) {
            const auto* group = object->Get<AlphaGroup>();
            if (group && group->IsOn() && !group->BlocksTouches()) return false;
            const auto* scroll = object->Get<ScrollView>();
            // Only a canvas below the viewport is clipped by it; one elsewhere in the scroll view
            // can be hit outside the viewport, too.
            if (scroll && canvas.Object().IsBelow(scroll->Viewport().Object()) && !IsInside(scroll->Viewport()))
                return false;
        }
        return true;
    }

    // `viewport` is set between a scroll view and its viewport object. Returning false skips this
    // branch only; the siblings are still searched.
    bool Search(SceneObject& object, const Rectangle* viewport) const {
        for (const auto& component : object.Components()) {
            if (const auto* scroll = As<ScrollView>(*component)) viewport = &scroll->Viewport();
            const auto* group = component->IsOn() ? As<AlphaGroup>(*component) : nullptr;
            if (group && !group->BlocksTouches()) return false;
        }
        if (viewport && &viewport->Object() == &object) {
            if (!IsInside(*viewport)) return false;
            viewport = nullptr;
        }
        const auto children = object.Children();
        // Backwards, because later siblings are in front; the object itself comes after its
        // children, which cover it.
        for (std::size_t i = children.size(); i-- > 0;) {
            SceneObject& child = *children[i];
            // A nested canvas is left out here because it has its own place in `FrontToBack`.
            if (child.IsActive() && !child.Get<Canvas>() && Search(child, viewport)) return true;
        }
        return IsHit(object) && receive({&object, &canvas, camera, object.Layer()}, context);
    }

    static bool CatchesTouch(const SceneObject& object) {
        return std::ranges::any_of(object.Components(), [](const auto& component) {
            const auto* element = component->IsOn() ? As<Touchable>(*component) : nullptr;
            return element && element->IsVisible() && element->CatchesTouch();
        });
    }

    bool IsHit(const SceneObject& object) const {
        if (!CatchesTouch(object)) return false;
        const Rectangle* rectangle = object.GetRectangle();
        if (!rectangle || !IsInside(*rectangle)) return false;
        const auto* filter = object.Get<TouchFilter>();
        // The filter gets the original screen point, not `pointInTree`.
        return !filter || filter->AcceptsTouch(point, camera);
    }

    Canvas& canvas;
    const Camera* camera;
    Vec2 point, pointInTree;
    Receive receive;
    void* context;
};

void SearchAll(Vec2 point, HitSearch::Receive receive, void* context) {
    for (Canvas* canvas : Canvas::FrontToBack()) {
        if (isCanvasOpen && !isCanvasOpen(*canvas)) continue;
        if (HitSearch(*canvas, point, receive, context).Run()) return;
    }
}
}  // namespace

void SetCanvasGate(bool (*isOpen)(const Canvas& canvas)) {
    isCanvasOpen = isOpen;
}

std::vector<WindowHit> WindowHitsAt(Vec2 screenPoint) {
    std::vector<WindowHit> hits;
    SearchAll(
        screenPoint,
        [](const WindowHit& hit, void* list) {
            static_cast<std::vector<WindowHit>*>(list)->push_back(hit);
            return false;
        },
        &hits);
    return hits;
}

WindowHit FirstWindowHit(Vec2 screenPoint) {
    WindowHit first;
    SearchAll(
        screenPoint,
        [](const WindowHit& hit, void* found) {
            *static_cast<WindowHit*>(found) = hit;
            return true;
        },
        &first);
    return first;
}

std::optional<Vec2> TapPointOf(const SceneObject& object) {
    const Rectangle* box = object.GetRectangle();
    const Canvas* canvas = box ? box->GetCanvas() : nullptr;
    const Camera* camera = canvas ? canvas->GetCamera() : nullptr;
    if (!camera) return std::nullopt;
    const Vec2 middle = camera->WorldToScreen(object.ToWorld(box->Local().Center())).XY();
    // The front-most hit may be a part of the object, so the element that takes its click is
    // compared.
    if (FindTaker(FirstWindowHit(middle).object, TakesClick) != &object) return std::nullopt;
    return middle;
}
