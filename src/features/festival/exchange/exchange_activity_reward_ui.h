/*
 * Declares the stage window: a list of stage rows, the progress to the next target, a countdown
 * and one claim button for all rows.
 */
#pragma once

#include <optional>
#include <vector>

#include "ui/windows/ui_base.h"

class Button;
class ExchangeActivityRewardItem;
class Image;
class Label;
class QelSlider;

/// Shows the score stages of the exchange festival. One button claims the rewards of all reached stages.
class ExchangeActivityRewardUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void Step(float seconds) override;

    Ref<Label> countdown, currentScore, canReceiveCount;
    Ref<QelSlider> scoreProgress;
    // In stage order: row `i` shows entry `i` of `scoreConfig()`. Rows without an entry are
    // hidden.
    std::vector<Ref<ExchangeActivityRewardItem>> rewardArray;
    Ref<Button> receiveButton;
    Ref<Image> receiveIcon;
    Ref<SceneObject> receiveRedPoint;

private:
    void RefreshUI();
    void Receive();

    // The seconds that the countdown was last drawn for. Empty until the first `Step`.
    std::optional<int> shownSeconds;

    BOOST_DESCRIBE_CLASS(ExchangeActivityRewardUI, (UIBase),
                         (countdown, currentScore, canReceiveCount, scoreProgress, rewardArray, receiveButton,
                          receiveIcon, receiveRedPoint),
                         (), ())
};
