#pragma once

#include <span>
#include <vector>

#include "config/row.h"
#include "core/time/timer.h"
#include "engine/base/event.h"
#include "features/chapters/chapter_panel.h"

class Button;
class ChapterChest;
class ChapterFreeBoxItem;
class ChapterRwardSelectItem;
class GemBar;
class Image;
class Label;
struct LevelData;
struct TimedChestData;

/// Shows the chance of each rarity for the next two paid cards.
class ChapterSelectRewardProbabilityDesInterface : public ChapterPanel {
public:
    /// `value` is the number of paid picks so far.
    void InitData(int value);

    std::vector<Ref<SceneObject>> RewardProbabilityDesList;  ///< a row for each rarity

    BOOST_DESCRIBE_CLASS(ChapterSelectRewardProbabilityDesInterface, (ChapterPanel), (RewardProbabilityDesList), (), ())
};

/// The rewards after a win: a chest, four free cards of which the player picks two, and four paid cards. Gems are taken
/// at once, but the rewards are granted when the settlement closes.
class ChapterBillingSelectRewardInterface : public ChapterPanel {
public:
    Event<void()> Event_SelectRewardContinueButtonClick, Event_OpenShopUI;

    void InitData();
    void Created() override;

    static constexpr int FREE_PICKS = 2;
    int FreePicksLeft() const;  ///< 0 after the continue button has been pressed
    static RowPtr<TimedChestData> DrawChest(const LevelData& level);
    /// Picks a chest by weight. `drawn` is a random number in [0, sum of the weights).
    static RowPtr<TimedChestData> ChestAt(std::span<const RowPtr<TimedChestData>> chests, int drawn);

    std::vector<Ref<ChapterRwardSelectItem>> rewardList;
    Ref<ChapterFreeBoxItem> boxItem;
    Ref<ChapterChest> chapterChest;
    Ref<Image> collectBoxTrans;
    Ref<GemBar> gemBar;
    Ref<ChapterSelectRewardProbabilityDesInterface> rewardProbability;
    Ref<Label> desText2;
    Ref<Button> continueButton, clickExitButton;

private:
    void DropChest();
    void EventCollectChapterBox();
    void FlyChestToItsSlot(int objectId);
    void EventChapterRewardSelectItemClick(ChapterRwardSelectItem& picked);
    void PayForPick(const ChapterRwardSelectItem& picked);
    void CountFreePick();
    void ShowFreePicksLeft();
    /// Makes the remaining free picks for the player, and turns over the other cards.
    void OnContinueButtonClick();
    void LeaveSoon();
    void Leave();

    int getFreeRawaredCount = 0, diamondBuyCount = 0;
    bool chestIsGet = false, isExit = false;
    DelayAction collecting, leaving;

    BOOST_DESCRIBE_CLASS(ChapterBillingSelectRewardInterface, (ChapterPanel),
                         (rewardList, boxItem, chapterChest, collectBoxTrans, gemBar, rewardProbability, desText2,
                          continueButton, clickExitButton),
                         (), ())
};
