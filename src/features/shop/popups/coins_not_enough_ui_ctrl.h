#pragma once

#include <functional>

#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Offers the coins that the festival's prize draw lacks, for gems. The parameter is true for one draw, false for ten.
class CoinsNotEnoughUICtrl : public UIBase {
public:
    /// After each show. The action takes the gems itself.
    void SetConfirmButton(std::function<void()> action) { confirmButtonCallBack = std::move(action); }
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;

    Ref<Label> title, tip, coinCount, costText;
    Ref<Button> confirmButton;

private:
    void Confirm();

    int count = 0, cost = 0;
    std::function<void()> confirmButtonCallBack;

    BOOST_DESCRIBE_CLASS(CoinsNotEnoughUICtrl, (UIBase), (title, tip, coinCount, costText, confirmButton), (), ())
};
