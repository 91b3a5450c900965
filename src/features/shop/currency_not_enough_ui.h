#pragma once

#include "config/dm_data_id.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Tells the player which currency is missing, and offers to open the shop if the currency is sold there. The parameter
/// is the currency's id.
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
