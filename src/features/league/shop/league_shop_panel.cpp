/*
 * Runs the alliance shop: it lists the offers, sells them for their currency, and replaces them
 * for coins or, when the countdown has ended, for free. LeagueShopModel owns the offers, and
 * ShowUI redraws the whole panel from it after a purchase, a refresh or the model's change event.
 * A purchase takes two steps: Offer remembers the entry and opens the sale dialog, and
 * Event_BuyOver completes it when the dialog calls back.
 */
#include "features/league/shop/league_shop_panel.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/dm_data_id.h"
#include "config/rows/league_rows.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/text/hex_color.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/glance.h"
#include "engine/ui/image.h"
#include "features/handbook/item_sheet/map_object_msg_ui.h"
#include "features/league/league_shop_item_data.h"
#include "features/league/league_shop_model.h"
#include "features/league/league_view.h"
#include "features/player/backpack_model.h"
#include "features/shop/shop_looks.h"
#include "net/requests/overtaken.h"
#include "ui/dialogs/describe_ui.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/notices/toast.h"
#include "ui/rewards/item_cell.h"
#include "ui/widgets/countdown_label.h"

template class RegisterClass<LeagueShopItem>;
template class RegisterClass<LeagueShopPanel>;

namespace {

constexpr int kLeagueCoins = static_cast<int>(DMDataID::UnionCurrency);

// Serves both the colour of the refresh price and the check on the click, so the two agree.
bool CanPayRefresh() {
    return ComUtil::JugeDirectModificationEnough(kLeagueCoins, LeagueShopModel::CostCount());
}

}  // namespace

void LeagueShopItem::Show(const LeagueShopModel::Entry& entry) {
    constexpr int kRemaining = 28700023, kUnlimited = -1;
    const LeagueShopData& row = *entry->data;
    goods->Show(row.index, row.number);
    costIcon->SetPicture(ComUtil::GetSprite(TextOf(row.currency)));
    costText->SetText(TextOf(row.basePrice));
    ShopLooks::ColourPrice(*costText, ComUtil::JugeDirectModificationEnough(row.currency, row.basePrice));

    // An unlimited row, with `number` -1, is sold out through isBuy alone. A row with `number` 1
    // is also sold out once buyCount reaches 1.
    const bool isSoldOut = entry->isBuy || (row.number != kUnlimited && entry->buyCount >= row.number);
    soldOut->SetActive(isSoldOut);
    buyButton->SetInteractable(!isSoldOut);
    remainingText->Object().SetActive(!isSoldOut && row.number != kUnlimited);
    // a purchase delivers all `number` objects, and each entry can be bought once
    remainingText->SetText(LeagueView::Text(kRemaining, "<color=#fff600>1</color>"));
}

void LeagueShopPanel::Initialize() {
    constexpr int kHelpTitle = 25500034, kHelp = 25500035;
    entries.OnClick(&LeagueShopItem::buyButton, [this](const LeagueShopModel::Entry& entry) { Offer(entry); });
    entries.Bind(*goodsList);
    helpButton->clicked.Add([] { Explain(kHelpTitle, kHelp); });
    refreshButton->clicked.Add(this, &LeagueShopPanel::OnRefreshButtonClick);
    freeButton->clicked.Add(this, &LeagueShopPanel::OnFreeButtonClick);
    timeLeft->SetWording(&GlobalVariable::GetMajorTimeStr);
    LeagueShopModel::Event_ListChanged.Add(this, &LeagueShopPanel::ShowUI);
    // Keeps the balance current when coins change elsewhere, without rebuilding the list. Changes
    // to other items are ignored.
    BackpackModel::Event_OneBackpackItemChanged.Add({this, [this](int id, int) {
                                                         if (id == kLeagueCoins)
                                                             currencyText->SetText(TextOf(BackpackModel::GetCount(id)));
                                                     }});
}

void LeagueShopPanel::ShowUI() {
    std::vector<LeagueShopModel::Entry> known = LeagueShopModel::refreshList;
    // LeagueShopItem::Show and Offer dereference `data`, so entries without it must not reach the
    // list. This works on a copy, so the model's list and its positions stay as they are.
    std::erase_if(known, [](const LeagueShopModel::Entry& entry) { return !entry->data; });
    entries.Show(std::move(known));
    currencyText->SetText(TextOf(BackpackModel::GetCount(kLeagueCoins)));
    refreshCostText->SetText(TextOf(LeagueShopModel::CostCount()));
    InitTextColor();
    // The label is given the function rather than its present value, so it can ask for the time
    // again.
    timeLeft->Follow(&LeagueShopModel::CurrentTime);
}

void LeagueShopPanel::InitTextColor() {
    ShopLooks::ColourPrice(*refreshCostText, CanPayRefresh());
}

void LeagueShopPanel::OnRefreshButtonClick() {
    constexpr int kTooFewCoins = 25500074;
    // Leaves before anything is reported, requested or charged.
    if (!CanPayRefresh()) return ShowToast(kTooFewCoins);
    TDGAModel::UserDefineEvent(SelfEvent::League_Shop_UnionCurrency_Refresh, "");
    LeagueShopModel::RefreshShopData(LeagueShopModel::CostCount());
    ComUtil::ChangeDirectModificationData(kLeagueCoins, -LeagueShopModel::CostCount());
    ShowUI();
    Glance::TapReplacedOffers();
}

void LeagueShopPanel::OnFreeButtonClick() {
    // A free refresh is possible only at exactly 0; while time remains, the click does nothing.
    if (LeagueShopModel::CurrentTime() != 0) return;
    TDGAModel::UserDefineEvent(SelfEvent::League_Shop_Free_Refresh, "");
    LeagueShopModel::RefreshShopData(0);
    ShowUI();
}

void LeagueShopPanel::Offer(const LeagueShopModel::Entry& entry) {
    // Kept until the dialog calls back, since the callback brings no entry of its own.
    currentChoice = entry;
    const LeagueShopData& row = *entry->data;
    MapObjectMsgUI::Sell({row.index, row.basePrice, row.currency, row.number}, {this, &LeagueShopPanel::Event_BuyOver});
}

void LeagueShopPanel::Event_BuyOver() {
    const auto& list = LeagueShopModel::refreshList;
    // The offers may have been replaced while the dialog was open, so the entry is looked up again
    // in the current list. The exchange also clears the choice, so one choice completes at most
    // one purchase.
    const auto chosen = std::ranges::find(list, std::exchange(currentChoice, nullptr));
    // Nothing has been charged or sent at this point; the player is told of the change and the
    // panel can be redrawn.
    if (chosen == list.end()) return SayThatItHasChanged([this] { ShowUI(); });

    constexpr int kBought = 24300002;
    ShowToast(kBought);
    LeagueShopItemData& entry = **chosen;
    ComUtil::ChangeDirectModificationData(entry.data->currency, -entry.data->basePrice);
    TDGAModel::UserDefineEvent(SelfEvent::League_Shop_Buy_Item, TextOf(entry.data->index));
    // The position is counted in the model's full list, not among the visible rows. If entry 0 has
    // no data and is hidden, the first visible row is sent as 1.
    LeagueShopModel::BuyLeagueShopObject(*entry.data, static_cast<int>(chosen - list.begin()));
    // Marked before ShowUI, so that the redrawn row appears as sold out and its button is
    // disabled.
    entry.isBuy = true;
    ++entry.buyCount;
    ShowUI();
}
