#pragma once

#include <string>
#include <string_view>

#include "core/time/owned_timer.h"
#include "features/activities/activity_page.h"
#include "features/activities/list/phone_gift.h"
#include "net/bookings/web_booking.h"

class TextInput;

/// The page of the activity list that offers a gift for binding a phone number. The player confirms the number with a
/// code that is sent to it.
class BindMobileActivityUI : public ActivityPage, public PhoneGift {
public:
    static constexpr std::string_view WEB_SERVICE_BIND_MOBILE_CODE = "phone/bind",
                                      WEB_SERVICE_CHECK_MOBILE_BINDED = "phone/check",
                                      WEB_SERVICE_SEND_VERIFY_CODE = "phone/send";
    static constexpr std::size_t MOBILE_NUMBER_LENGTH = 11, VERIFY_CODE_LENGTH = 4;

    /// Call this at every login. Updates `PlayerModel::IsMobileBinded` and `IsMobileBindedUpdate`.
    static void CheckIsMobileBinded();
    void Init();
    void Init(const Activity&) override { Init(); }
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
    static void RequestSendCallback(const std::string& result);
    static void RequestBindCallback(Ref<BindMobileActivityUI> panel, const WebBooking::Answer& web);

    int userId = 0;  ///< the player whose number and code the fields show
    OwnedTimer resendVerficyCodeTimer;
    bool sendVerifyCodeSucceed = false;  ///< true once a code has been requested
    bool isBinding = false;              ///< true while a request to bind the number waits for its answer

    BOOST_DESCRIBE_CLASS(BindMobileActivityUI, (ActivityPage, PhoneGift),
                         (titleText, notBind, descText, mobileInputField, verifyCodeInputField, bindButton,
                          sendVerifyCodeButton, bindButtonImage, sendVerifyCodeButtonImage, bindButtonText,
                          sendVerifyCodeButtonText, giftButtonText, alreadyBinded, alreadyBindedText),
                         (), ())
};
