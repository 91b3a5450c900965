#pragma once

#include "config/row.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class Image;
class Label;
struct HappinessShop;

/// One offer of the happiness shop, with its two prices.
class HappyForwardShopItem : public Component {
public:
    void Show(const RowPtr<HappinessShop>& offer);

    Ref<Image> rarityImage, monsterIconImage;
    Ref<Button> buyButton;
    Ref<Label> happyScoreText, diamondText, levelText;

    BOOST_DESCRIBE_CLASS(HappyForwardShopItem, (Component),
                         (rarityImage, monsterIconImage, buyButton, happyScoreText, diamondText, levelText), (), ())
};

/// The shop of the happiness festival. Each price consists of gems and happiness points. The player can open the shop
/// after taking the last reward of any line of the board.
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
