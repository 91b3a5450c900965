#include "engine/ui/canvas.h"

#include <algorithm>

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
const RegisterClass<Canvas> registration;

std::vector<Canvas*>& AllCanvases() {
    static auto* all = new std::vector<Canvas*>;
    return *all;
}
/// Those that are on, the youngest last.
std::vector<Canvas*>& OpenCanvases() {
    static auto* open = new std::vector<Canvas*>;
    return *open;
}
std::vector<Canvas*>& SortedCanvases() {
    static auto* sorted = new std::vector<Canvas*>;
    return *sorted;
}

/// What an object's surroundings do to the drawables on and below it.
struct Surroundings {
    float alpha = 1;
    int clip = -1;
    const SceneObject* viewport = nullptr;  ///< of the nearest scroll view, while it is still to come

    void Enter(const SceneObject& object, std::vector<ClipArea>& clips) {
        for (const auto& component : object.Components()) {
            if (!component->IsOn()) continue;
            if (const auto* group = dynamic_cast<const AlphaGroup*>(component.get())) alpha *= group->Alpha();
            if (const auto* scroll = dynamic_cast<const ScrollView*>(component.get())) {
                viewport = &scroll->Viewport().Object();
            }
        }
        if (viewport != &object) return;
        clips.push_back({&object, object.GetRectangle()->Local(), clip});
        clip = static_cast<int>(clips.size()) - 1;
        viewport = nullptr;
    }
    void EnterAncestors(const SceneObject* object, std::vector<ClipArea>& clips) {
        if (!object) return;
        EnterAncestors(object->Parent(), clips);
        Enter(*object, clips);
    }
};

void ListBelow(const SceneObject& object, Surroundings around, GroupParts& out) {
    around.Enter(object, out.clips);
    for (const auto& component : object.Components()) {
        auto* drawable = dynamic_cast<Drawable*>(component.get());
        if (drawable) {
            out.parts.push_back({drawable, around.alpha, around.clip});
        }
    }
    for (const SceneObject* child : object.Children()) {
        if (child->IsActive() && !child->Get<Canvas>()) ListBelow(*child, around, out);
    }
}

}  // namespace

class CanvasGroup : public DrawGroup {
public:
    explicit CanvasGroup(Canvas& canvas) : canvas(canvas) {}

    void ListParts(GroupParts& out) override {
        Surroundings around;
        around.EnterAncestors(canvas.Object().Parent(), out.clips);
        ListBelow(canvas.Object(), around, out);
    }

private:
    Canvas& canvas;
};

Canvas::Canvas() : group(std::make_unique<CanvasGroup>(*this)) {
    AllCanvases().push_back(this);
}

Canvas::~Canvas() {
    std::erase(AllCanvases(), this);
}

void Canvas::TurnedOn() {
    OpenCanvases().push_back(this);
    group->sortingLayer = sortingLayer, group->sortingOrder = sortingOrder;
    Renderer::Add(*group, Object());
    if (Rectangle* rectangle = Object().GetRectangle()) rectangle->Settle();
}

void Canvas::TurnedOff() {
    std::erase(OpenCanvases(), this);
    Renderer::Remove(*group);
}

void Canvas::PartsChanged() {
    if (IsOn()) Renderer::GroupChanged(*group);
}

void Canvas::PartsChanged(const SceneObject& object) {
    Canvas* around = object.GetAbove<Canvas>();
    for (Canvas* canvas : OpenCanvases()) {
        if (canvas == around || canvas->Object().IsBelow(object)) canvas->PartsChanged();
    }
}

const std::vector<Canvas*>& Canvas::FrontToBack() {
    auto& sorted = SortedCanvases();
    sorted.assign(OpenCanvases().rbegin(), OpenCanvases().rend());
    std::stable_sort(sorted.begin(), sorted.end(), [](const Canvas* a, const Canvas* b) {
        const Camera* cameraA = a->GetCamera();
        const Camera* cameraB = b->GetCamera();
        if (cameraA != cameraB) return cameraA && (!cameraB || cameraA->Order() > cameraB->Order());
        if (a->sortingLayer != b->sortingLayer) return a->sortingLayer > b->sortingLayer;
        if (a->sortingOrder != b->sortingOrder) return a->sortingOrder > b->sortingOrder;
        const float depthA = a->Object().Placement().t.z, depthB = b->Object().Placement().t.z;
        if (depthA != depthB) return depthA < depthB;
        return a->group->Age() > b->group->Age();
    });
    return sorted;
}

// --- settings

void Canvas::SetKind(CanvasKind newKind) {
    if (kind == newKind) return;
    kind = newKind;
    if (Rectangle* rectangle = Object().GetRectangle()) rectangle->ValuesChanged();
}

void Canvas::SetSorting(int newLayer, int newOrder) {
    if (sortingLayer == newLayer && sortingOrder == newOrder) return;
    sortingLayer = group->sortingLayer = newLayer;
    sortingOrder = group->sortingOrder = newOrder;
    PartsChanged();
}

void Canvas::SetSortingLayer(std::string_view name) {
    SetSorting(std::max(SortingLayers().Number(name), 0), sortingOrder);
}

void Canvas::BringToFront() {
    Renderer::BringToFront(*group);
}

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
    constexpr float kScale = 1 / kUnitsPerWorldUnit;
    Object().SetLocalScale({kScale, kScale, kScale});
}

/// Keeps canvases and their cameras in step with the window.
struct WindowFitting {
    static void FitCanvases() {
        for (const Canvas* canvas : AllCanvases()) {
            if (!canvas->HasObject() || !canvas->CoversWindow()) continue;
            if (Rectangle* rectangle = canvas->Object().GetRectangle()) rectangle->ValuesChanged();
        }
        FitCameras();
    }
    /// The window camera shows exactly the height of the window canvases.
    static void FitCameras() {
        for (const Canvas* canvas : OpenCanvases()) {
            Camera* camera = canvas->CoversWindow() ? canvas->GetCamera() : nullptr;
            if (camera) camera->SetHalfHeight(Canvas::WindowSize().y / 2 / Canvas::kUnitsPerWorldUnit);
        }
    }
};

namespace {
const FrameSystem cameraFitting{Phase::Layout, &WindowFitting::FitCameras};
const Subscription windowSize = GameWindow::Resized().Add(&WindowFitting::FitCanvases);
}  // namespace
