#pragma once

#include "ui/windows/ui_base.h"

class Button;

/// Shows the minimum age for playing the game.
class AgeGradeUI : public UIBase {
public:
    Event<void()> Event_Closed;  ///< handlers are removed after the first call

    void OnHide() override;

    Ref<Button> confirmButton;

    BOOST_DESCRIBE_CLASS(AgeGradeUI, (UIBase), (confirmButton), (), ())
};
