#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Label;
class Slider;

/// Asks how many firework tickets to buy, and passes the number to `Event_BuyFireOver`. The window's parameter is the
/// initial number.
class BuyFireUICtrl : public UIBase {
public:
    static constinit inline Event<void(int)> Event_BuyFireOver;

    void OnCreate() override;
    void OnShow(const std::any& param1) override;

    Ref<Label> countText, costText;
    Ref<Button> minusButton, plusButton, costButton;
    Ref<Slider> slider;

private:
    void Choose(int count);
    void ShowCount();
    void OnCostButtonClick();
    int Cost() const;

    int buyCount = 1;

    BOOST_DESCRIBE_CLASS(BuyFireUICtrl, (UIBase), (countText, costText, minusButton, plusButton, costButton, slider),
                         (), ())
};
