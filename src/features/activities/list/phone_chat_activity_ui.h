#pragma once

#include "features/activities/list/phone_gift.h"
#include "ui/windows/ui_base.h"

/// Invites a player who may not chat yet to bind a phone number, and shows the gift for it.
class PhoneChatActivityUI : public UIBase, public PhoneGift {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Button> bindPhoneButton;
    Ref<SceneObject> notAtHomeText;

private:
    void OnBindPhoneButtonClick();

    BOOST_DESCRIBE_CLASS(PhoneChatActivityUI, (UIBase, PhoneGift), (bindPhoneButton, notAtHomeText), (), ())
};
