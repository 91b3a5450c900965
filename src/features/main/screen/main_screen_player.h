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

/// The top edge of the main screen: who the player is, his VIP level, and what he has.
class MainScreenPlayer {
public:
    /// The avatar, and the doors that the level opens.
    void RefreshUserLevel();
    void RefreshAvatar();
    void RefreshVipLevel();
    void PlayVipButtonAnim();
    /// The VIP button hints at a free refresh of its shop; a tip of 1 forces the hint.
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
    /// Each frame, because experience within a level has no event.
    void FollowExperience();

private:
    void CelebrateLevel();
    void RefreshName();
    void RefreshExperience();

    int shownExp = 0;
    TaskHandle vipBreathing;

    BOOST_DESCRIBE_CLASS(MainScreenPlayer, (),
                         (avatarComponent, nameText, expBar, expProgress, vipButton, vipButtonImage,
                          vipButtonImageMenCeng, vipRedDot, vIPPatical, vipAnimTrans, goldBar, stoneBar, gemBar),
                         (), ())
};
