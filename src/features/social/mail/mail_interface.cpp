/*
 * Connects the mail list, the open mail and the claim and delete buttons with `MailModel`.
 * `InitMailInterface` has to run before `ShowMailInterface`, which fills the rows and opens the
 * first mail by simulating a click on its row; `EventMailBeSelect` then reports the mail as read
 * and draws it. Claiming marks the mails at once and sends the request with a function that takes
 * the marks back. `currentSelectMail` is shared by these steps and is null while no mail is open.
 */
#include "features/social/mail/mail_interface.h"

#include "engine/base/debug.h"
#include "engine/ui/button.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/scroll_view.h"
#include "features/social/mail/delete_all_mail_tip_interface.h"
#include "features/social/mail/mail_content_interface.h"
#include "features/social/mail/mail_item.h"
#include "features/social/mail_model.h"
#include "protocol/messages.h"
#include "ui/lists/qel_wrap_content.h"

template class RegisterClass<MailInterface>;

namespace {
constexpr float kBodyWidth = 605, kBarWidth = 5, kBodyHeight = 348, kBodyHeightAboveGifts = 208;
}

void MailInterface::InitMailInterface() {
    recieveAllMaillButton->clicked.Add(this, [this] {
        Debug::Log("收取全部邮件");
        ReceieveRewared(true);
    });
    recieveCurrentMailButton->clicked.Add(this, [this] {
        Debug::Log("收取当前邮件");
        ReceieveRewared(false);
    });
    deleteAllMailButton->clicked.Add(this, [this] {
        Debug::Log("删除全部邮件");
        deleteAllMailTipInterface->Object().SetActive(true);
    });
    deleteCurrentMailButton->clicked.Add(this, [this] {
        Debug::Log("删除当前邮件 -- 并且重新刷新下滑动布局");
        DeleteMail(false);
    });
    deleteAllMailTipInterface->Event_DeleteAllMail.Add(this, [this] { DeleteMail(true); });
    // The model raises this event after each answer to a claim, so the open mail shows the result.
    MailModel::Event_MailUnReadCountChange.Add(this, &MailInterface::RefreshOpenMail);
    content->InitializeWrapContent();
    content->Event_OnCreateWrapContentItem.Add(this, &MailInterface::EventMailCreateWrapContentItem);
    content->Event_OnRefreshWrapContentItem.Add(this, &MailInterface::EventMailRefreshWrapContentItem);
}

void MailInterface::ShowMailInterface() {
    if (currentSelectMail) currentSelectMail->isSelect = false;
    currentSelectMail = nullptr;
    deleteAllMailTipInterface->Object().SetActive(false);
    // `MailDataList` also takes over the latest sort order. Until the next call the rows keep
    // their places, even when a mail is read or claimed and the model sorts again.
    mailList = &MailModel::MailDataList();
    RefreshRows();
    content->MoveTargetToCenter(0);
    // A click uses the mail that the row holds, so the rows have to be filled first.
    if (auto* first = dynamic_cast<MailItem*>(content->GetItem(0))) first->OnMailItemButtonClick();
    RefreshReceieveAndDeleteButton();
}

// --- the list

void MailInterface::RefreshRows() {
    content->RefreshWrapContent(static_cast<int>(mailList->size()), false);
}

void MailInterface::RefreshOpenMail() {
    if (!IsOn() || !currentSelectMail) return;
    mailContentInterface->ShowMailInfo(*currentSelectMail);
    RefreshRows();
    RefreshReceieveAndDeleteButton();
}

void MailInterface::EventMailCreateWrapContentItem(SceneObject& row) {
    row.Get<MailItem>()->Event_MailBeSelect.Add(this, &MailInterface::EventMailBeSelect);
}

void MailInterface::EventMailRefreshWrapContentItem(SceneObject& row, int index) {
    if (mailList && index < std::ssize(*mailList))
        row.Get<MailItem>()->SetData((*mailList)[static_cast<std::size_t>(index)]);
}

void MailInterface::EventMailBeSelect(MailItem& row) {
    if (currentSelectMail) currentSelectMail->isSelect = false;
    currentSelectMail = row.Data();
    const MailData& mail = *currentSelectMail;
    // The mail is still unread here if it is opened for the first time, because `MailItem` marks
    // it only after this handler. Mails with and without gifts are reported with different
    // statuses. `currentSelectMail` is set before, because lowering the unread count calls
    // `RefreshOpenMail`.
    if (!mail.isRead && mail.rewardList.empty()) {
        MailModel::RequestServerUpdateMailStatus(GameProto::MAIL_STATUS_READ, *mail.identity);
    } else if (!mail.isRead) {
        MailModel::RequestServerUpdateMailStatus(GameProto::MAIL_STATUS_NOT_RECEIVED, *mail.identity);
        // The model counts only read mails as expiring, so this one joins the count now.
        if (mail.WillExpireAfterOneDay()) MailModel::SetWillExpireMailCount(MailModel::WillExpireMailCount() + 1);
    }
    RefreshReceieveAndDeleteButton();
    mailContentInterface->ShowMailInfo(mail);
    bodyView->Object().Get<ScrollView>()->SetContentPosition({});
    RefreshRows();
}

void MailInterface::RefreshReceieveAndDeleteButton() {
    if (!currentSelectMail) return;
    const float height = currentSelectMail->rewardList.empty() ? kBodyHeight : kBodyHeightAboveGifts;
    bodyView->SetSize({kBodyWidth, height});
    bodyBar->SetSize({kBarWidth, height});
    deleteAllMailButton->Object().SetActive(true);
    recieveAllMaillButton->Object().SetActive(MailModel::UnReciveMailCount() > 0);
    recieveCurrentMailButton->Object().SetActive(currentSelectMail->HasUnclaimedReward());
    // A mail with unclaimed gifts can be claimed but not deleted, so one of the two buttons is
    // shown.
    deleteCurrentMailButton->Object().SetActive(!currentSelectMail->HasUnclaimedReward());
}

// --- claiming and deleting

std::function<void()> MailInterface::UndoFor(const Mails& mails) {
    struct Before {
        std::shared_ptr<MailData> mail;
        bool wasRead;
    };
    std::vector<Before> unclaimed;
    for (const auto& mail : mails) {
        if (!mail->isReceive) unclaimed.push_back({mail, mail->isRead});
    }
    // The function holds its own pointers, so the mails stay alive until the answer comes.
    return [unclaimed] {
        for (const auto& [mail, wasRead] : unclaimed) {
            mail->isReceive = false;
            // The open mail stays read, because opening it has already read it.
            mail->isRead = wasRead || mail->isSelect;
        }
    };
}

void MailInterface::ReceieveRewared(bool isAll) {
    if (!currentSelectMail || (!isAll && !currentSelectMail->HasUnclaimedReward())) return;
    const Mails mails = isAll ? *mailList : Mails{currentSelectMail};
    // Both have to be evaluated before the mails are marked: afterwards no mail has unclaimed
    // gifts, and `UndoFor` would record nothing.
    const bool hasGifts = std::ranges::any_of(mails, &MailData::HasUnclaimedReward);
    const auto undo = UndoFor(mails);
    if (isAll) {
        MailModel::SetWillExpireMailCount(0);
    } else if (currentSelectMail->WillExpireAfterOneDay()) {
        MailModel::SetWillExpireMailCount(MailModel::WillExpireMailCount() - 1);
    }
    for (const auto& mail : mails) mail->isReceive = mail->isRead = true;
    MailModel::SortAllMail();
    RefreshRows();
    mailContentInterface->ReceieveRewared();

    // Send only after marking the mails, because `undo` is called at once if there is no connection.
    if (!isAll) {
        MailModel::RequestServerUpdateMailStatus(GameProto::MAIL_STATUS_RECEIVED, *currentSelectMail->identity, undo);
    } else if (hasGifts) {
        MailModel::RequestServerRecieveAllMail(undo);
    }
    RefreshReceieveAndDeleteButton();
}

void MailInterface::DeleteMail(bool isAll) {
    if (isAll) {
        MailModel::DeleteMailData();
    } else if (currentSelectMail) {
        MailModel::RemoveMailData(*currentSelectMail, false);
    }
    Event_MailOneDelete();
    if (MailModel::HasMail()) return ShowMailInterface();
    // Without mails `ShowMailInterface` does not run, so the deleted mail is released here.
    currentSelectMail = nullptr;
    Event_MailALlDelete();
    Debug::Log("邮件被删除干净了！！！！");
}
