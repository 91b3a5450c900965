/*
 * Builds the tweens and sequences for banners, toasts, turning objects and rolling numbers. The
 * builders hand back what they made, and completion callbacks are attached to the last step. A
 * third-level tip takes a detour through its pooled UI object, which is shown only if the pool
 * supplies one.
 */
#include "assets/anim_mgr.h"

#include <charconv>

#include "assets/third_level_tip_ui.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "ui/common_object_mgr.h"

Sequence AnimMgr::SecondLevelTipAnimation(Label& label, std::function<void()> callBack) {
    Sequence sequence = Sequence::Start();
    sequence.Append(TweenAlpha(label, 1, 0.5f).From(0.0f).SetEase(Ease::OutCubic)).Wait(2);
    sequence.Append(TweenAlpha(label, 0, 0.5f)).OnComplete(std::move(callBack));
    return sequence;
}

void AnimMgr::PlayThirdLevelTip(std::string_view text) {
    if (ThirdLevelTipUI* tip = CommonObjectMgr::ThirdLevelTip()) tip->Show(text);
}

Sequence AnimMgr::ThirdLevelTipAnimation(AlphaGroup& group, std::function<void()> callback) {
    SceneObject& toast = group.Object();
    Sequence sequence = Sequence::Start();
    sequence.Append(TweenScale(toast, Vec3(1.2f, 0.8f, 1), 0.2f).From(Vec3(0, 1, 1)));
    // Joined to the scaling, so both take the same first 0.2 seconds. With the settling, the wait
    // and the fade, the toast lasts 0.2 + 0.1 + 1.1 + 0.4 = 1.8 seconds.
    sequence.Join(TweenAlpha(group, 1, 0.2f).From(0.5f));
    sequence.Append(TweenScale(toast, Vec3(1.1f, 1.1f, 1), 0.1f)).Wait(1.1f);
    sequence.Append(TweenAlpha(group, 0, 0.4f)).OnComplete(std::move(callback));
    return sequence;
}

Tween AnimMgr::PlayRotateAnimation(SceneObject& object, Vec3 rotatevalue, float duration, int loop, RotateMode mode) {
    // A second rotation is not stacked on a running one; the caller then gets an empty tween.
    if (IsTweening(object)) return {};
    return TweenAngles(object, rotatevalue, duration, mode).SetLoops(loop).SetEase(Ease::Linear);
}

Tween AnimMgr::PlayNumberAnimation(Label& label, int start, int end, float time, std::function<void()> callBack) {
    const auto show = [target = Ref(&label)](int number) { target->SetText(TextOf(number)); };
    return TweenValue(start, end, time, show).SetTarget(label).OnComplete(std::move(callBack));
}

int AnimMgr::ShownNumber(const Label& label) {
    int number = 0;
    // Parsing stops at the first character that is no digit, so "12/30" gives 12. On failure or
    // overflow `number` keeps its 0.
    std::from_chars(label.Text().data(), label.Text().data() + label.Text().size(), number);
    return number;
}

void AnimMgr::RecycleAllFightingTipList() {}
