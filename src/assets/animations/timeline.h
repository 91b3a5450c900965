#pragma once

#include <initializer_list>

#include "engine/motion/tween.h"

constexpr int kForever = -1;  ///< for `SetLoops`

/// One change of a value: when it begins, how long it takes and where it ends.
struct Move {
    float start, seconds, to;
    Ease ease = Ease::OutQuad;
};
/// One change of a shape, which is squashed or stretched.
struct Pose {
    float start, seconds;
    Vec3 scale;
};

/// A sequence that is written down as one table for each thing that moves. Where two moves begin together, the one that
/// was added first goes first.
class Timeline : public Sequence {
public:
    using Moves = std::initializer_list<Move>;

    Timeline() : Sequence(Sequence::Start()) {}

    void Scale(SceneObject& object, Moves moves);  ///< all axes alike
    void Scale(SceneObject& object, Axis axis, Moves moves);
    void Squash(SceneObject& object, std::initializer_list<Pose> poses);
    void Turn(SceneObject& object, Moves moves);   ///< to these angles
    void Rise(Rectangle& rectangle, Moves moves);  ///< to these anchored heights
    void Fade(Drawable& drawable, Moves moves);
    void Fade(AlphaGroup& group, Moves moves);
    void Tint(Drawable& drawable, float start, float seconds, Color to);
    void AtLeast(float seconds) { CallAt(seconds, nullptr); }  ///< it takes no less than this
};
