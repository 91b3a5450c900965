#pragma once

#include <string>

#include "ui/windows/ui_base.h"

class Button;
class CountdownLabel;
class Label;
class RewardPopup;

// The three windows of the brick-breaker. The widgets of each are in a separate view component on the same object.

class HitBrickGameView : public BindableComponent {
public:
    Ref<SceneObject> outLine;
    Ref<Button> leaveHitBrickGameButton;
    Ref<Label> gameChapterLevel, gameRemainingTimeText, backText;
    Ref<CountdownLabel> gameRemainingTime;

    BOOST_DESCRIBE_CLASS(HitBrickGameView, (BindableComponent),
                         (outLine, leaveHitBrickGameButton, gameChapterLevel, gameRemainingTimeText, backText,
                          gameRemainingTime),
                         (), ())
};

/// The window that is open during a game. It keeps touches from the home map, and shows level and remaining time beside
/// the field.
class HitBrickGameUICtrl : public UIBase {
public:
    static constinit inline Ref<HitBrickGameUICtrl> instance;

    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;
    void HideThisUI() { Hide(); }

    // Created by `HitBrickGameMgr`.
    Ref<SceneObject> cellsInGame, baffle, ball;

private:
    void EventChapterChangeHandler();

    Ref<HitBrickGameView> view;

    BOOST_DESCRIBE_CLASS(HitBrickGameUICtrl, (UIBase), (), (), ())
};

class HitBrickGameOverView : public BindableComponent {
public:
    Ref<SceneObject> outLine, mask;
    Ref<Label> gameOverWayText, restartText, exitThisGameText;
    Ref<Button> restartButton, exitThisGameButton;

    BOOST_DESCRIBE_CLASS(HitBrickGameOverView, (BindableComponent),
                         (outLine, mask, gameOverWayText, restartText, exitThisGameText, restartButton,
                          exitThisGameButton),
                         (), ())
};

/// Shown when the last ball is lost. The player can try again or return to the activities.
class HitBrickGameOverUICtrl : public UIBase {
public:
    void OnCreate() override;
    void HideThisUI() { Hide(); }

private:
    void Restart();
    void Exit();

    BOOST_DESCRIBE_CLASS(HitBrickGameOverUICtrl, (UIBase), (), (), ())
};

class HitBrickGameVectoryView : public BindableComponent {
public:
    Ref<SceneObject> outLine, mask;
    Ref<Label> gameVectorText, gameChapterLevelText, ToNextChapterText;
    Ref<Button> ToNextChapterButton;

    BOOST_DESCRIBE_CLASS(HitBrickGameVectoryView, (BindableComponent),
                         (outLine, mask, gameVectorText, gameChapterLevelText, ToNextChapterText, ToNextChapterButton),
                         (), ())
};

/// Shown when a level is won, before the level is counted. The button appears when the reward popup has closed.
class HitBrickGameVectoryUICtrl : public UIBase {
public:
    static inline std::string chapterNumber;
    static constinit inline Event<void()> Event_ChapterChange;

    void OnCreate() override;
    void OnShow() override;
    /// Shows the button when `popup` has closed, or at once if it is null.
    void ShowButtonAfter(RewardPopup* popup);
    void HideThisUI() { Hide(); }

private:
    void GoOn();

    Ref<HitBrickGameVectoryView> view;

    BOOST_DESCRIBE_CLASS(HitBrickGameVectoryUICtrl, (UIBase), (), (), ())
};
