/*
 * Works out from the live scene what a finger could touch at this moment. The list of controls
 * comes from a walk through the canvases, and whether one can be touched is decided by the game's
 * own hit test at a few points. The board counts as reachable where that test finds no window
 * object. Guides are read from the tutorial windows and turned into screen pixels. Each answer
 * describes the current frame, and a control holds a plain pointer to its object, so a caller that
 * lets frames pass must check that the object still exists.
 */
#include "sight.h"

#include "core/app/game_state.h"
#include "core/app/global_variable.h"
#include "core/app/running_game.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit.h"
#include "engine/ui/rectangle.h"
#include "features/tutorial/steps/guide_masks.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "game/game.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_progress.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "net/net_mgr.h"
#include "ui/windows/ui_base.h"

namespace {

constexpr unsigned kFingers = TakesPress | TakesClick | TakesDrag;
/// Points to try in a rectangle: its middle first, then others, in case something covers the middle.
constexpr Vec2 kSpots[] = {{0.5f, 0.5f}, {0.3f, 0.7f}, {0.7f, 0.3f}, {0.03f, 0.4f}, {0.5f, 0.03f}, {0.9f, 0.9f}};

// Combines the uses of all pointer handlers that are switched on. Zero means that the object
// itself does not react to a finger, although a parent may.
unsigned UsesOf(const SceneObject& object) {
    unsigned uses = 0;
    for (const auto& component : object.Components()) {
        const auto* handler = component->IsOn() ? As<PointerHandler>(*component) : nullptr;
        if (handler) uses |= handler->PointerUses();
    }
    return uses & kFingers;
}

// Walks down the tree and adds each object that reacts to a finger. A button that is not
// interactable is left out, but its children are still visited. A name without an underscore stays
// whole, because `rfind` then returns `npos`.
void Collect(SceneObject& object, const std::string& window, bool isSign, std::vector<Control>& found) {
    if (const unsigned uses = UsesOf(object)) {
        const auto* button = object.Get<Button>();
        // cuts off the row number of names such as "item_3"
        const std::string name = object.Name().substr(0, object.Name().rfind('_'));
        if (!button || button->IsInteractable()) found.push_back({&object, uses, window + "/" + name, isSign});
    }
    for (SceneObject* child : object.Children()) {
        // A child with its own canvas is skipped, because the caller goes through the canvases one
        // by one and would list its controls twice.
        if (child->IsActive() && !child->Get<Canvas>()) Collect(*child, window, isSign, found);
    }
}

/// True if a touch of `hit` reaches the control. A list can also be dragged by its rows.
bool Gets(const Control& control, const SceneObject* hit) {
    // The climb from the hit object to its parents ends at the control or at the first other
    // object that would take the gesture. For a control that is only dragged, a row that takes
    // clicks is passed over, but another draggable object stops the climb. For other controls, an
    // object that takes clicks stops it, and one that only takes presses does not.
    const unsigned wanted = control.uses == TakesDrag ? TakesDrag : TakesPress | TakesClick;
    while (hit && hit != control.object && (UsesOf(*hit) & wanted & ~TakesPress) == 0) hit = hit->Parent();
    return hit == control.object;
}

// Canvas coordinates start in the middle of the screen. With 2 pixels per unit and a window of
// 1000 x 600, (10, -5) becomes (520, 290).
Vec2 PixelsOf(Vec2 onCanvas) {
    return GameWindow::Size() / 2 + onCanvas * Canvas::PixelsPerUnit();
}

// A drag takes precedence over a tap, and needs both a start and an end. Returns nullopt if the
// window shows neither.
std::optional<GuidePointer> PointerOf(const TutorialUIDataEditor& window) {
    const auto& slides = *window.formationList[TutorialUIDataEditor::MOVE].basicSceneObject;
    if (slides.IsActiveInTree() && window.movePostion.size() >= 2) {
        return GuidePointer{PixelsOf(window.movePostion[0]), PixelsOf(window.movePostion[1])};
    }
    const auto& points = *window.formationList[TutorialUIDataEditor::INDICATING].basicSceneObject;
    if (points.IsActiveInTree()) return GuidePointer{PixelsOf(points.GetRectangle()->AnchoredPosition())};
    return {};
}

// Builds the path from the root down, such as "Root/Panel/Button".
std::string PathOf(const SceneObject* object) {
    if (!object) return "nothing";
    return object->Parent() ? PathOf(object->Parent()) + "/" + object->Name() : object->Name();
}

}  // namespace

std::vector<Control> Sight::Controls() {
    const Camera* boardCamera = CameraGestureMgr::Instance() ? CameraGestureMgr::Instance()->gameCamera.Get() : nullptr;
    std::vector<Control> found;
    for (const Canvas* canvas : Canvas::FrontToBack()) {
        const auto* window = canvas->Object().GetAbove<UIBase>();
        // A canvas drawn by the board's camera moves with the map, so its controls are signs.
        Collect(canvas->Object(), window ? window->Name() : canvas->Object().Name(), canvas->GetCamera() == boardCamera,
                found);
    }
    return found;
}

// Needs an object that still exists and lies below a canvas.
std::optional<Vec2> Sight::Reach(const Control& control) {
    const Rectangle* rectangle = control.object->GetRectangle();
    const Camera* camera = control.object->GetAbove<Canvas>()->GetCamera();
    if (!rectangle || !camera) return {};
    const Rect box = rectangle->Local(), screen(0, 0, GameWindow::Size().x, GameWindow::Size().y);
    for (const Vec2 spot : kSpots) {
        // The spots are fractions of the box: for x = -50 and width = 100, the spot 0.3 gives -20.
        const Vec2 local(box.x + box.width * spot.x, box.y + box.height * spot.y);
        const Vec2 point = camera->WorldToScreen(control.object->ToWorld(local)).XY();
        if (screen.Contains(point) && Gets(control, FirstWindowHit(point).object)) return point;
    }
    return {};
}

bool Sight::IsBoardInReach() {
    // Without a map, or while one loads, no window may be hit either, and that must not pass for a
    // free board.
    if (MapMgr::MapGrids().begin() == MapMgr::MapGrids().end() || MapMgr::isMapInitializeLoading) return false;
    constexpr Vec2 kPlaces[] = {{0.5f, 0.5f}, {0.35f, 0.6f}, {0.65f, 0.4f}};
    // One free place is enough, so a small object in the very middle does not hide the board.
    return std::ranges::any_of(kPlaces, [](Vec2 part) { return !FirstWindowHit(GameWindow::Size() * part).object; });
}

bool Sight::IsBoardFree() {
    return IsBoardInReach() && TutorialMgr::CanOperationObject() && TutorialMgr::CanDrag({0, 0}, {0, 1}) &&
           TutorialMgr::CheckShowTutorialOver();
}

std::optional<GuidePointer> Sight::Guide() {
    std::optional<GuidePointer> found;
    for (const auto& [section, name] : AllTutorialSections()) {
        const TutorialUIDataEditor* window = TutorialUIModel::WindowOf(section);
        if (!window || !window->stage->IsActiveInTree()) continue;
        const std::optional<GuidePointer> pointer = PointerOf(*window);
        // if two guides point at something, follow the one that lets touches through only there
        if (pointer && window->tutorialHighlightPanel->Object().IsActiveInTree()) return pointer;
        // Remembers the first pointer only as a fallback, because a later guide may still have an
        // active highlight panel.
        if (!found) found = pointer;
    }
    return found;
}

bool Sight::CanTouchAnything() {
    const auto isInReach = [](const Control& control) { return Reach(control).has_value(); };
    // The controls are searched last, and only if neither the board nor a guide has settled the
    // question.
    return IsBoardInReach() || Guide() || std::ranges::any_of(Controls(), isInReach);
}

bool Sight::IsAtHome() {
    return Game::Top() == "MainUI" && GlobalVariable::GetGameState() == GameState::MainSceneMode &&
           NetMgr::GetClientState() == SocketState::Connected && !RunningGame::IsAutoReconnecting && IsBoardInReach() &&
           TutorialMgr::CheckShowTutorialOver();
}

std::string Sight::Describe() {
    std::string guides;
    for (const auto& [section, name] : AllTutorialSections()) {
        if (!GuideProgress::IsTutorialUnlockAndNotComplete(section)) continue;
        guides += Format(", guide {0} at {1}", name, GuideProgress::GetSectionIndex(section));
    }
    // Gives a line such as "MainUI on top in MainSceneMode, time scale 1, a finger in the middle
    // gets nothing".
    return Format("{0} on top in {1}{2}, time scale {3}, a finger in the middle gets {4}", Game::Top(),
                  boost::describe::enum_to_string(GlobalVariable::GetGameState(), "?"), guides, FrameClock::TimeScale(),
                  PathOf(FirstWindowHit(GameWindow::Size() / 2).object));
}
