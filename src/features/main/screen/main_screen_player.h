#pragma once

#include "engine/scene/component.h"
#include "engine/scene/task.h"

class AvatarComponent;
class Button;
class GemBar;
class GoldBar;
class Image;
class Label;
class ProgressBar;
class ScoreAndExpBar;
class StoneBar;

/// The top edge of the main screen, with the player's avatar, name, VIP level and currencies.
class MainScreenPlayer {
public:
    /// Updates the avatar, the experience, and the buttons that depend on the level.
    void RefreshUserLevel();
    void RefreshAvatar();
    void RefreshVipLevel();
    void PlayVipButtonAnim();
    /// Shows a red dot on the VIP button if the VIP shop can be refreshed for free, or if `tip` is 1.
    void Event_RefreshTimeChange(int tip);
    void RefreshStock();  ///< gold, stone and gems

    Ref<AvatarComponent> avatarComponent;
    Ref<Label> nameText;
    Ref<ScoreAndExpBar> expBar;
    Ref<ProgressBar> expProgress;
    Ref<Button> vipButton;
    Ref<Image> vipButtonImage, vipButtonImageMenCeng;
    Ref<SceneObject> vipRedDot, vIPPatical, vipAnimTrans;
    Ref<GoldBar> goldBar;
    Ref<StoneBar> stoneBar;
    Ref<GemBar> gemBar;

protected:
    void BindPlayer();
    void FollowAvatar();
    void RefreshPlayer();
    /// Call this each frame, because no event is raised when experience changes within a level.
    void FollowExperience();

private:
    void RefreshName();
    void RefreshExperience();

    int shownExp = 0;
    TaskHandle vipBreathing;

    BOOST_DESCRIBE_CLASS(MainScreenPlayer, (),
                         (avatarComponent, nameText, expBar, expProgress, vipButton, vipButtonImage,
                          vipButtonImageMenCeng, vipRedDot, vIPPatical, vipAnimTrans, goldBar, stoneBar, gemBar),
                         (), ())
};
