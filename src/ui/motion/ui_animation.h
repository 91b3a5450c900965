#pragma once

#include <array>
#include <boost/describe/enum.hpp>
#include <functional>
#include <memory>

#include "engine/base/event.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class AlphaGroup;
class Picture;

enum class UIAnimationEnum : int { Appear, Hide };
/// Where a panel comes from or goes to. With `PlayerSet`, the panel keeps its position.
enum class UIAnimationDirEnum : int { Center, Up, Down, Left, Right, PlayerSet };
enum class UIAnimationType : int { TweeningEase, AnimationCurve };
/// The parts of an animation, each of which changes one property. Each has its own on/off switch and settings.
enum class ChangeEnum : int { MaskAlpha, Scale, Rotation, Alpha };

struct AnimationData {
    float animationTime = 0.25f, startValue = 0, overValue = 1;
};

/// Shows and hides panels: they grow out of the middle or slide in, and fade, while a mask darkens what lies behind.
///
///     TransformExpansion::PlayUIAnimation(*background, UIAnimationEnum::Hide).OnComplete([this] { Hide(); });
///
/// Set actions and options after `PlayUIAnimation`, which resets most of them. The animation starts only in a later
/// `Step`, and also runs while the game is paused.
class UIAnimation : public Component {
public:
    Event<void()> Event_MaskDown, Event_Start, Event_Over;
    Event<void(float)> Event_Update;  ///< raised each frame with the progress, in [0, 0.99)

    /// Starts to show or hide the panel. If the duration is 0, hides the panel at once, even if `state` is `Appear`.
    UIAnimation& PlayAnimation(UIAnimationEnum state, float duration = 0.25f,
                               UIAnimationDirEnum direction = UIAnimationDirEnum::Center, bool mask = true);
    /// Hides the panel at once, without an animation.
    UIAnimation& Hide();
    /// Keeps the panel's object active after the hide animation. Call this in the `OnComplete` action.
    void StayActive() { currentState = UIAnimationEnum::Appear; }
    bool IsLeaving() const { return currentState == UIAnimationEnum::Hide && Object().IsActiveInTree(); }

    // Each of the next four functions keeps a single action: a new one replaces the old one.
    UIAnimation& OnStart(std::function<void()> action);
    UIAnimation& OnUpdate(std::function<void(float)> action);
    UIAnimation& OnComplete(std::function<void()> action);
    UIAnimation& SetMaskCallBack(std::function<void()> action);

    UIAnimation& SetDelay(float seconds);
    UIAnimation& SetEase(Ease ease);
    UIAnimation& SetCurve(Curve curve);
    void SetCurrencyTime(float seconds) { animationTime = seconds; }
    UIAnimation& SetAnimationAttribute(ChangeEnum part, float start, float end, float seconds);

    UIAnimation& SetMaskEnable(bool enable);
    UIAnimation& SetMaskSprite(std::shared_ptr<Picture> sprite);
    UIAnimation& SetMaskColor(Color color);
    UIAnimation& SetMaskAlphaIntervalValue(float start, float end);
    UIAnimation& SetMaskAnimationTime(float seconds);
    UIAnimation& SetScaleIntervalValue(float start, float end);
    UIAnimation& SetScaleAnimtionTime(float seconds);
    UIAnimation& SetRotationIntervalValue(float start, float end);  ///< degrees
    UIAnimation& SetRotationAnimtionTime(float seconds);
    UIAnimation& SetAlphaIntervalValue(float start, float end);
    UIAnimation& SetAlphaAnimtionTime(float seconds);

    bool HasMask() const { return hasMask; }
    void SetHasMask(bool mask);

    void Step(float seconds) override;

private:
    friend class TransformExpansion;
    void InitAnimation();
    void InitBeforePlay(UIAnimationEnum state, UIAnimationDirEnum direction, float duration, bool mask);
    void InitAppear();
    void Play();
    void PlaceAtStart();
    Tween PlayMainTweener();
    void FinishPlay(UIAnimationEnum state);
    void KillAllTweeners();
    Tween UItargetScaleAnimation();
    Tween PlayTweener();
    void UITargetRotationAnimation();
    void UIGroupAnimation();
    void UIMaskAnimation();
    void MaskDown(SceneObject& mask);
    void HideMaskObject();

    AnimationData& GetData(ChangeEnum part);
    UIAnimation& SetInterval(ChangeEnum part, float start, float end);
    UIAnimation& SetTime(ChangeEnum part, float seconds);
    /// Returns the settings that were made for the next animation, and marks them as used. Returns null if there are
    /// none.
    const AnimationData* TakeData(ChangeEnum part);
    bool& Switch(ChangeEnum part) { return animationSwtichDic[static_cast<std::size_t>(part)]; }

    Ref<SceneObject> maskObject;
    bool hasMask = false;
    float maskMaxAlpha = 0.86f;
    Color maskColor{0, 0, 0, 0};
    std::shared_ptr<Picture> maskSprite;

    UIAnimationType animationType = UIAnimationType::TweeningEase;
    Curve useCurve;
    Ease useEase = Ease::Linear;
    float animationTime = 0.25f, delayTime = 0, timer = 0;
    bool startPlayAnimation = false;  ///< true while an animation waits for its delay

    Tween currentTweener, currentScaleTweener, currentMaksTweener, groupTweener, currentMoveTweener,
        currentRotationTweener;
    UIAnimationEnum currentState = UIAnimationEnum::Appear;
    UIAnimationDirEnum derType = UIAnimationDirEnum::Center;

    // One element for each ChangeEnum.
    std::array<bool, 4> animationSwtichDic{true, true, false, true};
    std::array<bool, 4> animationDic{};  ///< true if there are settings for the next animation
    std::array<AnimationData, 4> animationList{{{}, {}, {0.25f, 0, 360}, {}}};

    BOOST_DESCRIBE_CLASS(UIAnimation, (Component), (), (), ())
};

/// Animates any object. Adds a `UIAnimation` to the object if it has none.
class TransformExpansion {
public:
    static UIAnimation& GetUIAnimation(SceneObject& target);
    static UIAnimation& PlayUIAnimation(SceneObject& target, UIAnimationEnum state,
                                        UIAnimationDirEnum direction = UIAnimationDirEnum::Center,
                                        float duration = 0.25f, bool mask = true);
    static UIAnimation& HideUIAnimation(SceneObject& target);

    // The functions below change an animation that was started elsewhere. Right after `PlayUIAnimation`, use the
    // functions of the returned `UIAnimation` instead.
    static UIAnimation& OnUIStart(SceneObject& target, std::function<void()> action);
    static UIAnimation& OnUIUpdate(SceneObject& target, std::function<void(float)> action);
    static UIAnimation& OnUIComplete(SceneObject& target, std::function<void()> action);
    static UIAnimation& SetMaskClickCallBack(SceneObject& target, std::function<void()> action);
    static UIAnimation& SetUIDelay(SceneObject& target, float seconds);
    static UIAnimation& SetUIEase(SceneObject& target, Ease ease);
    static UIAnimation& SetUIEase(SceneObject& target, Curve curve);
    static UIAnimation& SetAnimationAttribute(SceneObject& target, ChangeEnum part, float start, float end,
                                              float seconds);
    static UIAnimation& SetMaskEnable(SceneObject& target, bool enable);
    static UIAnimation& SetMaskSprite(SceneObject& target, std::shared_ptr<Picture> sprite);
    static UIAnimation& SetMaskColor(SceneObject& target, Color color);
    static UIAnimation& SetMaskAlphaIntervalValue(SceneObject& target, float start, float end);
    static UIAnimation& SetMaskAnimationTime(SceneObject& target, float seconds);
    static UIAnimation& SetScaleIntervalValue(SceneObject& target, float start, float end);
    static UIAnimation& SetScaleAnimtionTime(SceneObject& target, float seconds);
    static UIAnimation& SetRotationIntervalValue(SceneObject& target, float start, float end);
    static UIAnimation& SetRotationAnimtionTime(SceneObject& target, float seconds);
    static UIAnimation& SetAlphaIntervalValue(SceneObject& target, float start, float end);
    static UIAnimation& SetAlphaAnimtionTime(SceneObject& target, float seconds);
};
