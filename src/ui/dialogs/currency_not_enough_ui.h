#pragma once

#include "core/app/dm_data_id.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Tells the player which currency he is short of, and leads to the shop. The currency's number is the parameter.
class CurrencyNotEnoughUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void GotoShop();
    void CloseUI() { Hide(); }
    DMDataID CurrencyType() const { return currencyType; }

    Ref<Button> closeBtn, gotoShopBtn;
    Ref<Label> title, descibe, gotoShopText;

private:
    DMDataID currencyType{};

    BOOST_DESCRIBE_CLASS(CurrencyNotEnoughUI, (UIBase), (closeBtn, gotoShopBtn, title, descibe, gotoShopText), (), ())
};
