#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Lets the player request goods that were paid for but have not arrived. Nothing opens this window at present.
class RestorePurchaseUICtrl : public UIBase {
public:
    void RestoreFailed(std::string_view info);
    void OnCreate() override;
    void OnShow() override;

    Ref<Label> titleText, contentText, contentText1;
    Ref<Button> contactUsButton, restoreButton;

    BOOST_DESCRIBE_CLASS(RestorePurchaseUICtrl, (UIBase),
                         (titleText, contentText, contentText1, contactUsButton, restoreButton), (), ())
};
