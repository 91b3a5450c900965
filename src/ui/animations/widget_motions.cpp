/*
 * Starts general-purpose tweens on nodes, labels and rectangles. The functions treat a node that
 * is already moving in different ways: some leave it alone and give back an empty `Tween`, some
 * kill the old tweens and start afresh, and the rest simply add theirs. Check which kind a
 * function is before calling it repeatedly.
 */
#include "ui/animations/widget_motions.h"

#include <charconv>

#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "engine/ui/rectangle.h"
#include "ui/animations/timeline.h"

namespace {
constexpr Vec3 kNormal{1, 1, 1};

template <class Number, class Write>
Tween Count(Label& label, Number start, Number end, float time, std::function<void()> callBack, Write write) {
    const auto show = [target = Ref(&label), write](Number number) { target->SetText(write(number)); };
    // If the number does not change, the time is 0, so the label gets its text without counting.
    // The label is set as the target because the tween itself only knows the function `show`.
    return TweenValue(start, end, start == end ? 0 : time, show).SetTarget(label).OnComplete(std::move(callBack));
}
}  // namespace

Tween WidgetMotions::PlayShakeAnimation(SceneObject& node, float duration, float strength, int vibrato) {
    // An empty `Tween` means that the node was busy and no shake was started.
    if (IsTweening(node)) return {};
    return TweenShake(node, {strength, strength, strength}, duration, {.vibrato = vibrato, .randomness = 0});
}

Tween WidgetMotions::PlayBreathAnimation(SceneObject& node, float strength, float duration) {
    // Yoyo plays every second round backwards, so a full breath takes twice `duration`: with 1.1
    // and 0.5, the scale goes from 1 to 1.1 and back in one second.
    return TweenScale(node, strength, duration).From(kNormal).SetLoops(kForever, LoopType::Yoyo);
}

Tween WidgetMotions::PlayBreathAnimation(SceneObject& node, float start, float end, float duration) {
    KillTweens(node);
    node.SetLocalScale({start, start, start});
    return TweenScale(node, end, duration).SetLoops(kForever, LoopType::Yoyo);
}

Sequence WidgetMotions::PlayBreathAnimationWithEase(SceneObject& node, float strength, float duration) {
    Timeline line;
    // The way out uses the default `OutQuad` and the way back `InQuad`, so the node slows down
    // towards `strength` and gathers speed on its return.
    line.Scale(node, {{0, duration, strength}, {duration, duration, 1, Ease::InQuad}});
    line.SetLoops(kForever);
    return line;
}

Tween WidgetMotions::PlayTaskStarAnimation(SceneObject& node, float strength, float duration) {
    // The pulse starts from the current scale. Without this check, a call in the middle of a pulse
    // would put a second endless tween on the node.
    if (IsTweening(node)) return {};
    return TweenScale(node, strength, duration).SetLoops(kForever, LoopType::Yoyo);
}

Tween WidgetMotions::PlayFloatingAnimation(SceneObject& node, float startValue, float distance, float duration) {
    if (IsTweening(node)) return {};
    node.SetLocalY(startValue);
    return TweenLocalPosition(node, Axis::Y, startValue + distance, duration)
        .SetLoops(kForever, LoopType::Yoyo)
        .SetEase(Ease::InOutQuad);
}

Tween WidgetMotions::PlayDisappearAnimation(SceneObject& node, float duration, bool) {
    // The old tweens must go first, as an endless one would keep changing the scale. The node is
    // only shrunk to 0, not deactivated, and the unnamed argument has no effect.
    KillTweens(node);
    return TweenScale(node, 0, duration).SetEase(Ease::InBack);
}

Tween WidgetMotions::PlayRotateAnimation(SceneObject& node, Vec3 rotatevalue, float duration, int loop,
                                         RotateMode mode) {
    if (IsTweening(node)) return {};
    return TweenAngles(node, rotatevalue, duration, mode).SetLoops(loop).SetEase(Ease::Linear);
}

Tween WidgetMotions::PlayNumberAnimation(Label& label, int start, int end, float time, std::function<void()> callBack) {
    return Count(label, start, end, time, std::move(callBack), [](int number) { return TextOf(number); });
}

Tween WidgetMotions::PlayNumberAnimation(Label& label, float start, float end, float time,
                                         std::function<void()> callBack) {
    return Count(label, start, end, time, std::move(callBack),
                 [](float share) { return TextOf(share * 100, "#0.00") + "%"; });
}

int WidgetMotions::ShownNumber(const Label& label) {
    int number = 0;
    // Reads the digits at the start of the text: "12%" gives 12 and "1,200" gives 1. The result
    // stays 0 if the text is empty, begins with something else, such as a plus sign, or holds a
    // number too large for an int.
    std::from_chars(label.Text().data(), label.Text().data() + label.Text().size(), number);
    return number;
}

Tween WidgetMotions::PlayDialogueTextAnimation(Label& label, std::string content) {
    // The duration is fixed, so a long text appears faster than a short one.
    return TweenText(label, std::move(content), 5);
}

void WidgetMotions::PlayColorAnimation(SceneObject& node, Color color, float time, std::function<void()> callback) {
    Timeline line;
    for (Drawable* drawable : node.GetAllBelow<Drawable>(true)) line.Tint(*drawable, 0, time, color);
    line.OnComplete(std::move(callback));
}

void WidgetMotions::PlayBounceAnimation(Rectangle& rectangle, float startPosY, float movePosY) {
    KillTweens(rectangle);
    rectangle.SetAnchoredY(startPosY);
    rectangle.Object().SetLocalScale(kNormal);
    Timeline line;
    // `movePosY` is a position, not a distance. The rectangle is back at `startPosY` after 0.3 s,
    // which is when the squash begins.
    line.Rise(rectangle, {{0, 0.15f, movePosY}, {0.15f, 0.15f, startPosY}});
    line.Squash(rectangle.Object(), {{0.3f, 0.1f, {1.1f, 0.8f, 1}}, {0.35f, 0.1f, kNormal}});
}

void WidgetMotions::PlayMainUIButtonAnim(SceneObject& node, std::function<void()> callback, RotateMode mode,
                                         float strength) {
    // The callback is not called in this case.
    if (IsTweening(node)) return;
    Timeline line;
    // The node rests for 5 s, grows until 5.4 s, swings twice until 5.8 s and is back at scale 1
    // at 6.1 s, when the callback runs. There is no loop.
    line.Scale(node, {{5, 0.4f, strength}, {5.8f, 0.3f, 1}});
    for (const float swing : {5.4f, 5.6f}) {
        line.Insert(swing, TweenAngles(node, {0, 0, -15}, 0.1f, mode));
        line.Insert(swing + 0.1f, TweenAngles(node, {}, 0.1f));
    }
    line.OnComplete(std::move(callback));
}
