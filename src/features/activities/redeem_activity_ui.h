#pragma once

#include <string>

#include "features/activities/activity_page.h"

class Button;
class Image;
class TextInput;

/// The page of the activity window where players exchange a code for a gift. The web service grants the gift, so the
/// client must not report it.
class RedeemActivityUI : public ActivityPage {
public:
    void Init();
    void Init(const Activity&) override { Init(); }
    void Created() override;

    Ref<TextInput> codeInputField;
    Ref<Button> redeemButton;
    Ref<Image> redeemButtonImage;

private:
    void Redeem();

    bool isWaiting = false;

    BOOST_DESCRIBE_CLASS(RedeemActivityUI, (ActivityPage), (codeInputField, redeemButton, redeemButtonImage), (), ())
};
