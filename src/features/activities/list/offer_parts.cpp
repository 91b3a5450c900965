/*
 * Draws the parts that offers share: a row of rewards, a buy button that can turn grey, and a
 * bundle that combines both with its prices. ExchangeBundle::Show() stores currency and price, so
 * that the price can be coloured again later without the bundle.
 */
#include "features/activities/list/offer_parts.h"

#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/text/price_outline.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "features/activities/activity_goods.h"
#include "features/activities/activity_normol_reward_item.h"
#include "features/activities/activity_task_ui.h"
#include "features/activities/exchange_activity_ui_model.h"
#include "protocol/messages.h"
#include "ui/lists/copies.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<OfferRewards>;
template class RegisterClass<OfferButton>;
template class RegisterClass<ExchangeBundle>;

void OfferRewards::Show(const std::vector<CommonRewardData>& rewards) {
    if (rewards.size() > MAXITEMMOUNT)
        Debug::LogErrorFormat("an offer has {0} rewards, too many to show", rewards.size());
    // Eight rewards give six cells and one logged error. The loop below runs over the cells, so it
    // can't read past the rewards.
    const auto cells = ShowCopies(*allItemPredf, std::min(rewards.size(), MAXITEMMOUNT));
    for (std::size_t i = 0; i < cells.size(); ++i) cells[i]->Init(rewards[i].rewardID, rewards[i].rewardCount);
    // A full row of six moves closer together than a shorter one.
    Object().Get<AutoLayout>()->SetSpacing({cells.size() == MAXITEMMOUNT ? 9 : 18.5f, 0});
}

// Greys the button and blocks clicks, but leaves it visible.
void OfferButton::SetActive(bool isActive) {
    buttonAnimation->SetMaterial(isActive ? nullptr : GlobalVariable::GetGreyMaterial());
    SetInteractable(isActive);
    caption->SetColor(isActive ? ActivityTaskUI::NormolTextColor : ActivityTaskUI::GreyTextColor);
}

void ExchangeBundle::Created() {
    // The balance may have changed in the window that just closed, so check again whether the
    // player can pay.
    UIMgr::Event_UIHide.Add({this, [this](UIBase&) { RefreshPriceColor(); }});
}

void ExchangeBundle::Show(const GameProto::Activity_basic_exchange_data& bundle) {
    currency = bundle.currency_type();
    price = static_cast<int>(bundle.currency_count());
    for (const auto& icon : {iconImage, originalIconImage}) icon->SetPicture(ComUtil::GetSprite(TextOf(currency)));
    originalPriceText->SetText(TextOf(bundle.origin_price()));
    buyButton->caption->SetText(TextOf(price));
    purchasedText->SetText(Format("{0}/{1}", bundle.count(), bundle.max_count()));
    rechargeNormol->Show(ActivityGoods::From(bundle.reward_list()));
    buyButton->SetActive(bundle.count() < bundle.max_count());
    // Has to follow SetActive(), which sets the colour of the same caption.
    RefreshPriceColor();
}

void ExchangeBundle::RefreshPriceColor() {
    // Currency 0 means that Show() hasn't run yet. A window may close before that, and there is no
    // price to compare then.
    const bool canPay = currency != 0 && ComUtil::JugeDirectModificationEnough(currency, price);
    ColourPrice(*buyButton->caption, canPay, ExchangeActivityUIModel::NORMOL_COLOR, ExchangeActivityUIModel::RED_COLOR);
}
