#pragma once

#include "ui/windows/ui_base.h"

class UserInfor_AvatarInfor;
class UserInfor_UserInfor;

/// The player's profile, with one page about the player and one for choosing avatar and frame.
class UserInforUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void ShowUI(bool isShowUser);

    Ref<UserInfor_UserInfor> userInfor;
    Ref<UserInfor_AvatarInfor> avatarInfor;

private:
    void Response_ClickAvatar();
    void Response_AvatarBackButtonClick();

    BOOST_DESCRIBE_CLASS(UserInforUICtrl, (UIBase), (userInfor, avatarInfor), (), ())
};
