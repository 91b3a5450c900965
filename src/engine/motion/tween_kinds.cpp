// Implements the functions of `tween.h` that start tweens. Most of them only name the getter and the setter of the
// value to change.

#include <algorithm>
#include <cmath>
#include <cstring>
#include <utility>

#include "engine/audio/sound_source.h"
#include "engine/draw/drawable.h"
#include "engine/motion/smooth_path.h"
#include "engine/motion/tween_runner.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"

namespace {

// Casts a target to the type that owns the getter and setter. Nothing is checked at run time, so
// the target must really be a T. For a Rectangle the target is the scene object, which must have a
// rectangle. The const_cast lets Read and Write share this function.
template <class T>
T& As(const RefTarget& target) {
    if constexpr (std::is_same_v<T, Rectangle>) {
        return *static_cast<const SceneObject&>(target).GetRectangle();
    } else {
        return const_cast<T&>(static_cast<const T&>(target));
    }
}

template <auto get, auto set>
struct Values;
// Takes the owner T and the value type V from the two member pointers. The getter must be const
// and return V by value, and the setter must take V by value. Other signatures do not match and
// fail to compile.
template <class T, class V, V (T::*get)() const, void (T::*set)(V)>
struct Values<get, set> {
    // V must consist of floats only, without gaps, because it is copied as raw memory. A Vec3
    // gives 12 / 4 = 3.
    static constexpr int kCount = sizeof(V) / sizeof(float);

    static void Read(const RefTarget& target, float* value) {
        const V now = (As<T>(target).*get)();
        std::memcpy(value, &now, sizeof(V));
    }
    static void Write(RefTarget& target, const float* value) {
        V now;
        std::memcpy(static_cast<void*>(&now), value, sizeof(V));
        (As<T>(target).*set)(now);
    }
    template <int axis>
    static void ReadAxis(const RefTarget& target, float* value) {
        float all[kCount];
        Read(target, all);
        *value = all[axis];
    }
    template <int axis>
    static void WriteAxis(RefTarget& target, const float* value) {
        float all[kCount];
        // The other axes are read afresh at each write, so they keep what something else has set
        // in the meantime. This lets one tween move X while another moves Y.
        Read(target, all);
        all[axis] = *value;
        Write(target, all);
    }
};

// These templates have static storage, so their addresses stay valid until the program ends, as
// TweenTo demands.
template <auto get, auto set>
constexpr TweenProperty whole{Values<get, set>::kCount, &Values<get, set>::Read, &Values<get, set>::Write};
template <auto get, auto set, int axis>
constexpr TweenProperty single{1, &Values<get, set>::template ReadAxis<axis>,
                               &Values<get, set>::template WriteAxis<axis>};
// Indexed by Axis. A Vec2 has no third float, so its last entry is min(2, 1) = 1. That keeps
// ReadAxis and WriteAxis inside their arrays, and Axis::Z then means Y.
template <auto get, auto set>
constexpr const TweenProperty* axes[] = {&single<get, set, 0>, &single<get, set, 1>,
                                         &single<get, set, std::min(2, Values<get, set>::kCount - 1)>};

// The getter, not Target, decides which type As casts to. That is why the rectangle functions
// below can pass a scene object together with Rectangle methods. The local array may go once
// TweenTo returns, as TweenTo copies the floats.
template <auto get, auto set, class Target, class V>
Tween Move(Target& target, V to, float seconds) {
    float value[4] = {};
    std::memcpy(value, &to, sizeof(V));
    return TweenTo(target, whole<get, set>, {value, Values<get, set>::kCount}, seconds);
}
template <auto get, auto set, class Target>
Tween MoveAxis(Target& target, Axis axis, float to, float seconds) {
    return TweenTo(target, *axes<get, set>[static_cast<int>(axis)], { &to, 1 }, seconds);
}

// Starts a tween that has no property and no target. Its node carries a `follow` function instead,
// which turns the fraction into a number and passes it to `action`.
template <class Number>
Tween Follow(Number from, Number to, float seconds, std::function<void(Number)> action) {
    TweenRunner& runner = TweenRunner::Get();
    TweenNode& node = runner.New(seconds);
    // speed-based tweens compute their duration from this distance
    node.to[0] = static_cast<float>(static_cast<double>(to) - static_cast<double>(from));
    runner.Details(node).follow = [from, to, action = std::move(action)](float fraction) {
        // The end value is passed on exactly, without the rounding of the computation below.
        if (fraction == 1) return action(to);
        // Subtracting as double avoids integer overflow when the two ends lie far apart.
        const double way = (static_cast<double>(to) - static_cast<double>(from)) * fraction;
        if constexpr (std::is_integral_v<Number>) {
            // Rounds to the nearest whole number, halves away from zero: from 10 to 0, a fraction
            // of 0.25 gives -2.5, then -3, so the action receives 7.
            action(from + static_cast<Number>(std::llround(way)));
        } else {
            action(static_cast<Number>(from + way));
        }
    };
    return TweenRunner::HandleOf(node);
}

}  // namespace

Tween TweenTo(RefTarget& target, const TweenProperty& property, std::span<const float> to, float seconds) {
    TweenRunner& runner = TweenRunner::Get();
    TweenNode& node = runner.New(seconds);
    // Only the address is kept, whereas the end values are copied, at most the four that a node
    // can hold.
    node.property = &property;
    std::copy_n(to.begin(), std::min<std::size_t>(to.size(), 4), node.to);
    runner.Link(node, RefId(&target));
    return TweenRunner::HandleOf(node);
}

// --- placement

Tween TweenPosition(SceneObject& object, Vec3 to, float seconds) {
    return Move<&SceneObject::Position, &SceneObject::SetPosition>(object, to, seconds);
}
Tween TweenPosition(SceneObject& object, Axis axis, float to, float seconds) {
    return MoveAxis<&SceneObject::Position, &SceneObject::SetPosition>(object, axis, to, seconds);
}
Tween TweenLocalPosition(SceneObject& object, Vec3 to, float seconds) {
    return Move<&SceneObject::LocalPosition, &SceneObject::SetLocalPosition>(object, to, seconds);
}
Tween TweenLocalPosition(SceneObject& object, Axis axis, float to, float seconds) {
    return MoveAxis<&SceneObject::LocalPosition, &SceneObject::SetLocalPosition>(object, axis, to, seconds);
}
Tween TweenAnchored(Rectangle& rectangle, Vec2 to, float seconds) {
    // The scene object becomes the target, which is how KillTweens and IsTweening find this tween
    // when given a rectangle.
    return Move<&Rectangle::AnchoredPosition, &Rectangle::SetAnchoredPosition>(rectangle.Object(), to, seconds);
}
Tween TweenAnchored(Rectangle& rectangle, Axis axis, float to, float seconds) {
    return MoveAxis<&Rectangle::AnchoredPosition, &Rectangle::SetAnchoredPosition>(rectangle.Object(), axis, to,
                                                                                   seconds);
}
Tween TweenSize(Rectangle& rectangle, Vec2 to, float seconds) {
    return Move<&Rectangle::Size, &Rectangle::SetSize>(rectangle.Object(), to, seconds);
}
Tween TweenScale(SceneObject& object, Vec3 to, float seconds) {
    return Move<&SceneObject::LocalScale, &SceneObject::SetLocalScale>(object, to, seconds);
}
Tween TweenScale(SceneObject& object, float to, float seconds) {
    return TweenScale(object, Vec3{to, to, to}, seconds);
}
Tween TweenScale(SceneObject& object, Axis axis, float to, float seconds) {
    return MoveAxis<&SceneObject::LocalScale, &SceneObject::SetLocalScale>(object, axis, to, seconds);
}

// Starts an ordinary tween of the angles, then gives it a `prepare` step that adjusts `from` or
// `to` for the mode. These steps compute with `node.from`, so they need the start value to be
// known.
Tween TweenAngles(SceneObject& object, Vec3 degrees, float seconds, RotateMode mode) {
    const Tween tween = Move<&SceneObject::LocalAngles, &SceneObject::SetLocalAngles>(object, degrees, seconds);
    using Prepare = void (*)(TweenNode&);
    static constexpr Prepare shortWay = [](TweenNode& node) {
        // Moves the start by full turns until it is at most 180 degrees from the end, on each axis
        // separately. From 350 to 10, the remainder of -340 is 20, so the tween runs from -10 to
        // 10. Changing the start and not the end makes it finish on exactly the angles asked for.
        for (int i = 0; i < 3; ++i) node.from[i] = node.to[i] - std::remainder(node.to[i] - node.from[i], 360.0f);
    };
    static constexpr Prepare addLocal = [](TweenNode& node) {
        // The angles given are an amount to turn by: starting at 30, a value of 90 ends at 120.
        for (int i = 0; i < 3; ++i) node.to[i] += node.from[i];
    };
    static constexpr Prepare addWorld = [](TweenNode& node) {
        const SceneObject* parent = As<SceneObject>(*node.target.Target()).Parent();
        // A negative determinant means that the parent mirrors its children, which reverses the
        // sense of a turn about Z.
        if (parent && parent->Placement().Determinant() < 0) node.to[2] = -node.to[2];
        addLocal(node);
    };
    // The order must match RotateMode. FastBeyond360 has no step, so 0 to 720 remains two full
    // turns.
    static constexpr Prepare byMode[] = {shortWay, nullptr, addWorld, addLocal};
    TweenRunner& runner = TweenRunner::Get();
    runner.Details(*runner.Find(tween)).prepare = byMode[static_cast<int>(mode)];
    return tween;
}

namespace {

// Attaches a function that receives the fraction and may change the value in place. The result of
// Find is not checked, so the tween must be one that was just started.
Tween Bend(const Tween& tween, std::function<void(float, float*)> bend) {
    TweenRunner& runner = TweenRunner::Get();
    runner.Details(*runner.Find(tween)).bend = std::move(bend);
    return tween;
}

/// Returns a function for `Bend` that moves the value along a smooth curve, from its start value through the points.
std::function<void(float, float*)> Along(std::span<const Vec3> points) {
    // The path holds its own copy of the points, so the caller's span need not outlive this call.
    return [path = SmoothPath(points)](float fraction, float* value) mutable {
        // The first call must find the start value in `value`. The curve is then fixed, and later
        // calls reuse it.
        if (!path.HasStart()) path.SetStart({value[0], value[1], value[2]});
        const Vec3 place = path.At(fraction);
        std::memcpy(value, &place, sizeof(place));
    };
}

/// Returns a pseudo-random number in [0, 1), always the same for the same arguments.
float Random(std::uint32_t seed, int swing) {
    std::uint32_t x = seed * 0x9E3779B9u + static_cast<std::uint32_t>(swing) * 0x85EBCA6Bu;
    x = (x ^ x >> 15) * 0x2C1B3C6Du;
    x = (x ^ x >> 12) * 0x297A2D39u;
    // Keeps the upper 24 bits, which a float holds exactly. The largest result is 16777215 /
    // 16777216, so it never rounds up to 1.
    return static_cast<float>((x ^ x >> 15) >> 8) / static_cast<float>(1 << 24);
}

}  // namespace

Tween TweenPath(SceneObject& object, std::span<const Vec3> points, float seconds) {
    // The end value is only a filler, since Along overwrites all three floats.
    return Bend(TweenPosition(object, Vec3(), seconds), Along(points));
}

Tween TweenShake(SceneObject& object, Vec3 strength, float seconds, ShakeStyle style) {
    static std::uint32_t shakes = 0;
    // At least 2, because the first and last offsets are zero and a single swing would not move at
    // all. 10 per second for 0.5 seconds gives 5.
    const int swings = std::max(2, static_cast<int>(static_cast<float>(style.vibrato) * seconds));
    // Gives the offset at the turning point between two swings. It depends only on the seed and
    // the number, so neighbouring frames agree on it without any stored state. Each shake takes a
    // new seed and so moves differently.
    const auto offset = [=, seed = ++shakes](int swing) -> Vec3 {
        if (swing <= 0 || swing >= swings) return {};
        const float side = swing % 2 ? 1 : -1;
        // The direction lies within `randomness` degrees of the diagonal: 90 allows -45 to 135.
        const float turn = 45 + style.randomness * (2 * Random(seed, swing) - 1);
        // Odd and even swings go to opposite sides. With 5 swings and fading, number 1 has a power
        // of 0.8 and number 4 has -0.2.
        const float power = side * (style.fadeOut ? 1 - static_cast<float>(swing) / static_cast<float>(swings) : 1);
        return {strength.x * power * std::cos(turn * kDegreesToRadians),
                strength.y * power * std::sin(turn * kDegreesToRadians), strength.z * power};
    };
    Tween tween = Bend(TweenLocalPosition(object, Vec3(), seconds), [=](float fraction, float* value) {
        const float place = Clamp01(fraction) * static_cast<float>(swings);
        // With 5 swings, a fraction of 0.5 gives 2.5: halfway from offset 2 to offset 3. A
        // fraction of 1 gives swing 5, where both offsets are zero, so the shake ends at rest.
        const int swing = static_cast<int>(place);
        const Vec3 now =
            Lerp(offset(swing), offset(swing + 1), EaseAt(Ease::InOutSine, place - static_cast<float>(swing)));
        value[0] += now.x, value[1] += now.y, value[2] += now.z;
    });
    // Each swing is already eased by itself. The default ease on top would crowd the swings
    // together at the beginning.
    return tween.SetEase(Ease::Linear);
}

// --- looks

Tween TweenColor(Drawable& drawable, Color to, float seconds) {
    // The drawable itself is the target here, not its scene object, so KillTweens on the object
    // does not find this tween.
    return Move<&Drawable::GetColor, &Drawable::SetColor>(drawable, to, seconds);
}
Tween TweenAlpha(Drawable& drawable, float to, float seconds) {
    return Move<&Drawable::Alpha, &Drawable::SetAlpha>(drawable, to, seconds);
}
Tween TweenAlpha(AlphaGroup& group, float to, float seconds) {
    return Move<&AlphaGroup::Alpha, &AlphaGroup::SetAlpha>(group, to, seconds);
}
Tween TweenFill(Image& image, float to, float seconds) {
    return Move<&Image::FillAmount, &Image::SetFillAmount>(image, to, seconds);
}
Tween TweenVolume(SoundSource& source, float to, float seconds) {
    return Move<&SoundSource::Volume, &SoundSource::SetVolume>(source, to, seconds);
}

Tween TweenText(Label& label, std::string text, float seconds) {
    const auto type = [label = Ref<Label>(&label), text = std::move(text), isSet = false](float fraction) mutable {
        // The text is set by the first call, not when the tween is created, so until then the
        // label keeps its old text. It has to come before CharacterCount, which must count the new
        // text.
        if (!std::exchange(isSet, true)) label->SetText(text);
        const float count = static_cast<float>(label->CharacterCount());
        // Rounds down, so a letter appears only when its share of the time is complete: of 20
        // letters, 5 show at 0.25.
        label->SetVisibleCount(fraction >= 1 ? -1 : static_cast<int>(count * fraction));
    };
    // Follow sets no target, so the label is linked here. This ties the tween to the label's life
    // and lets KillTweens find it.
    return Follow<float>(0, 1, seconds, type).SetEase(Ease::Linear).SetTarget(label);
}

// --- values without a target

Tween TweenValue(int from, int to, float seconds, std::function<void(int)> action) {
    return Follow(from, to, seconds, std::move(action));
}
Tween TweenValue(std::int64_t from, std::int64_t to, float seconds, std::function<void(std::int64_t)> action) {
    // Follow computes in double, so steps between very large numbers may be rounded. The last
    // value is still exact.
    return Follow(from, to, seconds, std::move(action));
}
Tween TweenValue(float from, float to, float seconds, std::function<void(float)> action) {
    return Follow(from, to, seconds, std::move(action));
}
