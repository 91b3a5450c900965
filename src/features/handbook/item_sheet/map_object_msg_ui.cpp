/*
 * Shows one item in a window, either just to describe it or to sell it. The type of the parameter
 * decides: an id only describes, and an `Offer` adds the buy buttons. `Refresh` then fills the
 * creature sheet or the plain panel. A purchase goes from the button through the price check to
 * `Event_BuyOver`, whose handler `Sell` has set. That handler and the data about another player
 * are static, so `OnShow` clears them to keep them from reaching the next item.
 */
#include "features/handbook/item_sheet/map_object_msg_ui.h"

#include "config/rows/creature_row.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "core/text/price_outline.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/handbook/item_sheet/creature_sheet.h"
#include "ui/notices/toast.h"
#include "ui/rewards/common_object_message.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<MapObjectMsgUI>;

constinit Event<void()> MapObjectMsgUI::Event_BuyOver;
constinit Event<int(int)> MapObjectMsgUI::Event_TextOfMonth;

static constexpr int kFree = 92100010, kTooFewLeagueCoins = 25500074;

MapObjectMsgUI* MapObjectMsgUI::Sell(const Offer& offer, Delegate<void()> buy) {
    // `ShowUI` does not update a window that is already on top. It would go on showing another item, for example if two
    // fingers tap two items in the same frame.
    if (UIMgr::IsOpen("MapObjectMsgUI")) UIMgr::HideUI("MapObjectMsgUI");
    auto* sheet = UIMgr::ShowUI<MapObjectMsgUI>("MapObjectMsgUI", offer);
    if (!sheet) return nullptr;
    // Set the handler only after the window is shown, because `OnShow` clears it. If the window
    // did not open, no handler is left behind.
    Event_BuyOver.Set([buy = std::move(buy)] {
        // The offer is good for one purchase, so the handler is removed before `buy` runs.
        Event_BuyOver.Clear();
        buy();
    });
    return sheet;
}

void MapObjectMsgUI::OnCreate() {
    ShineBehind(*itemIcon, "MapObjectMsgUI");
    buyButton->clicked.Add(this, &MapObjectMsgUI::OnBuyMapObjectClick);
    monsterBuyButton->clicked.Add(this, &MapObjectMsgUI::OnBuyMapObjectClick);
}

void MapObjectMsgUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    Event_BuyOver.Clear();
    // The pointer form of `any_cast` gives null for another type, while the form used for the id
    // below throws. The parameter must therefore be an `Offer` or an `int`.
    const auto* sold = std::any_cast<Offer>(&param1);
    type = sold ? MapObjectMsgType::Buy : MapObjectMsgType::Show;
    offer = sold ? *sold : Offer{.item = std::any_cast<int>(param1)};
    // `Refresh` reads the static fields, so they may be reset only after it.
    Refresh();
    otherPlayer = false;
    monsterName.clear();
    moreInfodata = nullptr;
    skinMsg.clear();
}

void MapObjectMsgUI::Refresh() {
    const auto object = TableDataMgr::GetSingleMapObjectData(offer.item);
    // The attributes are checked here because `CreatureSheet::Show` needs them. Creatures without
    // them, and ids that are no map object, go to the plain panel.
    const bool isCreature =
        object && IsCreature(*object) && TableDataMgr::GetSingleMonsterAttributesData(offer.item) != nullptr;
    normalPanel->SetActive(!isCreature);
    monsterPanel->Object().SetActive(isCreature);
    if (isCreature) {
        monsterPanel->Show(*object, monsterName, otherPlayer ? &skinMsg : nullptr);
    } else {
        ShowItem(offer.item);
    }
    if (offer.count > 1) {
        // The title is extended, not rebuilt, so this must follow the filling of the panel. A
        // title "Wood" with count 5 becomes "Wood x5".
        Label& title = isCreature ? *monsterPanel->monsterTitle : *titleText;
        title.SetText(Format("{0} x{1}", title.Text(), offer.count));
    }

    confirmButton->SetActive(type == MapObjectMsgType::Show);
    okButton->SetActive(type == MapObjectMsgType::Show);
    // Both buttons are set alike, whichever panel is active. A price of 0 shows the text for free
    // items instead of a currency.
    for (PriceButton* button : {&*buyButton, &*monsterBuyButton}) {
        button->Object().SetActive(type == MapObjectMsgType::Buy);
        if (offer.price == 0) {
            button->ShowText(L10NMgr::GetText(kFree));
        } else {
            button->Show(offer.currency, offer.price);
        }
    }
}

void MapObjectMsgUI::ShowItem(int id) {
    const CommonObjectMessage item(id);
    UIUtil::SetSpritePreserveAspectAndSize(*itemIcon, item.Sprite(), {150, 150});
    qualityIcon->SetPicture(GlobalVariable::GetMapobjectQualityIcon(item.Rarity()));
    const auto object = TableDataMgr::GetSingleMapObjectData(id);
    titleText->SetText(object ? Format("{0} Lv.{1}", item.Name(), object->level) : item.Name());
    describeText->SetText(item.Describe());

    // The festival's tickets have a different name each month.
    const bool isTicket = static_cast<DMDataID>(id) == DMDataID::ActivityTicket;
    const auto ticket = isTicket ? TableDataMgr::GetSingleVariableData(id) : nullptr;
    if (!ticket) return;
    const auto showMonthly = [](Label& label, int textId) {
        // Without an answer to the event, the ticket's own text id is used. An empty text leaves
        // the label as it was filled above.
        const std::string& text = L10NMgr::GetText(Event_TextOfMonth(textId).value_or(textId));
        if (!text.empty()) label.SetText(text);
    };
    showMonthly(*titleText, ticket->name);
    showMonthly(*describeText, ticket->describe);
}

void MapObjectMsgUI::ChangeColor() {
    constexpr Color Red_Color = HexColor(0xEA4583);
    buyButton->price->SetColor(Red_Color);
    SetPriceOutline(*buyButton->price, true);
}

void MapObjectMsgUI::OnBuyMapObjectClick() {
    // With `checksPrice` set, the check is left to `buy`. A refusal does not raise the event, so
    // the handler stays in place.
    if (!offer.checksPrice && !ComUtil::JugeDirectModificationEnough(offer.currency, offer.price)) return Refuse();
    Event_BuyOver();
    Hide();
}

void MapObjectMsgUI::Refuse() {
    const auto currency = static_cast<DMDataID>(offer.currency);
    // For league coins a toast is enough, and the window stays open. For other currencies it
    // closes, and all but `Lingshi` lead to the window for missing currency.
    if (currency == DMDataID::UnionCurrency) return ShowToast(kTooFewLeagueCoins);
    if (UIMgr::IsOpen(Name())) Hide();
    if (currency != DMDataID::Lingshi) UIMgr::ShowUI("CurrencyNotEnoughUI", offer.currency);
}
