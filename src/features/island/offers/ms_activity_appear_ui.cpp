/*
 * Fills a window with one offer and closes it when the offer is gone. `OnShow` stores the offer
 * and draws everything once. When the list of activities changes, the offer is looked up again,
 * and `Step` checks the result and the offer's timer in each call.
 */
#include "features/island/offers/ms_activity_appear_ui.h"

#include <span>

#include "account/analytics/tdga_model.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/island/glory/ms_glory_reward_sub_item.h"
#include "features/island/island_tools.h"
#include "features/island/offers/island_offer.h"
#include "ui/lists/copies.h"
#include "ui/widgets/countdown_label.h"

template class RegisterClass<MSActivityAppearUI>;

namespace {
void ShowRow(MSGloryRewardSubItem& pattern, std::span<const CommonRewardData> rewards) {
    const auto icons = ShowCopies(pattern, rewards.size());
    for (std::size_t i = 0; i < icons.size(); ++i) icons[i]->ShowWithCount(rewards[i].rewardID, rewards[i].rewardCount);
}
}  // namespace

void MSActivityAppearUI::OnCreate() {
    buyButton->clicked.Add([this] {
        if (data) IslandOffer::Buy(*data);
    });
    ActivityTaskUIModel::Event_ActivitiesReplaced.Add(this, &MSActivityAppearUI::FindOfferAgain);
    ActivityTaskUIModel::Event_DaviDivActivityRemove.Add(this, [this](const auto&) { FindOfferAgain(); });
}

void MSActivityAppearUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    data = std::any_cast<std::shared_ptr<ActivityTaskData>>(param1);
    TDGAModel::UserRightEvent(SelfEvent::MS_ActivityTrigger, "青丘特卖活动统计 触发", data->OnlyId());
    RefreshUI();
}

void MSActivityAppearUI::Step(float) {
    if (!data || !TimerMgr::IsTimerOpen(data->activtyLifeTimer)) Hide();
}

// A new list may hold a new object for the same offer, so the old pointer is exchanged by id. If
// the lookup gives null, `data` stays null and the next `Step` hides the window. Only the
// countdown is bound again; the texts and rewards remain as `RefreshUI` drew them.
void MSActivityAppearUI::FindOfferAgain() {
    if (data) data = ActivityTaskUIModel::GetOneActivity(data->OnlyId());
    if (data) IslandOffer::ShowTimeLeft(*timeText, data);
}

void MSActivityAppearUI::RefreshUI() {
    constexpr std::size_t kLongestRow = 4, kAboveLongRow = 2;
    const IslandOffer offer(*data);
    // Takes what follows the last underscore: "ms_activity_bg_17" gives "17", and so the picture
    // "ms_activity_bg1_17". A name without an underscore is used whole, because `npos + 1` is 0.
    const std::string number = offer.icon.substr(offer.icon.rfind('_') + 1);
    playerIconImage->SetPicture(island::Sprite(Format("ms_activity_bg1_{0}", number)));
    titleText->SetText(offer.title);
    desText->SetText(offer.description);
    priceText->SetText(offer.price);
    oldPriceText->SetText(offer.oldPrice);
    IslandOffer::ShowTimeLeft(*timeText, data);

    const std::span rewards(offer.rewards);
    // Up to 4 rewards fit in the upper row. Longer lists put 2 above and at most 4 below: 5
    // rewards become 2 + 3, and 6 become 2 + 4. Rewards from the seventh on are not shown.
    const std::size_t above = rewards.size() <= kLongestRow ? rewards.size() : kAboveLongRow;
    const std::size_t below = std::min(rewards.size() - above, kLongestRow);
    ShowRow(*itemUpList, rewards.first(above));
    ShowRow(*itemDownList, rewards.subspan(above, below));
    layOutDownTransform->SetActive(below > 0);
}
