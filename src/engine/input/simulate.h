#pragma once

#include <optional>
#include <string_view>

#include "engine/base/math.h"
#include "engine/input/keys.h"

class SceneObject;

/// Simulates input for tests and scripts. The next frame handles it like the input of a real device.
class Simulated {
public:
    static void Press(Vec2 screenPoint, int finger = 0);
    static void Move(Vec2 screenPoint, int finger = 0);
    static void Release(int finger = 0);  ///< at the finger's last position
    static void Wheel(Vec2 screenPoint, float steps);
    static void PressKey(Key key);
    static void ReleaseKey(Key key);
    static void Type(std::string_view text);

    /// Presses and releases. Also works on objects that have just appeared. The release takes effect one frame after
    /// the press.
    static void Tap(Vec2 screenPoint, int finger = 0);
    /// Returns the screen position of an object's middle, which may be outside the window; nullopt if no camera draws
    /// the object's render layer.
    static std::optional<Vec2> ScreenPointOf(const SceneObject& object);
    /// Returns the screen position of the middle of the object with this path, such as "WindowRoot/ShopUI/closeButton".
    /// Throws if there is no such object, or no camera draws its render layer.
    static Vec2 ScreenPointOf(std::string_view path);
    /// Returns the first active object with this path, or null.
    static SceneObject* Find(std::string_view path);
};
