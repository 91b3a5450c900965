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

/// How a looping tween repeats.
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
/// A tween starts by itself in this frame or the next. It reads its start value after any delay. By default it uses
/// scaled time and Ease::OutQuad, but sequences, TweenShake and TweenText use Ease::Linear. Completing a tween also
/// kills it, so both OnComplete and OnKill run. A tween continues while its target is inactive. If the target is
/// destroyed, the tween ends without OnComplete or OnKill.
class Tween {
public:
    Tween() = default;

    Tween& SetEase(Ease ease);
    Tween& SetEase(const Curve& curve);
    /// On a sequence, delays the items added so far.
    Tween& SetDelay(float seconds);
    Tween& SetLoops(int count, LoopType type = LoopType::Restart);  ///< -1 is endless
    Tween& SetUnscaled(bool unscaled = true);                       ///< use real time
    /// Treats the tween's duration as a speed, in units per second.
    Tween& SetSpeedBased();
    /// Starts at this value instead of the target's current one.
    Tween& From(float value);
    Tween& From(Vec3 value);
    Tween& From(Color value);
    /// Ends the tween when `target` is destroyed, and lets `KillTweens` find it. Only for sequences and TweenValue.
    Tween& SetTarget(const RefTarget& target);

    // Setting an action replaces the previous one of the same kind.
    Tween& OnStart(std::function<void()> action);
    Tween& OnUpdate(std::function<void()> action);
    Tween& OnComplete(std::function<void()> action);
    Tween& OnKill(std::function<void()> action);

    bool IsAlive() const;    ///< not ended yet: playing, waiting or paused
    bool IsPlaying() const;  ///< alive and not paused
    float Fraction() const;  ///< progress of the current pass, from 0 to 1
    explicit operator bool() const { return IsAlive(); }

    void Pause();
    void Resume();
    void Restart();  ///< starts again from the start value, including the delay
    void Kill();     ///< ends the tween at its current value, without OnComplete
    /// Jumps to the end and runs OnComplete and OnKill. An endless tween jumps to the end of its current pass, an
    /// endless yoyo back to its start value.
    void Complete();

    friend bool operator==(const Tween&, const Tween&) = default;

protected:
    friend class TweenRunner;
    std::uint32_t slot = 0;
    std::uint32_t generation = 0;
};

/// Tweens, waits and actions on one time line, played as a single tween. A tween can be part of only one sequence.
/// SetDelay, SetLoops and SetSpeedBased must be called on a tween before it is added. Pause, Restart and Complete do
/// nothing on a tween that is part of a sequence.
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

// --- placement

Tween TweenPosition(SceneObject& object, Vec3 to, float seconds);  ///< in the world
Tween TweenPosition(SceneObject& object, Axis axis, float to, float seconds);
Tween TweenLocalPosition(SceneObject& object, Vec3 to, float seconds);
Tween TweenLocalPosition(SceneObject& object, Axis axis, float to, float seconds);
Tween TweenAnchored(Rectangle& rectangle, Vec2 to, float seconds);
Tween TweenAnchored(Rectangle& rectangle, Axis axis, float to, float seconds);
Tween TweenSize(Rectangle& rectangle, Vec2 to, float seconds);
Tween TweenScale(SceneObject& object, Vec3 to, float seconds);
Tween TweenScale(SceneObject& object, float to, float seconds);  ///< the same on all axes
Tween TweenScale(SceneObject& object, Axis axis, float to, float seconds);
Tween TweenAngles(SceneObject& object, Vec3 degrees, float seconds, RotateMode mode = RotateMode::Fast);
/// Moves the object from its current position along a smooth curve through the points.
Tween TweenPath(SceneObject& object, std::span<const Vec3> points, float seconds);  ///< in the world

struct ShakeStyle {
    int vibrato = 10;       ///< swings per second
    float randomness = 90;  ///< how far a swing may deviate from the diagonal, in degrees
    bool fadeOut = true;
};
/// Shakes the object around its local position, and puts it back there at the end.
Tween TweenShake(SceneObject& object, Vec3 strength, float seconds, ShakeStyle style = {});

// --- looks: to end these tweens, pass the component to KillTweens, not its object

Tween TweenColor(Drawable& drawable, Color to, float seconds);
Tween TweenAlpha(Drawable& drawable, float to, float seconds);
Tween TweenAlpha(AlphaGroup& group, float to, float seconds);
Tween TweenFill(Image& image, float to, float seconds);
Tween TweenVolume(SoundSource& source, float to, float seconds);
/// Shows the text letter by letter.
Tween TweenText(Label& label, std::string text, float seconds);

// --- values without a target: `action` receives each new value

Tween TweenValue(int from, int to, float seconds, std::function<void(int)> action);
Tween TweenValue(std::int64_t from, std::int64_t to, float seconds, std::function<void(std::int64_t)> action);
Tween TweenValue(float from, float to, float seconds, std::function<void(float)> action);

/// How TweenTo reads and writes a value of up to four floats, such as a colour. For example:
///     static constexpr TweenProperty fill{1, [](const RefTarget& t, float* v) {...},
///                                         [](RefTarget& t, const float* v) {...}};
struct TweenProperty {
    int count;
    void (*read)(const RefTarget& target, float* value);
    void (*write)(RefTarget& target, const float* value);
};
/// `property` must exist until the program ends.
Tween TweenTo(RefTarget& target, const TweenProperty& property, std::span<const float> to, float seconds);

// --- all tweens of one target, including those in sequences

bool IsTweening(const RefTarget& target);  ///< playing or paused
bool IsTweening(const Rectangle& rectangle);
void KillTweens(const RefTarget& target);
void KillTweens(const Rectangle& rectangle);
/// Does not complete tweens in sequences. For a rectangle, pass its object.
void CompleteTweens(const RefTarget& target);

// --- all tweens that exist now; KillAllTweens spares those that `MakeLasting` protects

void PauseAllTweens();
void ResumeAllTweens();  ///< does not resume tweens that Tween::Pause has paused
void KillAllTweens();
int CountTweens();

/// Advances all tweens. The engine calls this in each frame.
void StepTweens(float seconds, float unscaledSeconds);
