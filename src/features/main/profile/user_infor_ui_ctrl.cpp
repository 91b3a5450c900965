/*
 * Switches the profile between its two pages, so that after ShowUI one is active and the other is
 * not. The pages report clicks through events, and each handler activates the target page before
 * asking it to refresh itself.
 */
#include "features/main/profile/user_infor_ui_ctrl.h"

#include "engine/scene/register.h"
#include "features/main/profile/user_infor_avatar_infor.h"
#include "features/main/profile/user_infor_user_infor.h"

template class RegisterClass<UserInforUICtrl>;

void UserInforUICtrl::OnCreate() {
    UIBase::OnCreate();
    userInfor->Initialize();
    userInfor->Event_OnAvatarButtonClick.Add(this, &UserInforUICtrl::Response_ClickAvatar);
    avatarInfor->Event_OnBackButtonClick.Add(this, &UserInforUICtrl::Response_AvatarBackButtonClick);
    avatarInfor->Initialize();
}

void UserInforUICtrl::OnShow() {
    UIBase::OnShow();
    // Reuses the back handler, so a reopened profile starts on the player's page even if it was
    // closed on the avatar page.
    Response_AvatarBackButtonClick();
}

void UserInforUICtrl::ShowUI(bool isShowUser) {
    userInfor->Object().SetActive(isShowUser);
    avatarInfor->Object().SetActive(!isShowUser);
}

void UserInforUICtrl::Response_ClickAvatar() {
    ShowUI(false);
    avatarInfor->ShowUI();
}

void UserInforUICtrl::Response_AvatarBackButtonClick() {
    ShowUI(true);
    userInfor->ShowUI();
}
