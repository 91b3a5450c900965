#pragma once

#include <optional>
#include <string_view>

#include "engine/base/math.h"
#include "engine/input/keys.h"

class SceneObject;

/// Input by a test or a script. It arrives in the next frame like that of a real device, and goes through the same hit
/// tests.
class Simulated {
public:
    static void Press(Vec2 screenPoint, int finger = 0);
    static void Move(Vec2 screenPoint, int finger = 0);
    static void Release(int finger = 0);  ///< at the finger's last position
    static void Wheel(Vec2 screenPoint, float steps);
    static void PressKey(Key key);
    static void ReleaseKey(Key key);
    static void Type(std::string_view text);

    /// Presses and releases. Counts as the tap of a player who has seen everything on the screen, so it also works on
    /// objects that have just appeared. The release takes effect one frame after the press.
    static void Tap(Vec2 screenPoint, int finger = 0);
    /// Returns the middle of an object as its camera shows it; nullopt if no camera does.
    static std::optional<Vec2> ScreenPointOf(const SceneObject& object);
    /// Returns the middle of the object with a path such as "WindowRoot/ShopUI/closeButton". Throws if there is no such
    /// object, or no camera shows it.
    static Vec2 ScreenPointOf(std::string_view path);
    /// Returns the first active object with this path. Hidden objects may have the same path, such as spare rows of a
    /// list.
    static SceneObject* Find(std::string_view path);
};
