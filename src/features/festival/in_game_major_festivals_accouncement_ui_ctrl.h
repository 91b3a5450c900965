/*
 * Declares a window with four panels, each with its own labels, confirm button and close button.
 * `OnCreate` connects the buttons of all four, and `OnShow` picks the panel by the festival that
 * is open. The public references are also listed by name in the description at the end of the
 * class, so a new one has to be entered there too.
 */
#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Label;
class RichTextCurve;

/// Invites the player to the festival that is open. The happiness festival has no invitation.
class InGameMajorFestivalsAccouncementUICtrl : public UIBase {
public:
    // Needs all eight buttons to be set, even those of panels that stay hidden.
    void OnCreate() override;
    void OnShow() override;
    void OnConfirmButtonClick();
    void OnCloseButtonClick();

    Ref<SceneObject> backGround;
    Ref<SceneObject> gloryActivity;
    Ref<Label> gloryTitle, gloryDes_1, gloryDes_2, gloryConfirmText;
    Ref<Button> gloryConfirmButton, gloryCloseButton;
    Ref<SceneObject> mDActivity;  ///< never shown: there are no festivals of the kind `MonthlyActivityType::MD`
    Ref<Label> mdTitle, mdDescribe, mdConfirmText;
    Ref<Button> mdConfirmButton, mdCloseButton;
    Ref<SceneObject> mergeActivity;
    Ref<Label> mergeTitle, mergeDescribe, mergeConfirmText;
    Ref<Button> mergeConfirmButton, mergeCloseButton;
    Ref<SceneObject> exchangeActivity;
    Ref<Label> exchangeTitle, exchangeDescribe, exchangeConfirmText;
    Ref<Button> exchangeConfirmButton, exchangeCloseButton;

private:
    // The flags are in the order glory, merge, exchange, which differs from the priority in
    // `OpenFestival`.
    void ShowActivity(bool glory, bool merge, bool exchange);

    BOOST_DESCRIBE_CLASS(InGameMajorFestivalsAccouncementUICtrl, (UIBase),
                         (backGround, gloryActivity, gloryTitle, gloryDes_1, gloryDes_2, gloryConfirmText,
                          gloryConfirmButton, gloryCloseButton, mDActivity, mdTitle, mdDescribe, mdConfirmText,
                          mdConfirmButton, mdCloseButton, mergeActivity, mergeTitle, mergeDescribe, mergeConfirmText,
                          mergeConfirmButton, mergeCloseButton, exchangeActivity, exchangeTitle, exchangeDescribe,
                          exchangeConfirmText, exchangeConfirmButton, exchangeCloseButton),
                         (), ())
};
