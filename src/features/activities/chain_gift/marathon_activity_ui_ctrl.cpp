/*
 * Draws the steps of the chain as cells in a list and turns taps into claims or purchases. The
 * window binds the cells to the list once in `OnCreate`, and hands over the model's steps when it
 * opens and after `Event_RefreshData`. A cell works out its whole look from the step passed to
 * `Show`, so it can be reused for another step. A tap goes through `Take` to the model, whose next
 * event redraws the list.
 */
#include "features/activities/chain_gift/marathon_activity_ui_ctrl.h"

#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/activity_goods.h"
#include "features/activities/chain_gift/marathon_activity_model.h"
#include "protocol/messages.h"
#include "ui/lists/copies.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/notices/toast.h"
#include "ui/rewards/item_cell.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MarathonActivityRewardItem>;
template class RegisterClass<MarathonActivityUICtrl>;

using Model = MarathonActivityModel;

namespace {

constexpr int kFreeText = 35507002, kTakenText = 35507003, kLockedTip = 35507004;
constexpr std::size_t kMostIcons = 3;
constexpr float kZigzag[] = {20, 0, -20};

struct Look {
    std::string_view lock, button, background;
};
constexpr Look kPaid{"marathon_buy_lock", "marathon_buy_button", "marathon_panel1"};
constexpr Look kFree{"marathon_free_lock", "marathon_free_button", "marathon_panel2"};

}  // namespace

void MarathonActivityRewardItem::Show(const MarathonActivityRewardData& step) {
    const ActivityGoods::Rewards rewards = ActivityGoods::From(step.item->reward());
    // A step with more than `kMostIcons` rewards gets no icons at all: four rewards make the count
    // 0, not 3.
    const auto icons = ShowCopies(*rewardIcon, rewards.size() <= kMostIcons ? rewards.size() : 0);
    for (std::size_t i = 0; i < icons.size(); ++i) icons[i]->Show(rewards[i]);

    const bool isFree = step.item->purchase_id() == 0;
    const std::string price =
        isFree ? L10NMgr::GetText(kFreeText) : ActivityGoods::PriceText(static_cast<int>(step.item->purchase_id()));
    buyText->SetText(step.buyState ? L10NMgr::GetText(kTakenText) : price);
    // A locked step is never a taken one, so this button always needs the price.
    lockText->SetText(price);
    const Look& look = isFree ? kFree : kPaid;
    lockIcon->SetPicture(ComUtil::GetSprite(look.lock));
    for (const auto& face : {buyImage, lockImage}) face->SetPicture(ComUtil::GetSprite(look.button));
    stepImage->SetPicture(ComUtil::GetSprite(look.background));

    // Taken steps count as unlocked, so they show `buyButton`, disabled and under the mask. Of the
    // two buttons exactly one is active.
    buyButton->Object().SetActive(step.unLock);
    lockButton->Object().SetActive(!step.unLock);
    for (const auto& button : {buyButton, lockButton}) button->SetInteractable(!step.buyState);
    maskImage->SetActive(step.buyState);
    freeAnimation->SetActive(isFree && step.unLock && !step.buyState);
    nextArrow->SetActive(step.selfIndex < step.maxIndex);
    // The offsets repeat every three steps: indices 0, 1 and 2 give 20, 0 and -20, and index 3
    // starts again at 20.
    stepPanel->SetAnchoredPosition({0, kZigzag[static_cast<std::size_t>(step.selfIndex) % std::size(kZigzag)]});
}

void MarathonActivityUICtrl::OnCreate() {
    MarathonActivityModel::Event_RefreshData.Add(this, &MarathonActivityUICtrl::OnRefreshData);
    steps.Bind(*stepList);
    steps.OnClick(&MarathonActivityRewardItem::buyButton, &Take);
    steps.OnClick(&MarathonActivityRewardItem::lockButton,
                  [](const MarathonActivityRewardData&) { ShowToast(kLockedTip); });
}

void MarathonActivityUICtrl::OnShow() {
    UIBase::OnShow();
    const GameProto::Chain_package_activity_config& config = Model::Config();
    title->SetText(config.title());
    descText->SetText(config.desc());
    steps.Show(Model::allActivityList);
    stepList->MoveTargetToCenter(Model::moveIndex);
}

void MarathonActivityUICtrl::OnRefreshData() {
    // The handler stays registered after the window has closed, so events also arrive then.
    if (!UIMgr::IsOpen(Name())) return;
    // `isAllBuy` is also true for an empty list, so the window closes in that case too.
    if (Model::isAllBuy || !Model::IsOpen()) return Hide();
    // Unlike `OnShow`, this does not centre the next step, so a refresh does not pull the list
    // away from where the player is looking.
    steps.Show(Model::allActivityList);
}

void MarathonActivityUICtrl::Take(const MarathonActivityRewardData& step) {
    if (step.item->purchase_id() == 0) return Model::FreeRecharge(step);
    Model::Buy(step);
}
