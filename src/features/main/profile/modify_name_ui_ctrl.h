#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Label;
class TextInput;

/// Tells players who have never changed their name that only the first change is free.
class ModifyNameIntroduceUI : public UIBase {
public:
    void OnCreate() override;

    Ref<Label> contentText;
    Ref<Button> continueButton;

    BOOST_DESCRIBE_CLASS(ModifyNameIntroduceUI, (UIBase), (contentText, continueButton), (), ())
};

/// Lets the player enter a new name. A valid name is applied at once and then reported to the server.
class ModifyNameUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<TextInput> inputFiled;
    Ref<Button> freeButton, paidButton;
    Ref<Label> paidText;

private:
    void Submit(bool isPaid);
    void ModifyName(const std::string& name);

    BOOST_DESCRIBE_CLASS(ModifyNameUICtrl, (UIBase), (inputFiled, freeButton, paidButton, paidText), (), ())
};
