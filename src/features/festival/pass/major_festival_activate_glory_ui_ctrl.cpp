/*
 * Offers two ways to activate the paid track, each as a card with its own constant `Offer`. A
 * press goes through `Buy`, which only sends the request; the result comes back through the
 * model's success event. That event starts `Celebrate` on the matching card, and after a delay
 * `Close` plays the hiding animation and then hides the window.
 */
#include "features/festival/pass/major_festival_activate_glory_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/activity_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer.h"
#include "engine/draw/material.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/rectangle.h"
#include "features/festival/major_festival_glory_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/pass/glory_card.h"
#include "ui/animations/anim_mgr.h"
#include "ui/motion/ui_animation.h"

using Activation = MajorFestivalActivateGloryUICtrl;
using Pass = MajorFestivalGloryModel;

template class RegisterClass<Activation>;

namespace {

struct Offer {
    int id;
    int rewardsOfMonth;  ///< text id
    SelfEvent press;
    float delay;  ///< seconds until the card's entrance animation starts
};
constexpr Offer kNormal{Pass::Normal_Activate_ID, 31200060,
                        SelfEvent::GENERAL_ACTIVITY_GLORY_UI_CLICK_ORDINARY_ACTIVATION_BUTTON, 0};
constexpr Offer kAdvanced{Pass::Advanced_Activate_ID, 31200061,
                          SelfEvent::GENERAL_ACTIVITY_GLORY_UI_CLICK_ADVANCED_ACTIVATION_BUTTON, 0.1f};

// Goes from the offer to its activation row and from there to the product that holds the price
// text. The result is null if the activation row is missing.
RowPtr<ProductIdData> ProductOf(const Offer& offer) {
    const auto row = TableDataMgr::GetSinglePassportActivationData(offer.id);
    return row ? TableDataMgr::GetSingleProductIdData(row->productId) : nullptr;
}

/// True if the player would get all levels that the offer promises, although levels end at the highest.
bool GivesAllLevels(const Offer& offer) {
    const auto row = TableDataMgr::GetSinglePassportActivationData(offer.id);
    // If the highest level were 50, an offer of 10 levels would pass at level 40 (50 <= 50) and
    // fail at level 41.
    return row && MajorFestivalsModel::FestivalsLevel() + row->getLevel <= MajorFestivalsModel::MaxLevel();
}

void Buy(const Offer& offer) {
    // The event is logged before the request is sent, so it counts presses and not completed
    // purchases.
    TDGAModel::UserDefineEvent(offer.press, "");
    Pass::RequestServer_ActivateMajorGlory(offer.id);
}

void Present(GloryCard& card, const Offer& offer) {
    card.Rest();
    card.rewardDes->SetText(L10NMgr::GetText(MajorFestivalsModel::GetTextID(offer.rewardsOfMonth)));
    // Without a product row, the price label keeps the text it had.
    if (const auto product = ProductOf(offer)) card.price->SetText(L10NMgr::GetText(product->priceText));
    AnimMgr::PlaySpecialShowItemAniamtion(card.Object(), *card.streamer, offer.delay);
}

}  // namespace

void Activation::OnCreate() {
    normal->activateButton->clicked.Add([] { Buy(kNormal); });
    advanced->activateButton->clicked.Add([] { Buy(kAdvanced); });
    Pass::Event_ActivateMajorFestivalGlorySucceed.Add(this, &Activation::Celebrate);
}

void Activation::OnShow() {
    UIBase::OnShow();
    TransformExpansion::PlayUIAnimation(*background, UIAnimationEnum::Appear);
    Present(*normal, kNormal);
    Present(*advanced, kAdvanced);
    // The card is hidden only after `Present` has filled it, so its texts are ready if `Celebrate`
    // has to show it again. The normal card is not checked this way.
    advanced->Object().SetActive(GivesAllLevels(kAdvanced));
}

void Activation::Celebrate(int productID) {
    // Any id other than the normal one is treated as the advanced offer.
    GloryCard& card = productID == Pass::Normal_Activate_ID ? *normal : *advanced;
    card.Object().SetActive(true);  // `OnShow` may have hidden the card, if the payment began earlier
    card.Celebrate(materialForBox, materialForOutLine,
                   [this] { Timer::AddDelayFunc(1, Delegate<void()>(this, &Activation::Close), true); });
}

void Activation::Close() {
    // The window may have been hidden during the delay. Without this check, the hiding animation
    // would run on an inactive window.
    if (!Object().IsActive()) return;
    TransformExpansion::GetUIAnimation(*background)
        .PlayAnimation(UIAnimationEnum::Hide, 0.5f, UIAnimationDirEnum::Center, true)
        .SetScaleIntervalValue(1, 1)
        .OnComplete([this] { Hide(); });
}
