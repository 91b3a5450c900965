/*
 * Shows the open mail: its title, text, type, remaining time and gifts. `ShowMailInfo` fills the
 * labels and passes the mail on to `MailRewardInterface`, which puts the gifts into a fixed set of
 * slots and sums them by item id for the window that lists them all. `ReceieveRewared` only greys
 * the slots and changes no mail, so the caller has to update the mail itself.
 */
#include "features/social/mail/mail_content_interface.h"

#include <boost/algorithm/string/replace.hpp>

#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/social/mail_data.h"
#include "ui/rewards/common_item_frame.h"
#include "ui/rewards/item_cell.h"
#include "ui/rewards/plunder_reward_ui.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MailRewardInterface>;
template class RegisterClass<MailContentInterface>;

namespace {
constexpr int kTypeTexts[] = {28400006, 28400005, 28400007};  // indexed by `MailType`
constexpr int kExpiresText = 28400040, kAllRewardsText = 31200052;
constexpr std::int64_t kDay = 86'400;
constexpr std::size_t kMostShown = 5;
}  // namespace

void MailContentInterface::ShowMailInfo(const MailData& mail) {
    const bool isMonthCard = mail.type == MailType::MonthlyCard;
    mailTitleText->SetText(mail.title);
    // Non-breaking spaces keep the label from breaking a month card's text at its spaces.
    mailContentText->SetText(
        isMonthCard ? boost::replace_all_copy(Format(mail.content, mail.remainingDay), " ", "\u00A0") : mail.content);
    const std::int64_t secondsLeft = mail.SecondsLeft(TimerMgr::GetSeconds());
    // The expiry stays visible for a day after it has passed. The division cuts towards zero, so
    // 100,000 seconds left show 1 day, and both 5,000 and -5,000 show 0.
    expireDataText->Object().SetActive(secondsLeft > -kDay && !isMonthCard);
    expireDataText->SetText(Format(L10NMgr::GetText(kExpiresText), secondsLeft / kDay));
    mailTypeContentText->SetText(L10NMgr::GetText(kTypeTexts[static_cast<int>(mail.type)]));
    rewardInterface->ShowReward(mail);
}

void MailContentInterface::ReceieveRewared() {
    rewardInterface->ReceieveRewared();
}

// --- the gifts

void MailRewardInterface::Created() {
    showAllRewardButton->clicked.Add(this, &MailRewardInterface::OnShowAllRewardButtonClick);
    for (const auto& slot : rewardTranList) rewardItemList.emplace_back().Init(*slot);
}

void MailRewardInterface::ShowReward(const MailData& mail) {
    const auto& rewards = mail.rewardList;
    separator->SetActive(!rewards.empty());
    // Slots beyond the last gift are hidden, and gifts beyond the last slot appear only in
    // `allRewardDict`.
    for (std::size_t i = 0; i < rewardItemList.size(); ++i) {
        rewardItemList[i].itemTran->SetActive(i < rewards.size());
        if (i < rewards.size()) rewardItemList[i].SetIconAndCount(rewards[i].id, rewards[i].count, mail.isReceive);
    }
    showAllRewardButton->Object().SetActive(rewards.size() > kMostShown);
    allRewardDict.clear();
    for (const auto& [id, count] : rewards) {
        // Adds at most what still fits into an `int`, so a sum that would overflow stops at the
        // maximum.
        allRewardDict[id] += std::min(count, std::numeric_limits<int>::max() - allRewardDict[id]);
    }
}

void MailRewardInterface::ReceieveRewared() {
    // Hidden slots are marked too, which has no effect because `ShowReward` sets each slot anew
    // before showing it.
    for (RewardItem& item : rewardItemList) item.ReceieveRewared();
}

void MailRewardInterface::OnShowAllRewardButtonClick() {
    PlunderRewardUI::titleString = L10NMgr::GetText(kAllRewardsText);
    UIMgr::ShowUI("PlunderRewardUI", allRewardDict);
}

void MailRewardInterface::RewardItem::Init(SceneObject& slot) {
    itemTran = &slot;
    cell = slot.Get<ItemCell>();
    recevedTran = slot.Child("RecevedText");
}

void MailRewardInterface::RewardItem::SetIconAndCount(int rewardId, int count, bool received) {
    cell->Show(rewardId, count);
    cell->cellFrame->SetAnimationStatus(true);
    cell->cellCount->SetText(ComUtil::GetStringAdd(ComUtil::Text_x, count));
    cell->SetGray(received);
    recevedTran->SetActive(received);
}

void MailRewardInterface::RewardItem::ReceieveRewared() {
    cell->SetGray(true);
    recevedTran->SetActive(true);
}
