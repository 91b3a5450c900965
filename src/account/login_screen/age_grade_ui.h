#pragma once

#include "ui/windows/ui_base.h"

class Button;

/// Tells from which age the game is fit to be played.
class AgeGradeUI : public UIBase {
public:
    Event<void()> Event_Closed;  ///< its handlers run once

    void OnHide() override;

    Ref<Button> confirmButton;

    BOOST_DESCRIBE_CLASS(AgeGradeUI, (UIBase), (confirmButton), (), ())
};
