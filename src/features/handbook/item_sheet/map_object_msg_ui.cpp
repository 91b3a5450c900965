#include "features/handbook/item_sheet/map_object_msg_ui.h"

#include "config/rows/activity_rows.h"
#include "config/rows/creature_row.h"
#include "config/rows/island_rows.h"
#include "config/rows/league_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/rows/player_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "core/text/price_outline.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/festival/happiness/happy_forward_data.h"
#include "features/festival/major_festivals_model.h"
#include "features/handbook/item_sheet/creature_sheet.h"
#include "features/island/ms_shop_data.h"
#include "features/league/league_shop_item_data.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_model.h"
#include "protocol/messages.h"
#include "ui/notices/toast.h"
#include "ui/rewards/common_object_message.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<MapObjectMsgUI>;

constinit Event<void()> MapObjectMsgUI::Event_BuyOver;

namespace {
constexpr int kFree = 92100010, kBought = 24300002, kTooFewLeagueCoins = 25500074;

struct Offer {
    int item = 0, price = 0, currency = 0;
    int count = 1;  ///< number of items that the price buys
};

/// Returns the entry if `data` holds a `std::shared_ptr<Entry>`, else null.
template <class Entry>
Entry* Shared(const std::any& data) {
    const auto* entry = std::any_cast<std::shared_ptr<Entry>>(&data);
    return entry ? entry->get() : nullptr;
}

/// Reads the window's parameter. Throws if its type is unknown.
Offer ReadOffer(const std::any& data) {
    if (const auto* entry = Shared<CommonShopGameData>(data)) {
        const int item = entry->BuildTableData() ? entry->BuildTableData()->buildingID : entry->OtherShopData()->index;
        return {item, entry->Price(), static_cast<int>(DMDataID::Gem)};
    }
    if (const auto* entry = Shared<LimitShopData>(data)) return {entry->buildingID, entry->Price(), entry->Currency()};
    if (const auto* entry = Shared<LeagueShopItemData>(data)) {
        return {entry->data->index, entry->data->basePrice, entry->data->currency, entry->data->number};
    }
    if (const auto* entry = Shared<MSShopData>(data)) {
        return {entry->GoodsId(), entry->Price(), entry->data->currency, entry->data->count};
    }
    if (const auto* node = Shared<HappyForwardData>(data)) {
        const RowList<int>& reward = node->data->reward;
        return {reward[0], node->data->consumeScore, static_cast<int>(DMDataID::HappyLottery), reward[1]};
    }
    if (const auto* row = std::any_cast<RowPtr<RandomShopData>>(&data)) {
        return {(*row)->index, (*row)->basePrice, (*row)->currency, (*row)->number};
    }
    if (const auto* entry = std::any_cast<GameProto::Activity_market_item_data>(&data)) {
        return {static_cast<int>(entry->item().id()), static_cast<int>(entry->cost_item().count()),
                static_cast<int>(entry->cost_item().id()), static_cast<int>(entry->item().count())};
    }
    return {std::any_cast<int>(data)};
}
}  // namespace

MapObjectMsgUI* MapObjectMsgUI::Sell(const std::any& entry, Delegate<void()> buy) {
    // `ShowUI` does not update a window that is already on top. It would go on showing another item, for example if two
    // fingers tap two items in the same frame.
    if (UIMgr::IsOpen("MapObjectMsgUI")) UIMgr::HideUI("MapObjectMsgUI");
    auto* sheet = UIMgr::ShowUI<MapObjectMsgUI>("MapObjectMsgUI", entry);
    if (!sheet) return nullptr;
    Event_BuyOver.Set([buy = std::move(buy)] {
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
    data = param1;
    Refresh();
    otherPlayer = false;
    monsterName.clear();
    moreInfodata = nullptr;
    skinMsg.clear();
}

void MapObjectMsgUI::Refresh() {
    const Offer offer = ReadOffer(data);
    type = std::any_cast<int>(&data) ? MapObjectMsgType::Show : MapObjectMsgType::Buy;
    costType = offer.currency;
    costMount = offer.price;

    const auto object = TableDataMgr::GetSingleMapObjectData(offer.item);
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
        Label& title = isCreature ? *monsterPanel->monsterTitle : *titleText;
        title.SetText(Format("{0} x{1}", title.Text(), offer.count));
    }

    confirmButton->SetActive(type == MapObjectMsgType::Show);
    okButton->SetActive(type == MapObjectMsgType::Show);
    for (PriceButton* button : {&*buyButton, &*monsterBuyButton}) {
        button->Object().SetActive(type == MapObjectMsgType::Buy);
        if (costMount == 0) {
            button->ShowText(L10NMgr::GetText(kFree));
        } else {
            button->Show(costType, costMount);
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
        const std::string& text = L10NMgr::GetText(MajorFestivalsModel::GetTextID(textId));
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
    if (!ComUtil::JugeDirectModificationEnough(costType, costMount)) return Refuse();
    const std::any entry = data;  // copied, because a purchase may open this window again and replace `data`
    const bool isReported = Shared<LimitShopData>(entry) || Shared<LeagueShopItemData>(entry) ||
                            std::any_cast<RowPtr<RandomShopData>>(&entry);
    // Reported purchases need no reply from the server, so show the toast at once.
    if (isReported) ShowToast(kBought);
    if (auto* goods = Shared<CommonShopGameData>(entry)) {
        ShopUIModel::BuyGoods(*goods, [] { ShowToast(kBought); });
    }
    if (auto* goods = Shared<LimitShopData>(entry)) ShopUIModel::BuyGoods(*goods);
    Event_BuyOver();
    Hide();
}

void MapObjectMsgUI::Refuse() {
    if (Shared<HappyForwardData>(data) || Shared<MSShopData>(data)) {
        Event_BuyOver();
        return Hide();
    }
    const auto currency = static_cast<DMDataID>(costType);
    if (currency == DMDataID::UnionCurrency) return ShowToast(kTooFewLeagueCoins);
    if (UIMgr::IsOpen(Name())) Hide();
    if (currency != DMDataID::Lingshi) UIMgr::ShowUI("CurrencyNotEnoughUI", costType);
}
