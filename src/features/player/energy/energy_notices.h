#pragma once

#include "ui/windows/ui_base.h"

// Windows that inform the player about energy, but sell none.

class Button;
class Label;

class APFullUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Label> countText, tipText;

    BOOST_DESCRIBE_CLASS(APFullUICtrl, (UIBase), (countText, tipText), (), ())
};

/// Explains energy the first time that the player has too little for a chapter. The guide advances by one step when
/// this window opens, and by another when it closes.
class APNotEnoughTutorialUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnHide() override;

    Ref<SceneObject> backGround;
    Ref<Label> contentText;

    BOOST_DESCRIBE_CLASS(APNotEnoughTutorialUICtrl, (UIBase), (backGround, contentText), (), ())
};

/// Tells the player that enough energy for the chapter has recovered, and offers to start the chapter.
class APEnoughUICtrl : public UIBase {
public:
    void OnCreate() override;
    using UIBase::OnShow;
    void OnShow(const std::any& param1) override;

    Ref<SceneObject> backGround;
    Ref<Button> startButton;

    BOOST_DESCRIBE_CLASS(APEnoughUICtrl, (UIBase), (backGround, startButton), (), ())
};
