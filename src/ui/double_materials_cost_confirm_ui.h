#pragma once

#include "config/row.h"
#include "ui/ui_base.h"

class Button;
class Image;
class Label;
class ParticleEmitter;
struct HappinessShop;

/// Asks whether to buy an item of the happiness shop, which costs points and gems. Its row is the parameter.
class DoubleMaterialsCostConfirmUI : public UIBase {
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
    Ref<SceneObject> bgLight1, bgLight2, bgLight3;
    Ref<ParticleEmitter> bgLight4;

private:
    RowPtr<HappinessShop> happinessShopData;

    BOOST_DESCRIBE_CLASS(DoubleMaterialsCostConfirmUI, (UIBase),
                         (panel, titleText, iconImage, raityImage, desText, closeButton, buyButton, buyButtonText,
                          scoreText, diamondText, bgLight1, bgLight2, bgLight3, bgLight4),
                         (), ())
};
