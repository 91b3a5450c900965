#pragma once

#include <functional>
#include <string>

#include "engine/motion/tween.h"

/// Movements for any widget or board object. Those that give none when the object is moving already leave it alone; the
/// endless ones run until the object's tweens are killed.
class WidgetMotions {
public:
    static Tween PlayShakeAnimation(SceneObject& node, float duration, float strength, int vibrato);  ///< or none
    /// Grows and shrinks for ever.
    static Tween PlayBreathAnimation(SceneObject& node, float strength, float duration);
    static Tween PlayBreathAnimation(SceneObject& node, float start, float end, float duration);
    static Sequence PlayBreathAnimationWithEase(SceneObject& node, float strength, float duration);
    static Tween PlayTaskStarAnimation(SceneObject& node, float strength, float duration);  ///< the same, or none
    /// Up and down for ever, from a local height; or none.
    static Tween PlayFloatingAnimation(SceneObject& node, float startValue, float distance, float duration);
    /// Shrinks to nothing, whatever else it was doing.
    static Tween PlayDisappearAnimation(SceneObject& node, float duration, bool forcePlay = false);
    static Tween PlayRotateAnimation(SceneObject& node, Vec3 rotatevalue, float duration, int loop,
                                     RotateMode mode);  ///< or none

    /// Counts from one number to the other.
    static Tween PlayNumberAnimation(Label& label, int start, int end, float time,
                                     std::function<void()> callBack = nullptr);
    /// Counts in percent: 0.5 shows as 50.00%.
    static Tween PlayNumberAnimation(Label& label, float start, float end, float time,
                                     std::function<void()> callBack = nullptr);
    static int ShownNumber(const Label& label);  ///< 0 when it shows something else
    static Tween PlayDialogueTextAnimation(Label& label, std::string content);

    /// Colours everything on and below the node.
    static void PlayColorAnimation(SceneObject& node, Color color, float time,
                                   std::function<void()> callback = nullptr);
    /// Up to a height and back to where it stands, with a soft landing.
    static void PlayBounceAnimation(Rectangle& rectangle, float startPosY, float movePosY);
    /// Calls for attention after a while.
    static void PlayMainUIButtonAnim(SceneObject& node, std::function<void()> callback, RotateMode mode,
                                     float strength);
    static void PlayFireWorkAnimation() {}
};
