/*
 * Asks the player to confirm before all mails are deleted. `Created` fills in the texts and
 * connects both buttons; confirming hides the panel first and then raises `Event_DeleteAllMail`,
 * while cancelling only hides it. The panel deletes nothing itself: `MailInterface` listens to the
 * event, and also shows the panel.
 */
#include "features/social/mail/delete_all_mail_tip_interface.h"

#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"

template class RegisterClass<DeleteAllMailTipInterface>;

void DeleteAllMailTipInterface::Created() {
    titleText->SetText(L10NMgr::GetText(28500001));
    desText->SetText(ComUtil::GetStringAdd(ComUtil::Expression_Warning, L10NMgr::GetText(28500002)));
    deleteButtonText->SetText(L10NMgr::GetText(28500003));
    cancelButtonText->SetText(L10NMgr::GetText(28500004));
    deleteButton->clicked.Add(this, &DeleteAllMailTipInterface::OnDeleteButtonClick);
    cancelButton->clicked.Add(this, &DeleteAllMailTipInterface::OnCancelButtonClick);
}

void DeleteAllMailTipInterface::OnDeleteButtonClick() {
    Debug::Log("邮件提示页面的删除按钮进行点击！！！！");
    OnCancelButtonClick();
    Event_DeleteAllMail();
}

void DeleteAllMailTipInterface::OnCancelButtonClick() {
    Object().SetActive(false);
}
