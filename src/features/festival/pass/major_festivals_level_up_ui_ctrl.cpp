/*
 * Sells festival levels for gems through a row of offers. Each item shows its table row and
 * reports a press by an event; the window checks the gems, sends the request and raises the level
 * when the answer is good. `RefreshItems` is the common way back: it updates prices and visibility
 * and makes the buttons usable again.
 */
#include "features/festival/pass/major_festivals_level_up_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/activity_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/player_wait.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/reserved.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/festival/festival_looks.h"
#include "features/festival/major_festivals_model.h"
#include "features/shop/shop_ui_ctrl.h"
#include "protocol/messages.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/windows/ui_mgr.h"

using Item = MajorFestivalsLevelUpItem;
using Sale = MajorFestivalsLevelUpUICtrl;

template class RegisterClass<Item>;
template class RegisterClass<Sale>;

namespace {
constexpr int kReachesLevel = 31200030;

int LevelAfter(const PassportLevelData& offer) {
    // The result is capped: with a highest level of 50, an offer of 5 levels at level 48 gives 50.
    return std::min(MajorFestivalsModel::FestivalsLevel() + offer.num, MajorFestivalsModel::MaxLevel());
}

bool CanPay(const PassportLevelData& offer) {
    return PlayerModel::Data().CurrentGem() >= offer.costGem;
}
}  // namespace

void Item::Init(RowPtr<PassportLevelData> row) {
    data = std::move(row);
    // An item without a row is hidden and gets no click handler. `Refresh` reads the row
    // unchecked, so callers must test `Offer` first.
    Object().SetActive(data != nullptr);
    if (!data) return;
    levelText->SetText(TextOf(data->num));
    diamondText->SetText(TextOf(data->costGem));
    discountDiamondText->SetText(TextOf(data->originalPrice));
    // The handler is added on each call with a row, so `Init` should run once per item; a second
    // call would make one press count twice.
    buyButton->clicked.Add([this] {
        // The button stays disabled until the next `Refresh`, which keeps a quick second press
        // from raising the event again.
        buyButton->SetInteractable(false);
        TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_BUY_LEVEL_UI_CLICK_BUY_LEVEL_BUTTON_COUNT,
                                   TextOf(data->id));
        Event_BuyLevelUpButtonClick(data);
    });
    Refresh();
}

void Item::Refresh() {
    buyButton->SetInteractable(true);
    FestivalLooks::ColourPrice(*diamondText, CanPay(*data));
    desText->SetText(Format(L10NMgr::GetText(kReachesLevel), LevelAfter(*data)));
}

void Sale::OnCreate() {
    // The position in `trans` decides the row: the first item gets id 1, the second id 2.
    for (int id = 1; const Ref<Item>& item : trans) {
        item->Init(TableDataMgr::GetSinglePassportLevelData(id++));
        item->Event_BuyLevelUpButtonClick.Add(this, &Sale::EventBuyLevelUpButtonClick);
    }
    // Any window that closes triggers this. After a visit to the shop it updates the price colours
    // for the new gems and enables the button that was pressed.
    UIMgr::Event_UIHide.Add({this, [this](UIBase&) { RefreshItems(); }});
    gemBar->Event_OnClick.Add([] { ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop); });
}

void Sale::OnShow() {
    UIBase::OnShow();
    gemBar->RefreshValueWithoutAnimation();
    RefreshItems();
}

void Sale::RefreshItems() {
    for (const Ref<Item>& item : trans) {
        if (!item->Offer()) continue;
        // Hide an offer if the player would also pay for levels above the highest.
        const int level = MajorFestivalsModel::FestivalsLevel() + item->Offer()->num;
        item->Object().SetActive(level <= MajorFestivalsModel::MaxLevel());
        item->Refresh();
    }
}

void Sale::EventBuyLevelUpButtonClick(RowPtr<PassportLevelData> data) {
    if (purchase.IsWaiting()) return;
    if (!CanPay(*data)) return ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop);
    GameProto::Event_increase_level_event event;
    event.set_id(data->id);
    event.set_diamond_count(data->costGem);
    // The row is captured by value, because the parameter no longer exists when the answer
    // arrives.
    const auto bought = [this, data](const Answer<>& answer) {
        if (answer) BuyLeveUpCallback(*data);
        // This also runs after a failed answer; otherwise the pressed button would stay disabled.
        RefreshItems();
    };
    purchase.Send(CmdProto::FestivalIncreaseLevel, event, Awaited(Paying(DMDataID::Gem, data->costGem, bought)));
}

void Sale::BuyLeveUpCallback(const PassportLevelData& data) {
    TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_BUY_LEVEL_UI_CLICK_BUY_LEVEL_SUCCEES_COUNT, TextOf(data.id));
    MajorFestivalsModel::SetFestivalsLevel(LevelAfter(data));
    // At the highest level no offer can add anything, so the window closes. The check reads the
    // model after the level has been set.
    if (MajorFestivalsModel::FestivalsLevel() >= MajorFestivalsModel::MaxLevel()) Hide();
}
