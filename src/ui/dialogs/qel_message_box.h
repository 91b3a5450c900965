#pragma once

#include <functional>
#include <string_view>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;

/// A small dialog inside a window. Not used at present: the game asks its questions with `ConfirmUI`.
class QelMessageBoxBase : public Component {
public:
    Event<void()> Event_CloseMessageBox;

    virtual void InitializeMessageBox() {}
    virtual void CloseMessageBox();
    void Created() override { InitializeMessageBox(); }

    bool isModal = false;  ///< true if the box blocks touches on everything behind it

protected:
    void Finish(Event<void()>& chosen);

    BOOST_DESCRIBE_CLASS(QelMessageBoxBase, (Component), (isModal), (), ())
};

/// Has buttons to confirm, to cancel and to close. Their actions are dropped when the box closes.
class QelMessageBoxConfirm : public QelMessageBoxBase {
public:
    Event<void()> Event_OnConfirmButtonClick, Event_OnCancleButtonClick, Event_OnCloseButtonClick;

    void ShowUI(std::string_view title, std::string_view content, std::string_view confirm, std::string_view cancle,
                std::function<void()> confirmAction, std::function<void()> cancleAction,
                std::function<void()> closeAction);
    void InitializeMessageBox() override;
    void CloseMessageBox() override;

    Ref<Image> background, maskImage;
    Ref<Label> titleText;
    Ref<Image> contentBg;
    Ref<Label> contentText;
    Ref<Button> confirmButton;
    Ref<Label> confirmButtonText;
    Ref<Button> cancleButton;
    Ref<Label> cancleButtonText;
    Ref<Button> closeButton;

    BOOST_DESCRIBE_CLASS(QelMessageBoxConfirm, (QelMessageBoxBase),
                         (background, maskImage, titleText, contentBg, contentText, confirmButton, confirmButtonText,
                          cancleButton, cancleButtonText, closeButton),
                         (), ())
};

/// Tells the player about an error; has one button.
class QelMessageBoxError : public QelMessageBoxBase {
public:
    Event<void()> Event_ConfirmButtonClick;

    void ShowUI(std::string_view title, std::string_view content, std::string_view buttonName,
                std::function<void()> buttonAction);
    void InitializeMessageBox() override;
    void CloseMessageBox() override;

    Ref<Image> backImage;
    Ref<Label> titleText;
    Ref<Image> contentImage;
    Ref<Label> contentText;
    Ref<Button> confirmButton;
    Ref<Label> confirmText;
    Ref<Image> maskImage;

    BOOST_DESCRIBE_CLASS(QelMessageBoxError, (QelMessageBoxBase),
                         (backImage, titleText, contentImage, contentText, confirmButton, confirmText, maskImage), (),
                         ())
};
