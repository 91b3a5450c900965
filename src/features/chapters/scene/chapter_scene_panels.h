#pragma once

#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "features/chapters/chapter_panel.h"

class Button;
class Image;
class Label;
class PriceButton;

// The panels over a running chapter. `ChapterSceneTipInterface` shows them and listens to them.

enum class ChapterSceneAddTimeType : int { ClickButton, ChallengeFaile };

/// Sells time for a challenge. Closing it with no time left gives the run up.
class ChapterSceneAddTimeAndChallengeFaileInterface : public ChapterPanel {
public:
    Event<void()> Event_HideUI;
    Event<void()> Event_AddDiamond;  ///< the player has too few gems

    void InitData(ChapterSceneAddTimeType type);
    void Created() override;

    Ref<Label> TitleText_Failed, TitleText_AddTime, DesText, buyDesText;
    Ref<Image> icon;
    Ref<Button> closeButton;
    Ref<PriceButton> buyButton;

private:
    void Buy();
    void AddTimeCalLBack();
    void Close();

    BOOST_DESCRIBE_CLASS(ChapterSceneAddTimeAndChallengeFaileInterface, (ChapterPanel),
                         (TitleText_Failed, TitleText_AddTime, DesText, buyDesText, icon, closeButton, buyButton), (),
                         ())
};

/// Offers time and items to a player who wants to leave a challenge. Each button leads to another panel or window.
class ChapterSceneChallengeAskExitInterface : public ChapterPanel {
public:
    Event<void()> Event_AddTimeButtonClick, Event_AddItemButtonClick, Event_HideUI, Event_ExitButtonClick;

    void InitData();
    void Created() override;

    Ref<Button> stuckExitButton, addTimeButton, addItemButton;
    Ref<SceneObject> timeLight1, timeIcon, boxLight1, boxIcon;

private:
    Tween rotateAni, scaleAni;

    BOOST_DESCRIBE_CLASS(ChapterSceneChallengeAskExitInterface, (ChapterPanel),
                         (stuckExitButton, addTimeButton, addItemButton, timeLight1, timeIcon, boxLight1, boxIcon), (),
                         ())
};

/// Shows the goal of the chapter, and the time limit of a challenge.
class ChapterSceneCheckPassingTaskInterface : public ChapterPanel {
public:
    Event<void()> Event_HideUI;

    void InitData();
    void Created() override;

    Ref<SceneObject> timeSceneObject;
    Ref<Image> iconImage;
    Ref<Label> needCountText, desText, timeText;
    Ref<Button> closeButton;

private:
    void Close();

    BOOST_DESCRIBE_CLASS(ChapterSceneCheckPassingTaskInterface, (ChapterPanel),
                         (timeSceneObject, iconImage, needCountText, desText, timeText, closeButton), (), ())
};

/// Leaves the chapter and keeps the run, or leads on to the reset.
class ChapterSceneExitInterface : public ChapterPanel {
public:
    Event<void()> Event_HideInterface, Event_ResetChapter, Event_BackBaseCamp, Event_BackChapterSelect;

    void InitData() { Appear(); }
    void Created() override;

    Ref<Button> worldMapButton, returnCmapButton, resetChapterButton, cancelButton;

private:
    void Leave(Event<void()>& way, std::string_view logLine);

    BOOST_DESCRIBE_CLASS(ChapterSceneExitInterface, (ChapterPanel),
                         (worldMapButton, returnCmapButton, resetChapterButton, cancelButton), (), ())
};

/// Asks before the run is thrown away.
class ChapterSceneResetInterface : public ChapterPanel {
public:
    Event<void()> Event_BackChapterSelect, Event_HideInterface;

    void InitData() { Appear(); }
    void Created() override;

    Ref<Button> resetButton, cancelButton;

private:
    void Reset();

    BOOST_DESCRIBE_CLASS(ChapterSceneResetInterface, (ChapterPanel), (resetButton, cancelButton), (), ())
};
