#pragma once

#include <string_view>

#include "engine/motion/tween.h"

class NoviceWelfareItem;
class ParticleEmitter;

/// What keeps panels alive: badges hop, lights turn, icons call for attention. Nearly all of them go on until the
/// target's tweens are killed.
class IdleMotions {
public:
    static Sequence PlayCanReceiveTipAnimation(Rectangle& badge);
    static Sequence PlayRewardActivityTipAnimation(Rectangle& badge);  ///< hops higher
    /// Floats up and down, in a window and on the board.
    static Sequence PlayWeekCardItemAnimation(Rectangle& card);
    static Sequence PlayWeekCardItemAnimation(SceneObject& node, float delay);
    /// The two icons show the sand above and below.
    static Sequence PlayHourglassAnimation(SceneObject& icon1, SceneObject& icon2);
    static Sequence PlayNoviceWelfareCanReceiveAnimation(NoviceWelfareItem& item);
    static void PlayRefreshIconAnimation(SceneObject& node);
    static void PlayAPIconAnimation(SceneObject& node);
    /// An offer appears once, and a light runs over it.
    static void PlaySpecialShowItemAniamtion(SceneObject& item, Rectangle& streamer, float delay);

    /// Lights turn behind a reward, which stands in front of its window's effect. What a window lacks is null.
    struct Rays {
        SceneObject *light1 = nullptr, *light2 = nullptr, *light3 = nullptr;
        SceneObject* item = nullptr;
        ParticleEmitter* particle = nullptr;
        SceneObject* topping = nullptr;  ///< stands in front of all, with everything below it
    };
    static void PlayRayRotationAnimation(const Rays& rays, std::string_view uiName);
};
