/*
 * Turns lists of moves into tweens and inserts them into the sequence at their start times. The
 * functions differ only in the property that they animate. Moves are not checked against each
 * other, so the caller has to choose times that fit together.
 */
#include "ui/animations/timeline.h"

namespace {
template <class F>
void InsertAll(Timeline& line, Timeline::Moves moves, F tween) {
    // The move {0.35, 0.35, 60} runs from 0.35 s to 0.7 s and ends at 60. The list is read
    // completely during the call, as its values do not outlive the calling statement.
    for (const Move& move : moves) line.Insert(move.start, tween(move).SetEase(move.ease));
}
}  // namespace

void Timeline::Scale(SceneObject& object, Moves moves) {
    InsertAll(*this, moves, [&](const Move& move) { return TweenScale(object, move.to, move.seconds); });
}
void Timeline::Scale(SceneObject& object, Axis axis, Moves moves) {
    InsertAll(*this, moves, [&](const Move& move) { return TweenScale(object, axis, move.to, move.seconds); });
}
void Timeline::Squash(SceneObject& object, std::initializer_list<Pose> poses) {
    // A pose has no ease of its own, so the tween keeps its default.
    for (const Pose& pose : poses) Insert(pose.start, TweenScale(object, pose.scale, pose.seconds));
}
void Timeline::Turn(SceneObject& object, Moves moves) {
    InsertAll(*this, moves, [&](const Move& move) { return TweenAngles(object, {0, 0, move.to}, move.seconds); });
}
void Timeline::Rise(Rectangle& rectangle, Moves moves) {
    InsertAll(*this, moves, [&](const Move& move) { return TweenAnchored(rectangle, Axis::Y, move.to, move.seconds); });
}
void Timeline::Fade(Drawable& drawable, Moves moves) {
    InsertAll(*this, moves, [&](const Move& move) { return TweenAlpha(drawable, move.to, move.seconds); });
}
void Timeline::Fade(AlphaGroup& group, Moves moves) {
    InsertAll(*this, moves, [&](const Move& move) { return TweenAlpha(group, move.to, move.seconds); });
}
void Timeline::Tint(Drawable& drawable, float start, float seconds, Color to) {
    Insert(start, TweenColor(drawable, to, seconds));
}
