#pragma once

#include <functional>

#include "ui/windows/ui_base.h"

class Label;
class PriceButton;

/// Sells the coins that the player lacks for the festival's prize draw. `OnShow` expects true for one draw, false for
/// ten.
class CoinsNotEnoughUICtrl : public UIBase {
public:
    /// Sets the function that runs when the player agrees and has enough gems; the function must take the gems. Call
    /// this after showing the window, because `OnShow` resets the function.
    void SetConfirmButton(std::function<void()> action) { confirmButtonCallBack = std::move(action); }
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;

    Ref<Label> title, tip, coinCount;
    Ref<PriceButton> confirmButton;

private:
    void Confirm();

    int count = 0, cost = 0;
    std::function<void()> confirmButtonCallBack;

    BOOST_DESCRIBE_CLASS(CoinsNotEnoughUICtrl, (UIBase), (title, tip, coinCount, confirmButton), (), ())
};
