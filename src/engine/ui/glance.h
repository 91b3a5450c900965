#pragma once

#include <string_view>

#include "engine/base/math.h"
#include "engine/base/ref.h"

class SceneObject;

/// Decides whether a tap counts, by what the player could see when tapping. If something under the finger has just
/// appeared, disappeared or changed its meaning, taps are ignored until the player has had time for a glance. Taps on
/// things that glide past are ignored, too. Dragging always works. The scene reports by itself which objects come and
/// go, and labels report new texts.
class Glance {
public:
    static constexpr float kSeconds = 0.33f;
    /// the most seconds between the two presses of a double tap; deliberate taps are slower
    static constexpr float kDoubleTap = 0.3f;

    /// Seconds that the player has seen pass. A frame that takes much longer than usual counts little: until it ends,
    /// the player sees nothing new, and touches are not handled.
    static double Time();
    /// True if a press at this point and `Time` counts, because the player has had time to see what is there, in a
    /// window or behind all windows.
    static bool WasPossibleAt(Vec2 screenPoint, double time = Time());
    /// Remembers a press, to recognise the taps that follow it at the same place. Call this for each press, whether it
    /// counts or not, after `WasPossibleAt`.
    static void CameDown(Vec2 screenPoint, double time);
    /// Call this when the last finger that came down begins to drag, so it was not a tap.
    static void Dragged();
    /// Call this for a press that counts. Remembers its place and time, to recognise a tap that completes a double tap.
    static void Pressed(Vec2 screenPoint, double time);
    static void Released(double time);
    /// True if the button has changed its meaning since `time`, when a finger was put on it.
    static bool HasChangedSince(const SceneObject& button, double time);

    static void Came(SceneObject& object);
    static void Went(SceneObject& object);
    /// Call this when an object stays but shows something else, or is presented again.
    static void Changed(SceneObject& object);
    /// Call this before a label's text changes. Changes of digits alone, as in a clock, are ignored.
    static void Reworded(SceneObject& label, std::string_view before);
    /// For tests and scripts: treats everything on the screen as seen.
    static void TakeTime();
    /// Ignores all changes on and below the object. For guides, whose steps come and go while the player follows them.
    static void Overlook(SceneObject& object);

    /// The object whose press or click is being handled; null between taps.
    static SceneObject* Tapped();
    /// Call this when the current tap costs something or sends a request. The second half of a double tap must not do
    /// so again, and the next tap has to wait until the player has read the result in the window.
    static void TapHadConsequences();

    /// Makes an object the `Tapped` one while its handlers run.
    class Telling {
    public:
        explicit Telling(Ref<SceneObject> tapped);
        ~Telling();
        Telling(const Telling&) = delete;
        Telling& operator=(const Telling&) = delete;

    private:
        Ref<SceneObject> before;
    };
};
