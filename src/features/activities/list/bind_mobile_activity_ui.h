#pragma once

#include <string>
#include <string_view>

#include "engine/scene/component.h"
#include "features/activities/list/phone_gift.h"
#include "net/bookings/web_booking.h"

class TextInput;

/// A panel of the activity window: a gift for a phone number, which a code sent to it confirms.
class BindMobileActivityUI : public Component, public PhoneGift {
public:
    static constexpr std::string_view WEB_SERVICE_BIND_MOBILE_CODE = "phone/bind",
                                      WEB_SERVICE_CHECK_MOBILE_BINDED = "phone/check",
                                      WEB_SERVICE_SEND_VERIFY_CODE = "phone/send";
    static constexpr std::size_t MOBILE_NUMBER_LENGTH = 11, VERIFY_CODE_LENGTH = 4;

    static void CheckIsMobileBinded();  ///< at every login; the answer sets the player's two flags
    void Init();                        ///< whenever the panel is shown

    void Created() override;
    void Step(float seconds) override;

    Ref<Label> titleText;
    Ref<SceneObject> notBind;
    Ref<Label> descText;
    Ref<TextInput> mobileInputField, verifyCodeInputField;
    Ref<Button> bindButton, sendVerifyCodeButton;
    Ref<Image> bindButtonImage, sendVerifyCodeButtonImage;
    Ref<Label> bindButtonText, sendVerifyCodeButtonText;

    Ref<Label> giftButtonText;
    Ref<SceneObject> alreadyBinded;
    Ref<Label> alreadyBindedText;

private:
    void RefreshButtons();
    bool IsFormComplete() const;
    bool sendVerifyCodeEnabled() const;
    void SendVerifyCode();
    void ShowResendTime();
    void Bind();
    static void RequestSendCallback(Ref<BindMobileActivityUI> panel, const std::string& result);
    static void RequestBindCallback(Ref<BindMobileActivityUI> panel, const WebBooking::Answer& web);

    int resendVerficyCodeTimer = -1;
    bool sendVerifyCodeSucceed = false;  ///< a code has been sent at some time
    bool isBinding = false;              ///< until the answer comes

    BOOST_DESCRIBE_CLASS(BindMobileActivityUI, (Component, PhoneGift),
                         (titleText, notBind, descText, mobileInputField, verifyCodeInputField, bindButton,
                          sendVerifyCodeButton, bindButtonImage, sendVerifyCodeButtonImage, bindButtonText,
                          sendVerifyCodeButtonText, giftButtonText, alreadyBinded, alreadyBindedText),
                         (), ())
};
