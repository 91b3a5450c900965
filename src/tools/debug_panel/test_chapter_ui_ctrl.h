#pragma once

#include "ui/windows/ui_base.h"

class Button;

/// While it is shown the board plays the test chapter; the window itself is only the way back.
class TestChapterUICtrl : public UIBase {
public:
    void OnCreate() override;

    Ref<Button> exitButton;

private:
    void OnExitButtonClick();

    BOOST_DESCRIBE_CLASS(TestChapterUICtrl, (UIBase), (exitButton), (), ())
};
