#pragma once

#include <vector>

#include "core/player/common_reward_data.h"
#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "features/creatures/skin_pieces/skin_pieces_data.h"
#include "features/creatures/skin_pieces/wheel_parts.h"
#include "ui/lists/list_of.h"

class Button;
class CountdownLabel;
class GemBar;
class Label;
class ProgressBar;
class QelWrapContent;
class SceneObject;
class Skeleton;
class SkinPiecesLotteryItem;

/// The slot at which the wheel stops after a draw.
struct WheelStop {
    /// Chooses slot 0 or 6, the slots of the top prizes, if its prize was won. Otherwise chooses the slot of the rarest
    /// prize in `won`, or `last` if the wheel does not show that prize.
    static WheelStop For(const std::vector<CommonRewardData>& slots, const std::vector<CommonRewardData>& won,
                         int last);

    int slot = 0;
    bool isHigh = false;
};

/// The panel with the lucky wheel while the wheel is open. It requests the draws, and grants the prizes when the wheel
/// has stopped, or earlier if the panel is closed.
class SkinPiecesLotteryOpenUICtrl : public Component {
public:
    using Rewards = std::vector<CommonRewardData>;

    void Created() override;
    void TurnedOff() override;
    void Init();
    /// True while a draw waits for its reply or the wheel spins.
    bool IsBusy() const;
    void Event_LotteryOverHandler(const Rewards& prizes, const Rewards& hidden, const Rewards& ofBar);

    Event<void()> Event_RulerButtonClick, Event_CloseButtonClick;
    std::vector<Ref<SkinPiecesLotteryItem>> lotteryList;
    Ref<Skeleton> wheelSkeleton, logoSkeleton, prizeSkeleton;
    Ref<SceneObject> disc, logoImage, coinIcon;
    Ref<Button> singleButton, tenButton, ruleButton, rewardButton, closeButton, coinButton;
    Ref<Label> singleCostText, tenCostText, coinText;
    Ref<CountdownLabel> timeText;
    Ref<GemBar> gemBar;
    Ref<ProgressBar> progressBar;
    Ref<QelWrapContent> recordList;

private:
    void WireButtons();
    void Introduce();
    void RefreshSlider();
    void ShowProgress();
    void ShowRest();
    void Draw(bool isSingle);
    void PlayLotteryAnimation(bool isHigh);
    void LotteryAnimationOverHandler(bool isHigh);
    void RewardGetAnimationOverHandler();
    void Grant(bool withPopups);

    bool playingAnimation = false;
    int tagertIndex = 0;
    /// prizes that are won but not granted yet: those of the draw, the hidden one, and that of the progress bar
    Rewards rewardList, hideRewardList, extraRewardList;
    Sequence spin;
    ListOf<SkinPiecesLotteryResultItem, SkinPiecesReultDataClass> showRewardList;

    BOOST_DESCRIBE_CLASS(SkinPiecesLotteryOpenUICtrl, (Component),
                         (lotteryList, wheelSkeleton, logoSkeleton, prizeSkeleton, disc, logoImage, coinIcon,
                          singleButton, tenButton, ruleButton, rewardButton, closeButton, coinButton, singleCostText,
                          tenCostText, coinText, timeText, gemBar, progressBar, recordList),
                         (), ())
};
