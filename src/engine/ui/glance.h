#pragma once

#include <string_view>

#include "engine/base/math.h"
#include "engine/base/ref.h"

class SceneObject;

/// A tap counts for what the player could see when he tapped. What has come, gone or changed its meaning under his
/// finger takes none until he had time for a glance at it, nor does what glides past; it can be dragged all the same.
/// The scene tells by itself what comes and goes, labels tell what they say.
class Glance {
public:
    static constexpr float kSeconds = 0.33f;
    static constexpr float kDoubleTap = 0.3f;  ///< seconds between its presses; steady taps are slower

    /// Seconds that the player has seen pass. A frame that takes much longer than usual counts little: until its end he
    /// sees nothing new, and nobody hears his fingers.
    static double Time();
    /// Whether a finger that came down here at that `Time` would reach what had been there for a glance, be it in a
    /// window or below all windows.
    static bool WasPossibleAt(Vec2 screenPoint, double time = Time());
    /// Call for each finger that comes down, whether it counts or not, and after `WasPossibleAt`.
    static void CameDown(Vec2 screenPoint, double time);
    /// The last finger that came down has not tapped but dragged.
    static void Dragged();
    /// It does, and counts. Another tap near by may be the second half of a double tap.
    static void Pressed(Vec2 screenPoint, double time);
    static void Released(double time);
    /// Whether the button means something else than at that `Time`, when a finger came down on it.
    static bool HasChangedSince(const SceneObject& button, double time);

    static void Came(SceneObject& object);
    static void Went(SceneObject& object);
    /// The same object shows something else, or shows itself anew.
    static void Changed(SceneObject& object);
    /// A label is about to say something else. Numbers may count on: a clock is no news.
    static void Reworded(SceneObject& label, std::string_view before);
    /// For a test or a script: the player has read all that is there now.
    static void TakeTime();
    /// For a guide, whose own steps come and go while the player follows them.
    static void Overlook(SceneObject& object);

    /// What hears of a press or click just now; none between taps.
    static SceneObject* Tapped();
    /// The present tap has cost or asked for something, so the second half of a double tap must not do it again, and
    /// the next tap waits until he has read what the window says to it.
    static void TapHadConsequences();

    /// While a tap is told to this object.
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
