#pragma once

#include "ui/windows/ui_base.h"

class Button;

/// Tells the player that the server has closed the island, and returns to the home map.
class MSNotifyIslandCloseUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Button> okButton;

    BOOST_DESCRIBE_CLASS(MSNotifyIslandCloseUICtrl, (UIBase), (okButton), (), ())
};
