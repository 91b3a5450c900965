#pragma once

#include <string_view>

#include "engine/motion/tween.h"

class ParticleEmitter;

/// Animations that draw attention to parts of a window. Most of them repeat until the target's tweens are killed.
class IdleMotions {
public:
    static Sequence PlayCanReceiveTipAnimation(Rectangle& badge);
    static Sequence PlayRewardActivityTipAnimation(Rectangle& badge);  ///< hops higher
    /// Makes a card float up and down; the first version is for windows, the second one for the board.
    static Sequence PlayWeekCardItemAnimation(Rectangle& card);
    static Sequence PlayWeekCardItemAnimation(SceneObject& node, float delay);
    /// Turns an hourglass endlessly. `icon1` and `icon2` are its pictures with the sand at the top and at the bottom.
    static Sequence PlayHourglassAnimation(SceneObject& icon1, SceneObject& icon2);
    static void PlayRefreshIconAnimation(SceneObject& node);
    static void PlayAPIconAnimation(SceneObject& node);
    /// Lets `item` pop up, then moves the light `streamer` across it.
    static void PlaySpecialShowItemAniamtion(SceneObject& item, Rectangle& streamer, float delay);

    /// A reward with turning lights behind it. Parts that a window does not have are null.
    struct Rays {
        SceneObject *light1 = nullptr, *light2 = nullptr, *light3 = nullptr;
        SceneObject* item = nullptr;
        ParticleEmitter* particle = nullptr;
        SceneObject* topping = nullptr;  ///< drawn in front of the lights, like `item`
    };
    static void PlayRayRotationAnimation(const Rays& rays, std::string_view uiName);
};
