#pragma once

#include <functional>
#include <span>

#include "engine/motion/tween.h"

class ChapterItem;

/// Screens of chapters: the card that unlocks, the banner and the countdown at the start, the settlement at the end.
class ChapterMotions {
public:
    using Action = std::function<void()>;

    static void PlayUnlockChapterAnimation(ChapterItem& item, Action endCallback);
    /// The action runs only with a light.
    static void PlayChapterSceneTipAnimation(SceneObject& banner, SceneObject* light, Action callback);
    static void PlayChapterSceneTipAnimation2(SceneObject& node, Action callback);  ///< the node carries a label
    static void PlayChapterStartCountdown(Label& label, Action callback);

    static void PlayChapterOverBackGroundAnimation(SceneObject& node, Action callback);
    static void PlayerChapterOverTitleAnimation(Image& titleBackground, Label& title, std::span<Image* const> images,
                                                Action callback);
    static void PlayerChapterOverContinueButton(SceneObject& node, Action callback);
    static void PlayRechargeStrengthAnimation(SceneObject& icon, SceneObject& text, Label& description);

    static void PlayAnnouncementAnimation(SceneObject& node, Action callback, float time);
    static void PlayAnnouncementAnimationBack(SceneObject& node, Action callback);
};
