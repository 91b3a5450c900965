#pragma once

#include "ui/windows/ui_base.h"

class Button;

/// The board plays the test chapter while this window is open. The window itself only has the button to go back.
class TestChapterUICtrl : public UIBase {
public:
    void OnCreate() override;

    Ref<Button> exitButton;

private:
    void OnExitButtonClick();

    BOOST_DESCRIBE_CLASS(TestChapterUICtrl, (UIBase), (exitButton), (), ())
};
