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

/// The chapter selection. A tap on an unlocked card opens a panel that starts the chapter. After a chapter is passed
/// for the first time, an animation unlocks the next chapters.
class ChapterSelectUICtrl : public UIBase {
public:
    /// Empty rows before and after the cards, so that the first and the last card can be centred.
    static constexpr int CHAPTER_START_INDEX = 5, CHAPTER_END_EXTRA_INDEX = 5;

    void OnCreate() override;
    void OnShow() override;
    void Step(float) override { ReturnToCards(); }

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

    // The cards.
    void CountRows();
    void EventOnCreateWrapContentItem(SceneObject& row);
    void EventOnRefreshWrapContentItem(SceneObject& row, int index);
    std::vector<ChapterItem*> VisibleCards() const;
    ChapterItem* CardOf(int chapter) const;
    void RefreshSelectContentItem();
    void FrameSelectedCard();
    /// Scrolls to a chapter's card and then calls `whenThere`. The next call cancels a callback that is still waiting.
    void Centre(int chapter, std::function<void()> whenThere = nullptr);
    /// Scrolls to the first or last card if the player has left the list at the empty rows beside it.
    void ReturnToCards();
    void PlayUnlockSequence();

    // Actions of the player.
    void EventChapterBeSelect(ChapterItem& card);
    void OpenInfoPanel();
    void EventPlayGameButtonClick(const LocalChapterInfo& info);
    void EventBuyAPSucceed();
    void OnCheckStaminaButtonClick();
    void EventBuyStaminaCallback();
    void OnBackCampButtonClick();

    /// The last chapter passed for the first time; null after the animation that unlocks the next chapters.
    RowPtr<LevelData> newCompleteLevelData;
    std::size_t unlockAnimatingIndex = 0;
    int selectedChapterIndex = -1;
    Tween centring;
    Vec2 checkedPosition;  ///< scroll position at which `ReturnToCards` last looked for a card in the middle

    BOOST_DESCRIBE_CLASS(ChapterSelectUICtrl, (UIBase),
                         (clickHand, staminaIconTrans, selectContent, goLastChapterButton, checkStaminaButton,
                          checkStrButton, backBaseCampButton, staminaCountText, strCountText, staminaDesText,
                          chapterChest, gemBar, generalChapterInterface, challengeChapterInterface),
                         (), ())
};
