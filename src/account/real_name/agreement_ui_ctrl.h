#pragma once

#include <functional>
#include <string_view>

#include "ui/windows/ui_base.h"

class Button;
class Label;
class ScrollView;

/// Asks the player to accept the user agreement and the privacy policy; refusing quits the game. The window can also
/// just show one of the texts.
class AgreementUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    /// Sets the function that runs when the player accepts.
    void SetCallback(std::function<void()> action) { callback = std::move(action); }

    /// These two functions only show the text, without asking the player to accept it.
    static void ReadUserAgreement();
    static void ReadPrivacyPolicy();

    Ref<SceneObject> agreementBrief;
    Ref<Label> briefTitleText, briefContentText;
    Ref<Label> viewUserAgreementText, viewUserAgreementButtonText;
    Ref<Label> viewPrivacyAgreementText, viewPrivacyAgreementButtonText;
    Ref<Button> toUserAgreementButton, toPrivacyAgreementButton;
    Ref<Button> briefRefuseButton, briefAgreeButton;
    Ref<Label> briefRefuseButtonText, briefAgreeButtonText;

    Ref<SceneObject> agreementDetail;
    Ref<Label> detailTitleText, detailContentText;
    Ref<ScrollView> detailScrollView;
    Ref<Button> detailRefuseButton, detailAgreeButton, backButton;
    Ref<Label> detailRefuseButtonText, detailAgreeButtonText;

private:
    static void Read(void (AgreementUICtrl::*showText)());
    void ShowBrief();
    void ShowDetail(int titleId, std::string_view content);
    void ShowUserAgreement();
    void ShowPrivacyPolicy();
    void GoBack();
    void AskForConsent(bool asks);
    void Agree();

    std::function<void()> callback;
    bool asksForConsent = true;  ///< if false, the window only shows a text

    BOOST_DESCRIBE_CLASS(AgreementUICtrl, (UIBase),
                         (agreementBrief, briefTitleText, briefContentText, viewUserAgreementText,
                          viewUserAgreementButtonText, viewPrivacyAgreementText, viewPrivacyAgreementButtonText,
                          toUserAgreementButton, toPrivacyAgreementButton, briefRefuseButton, briefAgreeButton,
                          briefRefuseButtonText, briefAgreeButtonText, agreementDetail, detailTitleText,
                          detailContentText, detailScrollView, detailRefuseButton, detailAgreeButton, backButton,
                          detailRefuseButtonText, detailAgreeButtonText),
                         (), ())
};
