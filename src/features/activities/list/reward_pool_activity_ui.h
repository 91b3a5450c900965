#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "features/activities/activity_page.h"

class ActivityNormolRewardItem;
class AutoLayout;
class Button;
class CountdownLabel;
class OfferButton;

/// One of the rewards that a prize pool gains whenever the player reaches a goal.
class RewardPoolItem : public Component {
public:
    Event<void(int)> Event_PoolItemClick;  ///< passes the item's id; not raised for currencies

    void Init(int id, int amount);
    void Created() override;

    Ref<Image> poolIcon;
    Ref<Label> poolAmount;
    Ref<Button> poolButton;

private:
    int itemId = 0;

    BOOST_DESCRIBE_CLASS(RewardPoolItem, (Component), (poolIcon, poolAmount, poolButton), (), ())
};

/// The page of a prize pool. The pool grows with each goal that the player reaches, up to a limit, and its content is
/// sold for real money.
class RewardPoolActivityUI : public ActivityPage {
public:
    /// The part of the progress bar that each third of the goals fills. The sum is 1.
    static constexpr std::array<float, 3> allstringList{0.489f, 0.202f, 0.309f};
    static float FillFor(unsigned finishCount, unsigned saveTimes);

    void RefreshUI(const Activity& activity);

    void Init(const Activity& activity) override { RefreshUI(activity); }
    void Created() override;
    void Step(float seconds) override;

    Ref<Rectangle> upBg;
    Ref<Image> upIconImage;
    Ref<AutoLayout> showItemPanel;
    std::vector<Ref<RewardPoolItem>> threeRewardPoolItemTip;
    Ref<AlphaGroup> showItemBG;
    Ref<ActivityNormolRewardItem> currentReward;
    Ref<Button> showCurrentRewardButton;
    Ref<Rectangle> showCurrentRewardAnimation;
    Ref<Image> lightImage, sliderSchedule;
    Ref<CountdownLabel> poolTime;
    Ref<Label> poolTitle, poolDescription, poolProgress;
    Ref<OfferButton> poolRechargeButton;

private:
    unsigned GoalsThatPay() const;
    void ShowStrip();
    void ShowCurrentReward();
    void ResetHint();
    void StartHint();
    void StopHint();

    std::shared_ptr<ActivityTaskData> data;
    bool showSmallItem = false;
    Sequence hint;

    BOOST_DESCRIBE_CLASS(RewardPoolActivityUI, (ActivityPage),
                         (upBg, upIconImage, showItemPanel, threeRewardPoolItemTip, showItemBG, currentReward,
                          showCurrentRewardButton, showCurrentRewardAnimation, lightImage, sliderSchedule, poolTime,
                          poolTitle, poolDescription, poolProgress, poolRechargeButton),
                         (), ())
};
