#pragma once

#include <string>
#include <string_view>

#include "engine/base/files.h"
#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/rectangle.h"

/// Creates an object with a rectangle in the middle of its parent.
inline Rectangle& MakeBox(std::string_view name, SceneObject* parent, Vec2 size) {
    auto& box = SceneObject::Create(name, parent).Add<Rectangle>();
    box.SetSize(size);
    return box;
}

/// Creates a box with an image. `place` is measured from the middle of the parent.
inline SceneObject& MakeImage(std::string_view name, SceneObject& parent, Vec2 size, Vec2 place = {}) {
    Rectangle& box = MakeBox(name, &parent, size);
    box.SetAnchoredPosition(place);
    box.Object().Add<Image>();
    return box.Object();
}

/// Creates a canvas that fills the window.
inline Canvas& MakeWindowCanvas(SceneObject* parent = nullptr) {
    SceneObject& object = SceneObject::Create("canvas", parent);
    object.Add<Rectangle>();
    return object.Add<Canvas>();
}

/// A camera and a canvas for windows. Points are measured from the middle of the window, and a canvas unit is one
/// pixel.
struct WindowScene {
    SceneObject& root = SceneObject::Create("windows");
    Camera& camera = SceneObject::Create("camera", &root).Add<Camera>();
    Canvas& canvas = MakeWindowCanvas(&root);
    SceneObject& top = canvas.Object();

    WindowScene() {
        Folders::content = SOURCE_DIR "/content";
        root.SetOrigin({20000, 0});
        camera.Object().SetLocalPosition({0, 0, -10});
        camera.SetHalfHeight(3.75f);
    }
    static Vec2 Pixel(Vec2 point) { return point + Vec2{667, 375}; }
    static void Press(Vec2 point) { WindowPointers::Down(0, Pixel(point)); }
    static void Move(Vec2 point) { WindowPointers::Move(0, Pixel(point)); }
    static void Release(Vec2 point) { WindowPointers::Up(0, Pixel(point)); }
    static void Click(Vec2 point) { Press(point), Release(point); }
};
