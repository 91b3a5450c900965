#pragma once

#include <string>

#include "ui/windows/ui_base.h"

class Button;
class CountdownLabel;
class Label;
class RewardPopup;

// The three windows of the brick-breaker. Each has its widgets in a separate view component on the same scene object.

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

/// The window that is open during a game. It shows the level and the remaining time.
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

/// Shown when all balls are lost and no falling power-up can bring new ones. The player can try again or return to the
/// activities.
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

/// Shown when a level is won. Open this window before `HitBrickGameModel::NextLevel` changes, because the window shows
/// that number as the won level.
class HitBrickGameVectoryUICtrl : public UIBase {
public:
    static inline std::string chapterNumber;
    static constinit inline Event<void()> Event_ChapterChange;

    void OnCreate() override;
    void OnShow() override;
    /// Shows the button for the next level when `popup` has closed, or at once if `popup` is null. Call this after
    /// opening the window, which hides the button.
    void ShowButtonAfter(RewardPopup* popup);
    void HideThisUI() { Hide(); }

private:
    void GoOn();

    Ref<HitBrickGameVectoryView> view;

    BOOST_DESCRIBE_CLASS(HitBrickGameVectoryUICtrl, (UIBase), (), (), ())
};
