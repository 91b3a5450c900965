#pragma once

#include <any>
#include <string>

#include "features/league/tasks/league_activity_task_data.h"
#include "ui/windows/ui_base.h"

class Button;
class CountdownLabel;
class Image;
class Label;
class ProgressBar;
class RewardRow;

/// Base class of the dialogs for a task on offer and for the current one. The parameter is the `LeagueTaskPtr`.
class LeagueTaskDialog : public UIBase {
public:
    /// Returns the text for a player without a task. `seconds` is the time until the player may accept one.
    static std::string WhenToChoose(int seconds);

    Ref<Label> title, describeText, pointsText, timeText;
    Ref<Image> taskIcon;
    Ref<ProgressBar> progressBar;

protected:
    void ShowTask(int progress);

    LeagueTaskPtr task;

    BOOST_DESCRIBE_CLASS(LeagueTaskDialog, (UIBase), (title, describeText, pointsText, timeText, taskIcon, progressBar),
                         (), ())
};

/// Shows a task on offer, with a button to accept it.
class LeagueActivityReceiveTaskUICtrl : public LeagueTaskDialog {
public:
    void OnCreate() override;
    void OnShow(const std::any& param) override;

    Ref<Button> acceptButton;
    Ref<SceneObject> haveTaskLabel;
    Ref<CountdownLabel> cooldownLabel;

private:
    void RefreshUI();
    void OnAcceptButtonClick();

    BOOST_DESCRIBE_CLASS(LeagueActivityReceiveTaskUICtrl, (LeagueTaskDialog),
                         (acceptButton, haveTaskLabel, cooldownLabel), (), ())
};

/// Shows the player's current task, with a button to give it up.
class LeagueActivityTaskRuningUICtrl : public LeagueTaskDialog {
public:
    void OnCreate() override;
    void OnShow(const std::any& param) override;
    void OnHide() override;

    Ref<Button> giveUpButton;

private:
    void Follow(const LeagueTaskPtr& next);

    BOOST_DESCRIBE_CLASS(LeagueActivityTaskRuningUICtrl, (LeagueTaskDialog), (giveUpButton), (), ())
};

/// Asks whether the player really wants to give up the task.
class LeagueActivityTaskCancelUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Label> title, contentText;
    Ref<Button> confirmButton;

    BOOST_DESCRIBE_CLASS(LeagueActivityTaskCancelUICtrl, (UIBase), (title, contentText, confirmButton), (), ())
};

enum class LeagueActivityStageRewardShowUIType : int {
    Score,        ///< the player's next reward stage
    LeagueScore,  ///< one of the alliance's reward stages
};

/// Shows the points that a reward stage needs, the points earned so far, and the reward.
class LeagueActivityStageRewardShowUICtrl : public UIBase {
public:
    static void Open(LeagueActivityStageRewardShowUIType type, int stage);
    void RefreshUI(LeagueActivityStageRewardShowUIType type, int stage);

    Ref<Label> title, contentTitle, contentText, progressLabel, rewardLabel;
    Ref<ProgressBar> progressBar;
    Ref<RewardRow> rewards;

    BOOST_DESCRIBE_CLASS(LeagueActivityStageRewardShowUICtrl, (UIBase),
                         (title, contentTitle, contentText, progressLabel, rewardLabel, progressBar, rewards), (), ())
};
