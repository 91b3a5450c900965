#pragma once

#include <functional>
#include <vector>

#include "config/row.h"
#include "engine/motion/tween.h"
#include "ui/windows/ui_base.h"

class Button;
class ChallengeChapterInfoInterface;
class ChapterChest;
class ChapterItem;
class GemBar;
class GeneralChapterInfoInterface;
class Label;
class QelWrapContent;
struct LevelData;
struct LocalChapterInfo;

/// The gallery of chapters. A tap on an open card leads to its panel, from which the chapter is started; after a first
/// pass the chapters that it has opened lose their padlocks.
class ChapterSelectUICtrl : public UIBase {
public:
    /// Empty rows before and after the cards, so that the first and the last can stand in the middle.
    static constexpr int CHAPTER_START_INDEX = 5, CHAPTER_END_EXTRA_INDEX = 5;

    void OnCreate() override;
    void OnShow() override;

    Ref<SceneObject> clickHand, staminaIconTrans;
    Ref<QelWrapContent> selectContent;
    Ref<Button> goLastChapterButton, checkStaminaButton, checkStrButton, backBaseCampButton;
    Ref<Label> staminaCountText, strCountText, staminaDesText;
    Ref<ChapterChest> chapterChest;
    Ref<GemBar> gemBar;
    Ref<GeneralChapterInfoInterface> generalChapterInterface;
    Ref<ChallengeChapterInfoInterface> challengeChapterInterface;

private:
    void BindButtons();
    void ListenToModels();
    void EventCurrentPhysicalStrength(int value);
    void EventTaskStarCountChange();
    void RefreshBackBasecampButton();

    // The gallery.
    void CountRows();
    void EventOnCreateWrapContentItem(SceneObject& row);
    void EventOnRefreshWrapContentItem(SceneObject& row, int index);
    std::vector<ChapterItem*> VisibleCards() const;
    ChapterItem* CardOf(int chapter) const;
    void RefreshSelectContentItem();
    void FrameSelectedCard();
    /// Ends a centring that is under way without its action. The action also runs when nothing can move.
    void Centre(int chapter, std::function<void()> whenThere = nullptr);
    void PlayUnlockSequence();

    // What the player does.
    void EventChapterBeSelect(ChapterItem& card);
    void OpenInfoPanel();
    void EventPlayGameButtonClick(const LocalChapterInfo& info);
    void EventBuyAPSucceed();
    void OnCheckStaminaButtonClick();
    void EventBuyStaminaCallback();
    void OnBackCampButtonClick();

    RowPtr<LevelData> newCompleteLevelData;  ///< passed for the first time; its unlocking is still to be shown
    std::size_t unlockAnimatingIndex = 0;
    int selectedChapterIndex = -1;
    Tween centring;

    BOOST_DESCRIBE_CLASS(ChapterSelectUICtrl, (UIBase),
                         (clickHand, staminaIconTrans, selectContent, goLastChapterButton, checkStaminaButton,
                          checkStrButton, backBaseCampButton, staminaCountText, strCountText, staminaDesText,
                          chapterChest, gemBar, generalChapterInterface, challengeChapterInterface),
                         (), ())
};
