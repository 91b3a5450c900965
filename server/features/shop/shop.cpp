#include "server/features/shop/shop.h"

// Purchases with gold, stone and diamonds. In most shops, the client has already paid, but does not report the price,
// so the price is computed here.

using namespace GameProto;

namespace Server::Shop {
namespace {

Shop_list_data& ListOf(Call& call, Shop_type type) {
    auto& lists = *call.player.Game().mutable_shop_data()->mutable_list_data();
    Shop_list_data* list = FindIf(lists, [type](const auto& each) { return each.type() == type; });
    if (!list) list = lists.Add();
    list->set_type(type);
    return *list;
}

Item PriceOf(Call& call, Shop_type type, unsigned id, std::int64_t boughtBefore) {
    const bool hasBasePrice = type == BUILDING_SHOP || type == TIMED_SHOP;
    std::string_view table = "ShopDataTable";
    if (type == BUILDING_SHOP) table = "BuildShopDataTable";
    if (type == TIMED_SHOP) table = "TimedShopDataTable";
    if (type == ANNIVERSARY_SHOP) table = "ExpansionShopDataTable";
    const Row row = call.tables.Find(table, id);
    const std::int64_t price =
        row.Number(hasBasePrice ? "basePrice" : "price") + boughtBefore * row.Number("costIncrease");
    const std::int64_t limit = row.Number("priceLimit");
    return {static_cast<unsigned>(row.Number("currency")), limit == 0 ? price : std::min(price, limit)};
}

void Place(Call& call, const Shop_act_data& bought) {
    if (bought.has_monster()) AddMonster(call.player, bought.monster());
    if (bought.has_sky()) (*call.player.Camp().mutable_sky())[bought.sky().only_id()] = bought.sky();
    if (!bought.has_entity()) return;
    const bool isBall = bought.entity().include_objects_size() > 0;
    // Skip objects that float above the board. The client reports them with cell (0, 0), where another object may be.
    if (!isBall && call.tables.Find("MapObjectDataTable", bought.entity().id()).Number("detachGrid") != 0) return;
    Add_object_info placed;
    *placed.mutable_object() = bought.entity();
    if (!bought.floating_flag()) *placed.mutable_coord() = bought.coord();
    Board(call.player.Camp()).Put(placed);
}

void Buy(Call& call, const Shop_event& event) {
    const unsigned id = event.data().id();
    // For a purchase in a chapter, only take the price, because the server does not know the chapter's board.
    if (event.type() == LEVEL_SHOP) {
        return Pay(call, {PriceOf(call, LEVEL_SHOP, id, std::max(event.data().buy_count(), 1u) - 1)});
    }
    Shop_item_data& entry = EntryOf(call, event.type(), id);
    const unsigned boughtBefore = entry.buy_count();
    Pay(call, {PriceOf(call, event.type(), id, boughtBefore)});
    entry = event.data();
    entry.set_buy_count(boughtBefore + 1);
    if (event.type() == BUILDING_SHOP) {
        for (const int other : call.tables.Find("BuildShopDataTable", id).Numbers("increaseRelated")) {
            if (other <= 0 || other == static_cast<int>(id)) continue;
            Shop_item_data& related = EntryOf(call, BUILDING_SHOP, other);
            related.set_buy_count(related.buy_count() + 1);
        }
    }
    for (const Shop_act_data& bought : event.object_list()) Place(call, bought);
}

/// Mails the free offer of the timed shop if the player has earned it by buying out the three others, but not taken it.
void MailFreeOffer(Call& call) {
    constexpr int kOthers = 3;
    const auto& offers = ListOf(call, TIMED_SHOP).shop_item();
    const auto isSoldOut = [](const auto& offer) { return offer.buy_count() >= offer.limit_count(); };
    const auto left = std::ranges::find_if_not(offers, isSoldOut);
    if (left == offers.end() || std::ranges::count_if(offers, isSoldOut) < kOthers) return;
    if (PriceOf(call, TIMED_SHOP, left->id(), left->buy_count()).count > 0) return;
    SendMail(call, {"神秘赠品",
                    "Mystery Gift",
                    "你买下了全部每日特惠。这是你赢得、但还没领取的赠品。",
                    "You have bought out the Daily Deals. Here is the gift that you have earned and not taken.",
                    {{left->object_id(), left->limit_count()}}});
}

Game_common_response_list ActShop(Call& call, const Shop_event& event) {
    if (event.operate() == SHOP_BUY) {
        Buy(call, event);
        return {};
    }
    const bool isNewDay = event.operate() == SHOP_CREATE_LIMIT;
    if (isNewDay) {
        MailFreeOffer(call);
        ListOf(call, TIMED_SHOP).clear_shop_item();
    }
    for (const Shop_act_data& changed : event.object_list()) {
        Shop_item_data& entry = EntryOf(call, event.type(), changed.item_data().id());
        if (isNewDay) entry = changed.item_data();
        entry.set_state(changed.item_data().state());
    }
    return {};
}

Buy_special_item_response BuyBundle(Call& call, const Buy_special_item_event& event) {
    const Row row = call.tables.Find("VariableDataTable", event.item_id());
    const std::vector<int> costs = row.Numbers("cost"), counts = row.Numbers("lootNum");
    Buy_special_item_response reply;
    reply.set_item_id(event.item_id());
    reply.set_index(event.index());
    if (event.index() >= std::min(costs.size(), counts.size())) {
        reply.set_status(GAME_COMMON_STATUS_ID_ERROR);
    } else if (Amount(call, kDiamond) < costs[event.index()]) {
        reply.set_status(GAME_COMMON_STATUS_LESS_DIAMOND);
    } else {
        Pay(call, kDiamond, costs[event.index()]);
        Grant(call, event.item_id(), counts[event.index()]);
    }
    return reply;
}

/// Sells an item in the festival's shop. The price is taken from the request, because it depends on the glory pass.
Large_festival_event_common_response BuyInFestival(Call& call, const Event_buy_shop_product_event& event) {
    const Items price = {{event.item().id(), event.item().count()}};
    const bool canPay = CanPay(call, price);
    if (canPay) Pay(call, price);
    Large_festival_event_common_response reply;
    reply.set_status(canPay ? LARGE_FESTIVAL_EVENT_STATUS_SUCCESS : LARGE_FESTIVAL_EVENT_STATUS_LESS_DIAMOND);
    return reply;
}

void Register(Registry& on) {
    on.Command(CmdProto::ActShop, ActShop);
    on.Command(CmdProto::BuySpecialShopItem, BuyBundle);
    on.Command(CmdProto::FestivalBuyShopItem, BuyInFestival);
    RegisterTickets(on);
    RegisterPaidGoods(on);
    RegisterPackages(on);
}
const Feature feature("shop", Register);

}  // namespace

Shop_item_data& EntryOf(Call& call, Shop_type type, unsigned id) {
    return EntryWithId(*ListOf(call, type).mutable_shop_item(), id);
}

}  // namespace Server::Shop
