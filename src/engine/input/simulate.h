#pragma once

#include <optional>
#include <string_view>

#include "engine/base/math.h"
#include "engine/input/keys.h"

class SceneObject;

/// Input by a test or a script. It reaches the next frame like that of a real device, through the same hit tests.
class Simulated {
public:
    static void Press(Vec2 screenPoint, int finger = 0);
    static void Move(Vec2 screenPoint, int finger = 0);
    static void Release(int finger = 0);  ///< where the finger is
    static void Wheel(Vec2 screenPoint, float steps);
    static void PressKey(Key key);
    static void ReleaseKey(Key key);
    static void Type(std::string_view text);

    /// Press and release, by somebody who has looked at what is there now; the release comes one frame later.
    static void Tap(Vec2 screenPoint, int finger = 0);
    /// The middle of an object as its camera shows it; none when no camera does.
    static std::optional<Vec2> ScreenPointOf(const SceneObject& object);
    /// The middle of the object with a path such as "WindowRoot/ShopUI/closeButton". Throws an error that names a path
    /// without object.
    static Vec2 ScreenPointOf(std::string_view path);
    /// The first object of a path that is active; hidden ones may have the same name, such as spare rows of a list.
    static SceneObject* Find(std::string_view path);
};
