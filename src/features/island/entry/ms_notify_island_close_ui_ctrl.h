#pragma once

#include "ui/windows/ui_base.h"

class Button;

/// Tells a player on the island that the server has closed it, and takes him home.
class MSNotifyIslandCloseUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Button> okButton;

    BOOST_DESCRIBE_CLASS(MSNotifyIslandCloseUICtrl, (UIBase), (okButton), (), ())
};
