#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <functional>
#include <span>
#include <string>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/motion/ease.h"

class AlphaGroup;
class Drawable;
class Image;
class Label;
class Rectangle;
class SceneObject;
class SoundSource;
struct Curve;

/// How the passes of a looping tween follow each other.
enum class LoopType : int {
    Restart,      ///< each pass begins at the start again
    Yoyo,         ///< every second pass runs backwards
    Incremental,  ///< each pass begins where the last one ended
};
BOOST_DESCRIBE_ENUM(LoopType, Restart, Yoyo, Incremental)

enum class RotateMode : int {
    Fast,           ///< turns to these angles, the short way round
    FastBeyond360,  ///< turns to these angles, including full turns
    WorldAxisAdd,   ///< turns by these angles, about the world's axes
    LocalAxisAdd,   ///< turns by these angles, about the object's own axes
};
BOOST_DESCRIBE_ENUM(RotateMode, Fast, FastBeyond360, WorldAxisAdd, LocalAxisAdd)

enum class Axis : int { X, Y, Z };

/// Handle to a running tween or sequence. It may still be used after the tween has ended, and then does nothing.
///
/// A tween starts by itself in the next motion phase. It reads its start value at its first update, after any delay. By
/// default it uses Ease::OutQuad and scaled time. Completing a tween also kills it, so both OnComplete and OnKill run.
/// A tween continues while its target is inactive, and ends without actions when its target is destroyed.
class Tween {
public:
    Tween() = default;

    Tween& SetEase(Ease ease);
    Tween& SetEase(const Curve& curve);
    /// For a sequence, delays everything that it contains so far.
    Tween& SetDelay(float seconds);
    Tween& SetLoops(int count, LoopType type = LoopType::Restart);  ///< -1 is endless
    Tween& SetUnscaled(bool unscaled = true);                       ///< use real time
    /// Makes the given duration count as a speed, in units per second.
    Tween& SetSpeedBased();
    /// Starts at this value instead of the target's current one.
    Tween& From(float value);
    Tween& From(Vec3 value);
    Tween& From(Color value);
    /// Ties a sequence or a free value to an object or component. The tween then ends when the target is destroyed, and
    /// functions such as `KillTweens` find it by the target.
    Tween& SetTarget(const RefTarget& target);

    // There is one action of each kind; setting another one replaces it.
    Tween& OnStart(std::function<void()> action);
    Tween& OnUpdate(std::function<void()> action);
    Tween& OnComplete(std::function<void()> action);
    Tween& OnKill(std::function<void()> action);

    bool IsAlive() const;    ///< not ended yet: playing, waiting or paused
    bool IsPlaying() const;  ///< alive and not paused
    float Fraction() const;  ///< of the current pass, from 0 to 1
    explicit operator bool() const { return IsAlive(); }

    void Pause();
    void Resume();
    void Restart();   ///< starts again from the start value, including the delay
    void Kill();      ///< ends the tween where it is, without OnComplete
    void Complete();  ///< jumps to the end and runs OnComplete and OnKill; endless tweens end with the current pass

    friend bool operator==(const Tween&, const Tween&) = default;

protected:
    friend class TweenRunner;
    std::uint32_t slot = 0;
    std::uint32_t generation = 0;
};

/// Tweens, waits and actions on one time line, played as a single tween. A tween can be part of only one sequence. Set
/// its delay, loops and length before adding it.
class Sequence : public Tween {
public:
    static Sequence Start();

    Sequence& Append(Tween tween);                 ///< starts when everything added so far has ended
    Sequence& Join(Tween tween);                   ///< starts together with the item added just before
    Sequence& Insert(float seconds, Tween tween);  ///< starts this many seconds after the start of the sequence
    Sequence& Wait(float seconds);                 ///< adds a pause at the end
    Sequence& Call(std::function<void()> action);  ///< runs when everything added so far has ended
    Sequence& CallAt(float seconds, std::function<void()> action);
};

// --- placement: the target is the object, even if the function takes its rectangle

Tween TweenPosition(SceneObject& object, Vec3 to, float seconds);  ///< in the world
Tween TweenPosition(SceneObject& object, Axis axis, float to, float seconds);
Tween TweenLocalPosition(SceneObject& object, Vec3 to, float seconds);
Tween TweenLocalPosition(SceneObject& object, Axis axis, float to, float seconds);
Tween TweenAnchored(Rectangle& rectangle, Vec2 to, float seconds);
Tween TweenAnchored(Rectangle& rectangle, Axis axis, float to, float seconds);
Tween TweenSize(Rectangle& rectangle, Vec2 to, float seconds);
Tween TweenScale(SceneObject& object, Vec3 to, float seconds);
Tween TweenScale(SceneObject& object, float to, float seconds);  ///< all axes alike
Tween TweenScale(SceneObject& object, Axis axis, float to, float seconds);
Tween TweenAngles(SceneObject& object, Vec3 degrees, float seconds, RotateMode mode = RotateMode::Fast);
/// Moves the object along a smooth curve from its position through the points, at constant speed.
Tween TweenPath(SceneObject& object, std::span<const Vec3> points, float seconds);  ///< in the world

struct ShakeStyle {
    int vibrato = 10;       ///< swings per second
    float randomness = 90;  ///< how far a swing may deviate from the diagonal, in degrees
    bool fadeOut = true;
};
/// Shakes the object around its local position, and puts it back there in the end.
Tween TweenShake(SceneObject& object, Vec3 strength, float seconds, ShakeStyle style = {});

// --- looks: the target is the component

Tween TweenColor(Drawable& drawable, Color to, float seconds);
Tween TweenAlpha(Drawable& drawable, float to, float seconds);
Tween TweenAlpha(AlphaGroup& group, float to, float seconds);
Tween TweenFill(Image& image, float to, float seconds);
Tween TweenVolume(SoundSource& source, float to, float seconds);
/// Shows the text letter by letter. Markup is never cut apart.
Tween TweenText(Label& label, std::string text, float seconds);

// --- free values: the action gets each new value

Tween TweenValue(int from, int to, float seconds, std::function<void(int)> action);
Tween TweenValue(std::int64_t from, std::int64_t to, float seconds, std::function<void(std::int64_t)> action);
Tween TweenValue(float from, float to, float seconds, std::function<void(float)> action);

/// Up to four floats of a scene object or component that tweens can read and write. A constant like this one makes a
/// new kind of tween:
///     static constexpr TweenProperty fill{1, [](const RefTarget& t, float* v) {...},
///                                         [](RefTarget& t, const float* v) {...}};
struct TweenProperty {
    int count;
    void (*read)(const RefTarget& target, float* value);
    void (*write)(RefTarget& target, const float* value);
};
/// `property` must exist until the program ends.
Tween TweenTo(RefTarget& target, const TweenProperty& property, std::span<const float> to, float seconds);

// --- all tweens of one target, members of sequences included; a rectangle counts as its object

bool IsTweening(const RefTarget& target);  ///< playing or paused
bool IsTweening(const Rectangle& rectangle);
void KillTweens(const RefTarget& target);
void KillTweens(const Rectangle& rectangle);
void CompleteTweens(const RefTarget& target);  ///< except tweens that belong to a sequence

// --- all tweens that exist now

void PauseAllTweens();
void ResumeAllTweens();  ///< does not resume tweens that Tween::Pause has paused
void KillAllTweens();
int CountTweens();

/// Advances all tweens by these scaled and real seconds. The engine calls this in each frame.
void StepTweens(float seconds, float unscaledSeconds);
