/*
 * Records shopping and chest rewards that the client reports. `ChangeShop` first updates the
 * shop's own list of items and then hands out what was bought, creatures to the creature list and
 * objects to a map. Of the two festival commands, one changes nothing and the other only takes the
 * price.
 */
#include "protocol/messages.h"
#include "server/feature.h"

// The daily chest and what the shops have sold.

namespace Server {
namespace {

// The opened chest is overwritten by the next one, which waits until the reported finish time. The
// object from the report goes to the home map.
void TakeDailyChest(Call& call, const GameProto::Get_daily_box_event& event) {
    auto& chest = *call.player.Game().mutable_treasure_data()->mutable_daily_box();
    chest.set_box_id(event.next_box_id());
    chest.set_config_index(event.next_config_index());
    chest.set_status(GameProto::TREASURE_BOX_STATUS_WAIT);
    chest.set_finish_time(event.finish_time());
    Board(call.player.Camp()).Put(event.object());
}

GameProto::Game_common_response_list ChangeShop(Call& call, const GameProto::Shop_event& event) {
    auto& shops = *call.player.Game().mutable_shop_data()->mutable_list_data();
    auto shop = std::ranges::find_if(shops, [&](const auto& each) { return each.type() == event.type(); });
    // A shop gets its entry in the save with the first report about it.
    if (shop == shops.end()) {
        shops.Add()->set_type(event.type());
        // Adding an element may move the list's storage, so the iterator has to be taken anew from
        // the end.
        shop = std::prev(shops.end());
    }
    auto& items = *shop->mutable_shop_item();
    // A new set of limited offers replaces the old one. The list must be emptied before the entry
    // of this event is stored, or that entry would be lost too.
    if (event.operate() == GameProto::SHOP_CREATE_LIMIT) items.Clear();
    if (event.has_data()) EntryWithId(items, event.data().id()) = event.data();

    const bool isAnniversary = event.type() == GameProto::ANNIVERSARY_SHOP;
    // Goods from the anniversary shop belong on the anniversary's own map.
    const Board board = isAnniversary ? Board(call.player.Anniversary()) : Board(call.player.Camp());
    for (const auto& bought : event.object_list()) {
        // The item's data comes with the goods and replaces the saved entry of the same id.
        if (bought.has_item_data()) EntryWithId(items, bought.item_data().id()) = bought.item_data();
        if (bought.has_monster()) AddMonster(call.player, bought.monster());
        if (!bought.has_entity() || event.type() == GameProto::LEVEL_SHOP) continue;  // chapters stay on the device
        GameProto::Add_object_info placed;
        *placed.mutable_object() = bought.entity();
        // A floating object lies on no cell, so its coordinate is left unset.
        if (!bought.floating_flag()) *placed.mutable_coord() = bought.coord();
        board.Put(placed);
    }
    return {};
}

// Any other answer to these two would end the connection. The festival keeps the record of its tasks.
void FinishFestivalTask(Call&) {}

void BuyFestivalBubble(Call& call, const GameProto::Event_buy_special_offer_product_event& event) {
    Pay(call, kDiamond, event.diamond_count());
}

void Register(Registry& on) {
    on.Command(CmdProto::FestivalCompleteTask, FinishFestivalTask);
    on.Command(CmdProto::FestivalBuySpecialOffer, BuyFestivalBubble);
    on.Command(CmdProto::GetDailyBox, TakeDailyChest);
    on.Command(CmdProto::ActShop, ChangeShop);
}
const Feature feature(Feature::kBasics, Register);

}  // namespace
}  // namespace Server
