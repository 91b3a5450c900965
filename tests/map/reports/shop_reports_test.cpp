/*
 * Checks how shop offers are converted between server messages and client data, and what is sent
 * for purchases and unlocks. The requests go out first and are then read back together, so the
 * indices of `sent` follow the order of the calls.
 */
#include <gtest/gtest.h>

#include "features/shop/common_shop_game_data.h"
#include "map/board_scene.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"

TEST(ShopReports, NameThePlaceOfAPurchaseAndListEachOfferOnce) {
    BoardScene scene;
    scene.Load(TestMap::Lawn(3, 3));
    GameProto::Shop_item_data item;
    item.set_id(7);
    item.set_buy_count(3);
    // Three bought of three allowed makes the offer sold out, although the server's state says
    // that it is on display.
    item.set_limit_count(3);
    item.set_state(GameProto::ITEM_STATE_DISPLAY);
    LimitShopData offer = DataConvert::CovertLimitShopServerData(item, 2);
    EXPECT_EQ(offer.state, ShopItemState::SoldOut);

    const MapObject& crystal = scene.Put({1, 2}, 10101);
    // The same purchase is sent twice: with the last argument false it names the cell, with true
    // it carries the floating flag and no coordinates.
    DataConvert::RequesetChangeLimitshopData(GameProto::SHOP_BUY, offer, {1, 2}, &crystal, false);
    DataConvert::RequesetChangeLimitshopData(GameProto::SHOP_BUY, offer, {1, 2}, &crystal, true);
    // A creature has to be reported as a monster, not as an entity.
    DataConvert::RequesetChangeLimitshopData(GameProto::SHOP_BUY, offer, {}, &MapMgr::CreateMapObject(50102), false);
    DataConvert::RequesetChangeLimitshopData(GameProto::SHOP_UNLOCK, offer);
    const auto same = std::make_shared<LimitShopData>(offer);
    // One offer is listed under the keys 0 and 2, so three entries must yield only two objects.
    DataConvert::CreateLmitShopSendData({{0, same}, {1, std::make_shared<LimitShopData>()}, {2, same}});

    const auto sent = scene.TakeSent<GameProto::Shop_event>(CmdProto::ActShop);
    ASSERT_EQ(sent.size(), 5u);
    EXPECT_EQ(sent[0].object_list(0).coord().y(), 2u);
    EXPECT_EQ(sent[0].data().id(), 7u);
    EXPECT_TRUE(sent[1].object_list(0).floating_flag() && !sent[1].object_list(0).has_coord());
    EXPECT_TRUE(sent[2].object_list(0).has_monster() && !sent[2].object_list(0).has_entity());
    EXPECT_TRUE(sent[3].object_list(0).has_item_data() && !sent[3].has_data());
    EXPECT_EQ(sent[4].object_list_size(), 2);
    // The count cannot be negative in the message, so the conversion has to throw instead of
    // wrapping around to a huge number.
    offer.buyCount = -1;
    EXPECT_THROW(DataConvert::CovertLimitShopData(offer), std::overflow_error);
}
