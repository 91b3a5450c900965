#pragma once

#include <functional>
#include <string>

#include "engine/motion/tween.h"

/// Animations for any widget or board object. Endless ones run until the object's tweens are killed.
class WidgetMotions {
public:
    /// Returns an empty tween if the object is already moving.
    static Tween PlayShakeAnimation(SceneObject& node, float duration, float strength, int vibrato);
    /// Grows and shrinks endlessly.
    static Tween PlayBreathAnimation(SceneObject& node, float strength, float duration);
    static Tween PlayBreathAnimation(SceneObject& node, float start, float end, float duration);
    static Sequence PlayBreathAnimationWithEase(SceneObject& node, float strength, float duration);
    /// Grows and shrinks endlessly. Returns an empty tween if the object is already moving.
    static Tween PlayTaskStarAnimation(SceneObject& node, float strength, float duration);
    /// Moves the object endlessly up and down, beginning at the local height `startValue`. Returns an empty tween if
    /// the object is already moving.
    static Tween PlayFloatingAnimation(SceneObject& node, float startValue, float distance, float duration);
    /// Shrinks the object to nothing, even if it is already moving.
    static Tween PlayDisappearAnimation(SceneObject& node, float duration, bool forcePlay = false);
    /// Returns an empty tween if the object is already moving.
    static Tween PlayRotateAnimation(SceneObject& node, Vec3 rotatevalue, float duration, int loop, RotateMode mode);

    /// Counts from one number to the other.
    static Tween PlayNumberAnimation(Label& label, int start, int end, float time,
                                     std::function<void()> callBack = nullptr);
    /// Counts from one number to the other, in percent: 0.5 is shown as 50.00%.
    static Tween PlayNumberAnimation(Label& label, float start, float end, float time,
                                     std::function<void()> callBack = nullptr);
    static int ShownNumber(const Label& label);  ///< returns 0 if the label shows no number
    static Tween PlayDialogueTextAnimation(Label& label, std::string content);

    /// Colours the node and everything below it.
    static void PlayColorAnimation(SceneObject& node, Color color, float time,
                                   std::function<void()> callback = nullptr);
    /// Moves from `startPosY` to `movePosY` and back, with a soft landing.
    static void PlayBounceAnimation(Rectangle& rectangle, float startPosY, float movePosY);
    /// After five seconds, enlarges and shakes the object once, to attract the player's attention.
    static void PlayMainUIButtonAnim(SceneObject& node, std::function<void()> callback, RotateMode mode,
                                     float strength);
    static void PlayFireWorkAnimation() {}
};
