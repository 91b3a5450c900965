#pragma once

#include "engine/base/delegate.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Shows two paragraphs that never change.
class DescriptionWindowUI : public UIBase {
public:
    void OnCreate() override;
    void OnHide() override {}
    void OnOkButtonClick();

    /// is kept when the window closes, until another handler replaces it
    static Delegate<void()> Event_OnOkButtonClick;

    Ref<SceneObject> panel;
    Ref<Label> titleText, desOneText, desTwoText;
    Ref<Button> okButton;
    Ref<Label> okText;

    BOOST_DESCRIBE_CLASS(DescriptionWindowUI, (UIBase), (panel, titleText, desOneText, desTwoText, okButton, okText),
                         (), ())
};
