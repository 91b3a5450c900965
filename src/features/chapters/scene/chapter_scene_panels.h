#pragma once

#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "features/chapters/chapter_panel.h"

class Button;
class Image;
class Label;
class PriceButton;

// The panels over a running chapter. `ChapterSceneTipInterface` shows them and handles their events.

enum class ChapterSceneAddTimeType : int { ClickButton, ChallengeFaile };

/// Sells more time for a challenge. The run fails if the panel closes with no time left.
class ChapterSceneAddTimeAndChallengeFaileInterface : public ChapterPanel {
public:
    Event<void()> Event_HideUI;
    Event<void()> Event_AddDiamond;  ///< raised if the player has too few gems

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

/// Offers time and items to a player who wants to leave a challenge. Each button opens another panel or window.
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

/// Lets the player leave the chapter and continue the run later, or reset the run.
class ChapterSceneExitInterface : public ChapterPanel {
public:
    Event<void()> Event_HideInterface, Event_ResetChapter, Event_BackBaseCamp, Event_BackChapterSelect;

    void InitData();
    void Created() override;

    Ref<Label> desText;
    Ref<Button> worldMapButton, returnCmapButton, resetChapterButton, cancelButton;

private:
    void Leave(Event<void()>& way, std::string_view logLine);

    BOOST_DESCRIBE_CLASS(ChapterSceneExitInterface, (ChapterPanel),
                         (desText, worldMapButton, returnCmapButton, resetChapterButton, cancelButton), (), ())
};

/// Asks for confirmation before the run is discarded.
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
