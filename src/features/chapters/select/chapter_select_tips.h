#pragma once

#include "engine/base/event.h"
#include "features/chapters/chapter_panel.h"

class Button;
class Image;
class Label;

/// A small panel that explains one entry of a chapter's info panel.
class ChapterTip : public ChapterPanel {
public:
    Event<void()> Event_Hide;

    void Created() override;

    Ref<Label> titleText, desText;
    Ref<Image> iconImage;
    Ref<Button> closeButton;

protected:
    void Show(std::string_view title, std::string_view description, std::string_view picture);

    BOOST_DESCRIBE_CLASS(ChapterTip, (ChapterPanel), (titleText, desText, iconImage, closeButton), (), ())
};

enum class ScoreAndTimeTipType : int { Score, Time };

/// Shows the best score or the fastest time.
class ChapterScoreAndTimeTip : public ChapterTip {
public:
    void InitData(ScoreAndTimeTipType type, int value);

    BOOST_DESCRIBE_CLASS(ChapterScoreAndTimeTip, (ChapterTip), (), (), ())
};

/// Explains an object that the player can win in the chapter.
class ChapterItemTip : public ChapterTip {
public:
    void InitData(int itemId);
    void GoldInitData();
    void OreInitData();

    void Created() override;

    BOOST_DESCRIBE_CLASS(ChapterItemTip, (ChapterTip), (), (), ())
};

/// Shows how many more times the chapter must be passed to earn the stage chest.
class ChapterStageRewardTip : public ChapterTip {
public:
    void InitData(int itemId);

    void Created() override;

    BOOST_DESCRIBE_CLASS(ChapterStageRewardTip, (ChapterTip), (), (), ())
};

/// Holds the three tips of an info panel.
class ChapterSelectTipInterface : public Component {
public:
    Event<void()> Event_ShowTip, Event_HideTip;

    void ShowScoreTip(int value);
    void ShowTimeTip(int value);
    void ShowItemTip(int itemId);
    void ShowStageRewardTip(int itemId);
    void HideAll();

    void Created() override;

    Ref<ChapterScoreAndTimeTip> scoreAndTimeTipInterface;
    Ref<ChapterItemTip> chapterItemTipInterface;
    Ref<ChapterStageRewardTip> chapterStageRewardInterface;

private:
    void EventHide() { Event_HideTip(); }

    BOOST_DESCRIBE_CLASS(ChapterSelectTipInterface, (Component),
                         (scoreAndTimeTipInterface, chapterItemTipInterface, chapterStageRewardInterface), (), ())
};
