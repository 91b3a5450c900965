/*
 * Lists what each canvas draws, orders the canvases, and fits them and their cameras to the
 * window. While a canvas is on, its group is registered with the renderer; changes are reported
 * there, and `ListParts` walks the objects to collect parts and clip areas. Nested canvases are
 * groups of their own, so each walk first gathers alpha and clipping from the objects above its
 * canvas. One list holds all canvases for resizing, another only the active ones.
 */
#include "engine/ui/canvas.h"

#include <algorithm>
#include <tuple>

#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/draw/layers.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/scroll_view.h"

namespace {
// Holds inactive canvases too. The list is never destroyed, so canvases that die at the end of the
// program can still remove themselves.
std::vector<Canvas*>& AllCanvases() {
    static auto* all = new std::vector<Canvas*>;
    return *all;
}
/// All active canvases, in the order in which they were switched on.
std::vector<Canvas*>& OpenCanvases() {
    static auto* open = new std::vector<Canvas*>;
    return *open;
}
/// The alpha and the clip area that an object passes on to everything below it.
struct Surroundings {
    float alpha = 1;
    // Index in the group's clip areas; -1 if nothing clips.
    int clip = -1;
    /// viewport of an outer scroll view, if its clip area has not been added yet; otherwise null
    const SceneObject* viewport = nullptr;

    // A scroll view only notes its viewport; the clip area is added when the walk reaches that
    // object. Each area stores the index of the one around it: an outer area 0 has -1, and one
    // nested in it has 0.
    void Enter(const SceneObject& object, std::vector<ClipArea>& clips) {
        for (const auto& component : object.Components()) {
            if (const auto* scroll = As<ScrollView>(*component)) viewport = &scroll->Viewport().Object();
            const auto* group = component->IsOn() ? As<AlphaGroup>(*component) : nullptr;
            if (group) alpha *= group->Alpha();
        }
        if (viewport != &object) return;
        clips.push_back({&object, object.GetRectangle()->Local(), clip});
        clip = static_cast<int>(clips.size()) - 1;
        viewport = nullptr;
    }
    void EnterAncestors(const SceneObject* object, std::vector<ClipArea>& clips) {
        if (!object) return;
        // The outermost object must come first, because an inner clip area refers to the index of
        // an outer one.
        EnterAncestors(object->Parent(), clips);
        Enter(*object, clips);
    }
};

// `around` is a copy, so an object affects what is below it but not its siblings. Groups of alpha
// 0.5 inside each other give 0.25.
void ListBelow(const SceneObject& object, Surroundings around, GroupParts& out) {
    around.Enter(object, out.clips);
    for (const auto& component : object.Components()) {
        if (auto* part = As<Drawable>(*component)) out.parts.push_back({part, around.alpha, around.clip});
    }
    for (const SceneObject* child : object.Children()) {
        // A child with a canvas is left to that canvas's own group, or its parts would be listed
        // twice.
        if (child->IsActive() && !child->Get<Canvas>()) ListBelow(*child, around, out);
    }
}

}  // namespace

template class RegisterClass<Canvas>;

class CanvasGroup final : public DrawGroup {
public:
    explicit CanvasGroup(Canvas& canvas) : canvas(canvas) {}

    void ListParts(GroupParts& out) override {
        if (!canvas.IsShown()) return;
        Surroundings around;
        // Starts at the parent, since `ListBelow` enters the canvas's own object; its alpha would
        // otherwise count twice.
        around.EnterAncestors(canvas.Object().Parent(), out.clips);
        ListBelow(canvas.Object(), around, out);
    }

private:
    Canvas& canvas;
};

Canvas::Canvas() : group(std::make_unique<CanvasGroup>(*this)) {
    // Happens before the canvas has an object, which is why `FitCanvases` checks `HasObject`.
    AllCanvases().push_back(this);
}

Canvas::~Canvas() {
    std::erase(AllCanvases(), this);
}

void Canvas::Created() {
    Object().GetOrAdd<Rectangle>();
}

void Canvas::TurnedOn() {
    OpenCanvases().push_back(this);
    group->sortingLayer = sortingLayer, group->sortingOrder = sortingOrder;
    Renderer::Add(*group, Object());
    // Reaches the canvases below as well: they list nothing while this one is disabled, and must
    // now list their parts again.
    PartsChanged(Object());
}

void Canvas::TurnedOff() {
    std::erase(OpenCanvases(), this);
    Renderer::Remove(*group);
    // If the object itself is inactive, so is everything below it, and no canvas there needs a new
    // list.
    if (Object().IsActiveInTree()) PartsChanged(Object());
}

bool Canvas::IsShown() const {
    if (!IsOn()) return false;
    for (const SceneObject* at = Object().Parent(); at; at = at->Parent()) {
        const auto* outer = at->Get<Canvas>();
        if (outer && !outer->IsEnabled()) return false;
    }
    return true;
}

void Canvas::PartsChanged() {
    if (IsOn()) Renderer::GroupChanged(*group);
}

void Canvas::PartsChanged(const SceneObject& object) {
    Canvas* around = object.GetAbove<Canvas>();
    for (Canvas* canvas : OpenCanvases()) {
        // The nearest canvas draws the object, and canvases below the object inherit its alpha and
        // clip areas.
        if (canvas == around || canvas->Object().IsBelow(object)) canvas->PartsChanged();
    }
}

// Sorts by camera order, layer, order within the layer, depth and age, with the greatest first.
// The depth is negated, so z = -1 comes before z = 0. Canvases that are hidden or have no camera
// are left out. The returned list is reused, and changes with the next call.
const std::vector<Canvas*>& Canvas::FrontToBack() {
    struct Place {
        std::tuple<int, int, int, float, std::uint64_t> order;
        Canvas* canvas;
    };
    static auto* places = new std::vector<Place>;
    static auto* sorted = new std::vector<Canvas*>;
    places->clear(), sorted->clear();
    for (Canvas* canvas : OpenCanvases()) {
        const Camera* shown = canvas->GetCamera();
        if (!shown || !canvas->IsShown()) continue;
        const float depth = canvas->Object().Placement().t.z;
        places->push_back(
            {{shown->Order(), canvas->sortingLayer, canvas->sortingOrder, -depth, canvas->group->Age()}, canvas});
    }
    std::sort(places->begin(), places->end(), [](const Place& a, const Place& b) { return a.order > b.order; });
    for (const Place& place : *places) sorted->push_back(place.canvas);
    return *sorted;
}

// --- settings

void Canvas::SetKind(CanvasKind newKind) {
    if (kind == newKind) return;
    kind = newKind;
    // The kind helps decide whether the canvas covers the window, so its rectangle must be worked
    // out again.
    if (Rectangle* rectangle = Object().GetRectangle()) rectangle->ValuesChanged();
}

void Canvas::SetSorting(int newLayer, int newOrder) {
    if (sortingLayer == newLayer && sortingOrder == newOrder) return;
    // The group has its own copy of both values, which must stay equal to those of the canvas.
    sortingLayer = group->sortingLayer = newLayer;
    sortingOrder = group->sortingOrder = newOrder;
    PartsChanged();
}

void Canvas::SetSortingLayer(std::string_view name) {
    SetSorting(SortingLayers().Known(name), sortingOrder);
}

void Canvas::BringToFront() {
    Renderer::BringToFront(*group);
}

// A nested canvas takes the camera of the outer one, even if that is null. Only an outermost
// canvas without a camera of its own searches for one that sees its layer and has the same origin.
Camera* Canvas::GetCamera() const {
    if (Camera* own = camera.Get()) return own;
    const SceneObject* parent = Object().Parent();
    if (const Canvas* outer = parent ? parent->GetAbove<Canvas>() : nullptr) return outer->GetCamera();
    for (Camera* candidate : Camera::All()) {
        if (candidate->Sees(Object().Layer()) && candidate->Object().Origin() == Object().Origin()) return candidate;
    }
    return nullptr;
}

void Canvas::SetCamera(Camera* newCamera) {
    camera = newCamera;
}

// --- size

float Canvas::PixelsPerUnit() {
    // The smaller ratio lets the whole reference area fit. With a reference of 1000 by 500, a
    // window of 2000 by 2000 pixels has the ratios 2 and 4, so it measures 1000 by 1000 units. The
    // lower limit keeps `WindowSize` from dividing by zero.
    const Vec2 window = GameWindow::Size();
    return std::max(std::min(window.x / kReference.x, window.y / kReference.y), 0.001f);
}

Vec2 Canvas::WindowSize() {
    return GameWindow::Size() / PixelsPerUnit();
}

Vec2 Canvas::Size() const {
    const Rectangle* rectangle = Object().GetRectangle();
    return rectangle ? rectangle->Size() : WindowSize();
}

bool Canvas::CoversWindow() const {
    const SceneObject* parent = Object().Parent();
    return kind != CanvasKind::World && !(parent && parent->GetAbove<Canvas>());
}

void Canvas::Place(Rectangle& rectangle) const {
    rectangle.anchorMin = rectangle.anchorMax = rectangle.pivot = {0.5f, 0.5f};
    rectangle.position = {};
    rectangle.sizeDelta = WindowSize();
    // `FitCameras` divides by the same constant; both must agree for the canvas to fill the view.
    constexpr float kScale = 1 / kUnitsPerWorldUnit;
    Object().SetLocalScale({kScale, kScale, kScale});
}

/// Adapts canvases and their cameras to the size of the window.
struct WindowFitting {
    static void FitCanvases() {
        // Includes inactive canvases, so that they have the right size when they are switched on.
        for (const Canvas* canvas : AllCanvases()) {
            if (!canvas->HasObject() || !canvas->CoversWindow()) continue;
            if (Rectangle* rectangle = canvas->Object().GetRectangle()) rectangle->ValuesChanged();
        }
        FitCameras();
        for (Canvas* canvas : OpenCanvases()) canvas->PartsChanged();  // the clip areas have other sizes now
    }
    /// Makes the window camera show exactly the height of the window canvases.
    static void FitCameras() {
        // Canvases that share a camera set the same height, so their order does not matter.
        for (const Canvas* canvas : OpenCanvases()) {
            Camera* camera = canvas->CoversWindow() ? canvas->GetCamera() : nullptr;
            if (camera) camera->SetHalfHeight(Canvas::WindowSize().y / 2 / Canvas::kUnitsPerWorldUnit);
        }
    }
};

namespace {
// A resize is not the only reason to fit cameras: canvases can be switched on or get another
// camera in between.
const FrameSystem cameraFitting{Phase::Layout, &WindowFitting::FitCameras};
const Subscription windowSize = GameWindow::Resized().Add(&WindowFitting::FitCanvases);
}  // namespace
