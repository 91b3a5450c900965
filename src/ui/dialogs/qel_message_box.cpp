/*
 * Drives message boxes that live inside a window. Created calls InitializeMessageBox, which
 * connects the buttons once; ShowUI then supplies the texts and actions for each use and leaves
 * the object's active state alone. A click goes through Finish, which runs the chosen action and
 * then the virtual CloseMessageBox, where the derived boxes drop their actions.
 */
#include "ui/dialogs/qel_message_box.h"

#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

template class RegisterClass<QelMessageBoxBase>;
template class RegisterClass<QelMessageBoxConfirm>;
template class RegisterClass<QelMessageBoxError>;

void QelMessageBoxBase::CloseMessageBox() {
    Object().SetActive(false);
    Event_CloseMessageBox();
}

// The action must run before the box closes, because the overrides of CloseMessageBox clear the
// events, including the one passed in here by reference.
void QelMessageBoxBase::Finish(Event<void()>& chosen) {
    chosen();
    CloseMessageBox();
}

void QelMessageBoxConfirm::InitializeMessageBox() {
    // isModal is read only here, when the component is created, so changing it later does not
    // affect the mask.
    maskImage->SetCatchesTouch(isModal);
    confirmButton->clicked.Add({this, [this] { Finish(Event_OnConfirmButtonClick); }});
    cancleButton->clicked.Add({this, [this] { Finish(Event_OnCancleButtonClick); }});
    closeButton->clicked.Add({this, [this] { Finish(Event_OnCloseButtonClick); }});
}

void QelMessageBoxConfirm::ShowUI(std::string_view title, std::string_view content, std::string_view confirm,
                                  std::string_view cancle, std::function<void()> confirmAction,
                                  std::function<void()> cancleAction, std::function<void()> closeAction) {
    titleText->SetText(title);
    contentText->SetText(content);
    confirmButtonText->SetText(confirm);
    cancleButtonText->SetText(cancle);
    Event_OnConfirmButtonClick.Set(std::move(confirmAction));
    Event_OnCancleButtonClick.Set(std::move(cancleAction));
    Event_OnCloseButtonClick.Set(std::move(closeAction));
}

void QelMessageBoxConfirm::CloseMessageBox() {
    // The base hides the box and raises Event_CloseMessageBox while the button actions are still
    // set. That event is not cleared, so its handlers stay for the next use.
    QelMessageBoxBase::CloseMessageBox();
    Event_OnConfirmButtonClick.Clear();
    Event_OnCancleButtonClick.Clear();
    Event_OnCloseButtonClick.Clear();
}

void QelMessageBoxError::InitializeMessageBox() {
    maskImage->SetCatchesTouch(isModal);
    confirmButton->clicked.Add({this, [this] { Finish(Event_ConfirmButtonClick); }});
}

void QelMessageBoxError::ShowUI(std::string_view title, std::string_view content, std::string_view buttonName,
                                std::function<void()> buttonAction) {
    titleText->SetText(title);
    contentText->SetText(content);
    confirmText->SetText(buttonName);
    Event_ConfirmButtonClick.Set(std::move(buttonAction));
}

// Clears the single action so that it cannot run for a later message.
void QelMessageBoxError::CloseMessageBox() {
    QelMessageBoxBase::CloseMessageBox();
    Event_ConfirmButtonClick.Clear();
}
