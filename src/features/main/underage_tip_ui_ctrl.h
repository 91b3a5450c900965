#pragma once

#include "ui/windows/ui_base.h"

class Button;

/// Tells a minor at login when he may play and what he may spend. The game waits until it is closed.
class UnderageTipUICtrl : public UIBase {
public:
    Event<void()> Event_Closed;  ///< its handlers run once

    void OnHide() override;

    Ref<Button> confirmButton;

    BOOST_DESCRIBE_CLASS(UnderageTipUICtrl, (UIBase), (confirmButton), (), ())
};
