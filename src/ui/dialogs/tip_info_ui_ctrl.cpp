/*
 * Shows a short question whose two actions are static, so all instances share them. The show
 * resets showCancel, a setter then stores texts and actions, and each button takes out its own
 * action, runs it and hides the window. Despite its name, Event_Closed belongs to the confirm
 * button.
 */
#include "ui/dialogs/tip_info_ui_ctrl.h"

#include <utility>

#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"

template class RegisterClass<TipInfoUICtrl>;

constinit bool TipInfoUICtrl::showCancel = true;
TipInfoUICtrl::Action TipInfoUICtrl::Event_Closed, TipInfoUICtrl::Event_CloseButtonClick;

void TipInfoUICtrl::OnCreate() {
    closeBtn->clicked.Add(this, &TipInfoUICtrl::OnCloseButtonClick);
    confirmButton->clicked.Add(this, &TipInfoUICtrl::OnConfirmButtonClick);
}

// Drops both actions without running them, so closing the window by other means answers nothing
// and leaves nothing for the next question.
void TipInfoUICtrl::OnHide() {
    Event_Closed = nullptr;
    Event_CloseButtonClick = nullptr;
}

void TipInfoUICtrl::Fill(std::string_view titleText, std::string_view text, int closeLabel, int confirmLabel) {
    title->SetText(titleText);
    describe->SetText(text);
    // showCancel is applied only at this moment; setting it after the texts has no effect on the
    // open window.
    closeBtn->Object().SetActive(showCancel);
    closeText->SetText(L10NMgr::GetText(closeLabel));
    confirmButtonText->SetText(L10NMgr::GetText(confirmLabel));
}

void TipInfoUICtrl::SetDetail(std::string_view titleText, std::string_view text, Action confirm) {
    Fill(titleText, text, 25500025, 25500024);
    Event_Closed = std::move(confirm);
}

void TipInfoUICtrl::SetDetail(std::string_view titleText, std::string_view text, Action confirm, Action close) {
    Fill(titleText, text, 29300038, 29300037);
    Event_Closed = std::move(confirm);
    Event_CloseButtonClick = std::move(close);
}

void TipInfoUICtrl::SetPlunderWinningDetail(std::string_view titleText, std::string_view text, Action close,
                                            Action confirm) {
    // The label ids are those of the shorter SetDetail, exchanged: 25500024 goes to the close
    // button here and to the confirm button there. The actions still follow the buttons, so
    // confirm runs on the confirm button.
    Fill(titleText, text, 25500024, 25500025);
    Event_Closed = std::move(confirm);
    Event_CloseButtonClick = std::move(close);
}

// Does not go through Fill, so showCancel is not applied and the confirm button keeps its text. No
// action is set for the close button.
void TipInfoUICtrl::SetEventTemplateOverDetail(std::string_view titleText, std::string_view text, Action confirm) {
    title->SetText(titleText);
    describe->SetText(text);
    closeText->SetText(L10NMgr::GetText(29200001));
    Event_Closed = std::move(confirm);
}

void TipInfoUICtrl::OnConfirmButtonClick() {
    // The static is emptied before the call, so the action runs at most once. The local copy also
    // keeps the function alive if the action itself hides the window and OnHide clears the static.
    if (const Action action = std::exchange(Event_Closed, nullptr)) action();
    Hide();
}

void TipInfoUICtrl::OnCloseButtonClick() {
    if (const Action action = std::exchange(Event_CloseButtonClick, nullptr)) action();
    Hide();
}
