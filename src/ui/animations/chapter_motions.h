#pragma once

#include <functional>
#include <span>

#include "engine/motion/tween.h"

class ChapterItem;

/// Animations of the chapter screens: the card of an unlocked chapter, the banner and countdown at the start, and the
/// result at the end.
class ChapterMotions {
public:
    using Action = std::function<void()>;

    static void PlayUnlockChapterAnimation(ChapterItem& item, Action endCallback);
    /// Unfolds the banner and then flashes `light`. The callback runs only if `light` is given.
    static void PlayChapterSceneTipAnimation(SceneObject& banner, SceneObject* light, Action callback);
    static void PlayChapterSceneTipAnimation2(SceneObject& node, Action callback);  ///< the node must have a label
    static void PlayChapterStartCountdown(Label& label, Action callback);

    static void PlayChapterOverBackGroundAnimation(SceneObject& node, Action callback);
    static void PlayerChapterOverTitleAnimation(Image& titleBackground, Label& title, std::span<Image* const> images,
                                                Action callback);
    static void PlayerChapterOverContinueButton(SceneObject& node, Action callback);
    static void PlayRechargeStrengthAnimation(SceneObject& icon, SceneObject& text, Label& description);

    static void PlayAnnouncementAnimation(SceneObject& node, Action callback, float time);
    static void PlayAnnouncementAnimationBack(SceneObject& node, Action callback);
};
