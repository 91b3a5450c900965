#pragma once

#include <vector>

#include "core/player/common_reward_data.h"
#include "engine/scene/component.h"
#include "engine/ui/button.h"

class ActivityNormolRewardItem;
class Image;
class Label;

namespace GameProto {
class Activity_basic_exchange_data;
}

/// The rewards of an offer, side by side.
class OfferRewards : public Component {
public:
    static constexpr std::size_t MAXITEMMOUNT = 6;

    /// Shows up to `MAXITEMMOUNT` rewards. Leaves out further ones and logs an error.
    void Show(const std::vector<CommonRewardData>& rewards);

    Ref<ActivityNormolRewardItem> allItemPredf;

    BOOST_DESCRIBE_CLASS(OfferRewards, (Component), (allItemPredf), (), ())
};

/// The button that buys an offer. It is grey while there is nothing to buy.
class OfferButton : public Button {
public:
    void SetActive(bool isActive);

    Ref<Image> buttonAnimation;
    Ref<Label> caption;

    BOOST_DESCRIBE_CLASS(OfferButton, (Button), (buttonAnimation, caption), (), ())
};

/// A bundle of an exchange activity: its rewards, its current and original price, and how often it was bought.
class ExchangeBundle : public Component {
public:
    void Show(const GameProto::Activity_basic_exchange_data& bundle);
    void Created() override;

    Ref<OfferRewards> rechargeNormol;
    Ref<OfferButton> buyButton;
    Ref<Image> iconImage, originalIconImage;
    Ref<Label> originalPriceText, purchasedText;

private:
    void RefreshPriceColor();

    int currency = 0, price = 0;

    BOOST_DESCRIBE_CLASS(ExchangeBundle, (Component),
                         (rechargeNormol, buyButton, iconImage, originalIconImage, originalPriceText, purchasedText),
                         (), ())
};
