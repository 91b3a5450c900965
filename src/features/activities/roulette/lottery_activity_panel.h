#pragma once

#include <memory>
#include <vector>

#include "core/player/common_reward_data.h"
#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "net/requests/request.h"

class ActivityTaskData;
class Button;
class Image;
class ItemCell;
class Label;

namespace GameProto {
class Act_activity_data_response;
class Activity_base_data;
}  // namespace GameProto

/// A prize on the roulette's board.
class LotteryActivityPrize : public Component {
public:
    void RefreshUI(int id, int count, bool isReceived);
    /// Shows or hides the shine of a rare prize. A prize that was already won never shines.
    void SetAnimationStatus(bool show);

    Ref<ItemCell> cell;
    Ref<SceneObject> animationIcon;  ///< darkens the prize while another one is lit

private:
    bool received = false;

    BOOST_DESCRIBE_CLASS(LotteryActivityPrize, (Component), (cell, animationIcon), (), ())
};

/// The roulette activity. Each spin wins one of the remaining prizes: the server picks it, and a moving light stops
/// there.
class LotteryActivityPanel : public Component {
public:
    /// Raised when the player has received a prize after leaving the roulette, which therefore cannot show it.
    static constinit inline Event<void()> Event_LatePrize;

    void RefreshUI(const std::shared_ptr<ActivityTaskData>& activity);
    void RefreshUI();
    void RefreshPrice();
    void Hide();

    void Created() override;
    void Step(float seconds) override;

    Ref<Label> countDown_1, currentCount, needCount, countdown;
    Ref<Button> currencyButton, lotteryButton, helpButton;
    Ref<Image> currencyIcon, needIcon;
    std::vector<Ref<LotteryActivityPrize>> prizeArray;
    Ref<SceneObject> animationIcon;  ///< the light
    std::vector<Ref<SceneObject>> effectArray;

private:
    struct Prize {
        CommonRewardData item;
        bool isWon = false;
    };

    void Read(const GameProto::Activity_base_data& record);
    void FollowReplacedActivity();
    bool HasPrizesLeft() const { return spins < prizes.size(); }
    int SecondsToRefresh() const;

    void OnLotteryButtonClick();
    void OnCurrencyButtonClick();
    void OnHelpButtonClick();
    void Callback_RequestServerLottery(const GameProto::Act_activity_data_response& response, CommonRewardData cost);

    void Hop(int previous);
    void Land();
    void MoveLight(int index);
    void Light(int index, bool isOn);
    void InterruptAnimation() { lotteryAnimation.Kill(); }
    /// Ends a spin that the player leaves, and shows its prize if the reply has arrived.
    void SkipAnimation();
    void ShowResult();

    std::shared_ptr<ActivityTaskData> activityData;
    std::vector<Prize> prizes;
    std::vector<CommonRewardData> prices;  ///< prices of the spins, in order
    std::size_t spins = 0;
    CommonRewardData currencyData;  ///< the price of the next spin
    std::vector<int> indexList;     ///< indexes of the prizes that are not won yet

    Request<GameProto::Act_activity_data_response> spin;
    bool playing = false, serverResponse = false;
    int animationCount = 0;  ///< number of jumps that the light has made since the reply arrived
    int lotteryResult = 0;
    Tween lotteryAnimation;
    int shownSeconds = -1;

    BOOST_DESCRIBE_CLASS(LotteryActivityPanel, (Component),
                         (countDown_1, currentCount, needCount, countdown, currencyButton, lotteryButton, helpButton,
                          currencyIcon, needIcon, prizeArray, animationIcon, effectArray),
                         (), ())
};
