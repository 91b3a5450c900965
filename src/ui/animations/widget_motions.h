#pragma once

#include <functional>
#include <string>

#include "engine/motion/tween.h"

/// Animations for any widget or board object. Endless ones run until the object's tweens are killed.
class WidgetMotions {
public:
    /// Does nothing and returns an empty tween if the object is already being animated.
    static Tween PlayShakeAnimation(SceneObject& node, float duration, float strength, int vibrato);
    /// Makes the object grow and shrink endlessly.
    static Tween PlayBreathAnimation(SceneObject& node, float strength, float duration);
    static Tween PlayBreathAnimation(SceneObject& node, float start, float end, float duration);
    static Sequence PlayBreathAnimationWithEase(SceneObject& node, float strength, float duration);
    /// Makes the object grow and shrink endlessly. Does nothing and returns an empty tween if it is already being
    /// animated.
    static Tween PlayTaskStarAnimation(SceneObject& node, float strength, float duration);
    /// Moves the object endlessly up and down, starting at the local y `startValue`. Does nothing and returns an empty
    /// tween if the object is already being animated.
    static Tween PlayFloatingAnimation(SceneObject& node, float startValue, float distance, float duration);
    /// Shrinks the object to nothing. Ends its other tweens first.
    static Tween PlayDisappearAnimation(SceneObject& node, float duration, bool forcePlay = false);
    /// Does nothing and returns an empty tween if the object is already being animated.
    static Tween PlayRotateAnimation(SceneObject& node, Vec3 rotatevalue, float duration, int loop, RotateMode mode);

    /// Lets the label count from `start` to `end`.
    static Tween PlayNumberAnimation(Label& label, int start, int end, float time,
                                     std::function<void()> callBack = nullptr);
    /// Lets the label count from `start` to `end`, in percent: 0.5 is shown as 50.00%.
    static Tween PlayNumberAnimation(Label& label, float start, float end, float time,
                                     std::function<void()> callBack = nullptr);
    static int ShownNumber(const Label& label);  ///< returns 0 if the label shows no number
    static Tween PlayDialogueTextAnimation(Label& label, std::string content);

    /// Changes the colour of the node and its descendants.
    static void PlayColorAnimation(SceneObject& node, Color color, float time,
                                   std::function<void()> callback = nullptr);
    /// Moves the rectangle from `startPosY` to `movePosY` and back, then squashes it for a moment.
    static void PlayBounceAnimation(Rectangle& rectangle, float startPosY, float movePosY);
    /// After five seconds, enlarges and shakes the object once, to attract the player's attention.
    static void PlayMainUIButtonAnim(SceneObject& node, std::function<void()> callback, RotateMode mode,
                                     float strength);
    static void PlayFireWorkAnimation() {}
};
