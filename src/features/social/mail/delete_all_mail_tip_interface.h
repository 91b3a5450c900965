#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class Label;

/// The part of the mail window that asks whether to delete all mails.
class DeleteAllMailTipInterface : public Component {
public:
    Event<void()> Event_DeleteAllMail;

    void Created() override;
    void OnDeleteButtonClick();
    void OnCancelButtonClick();

    Ref<Label> titleText, desText, deleteButtonText, cancelButtonText;
    Ref<Button> deleteButton, cancelButton;

    BOOST_DESCRIBE_CLASS(DeleteAllMailTipInterface, (Component),
                         (titleText, desText, deleteButtonText, cancelButtonText, deleteButton, cancelButton), (), ())
};
