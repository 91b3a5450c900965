#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Label;
class MSGloryRewardSubItem;

/// Offers the advanced glory pass and shows its best rewards. The window closes when the pass has been delivered.
class MSActivateGloryUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Button> buyButton;
    Ref<Label> gemCountText, buyButtonText;
    Ref<MSGloryRewardSubItem> itemList;  ///< template, copied for each reward

private:
    void OnBuyButtonClick();

    BOOST_DESCRIBE_CLASS(MSActivateGloryUICtrl, (UIBase), (buyButton, gemCountText, buyButtonText, itemList), (), ())
};
