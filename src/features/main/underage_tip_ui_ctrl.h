#pragma once

#include "ui/windows/ui_base.h"

class Button;

/// Tells minors at the login when they may play and how much they may spend. The game waits until this window is
/// closed.
class UnderageTipUICtrl : public UIBase {
public:
    Event<void()> Event_Closed;  ///< handlers are removed after the first call

    void OnHide() override;

    Ref<Button> confirmButton;

    BOOST_DESCRIBE_CLASS(UnderageTipUICtrl, (UIBase), (confirmButton), (), ())
};
