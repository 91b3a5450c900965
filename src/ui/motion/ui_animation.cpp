/*
 * Shows and hides panels by running several tweens side by side, with an optional mask behind the
 * panel. `PlayAnimation` only resets the state and arms a delay; `Step` counts the delay down and
 * then calls `Play`, which starts the tweens. One of them is the main motion, and its end leads to
 * `FinishPlay`. Options wait in `animationList`, marked in `animationDic`, until the tween for
 * that part takes them, so they must be set between `PlayAnimation` and the `Step` that starts the
 * motion. The functions of `TransformExpansion` find or add the component and pass the call on.
 */
#include "ui/motion/ui_animation.h"

#include <algorithm>

#include "assets/sound/sound_mgr.h"
#include "engine/base/debug.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/glance.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "ui/widgets/event_trigger_listener.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<UIAnimation>;

namespace {
// `UIMaskAnimation` reads only red, green and blue from the mask color. The alpha comes from the
// settings of `MaskAlpha` or from `maskMaxAlpha`.
constexpr Color kMaskColor{25 / 255.0f, 32 / 255.0f, 43 / 255.0f, 0};
// `SetDelay` raises shorter delays to this value. At 60 frames per second, one frame of about
// 0.017 s is already enough to pass it.
constexpr float kLeastDelay = 0.01f;

/// Returns the direction as a vector; zero for `Center` and `PlayerSet`.
Vec2 WayOf(UIAnimationDirEnum direction) {
    switch (direction) {
        case UIAnimationDirEnum::Up:
            return {0, 1};
        case UIAnimationDirEnum::Down:
            return {0, -1};
        case UIAnimationDirEnum::Left:
            return {-1, 0};
        case UIAnimationDirEnum::Right:
            return {1, 0};
        default:
            return {};
    }
}

// Creates an inactive, transparent image beside the panel, stretched over their common parent. It
// takes the panel's sibling index so that it lies behind the panel but in front of the siblings
// before it. The panel must have a parent, which `SetHasMask` checks.
SceneObject& MakeMask(SceneObject& target) {
    SceneObject& mask = SceneObject::Create("Mask", target.Parent());
    mask.SetActive(false);
    mask.SetLayer(target.Layer());
    auto& rectangle = mask.GetOrAdd<Rectangle>();
    rectangle.SetAnchors({0, 0}, {1, 1});
    rectangle.SetInsets({});
    mask.Add<Image>().SetColor({0, 0, 0, 0});
    mask.SetSiblingIndex(target.SiblingIndex());
    return mask;
}
}  // namespace

// Every other function of this class goes through here. Even setting one option on a plain object
// therefore adds the component and, if the object has a parent, creates a mask object.
UIAnimation& TransformExpansion::GetUIAnimation(SceneObject& target) {
    if (auto* animation = target.Get<UIAnimation>()) return *animation;
    auto& animation = target.Add<UIAnimation>();
    animation.InitAnimation();
    return animation;
}

UIAnimation& TransformExpansion::PlayUIAnimation(SceneObject& target, UIAnimationEnum state,
                                                 UIAnimationDirEnum direction, float duration, bool mask) {
    // `PlayAnimation` takes the duration before the direction, the other way round from this
    // function.
    return GetUIAnimation(target).PlayAnimation(state, duration, direction, mask);
}

UIAnimation& TransformExpansion::HideUIAnimation(SceneObject& target) {
    return GetUIAnimation(target).Hide();
}

UIAnimation& TransformExpansion::OnUIStart(SceneObject& target, std::function<void()> action) {
    return GetUIAnimation(target).OnStart(std::move(action));
}

UIAnimation& TransformExpansion::OnUIUpdate(SceneObject& target, std::function<void(float)> action) {
    return GetUIAnimation(target).OnUpdate(std::move(action));
}

UIAnimation& TransformExpansion::OnUIComplete(SceneObject& target, std::function<void()> action) {
    return GetUIAnimation(target).OnComplete(std::move(action));
}

UIAnimation& TransformExpansion::SetMaskClickCallBack(SceneObject& target, std::function<void()> action) {
    return GetUIAnimation(target).SetMaskCallBack(std::move(action));
}

UIAnimation& TransformExpansion::SetUIDelay(SceneObject& target, float seconds) {
    return GetUIAnimation(target).SetDelay(seconds);
}

UIAnimation& TransformExpansion::SetUIEase(SceneObject& target, Ease ease) {
    return GetUIAnimation(target).SetEase(ease);
}

UIAnimation& TransformExpansion::SetUIEase(SceneObject& target, Curve curve) {
    return GetUIAnimation(target).SetCurve(std::move(curve));
}

UIAnimation& TransformExpansion::SetAnimationAttribute(SceneObject& target, ChangeEnum part, float start, float end,
                                                       float seconds) {
    return GetUIAnimation(target).SetAnimationAttribute(part, start, end, seconds);
}

UIAnimation& TransformExpansion::SetMaskEnable(SceneObject& target, bool enable) {
    return GetUIAnimation(target).SetMaskEnable(enable);
}

UIAnimation& TransformExpansion::SetMaskSprite(SceneObject& target, std::shared_ptr<Picture> sprite) {
    return GetUIAnimation(target).SetMaskSprite(std::move(sprite));
}

UIAnimation& TransformExpansion::SetMaskColor(SceneObject& target, Color color) {
    return GetUIAnimation(target).SetMaskColor(color);
}

UIAnimation& TransformExpansion::SetMaskAlphaIntervalValue(SceneObject& target, float start, float end) {
    return GetUIAnimation(target).SetMaskAlphaIntervalValue(start, end);
}

UIAnimation& TransformExpansion::SetMaskAnimationTime(SceneObject& target, float seconds) {
    return GetUIAnimation(target).SetMaskAnimationTime(seconds);
}

UIAnimation& TransformExpansion::SetScaleIntervalValue(SceneObject& target, float start, float end) {
    return GetUIAnimation(target).SetScaleIntervalValue(start, end);
}

UIAnimation& TransformExpansion::SetScaleAnimtionTime(SceneObject& target, float seconds) {
    return GetUIAnimation(target).SetScaleAnimtionTime(seconds);
}

UIAnimation& TransformExpansion::SetRotationIntervalValue(SceneObject& target, float start, float end) {
    return GetUIAnimation(target).SetRotationIntervalValue(start, end);
}

UIAnimation& TransformExpansion::SetRotationAnimtionTime(SceneObject& target, float seconds) {
    return GetUIAnimation(target).SetRotationAnimtionTime(seconds);
}

UIAnimation& TransformExpansion::SetAlphaIntervalValue(SceneObject& target, float start, float end) {
    return GetUIAnimation(target).SetAlphaIntervalValue(start, end);
}

UIAnimation& TransformExpansion::SetAlphaAnimtionTime(SceneObject& target, float seconds) {
    return GetUIAnimation(target).SetAlphaAnimtionTime(seconds);
}

// --- settings

void UIAnimation::InitAnimation() {
    SetHasMask(true);
}

void UIAnimation::SetHasMask(bool mask) {
    hasMask = mask;
    // The mask object is made once and then reused. Without a parent there is no place for it, so
    // creation is put off until a later call with `true`. Passing `false` only clears the flag;
    // hiding a visible mask is left to `HideMaskObject`.
    if (!hasMask || maskObject || !Object().Parent()) return;
    maskObject = &MakeMask(Object());
    EventTriggerListener::Get(*maskObject).onDown = {this, &UIAnimation::MaskDown};
}

void UIAnimation::MaskDown(SceneObject&) {
    Event_MaskDown();
}

// Merely calling this marks the part as having settings for the next animation, so use it only to
// write them. `TakeData` is the reading side.
AnimationData& UIAnimation::GetData(ChangeEnum part) {
    animationDic[static_cast<std::size_t>(part)] = true;
    return animationList[static_cast<std::size_t>(part)];
}

const AnimationData* UIAnimation::TakeData(ChangeEnum part) {
    const auto number = static_cast<std::size_t>(part);
    // Only the mark is cleared. The values stay in `animationList`, so the returned pointer
    // remains usable, and a later `SetTime` starts from the values used last.
    return std::exchange(animationDic[number], false) ? &animationList[number] : nullptr;
}

/// Sets the first and the last value of one part of the animation, and switches this part on. But if `SetMaskEnable`
/// has switched the mask off, it stays off.
UIAnimation& UIAnimation::SetInterval(ChangeEnum part, float start, float end) {
    if (part == ChangeEnum::MaskAlpha) {
        SetHasMask(true);
    } else {
        Switch(part) = true;
    }
    // The time of the part is left alone, and it does not follow the duration given to
    // `PlayAnimation`. With a duration of 1 s and only a new scale interval, the scaling takes the
    // stored time, which is 0.25 s at first.
    AnimationData& data = GetData(part);
    data.startValue = start, data.overValue = end;
    return *this;
}

UIAnimation& UIAnimation::SetTime(ChangeEnum part, float seconds) {
    const AnimationData& data = GetData(part);
    // Writes the stored values back unchanged, just to switch the part on. With the initial
    // settings, a rotation time of 0.5 alone gives a turn from 0 to 360 degrees in half a second.
    SetInterval(part, data.startValue, data.overValue);
    GetData(part).animationTime = seconds;
    return *this;
}

UIAnimation& UIAnimation::SetAnimationAttribute(ChangeEnum part, float start, float end, float seconds) {
    // Unlike `SetInterval`, this also switches `MaskAlpha` back on after `SetMaskEnable(false)`.
    // It does not touch `hasMask`, which `UIMaskAnimation` requires as well.
    Switch(part) = true;
    // The order follows the fields of `AnimationData`, where the time comes first.
    GetData(part) = {seconds, start, end};
    return *this;
}

UIAnimation& UIAnimation::SetMaskAlphaIntervalValue(float start, float end) {
    return SetInterval(ChangeEnum::MaskAlpha, start, end);
}
UIAnimation& UIAnimation::SetMaskAnimationTime(float seconds) {
    return SetTime(ChangeEnum::MaskAlpha, seconds);
}
UIAnimation& UIAnimation::SetScaleIntervalValue(float start, float end) {
    return SetInterval(ChangeEnum::Scale, start, end);
}
UIAnimation& UIAnimation::SetScaleAnimtionTime(float seconds) {
    return SetTime(ChangeEnum::Scale, seconds);
}
UIAnimation& UIAnimation::SetRotationIntervalValue(float start, float end) {
    return SetInterval(ChangeEnum::Rotation, start, end);
}
UIAnimation& UIAnimation::SetRotationAnimtionTime(float seconds) {
    return SetTime(ChangeEnum::Rotation, seconds);
}
UIAnimation& UIAnimation::SetAlphaIntervalValue(float start, float end) {
    return SetInterval(ChangeEnum::Alpha, start, end);
}
UIAnimation& UIAnimation::SetAlphaAnimtionTime(float seconds) {
    return SetTime(ChangeEnum::Alpha, seconds);
}

UIAnimation& UIAnimation::SetMaskEnable(bool enable) {
    // This switch outlasts the current animation: `PlayAnimation` does not set it again, so a mask
    // disabled here stays off for later animations too.
    Switch(ChangeEnum::MaskAlpha) = enable;
    SetHasMask(enable);
    if (!enable) HideMaskObject();
    return *this;
}

UIAnimation& UIAnimation::SetMaskSprite(std::shared_ptr<Picture> sprite) {
    SetHasMask(true);
    maskSprite = std::move(sprite);
    return *this;
}

// `InitAppear` resets the color, so set it after `PlayAnimation`. The picture from `SetMaskSprite`
// is kept from one animation to the next.
UIAnimation& UIAnimation::SetMaskColor(Color color) {
    SetHasMask(true);
    maskColor = color;
    return *this;
}

UIAnimation& UIAnimation::SetMaskCallBack(std::function<void()> action) {
    SetHasMask(true);
    Event_MaskDown.Set(std::move(action));
    return *this;
}

UIAnimation& UIAnimation::OnStart(std::function<void()> action) {
    Event_Start.Set(std::move(action));
    return *this;
}
UIAnimation& UIAnimation::OnUpdate(std::function<void(float)> action) {
    Event_Update.Set(std::move(action));
    return *this;
}
UIAnimation& UIAnimation::OnComplete(std::function<void()> action) {
    Event_Over.Set(std::move(action));
    return *this;
}

UIAnimation& UIAnimation::SetDelay(float seconds) {
    // Starts the wait again from zero if an animation is already pending. It does not start an
    // animation by itself.
    timer = 0;
    delayTime = std::max(seconds, kLeastDelay);
    return *this;
}

// The later call of `SetEase` and `SetCurve` wins. An appearing panel gets the curve of `UIMgr` in
// `InitAppear`, so an ease for it must be set after `PlayAnimation`. A hide animation resets
// neither and uses whatever was chosen last.
UIAnimation& UIAnimation::SetEase(Ease ease) {
    animationType = UIAnimationType::TweeningEase;
    useEase = ease;
    return *this;
}

UIAnimation& UIAnimation::SetCurve(Curve curve) {
    animationType = UIAnimationType::AnimationCurve;
    useCurve = std::move(curve);
    return *this;
}

// --- start

UIAnimation& UIAnimation::PlayAnimation(UIAnimationEnum state, float duration, UIAnimationDirEnum direction,
                                        bool mask) {
    if (duration == 0) {
        Object().SetActive(false);
    } else {
        InitBeforePlay(state, direction, duration, mask);
    }
    // The mask stays hidden during the delay. `UIMaskAnimation` switches it on again when the
    // motion begins.
    HideMaskObject();
    return *this;
}

UIAnimation& UIAnimation::Hide() {
    // Makes a following `PlayAnimation` with `Hide` return early in `InitBeforePlay`, since the
    // panel already counts as hidden.
    currentState = UIAnimationEnum::Hide;
    Object().SetActive(false);
    HideMaskObject();
    return *this;
}

void UIAnimation::HideMaskObject() {
    if (maskObject) maskObject->SetActive(false);
}

void UIAnimation::InitBeforePlay(UIAnimationEnum state, UIAnimationDirEnum direction, float duration, bool mask) {
    SetHasMask(mask);
    // Later steps use the `AlphaGroup` without a null check, so it has to exist from here on.
    Object().GetOrAdd<AlphaGroup>();
    animationTime = duration;
    if (direction != UIAnimationDirEnum::Center) Object().SetLocalScale({1, 1, 1});
    derType = direction;
    // A repeated hide must not restart the closing motion, so its delay, tweens and actions are
    // left as they are.
    if (state == UIAnimationEnum::Hide && currentState == UIAnimationEnum::Hide) return;

    currentState = state;
    startPlayAnimation = true;
    if (state == UIAnimationEnum::Hide) Glance::Went(Object());
    // Let touches pass through a closing panel, or a double tap would press its button again.
    Object().Get<AlphaGroup>()->SetBlocksTouches(state == UIAnimationEnum::Appear);
    SetDelay(0);
    if (state == UIAnimationEnum::Appear) {
        InitAppear();
    } else {
        // `UIMaskAnimation` then only hides the mask, so by default it vanishes at once when a
        // panel closes. A mask option set after `PlayAnimation` turns the flag on again and lets
        // the mask fade.
        hasMask = false;
    }
    // An old main motion that ended during the new delay would raise `Event_Over`, and so run the
    // action meant for the new animation.
    KillAllTweeners();
    // Actions must therefore be set after `PlayAnimation`. `Event_MaskDown` is not cleared and
    // stays in force for later animations.
    Event_Start.Clear(), Event_Over.Clear(), Event_Update.Clear();
}

void UIAnimation::InitAppear() {
    // If the panel was already open, ignore taps until the player can have seen its new contents.
    Glance::Changed(Object());
    // Without a `UIMgr`, the ease or curve chosen earlier stays in use.
    if (const UIMgr* manager = UIMgr::Instance()) SetCurve(manager->useCurve);
    Object().SetActive(true);
    Object().SetLocalScale({0.1f, 0.1f, 0.1f});
    // The panel is active while it waits for its delay, but must not be seen yet. `Play` and the
    // tweens set the real starting values.
    Object().Get<AlphaGroup>()->SetAlpha(0);
    maskColor = kMaskColor;
    // Counts as a setting for the next animation, so the mask fades in over its own stored time. A
    // call made after `PlayAnimation` replaces these values.
    SetMaskAlphaIntervalValue(0, maskMaxAlpha);
}

// `currentTweener` is a copy of `currentScaleTweener` or `currentMoveTweener`, whichever is the
// main motion. The other tweens run beside it and have to be stopped separately.
void UIAnimation::KillAllTweeners() {
    for (Tween* tween : {&currentTweener, &currentScaleTweener, &currentMaksTweener, &groupTweener, &currentMoveTweener,
                         &currentRotationTweener}) {
        tween->Kill();
    }
}

// --- the motion

void UIAnimation::Step(float) {
    if (startPlayAnimation) {
        timer += FrameClock::UnscaledSeconds();
        if (timer >= delayTime) {
            // Cleared before `Play`, so that a request for another animation made from within it
            // would not be overwritten.
            startPlayAnimation = false;
            Play();
            timer = 0;
        }
    }
    if (currentTweener && Event_Update.HasHandlers()) {
        // The progress is that of the main motion alone. The value 1 is not reported; use
        // `OnComplete` to react to the end.
        if (const float progress = currentTweener.Fraction(); progress < 0.99f) Event_Update(progress);
    }
}

void UIAnimation::Play() {
    // The copy tells `FinishPlay` which animation has ended, since `currentState` may have changed
    // by then.
    const UIAnimationEnum state = currentState;
    if (state == UIAnimationEnum::Hide) {
        SoundMgr::PlayUIClose();
    } else {
        SoundMgr::PlayUIOpen();
    }
    KillAllTweeners();
    if (state == UIAnimationEnum::Appear) PlaceAtStart();

    currentTweener = PlayMainTweener();
    // The curve or ease shapes only the main motion. Rotation, fading, the mask and a scaling that
    // accompanies a slide do not get it. A curve without keys falls back to `useEase`.
    if (animationType == UIAnimationType::AnimationCurve && !useCurve.keys.empty()) {
        currentTweener.SetEase(useCurve);
    } else {
        currentTweener.SetEase(useEase);
    }
    const Ref<UIAnimation> self = this;
    currentTweener.OnStart([self] { self->Event_Start(); }).OnComplete([self, state] { self->FinishPlay(state); });

    // Rotation is used up by one animation and must be requested again for the next, while the
    // switches for alpha and mask stay on.
    if (std::exchange(Switch(ChangeEnum::Rotation), false)) UITargetRotationAnimation();
    if (Switch(ChangeEnum::Alpha)) UIGroupAnimation();
    if (Switch(ChangeEnum::MaskAlpha)) UIMaskAnimation();
}

/// Moves the panel to its starting position, which is outside the screen if the panel slides in. The distance need not
/// be exact, so the window's size in pixels is used instead of layout units.
void UIAnimation::PlaceAtStart() {
    // An earlier rotation may have left the panel turned.
    Object().SetLocalAngles({});
    if (derType == UIAnimationDirEnum::PlayerSet) return;
    const Vec2 way = WayOf(derType), window = GameWindow::Size();
    // An axis without a direction gets 0, the same position at which `PlayTweener` ends when a
    // panel appears.
    const auto away = [](float way, float length) { return way == 0 ? 0 : way * length + 100; };
    Object().GetOrAdd<Rectangle>().SetAnchoredPosition({away(way.x, window.x), away(way.y, window.y)});
}

/// Starts and returns the main motion: scaling the panel, or sliding it if it has a direction. `OnComplete` runs when
/// this motion ends, even if other parts of the animation take longer.
Tween UIAnimation::PlayMainTweener() {
    // `Center` and `PlayerSet` both have a zero vector, so for them scaling is the main motion.
    if (WayOf(derType) == Vec2()) return UItargetScaleAnimation();
    // The switch is on at first and is cleared here. The first slide therefore scales as well,
    // later ones only after a scale option has been set again.
    if (std::exchange(Switch(ChangeEnum::Scale), false)) UItargetScaleAnimation();
    return PlayTweener();
}

/// Runs the `OnComplete` action. Then brings the panel into its final state, unless the action has started another
/// animation or called `StayActive`.
void UIAnimation::FinishPlay(UIAnimationEnum state) {
    // Runs first, while a closing panel is still active, so that the action can still call
    // `StayActive`.
    Event_Over();
    // `currentState` alone would miss a new animation of the same kind, such as a second `Appear`
    // started by the action; the flag reveals it.
    if (startPlayAnimation || currentState != state) return;
    if (state == UIAnimationEnum::Hide) return Object().SetActive(false);
    // An appearing panel is set to full size and opacity here, whatever end values were given for
    // scale and alpha.
    Object().SetLocalScale({1, 1, 1});
    Object().Get<AlphaGroup>()->SetAlpha(1);
}

Tween UIAnimation::UItargetScaleAnimation() {
    const bool appears = currentState == UIAnimationEnum::Appear;
    const AnimationData* data = TakeData(ChangeEnum::Scale);
    // Without settings, a panel grows from 0.4 to 1 over the duration of the animation.
    const AnimationData values = data ? *data : AnimationData{animationTime, appears ? 0.4f : 0, appears ? 1.0f : 0};
    float to = values.overValue;
    if (appears) {
        Object().SetActive(true);
        Object().SetLocalScale(Vec3(1, 1, 1) * values.startValue);
    } else {
        // A closing panel shrinks from its current scale, and `overValue` is not used. By default
        // `startValue` is 0 and the target is 0.2; a `startValue` of exactly 1 keeps the panel at
        // full size, so that it can leave by fading alone.
        to = values.startValue == 1 ? 1 : 0.2f;
    }
    return currentScaleTweener = TweenScale(Object(), to, values.animationTime).SetUnscaled();
}

Tween UIAnimation::PlayTweener() {
    Object().SetLocalScale({1, 1, 1});
    const Vec2 way = WayOf(derType), window = GameWindow::Size();
    const Axis axis = way.x != 0 ? Axis::X : Axis::Y;
    // Closing to the left in a window 1920 pixels wide moves the panel to x = -2020. An appearing
    // panel goes from the place set by `PlaceAtStart` to 0. The slide takes `animationTime`,
    // regardless of the times set for single parts.
    const float away = axis == Axis::X ? way.x * (window.x + 100) : way.y * (window.y + 100);
    const float to = currentState == UIAnimationEnum::Appear ? 0 : away;
    return currentMoveTweener = TweenAnchored(Object().GetOrAdd<Rectangle>(), axis, to, animationTime).SetUnscaled();
}

void UIAnimation::UITargetRotationAnimation() {
    const AnimationData* data = TakeData(ChangeEnum::Rotation);
    if (!data) return;
    if (currentState == UIAnimationEnum::Appear) {
        Object().SetActive(true);
        Object().SetLocalAngles({0, 0, data->startValue});
    } else {
        Debug::LogFormat("{0} + {1}", data->startValue, data->overValue);
    }
    // `startValue` matters only for an appearing panel; a closing one turns from its current
    // angle.
    currentRotationTweener = TweenAngles(Object(), {0, 0, data->overValue}, data->animationTime).SetUnscaled();
}

void UIAnimation::UIGroupAnimation() {
    auto& group = *Object().Get<AlphaGroup>();
    const bool appears = currentState == UIAnimationEnum::Appear;
    const AnimationData* data = TakeData(ChangeEnum::Alpha);
    const AnimationData values = data ? *data : AnimationData{animationTime, 0, appears ? 1.0f : 0};
    if (appears) group.SetAlpha(values.startValue);
    // A closing panel fades in 0.15 s from its current alpha, whatever time was set. With the
    // usual duration of 0.25 s it is thus invisible before it has finished shrinking.
    groupTweener = TweenAlpha(group, values.overValue, appears ? values.animationTime : 0.15f).SetUnscaled();
}

void UIAnimation::UIMaskAnimation() {
    const bool appears = currentState == UIAnimationEnum::Appear;
    // Taken before the check for a mask, so that unused settings do not carry over into the next
    // animation.
    const AnimationData* data = TakeData(ChangeEnum::MaskAlpha);
    const float seconds = data ? data->animationTime : animationTime;
    const float alpha = data ? data->overValue : appears ? maskMaxAlpha : 0;
    if (!hasMask || !maskObject) return HideMaskObject();
    maskObject->SetActive(true);
    auto& image = *maskObject->Get<Image>();
    image.SetPicture(maskSprite);
    // The tween starts from the color the image has now; `startValue` is not used for the mask.
    currentMaksTweener = TweenColor(image, {maskColor.r, maskColor.g, maskColor.b, alpha}, seconds).SetUnscaled();
    // Waits for the end of the fade, so that no invisible mask stays active over the parent.
    if (!appears) currentMaksTweener.OnComplete([mask = maskObject] { mask->SetActive(false); });
}
