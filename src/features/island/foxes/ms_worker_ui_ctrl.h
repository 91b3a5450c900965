#pragma once

#include "ui/windows/ui_base.h"

class Button;
class CountdownLabel;
class Label;
class Rectangle;

/// Sells the help of an extra fox for some days. If the extra fox is already there, also shows how long it will stay.
class MSWorkerUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Label> title, desText, payButtonText;
    Ref<Rectangle> playerImage;
    Ref<SceneObject> timeBlock;
    Ref<CountdownLabel> timeText;
    Ref<Button> payButton;

private:
    void RefreshUI();
    void ShowExtraFox(bool isThere);
    void OnPayButtonClick();

    BOOST_DESCRIBE_CLASS(MSWorkerUICtrl, (UIBase),
                         (title, desText, payButtonText, playerImage, timeBlock, timeText, payButton), (), ())
};
