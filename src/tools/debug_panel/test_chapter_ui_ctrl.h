#pragma once

#include "ui/windows/ui_base.h"

class Button;

/// Open while a developer plays the test chapter. Only has a button to leave the chapter.
class TestChapterUICtrl : public UIBase {
public:
    void OnCreate() override;

    Ref<Button> exitButton;

private:
    void OnExitButtonClick();

    BOOST_DESCRIBE_CLASS(TestChapterUICtrl, (UIBase), (exitButton), (), ())
};
