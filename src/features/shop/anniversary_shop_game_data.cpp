/*
 * Turns a shop entry into the protocol's item message, always in the display state, with its
 * purchases and limit.
 */
#include "features/shop/anniversary_shop_game_data.h"

#include "protocol/messages.h"

GameProto::Shop_item_data AnniversaryShopGameData::ToShop_item_data() const {
    GameProto::Shop_item_data item;
    item.set_id(ID());
    item.set_buy_count(buyCount);
    item.set_state(GameProto::ITEM_STATE_DISPLAY);
    item.set_limit_count(LimitBuyCount());
    return item;
}
