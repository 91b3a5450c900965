#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Label;
class MSGloryRewardSubItem;

/// Offers the advanced pass, with the best of what it brings. The delivery hides it.
class MSActivateGloryUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Button> buyButton;
    Ref<Label> gemCountText, buyButtonText;
    Ref<MSGloryRewardSubItem> itemList;  ///< the pattern

private:
    void OnBuyButtonClick();

    BOOST_DESCRIBE_CLASS(MSActivateGloryUICtrl, (UIBase), (buyButton, gemCountText, buyButtonText, itemList), (), ())
};
