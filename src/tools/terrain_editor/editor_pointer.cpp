// The part of the scene "MapEditor" that handles the mouse.

#include <algorithm>
#include <cmath>

#include "engine/draw/camera.h"
#include "engine/input/events.h"
#include "engine/input/keys.h"
#include "engine/input/pointer.h"
#include "engine/scene/register.h"
#include "engine/ui/hit.h"
#include "map/camera/camera_gesture_mgr.h"
#include "tools/terrain_editor/terrain_editor_ui_ctrl.h"

/// In editing mode, dragging paints or erases cells; otherwise it moves the view. The wheel zooms.
class EditorPointer : public Component {
public:
    static constexpr int kOrder = 1;  ///< runs after the editor, which handles clicks first

    void Step(float) override {
        // Stored on every step, even over a window, so that the distance between the two points is
        // one step's movement.
        const Vec2 point = PrimaryPointer::Position(), before = std::exchange(last, point);
        const bool isOverMap = !FirstWindowHit(point).object;
        const bool isHeld = PrimaryPointer::IsHeld() || Keys::IsHeld(Key::RightMouseButton);
        TerrainEditorUICtrl& editor = *TerrainEditorUICtrl::Instance;
        if (isOverMap) Zoom();
        // A drag must begin over the map, but continues when the mouse passes over a window. The
        // mode is read at the press, so changing it during a drag has no effect on that drag.
        if (isOverMap && (PrimaryPointer::WasPressed() || Keys::WasPressed(Key::RightMouseButton))) {
            drag = TerrainEditorUICtrl::IsEditor() ? Drag::Paints : Drag::MovesView;
            if (drag == Drag::Paints) editor.DragStart();
        } else if (!isHeld) {
            // Clearing the drag in the same step makes DragEnd run once for a painting drag, also
            // when the button is released over a window.
            if (std::exchange(drag, Drag::None) == Drag::Paints) editor.DragEnd();
        } else if (drag == Drag::Paints && point != before) {
            editor.Drag();
        } else if (drag == Drag::MovesView) {
            CameraGestureMgr& view = *CameraGestureMgr::Instance();
            // Moves the camera against the mouse, which keeps the grabbed spot under it: two units
            // to the right move the camera two to the left.
            view.SetCameraPosition(view.CameraPosition() + view.gameCamera->ScreenToWorld(before) -
                                   view.gameCamera->ScreenToWorld(point));
        }
    }

private:
    enum class Drag : int { None, Paints, MovesView };

    static void Zoom() {
        Camera& camera = *CameraGestureMgr::Instance()->gameCamera;
        for (const InputEvent& event : InputEvents::OfThisFrame()) {
            if (event.kind != InputEvent::Kind::Wheel) continue;
            // From a half height of 20, a wheel value of 1 gives 18 and -1 gives about 22.2.
            camera.SetHalfHeight(std::clamp(camera.HalfHeight() * std::pow(0.9f, event.wheel.y), 5.f, 35.f));
        }
    }

    Drag drag = Drag::None;
    Vec2 last;

    BOOST_DESCRIBE_CLASS(EditorPointer, (Component), (), (), ())
};

template class RegisterClass<EditorPointer>;
