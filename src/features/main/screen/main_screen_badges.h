#pragma once

#include "engine/scene/component.h"

class ClipPlayer;
class Image;
class Label;

/// The dots and counts on the doors of the main screen. Each refresh asks its models anew; the badge of a count is the
/// parent of its label.
class MainScreenBadges {
public:
    void RefreshExtendRedPoint();
    void RefreshMailUnReadText() { RefreshExtendRedPoint(); }
    void EventMailRedCountChange();
    void EventMailDataRefresh();
    void RefreshMonsterCanMergeCount();
    void RefreshCheckableRewardCount();
    void RefreshActivityEntranceCount();  ///< of the island
    void RefreshHandbookButton();
    void RefreshShopButton();
    void RefreshLeagueButton();
    void PlunderRedDotRefresh();
    /// Once in a run, when all creatures sleep and energy is left, the chapters get a dot.
    void RefreshChapterButton();
    void RefreshChatUnreadCount();
    void Response_TaskInitializeOver();

    Ref<Label> mailUnReadCountText, monsterCanMergeCountText, checkableRewardCountText, activityEntranceCountText,
        handbookText, chatUnReadCountText;
    Ref<SceneObject> extendRedPoint, shopRedPoint, leagueRedPoint, plunderRedDot, chapterRedDot, handbookIconAnim;
    Ref<Image> activityBigRedDot, activitySmallRedDot, handbookIcon, shopIcon;
    Ref<ClipPlayer> activityAnimator;

protected:
    void BindBadges();
    void FollowMail();
    void RefreshBadges();

private:
    void AfterMapLoaded();
    void AfterTaskChanged();

    bool alreadyShowChapterRedDot = false;

    BOOST_DESCRIBE_CLASS(MainScreenBadges, (),
                         (mailUnReadCountText, monsterCanMergeCountText, checkableRewardCountText,
                          activityEntranceCountText, handbookText, chatUnReadCountText, extendRedPoint, shopRedPoint,
                          leagueRedPoint, plunderRedDot, chapterRedDot, handbookIconAnim, activityBigRedDot,
                          activitySmallRedDot, handbookIcon, shopIcon, activityAnimator),
                         (), ())
};
