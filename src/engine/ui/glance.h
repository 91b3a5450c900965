#pragma once

#include <string>
#include <string_view>

#include "engine/base/math.h"
#include "engine/base/ref.h"

class SceneObject;

/// Recognizes taps that come too early: something under the finger has just appeared, disappeared or changed, and the
/// player has had no time to see it. Such taps are ignored, and so are taps on a list that is gliding or has just been
/// stopped by a tap. Dragging always works. The scene reports here which objects come and go, and labels report their
/// new texts.
class Glance {
public:
    static constexpr float kSeconds = 0.33f;
    /// longest time between the two presses of a double tap, in seconds
    static constexpr float kDoubleTap = 0.3f;

    /// Returns the game's running time in seconds. Unusually long frames count only in part, because the player sees
    /// nothing new during them.
    static double Time();
    /// True if a press at this point counts. False if the player has had no time to see what is there.
    static bool WasPossibleAt(Vec2 screenPoint, double time = Time()) { return ObstacleAt(screenPoint, time).empty(); }
    /// Returns why a press at this point must be ignored, for `LogIgnored`; empty if the press counts.
    static std::string ObstacleAt(Vec2 screenPoint, double time);
    /// Call this for each press, ignored ones included, after `WasPossibleAt`.
    static void CameDown(Vec2 screenPoint, double time);
    /// Call this when a press turns out to be a drag, not a tap.
    static void Dragged();
    /// Call this for each press that was not ignored.
    static void Pressed(Vec2 screenPoint, double time);
    static void Released(double time);
    /// Returns how the button or a text around it has changed since the press at `time`, for `LogIgnored`. The click
    /// must then be ignored. Empty if nothing has changed.
    static std::string ChangeSince(const SceneObject& button, double time);
    /// Logs that the object has ignored a tap, if it is a button that would have answered the click.
    static void LogIgnored(const SceneObject& object, std::string_view reason);

    static void Came(SceneObject& object);
    static void Went(SceneObject& object);
    /// Call this when an object that was already visible shows something else now.
    static void Changed(SceneObject& object);
    /// Call this before a label's text changes; `before` is the old text. Changes of digits alone, as in a clock, are
    /// ignored.
    static void Reworded(SceneObject& label, std::string_view before);
    /// For tests and scripts: treats everything on the screen as seen.
    static void TakeTime();
    /// Changes on and below this object never cause a press to be ignored. A click is still ignored if its button
    /// changes while the finger is down. For tutorials, whose steps come and go while the player follows them.
    static void Overlook(SceneObject& object);

    /// The object whose press or click is being handled; null at all other times.
    static SceneObject* Tapped();
    /// Call this when the current tap costs something or sends a request. The button then ignores the second tap of a
    /// double tap, and taps that come before the player could read the result.
    static void TapHadConsequences();
    /// Call this last if the current tap has replaced everything on sale. The button then ignores even a slow double
    /// tap, which would replace the new offers before the player has seen them.
    static void TapReplacedOffers();

    /// Sets `Tapped` as long as this guard exists.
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
