/*
 * Runs the mail window: shows either the mail list or the empty panel, and keeps the number of
 * mails in the title. `OnCreate` connects it to `MailInterface` and `MailModel` once, and each
 * opening draws everything anew through `RefreshUI`. After a deletion the title is refreshed, and
 * the deletion of the last mail brings up the empty panel.
 */
#include "features/social/mail/mail_ctrl.h"

#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/text/label.h"
#include "features/social/mail/mail_interface.h"
#include "features/social/mail_model.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MailCtrl>;

namespace {
constexpr int kTitleText = 28400002, kEmptyText = 28400016;
constexpr std::string_view kFullTitle = "{0} (<color=#B85F54FF>{1}/{2}</color>)",
                           kTitle = "{0} (<color=#8C4478FF>{1}</color>/{2})";
}  // namespace

void MailCtrl::OnCreate() {
    mailInterface->Event_MailALlDelete.Add(this, &MailCtrl::RefreshUI);
    mailInterface->Event_MailOneDelete.Add(this, &MailCtrl::RefreshMailTitleText);
    mailInterface->InitMailInterface();
    MailModel::Event_MailDataRefresh.Add({this, [this] {
                                              // A closed window needs no redraw, because `OnShow`
                                              // does it.
                                              if (UIMgr::IsOpen(Name())) RefreshUI();
                                          }});
    emptyPanel->SetActive(false);
}

void MailCtrl::OnShow() {
    UIBase::OnShow();
    RefreshUI();
}

void MailCtrl::OnHide() {
    UIBase::OnHide();
    // The model takes no new list while the window is open, so a list that arrived meanwhile is
    // requested again here.
    MailModel::RequestMissedList();
}

void MailCtrl::RefreshUI() {
    emptyPanel->SetActive(!MailModel::HasMail());
    mailInterface->Object().SetActive(MailModel::HasMail());
    if (MailModel::HasMail()) mailInterface->ShowMailInterface();
    isNullTipText->SetText(ComUtil::GetStringAdd(ComUtil::Expression_Horn, L10NMgr::GetText(kEmptyText)));
    RefreshMailTitleText();
}

void MailCtrl::RefreshMailTitleText() {
    constexpr int kMost = GlobalVariable::MAX_MAIL;
    const int count = MailModel::MailCount();
    titleText->SetText(Format(count >= kMost ? kFullTitle : kTitle, L10NMgr::GetText(kTitleText), count, kMost));
}
