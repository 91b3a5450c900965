#pragma once

#include "config/row.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class Image;
class Label;
struct HappinessShop;

/// One offer of the happiness shop. It costs both gems and happiness points.
class HappyForwardShopItem : public Component {
public:
    void Show(const RowPtr<HappinessShop>& offer);

    Ref<Image> rarityImage, monsterIconImage;
    Ref<Button> buyButton;
    Ref<Label> happyScoreText, diamondText, levelText;

    BOOST_DESCRIBE_CLASS(HappyForwardShopItem, (Component),
                         (rarityImage, monsterIconImage, buyButton, happyScoreText, diamondText, levelText), (), ())
};

/// The shop of the happiness festival. It stays locked until the player has taken a reward with
/// `HappinessReward::openShop`.
class HappyForwardShopUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Label> happyScoreText, diamondScoreText;
    Ref<QelWrapContent> offerList;

private:
    void RefreshUI();

    ListOf<HappyForwardShopItem, RowPtr<HappinessShop>> shopList;

    BOOST_DESCRIBE_CLASS(HappyForwardShopUICtrl, (UIBase), (happyScoreText, diamondScoreText, offerList), (), ())
};
