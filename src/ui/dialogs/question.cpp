/*
 * Turns small descriptions of a question or message into calls on the shared ConfirmUI. Both
 * functions show the dialog first, because showing it resets texts, buttons and callback.
 */
#include "ui/dialogs/question.h"

#include "core/text/l10n_mgr.h"
#include "ui/dialogs/confirm_ui.h"
#include "ui/windows/ui_mgr.h"

void Question::Ask(std::function<void()> onYes) const {
    auto* dialog = UIMgr::ShowUI<ConfirmUI>("ConfirmUI");
    if (!dialog) return;
    // Skipping the call keeps the title empty and its plate hidden, as the show left them.
    if (title != 0) dialog->SetTitleText(L10NMgr::GetText(title));
    dialog->SetContentText(L10NMgr::GetText(content));
    dialog->SetYesButtonText(L10NMgr::GetText(yes));
    dialog->SetNoButtonText(L10NMgr::GetText(no));
    if (recommendsNo) dialog->RecommendNo();
    dialog->SetCallback([onYes = std::move(onYes)](bool isYes) {
        // A "no" only closes the dialog. onYes must not be empty, since it is called unchecked.
        if (isYes) onYes();
    });
}

void Information::Show(std::function<void()> onPressed) const {
    auto* dialog = UIMgr::ShowUI<ConfirmUI>("ConfirmUI");
    if (!dialog) return;
    dialog->SetTitleText(title);
    dialog->SetContentText(content);
    dialog->SetYesButtonText(button);
    dialog->SetNoButtonVisible(false, ConfirmUI::YesButtonSize::Middle);
    dialog->SetCallback([onPressed = std::move(onPressed)](bool) {
        // The action is optional and empty by default; calling an empty std::function would throw.
        if (onPressed) onPressed();
    });
}
