#pragma once

#include "engine/scene/component.h"

class ClipPlayer;
class Image;
class Label;

/// The red dots and counts on the buttons of the main screen. Each refresh reads the current state from the models. The
/// badge around a count is the parent of its label.
class MainScreenBadges {
public:
    void RefreshExtendRedPoint();
    void RefreshMailUnReadText() { RefreshExtendRedPoint(); }
    void EventMailRedCountChange();
    void EventMailDataRefresh();
    void RefreshMonsterCanMergeCount();
    void RefreshCheckableRewardCount();
    /// Marks `activityEntranceButton` if the island has a reward to claim, or if the island's stamina is full.
    void RefreshActivityEntranceCount();
    void RefreshHandbookButton();
    void RefreshShopButton();
    void RefreshLeagueButton();
    void PlunderRedDotRefresh();
    /// Shows a dot on the button for chapters if all creatures sleep but the player still has energy. The dot appears
    /// only once in each run of the game, and the next call hides it.
    void RefreshChapterButton();
    void Response_TaskInitializeOver();

    Ref<Label> mailUnReadCountText, monsterCanMergeCountText, checkableRewardCountText, activityEntranceCountText,
        handbookText;
    Ref<SceneObject> extendRedPoint, shopRedPoint, leagueRedPoint, plunderRedDot, chapterRedDot, handbookIconAnim;
    Ref<Image> activityBigRedDot, activitySmallRedDot, handbookIcon, shopIcon;
    Ref<ClipPlayer> activityAnimator;

protected:
    void BindBadges();
    void FollowMail();
    void RefreshBadges();
    /// Refreshes the badges that change without an event, for example with time.
    void StepBadges();

private:
    void AfterMapLoaded();
    void AfterTaskChanged();

    bool alreadyShowChapterRedDot = false;

    BOOST_DESCRIBE_CLASS(MainScreenBadges, (),
                         (mailUnReadCountText, monsterCanMergeCountText, checkableRewardCountText,
                          activityEntranceCountText, handbookText, extendRedPoint, shopRedPoint, leagueRedPoint,
                          plunderRedDot, chapterRedDot, handbookIconAnim, activityBigRedDot, activitySmallRedDot,
                          handbookIcon, shopIcon, activityAnimator),
                         (), ())
};
