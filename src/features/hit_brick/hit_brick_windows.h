#pragma once

#include <string>

#include "ui/windows/ui_base.h"

class Button;
class CountdownLabel;
class Label;
class RewardPopup;

// The three windows of the brick-breaker. Each has its widgets in a view on the same object.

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

/// Open as long as the game is: it keeps touches from the home map, and shows level and time beside the field.
class HitBrickGameUICtrl : public UIBase {
public:
    static constinit inline Ref<HitBrickGameUICtrl> instance;

    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;
    void HideThisUI() { Hide(); }

    // Made by the game's manager.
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

/// The last ball is lost: once more, or back to the activities.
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

/// A level is won. It is shown before the level is counted, and its button only once the reward has been taken.
class HitBrickGameVectoryUICtrl : public UIBase {
public:
    static inline std::string chapterNumber;
    static constinit inline Event<void()> Event_ChapterChange;

    void OnCreate() override;
    void OnShow() override;
    /// At once if there is no popup.
    void ShowButtonAfter(RewardPopup* popup);
    void HideThisUI() { Hide(); }

private:
    void GoOn();

    Ref<HitBrickGameVectoryView> view;

    BOOST_DESCRIBE_CLASS(HitBrickGameVectoryUICtrl, (UIBase), (), (), ())
};
