/*
 * Declares the activity's tab, its two alternative views and the entry of the offer list. The tab
 * chooses the view and calls its `Show`, and the views read their values from `LeagueModel`
 * instead of keeping copies. The references are also named in the `BOOST_DESCRIBE_CLASS` lists, so
 * a new one has to be added there to be described.
 */
#pragma once

#include "engine/scene/component.h"
#include "features/league/tasks/league_activity_task_data.h"
#include "ui/lists/list_of.h"

class Button;
class CountdownLabel;
class Image;
class Label;
class LeagueActivityTaskPanel_LeagueTotalScoreComponent;
class QelSlider;
class QelWrapContent;

/// A list entry that shows a task on offer.
class LeagueActivityTask_Item : public Component {
public:
    void Show(const LeagueTaskPtr& task);

    Ref<Button> taskButton;
    Ref<Image> taskIcon;
    Ref<Label> pointsText;

    BOOST_DESCRIBE_CLASS(LeagueActivityTask_Item, (Component), (taskButton, taskIcon, pointsText), (), ())
};

/// Shown while the activity runs: the tasks on offer, the player's current task, and the player's points.
class LeagueActivityTaskPanel_ActivityStart : public Component {
public:
    // Has to run before the first `Show`, because it binds `offers` to `offerList`.
    void Initialize();
    void Show();

    Ref<QelWrapContent> offerList;
    // `rolePicture` and `curTaskArea` take turns: the first is shown without a current task, the
    // second with one.
    Ref<SceneObject> rolePicture, curTaskArea, runningMark, scoreIcon;
    // `receiveButton` replaces `runningMark` once the current task is complete. `scoreStageButton`
    // is hidden after the last stage has been received.
    Ref<Button> curTaskButton, receiveButton, scoreStageButton, helpButton;
    Ref<Image> curTaskIcon;
    // `taskTime` follows the limit of the accepted task, and `taskHint` the cooldown after a task
    // was given up.
    Ref<CountdownLabel> activityTime, taskTime, taskHint;
    Ref<QelSlider> scoreSlider;
    Ref<Label> scoreText;
    Ref<LeagueActivityTaskPanel_LeagueTotalScoreComponent> totalScore;

private:
    // Null means that the player has no task.
    void RefreshCurTask(const LeagueTaskPtr& task);
    void RefreshScore();
    void OnCurTaskButtonClick();
    void OnReceiveButtonClick();

    ListOf<LeagueActivityTask_Item, LeagueTaskPtr> offers;

    BOOST_DESCRIBE_CLASS(LeagueActivityTaskPanel_ActivityStart, (Component),
                         (offerList, rolePicture, curTaskArea, runningMark, scoreIcon, curTaskButton, receiveButton,
                          scoreStageButton, helpButton, curTaskIcon, activityTime, taskTime, taskHint, scoreSlider,
                          scoreText, totalScore),
                         (), ())
};

/// Shown while the player cannot take part in an activity: the time until the next one, and the alliance's points.
class LeagueActivityTaskPanel_ActivityEnd : public Component {
public:
    void Initialize();
    void Show();

    Ref<Button> helpButton;
    // Shares its timer with `activityTime` of the other view.
    Ref<CountdownLabel> nextActivityTime;
    Ref<LeagueActivityTaskPanel_LeagueTotalScoreComponent> totalScore;

    BOOST_DESCRIBE_CLASS(LeagueActivityTaskPanel_ActivityEnd, (Component), (helpButton, nextActivityTime, totalScore),
                         (), ())
};

/// The tab with the alliance's activity.
class LeagueActivityTaskPanel : public Component {
public:
    void Initialize();
    void ShowUI() { RefreshUI(); }
    void RefreshUI();

    Ref<Button> leagueRankButton, scoreRankButton;
    // A refresh leaves exactly one of the two views active, chosen by
    // `LeagueModel::ActivityTaskIsOpen`.
    Ref<LeagueActivityTaskPanel_ActivityStart> activityStart;
    Ref<LeagueActivityTaskPanel_ActivityEnd> activityEnd;
    // Active while `ActivitySettleMentDealy` runs.
    Ref<SceneObject> settlementMask;

private:
    void OnLeagueRankButtonClick();
    void OnScoreRankButtonClick();

    BOOST_DESCRIBE_CLASS(LeagueActivityTaskPanel, (Component),
                         (leagueRankButton, scoreRankButton, activityStart, activityEnd, settlementMask), (), ())
};
