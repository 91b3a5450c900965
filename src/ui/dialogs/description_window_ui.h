#pragma once

#include "engine/base/delegate.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Not used at present. Shows two paragraphs, whose texts are fixed in the layout.
class DescriptionWindowUI : public UIBase {
public:
    void OnCreate() override;
    void OnHide() override {}
    void OnOkButtonClick();

    /// Called when the player presses OK. The handler stays set when the window closes.
    static Delegate<void()> Event_OnOkButtonClick;

    Ref<SceneObject> panel;
    Ref<Label> titleText, desOneText, desTwoText;
    Ref<Button> okButton;
    Ref<Label> okText;

    BOOST_DESCRIBE_CLASS(DescriptionWindowUI, (UIBase), (panel, titleText, desOneText, desTwoText, okButton, okText),
                         (), ())
};
