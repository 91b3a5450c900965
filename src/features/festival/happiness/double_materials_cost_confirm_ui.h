#pragma once

#include "config/row.h"
#include "ui/dialogs/offer_window.h"

class Button;
class Image;
class Label;
struct HappinessShop;

/// Asks whether to buy an item of the happiness shop, which costs points and gems. The parameter is the item's row.
class DoubleMaterialsCostConfirmUI : public OfferWindow {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnBuyButtonClick();
    void OnCloseButtonClick() { Hide(); }

    Ref<SceneObject> panel;
    Ref<Label> titleText;
    Ref<Image> iconImage, raityImage;
    Ref<Label> desText;
    Ref<Button> closeButton, buyButton;
    Ref<Label> buyButtonText, scoreText, diamondText;

private:
    RowPtr<HappinessShop> happinessShopData;

    BOOST_DESCRIBE_CLASS(DoubleMaterialsCostConfirmUI, (OfferWindow),
                         (panel, titleText, iconImage, raityImage, desText, closeButton, buyButton, buyButtonText,
                          scoreText, diamondText),
                         (), ())
};
