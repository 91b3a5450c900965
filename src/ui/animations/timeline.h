#pragma once

#include <initializer_list>

#include "engine/motion/tween.h"

constexpr int kForever = -1;  ///< pass this to `SetLoops` to repeat for ever

/// One change of a value: begins `start` seconds after the start of the timeline, and ends with the value `to`.
struct Move {
    float start, seconds, to;
    Ease ease = Ease::OutQuad;
};
/// Like `Move`, but for an object's scale, with a value for each axis.
struct Pose {
    float start, seconds;
    Vec3 scale;
};

/// A sequence of moves. Each function adds moves of one object. Moves with the same start time begin in the order in
/// which they were added.
class Timeline : public Sequence {
public:
    using Moves = std::initializer_list<Move>;

    Timeline() : Sequence(Sequence::Start()) {}

    void Scale(SceneObject& object, Moves moves);  ///< changes all axes
    void Scale(SceneObject& object, Axis axis, Moves moves);
    void Squash(SceneObject& object, std::initializer_list<Pose> poses);
    void Turn(SceneObject& object, Moves moves);   ///< `Move::to` is an angle
    void Rise(Rectangle& rectangle, Moves moves);  ///< `Move::to` is the y of the anchored position
    void Fade(Drawable& drawable, Moves moves);
    void Fade(AlphaGroup& group, Moves moves);
    void Tint(Drawable& drawable, float start, float seconds, Color to);
    void AtLeast(float seconds) { CallAt(seconds, nullptr); }  ///< makes the sequence last at least this long
};
