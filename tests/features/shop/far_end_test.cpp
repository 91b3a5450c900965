/*
 * Runs the server's part of the shop without a client: purchases are delivered or sent through
 * Dispatch as serialized events, and the player's record is compared before and after. Each test
 * starts a new game in a world of its own.
 */
#include <gmock/gmock.h>

#include "protocol/messages.h"
#include "server/feature.h"
#include "server/frame/dispatch.h"
#include "server/frame/save.pb.h"

using namespace Server;

class ShopServer : public testing::Test {
protected:
    ShopServer() { StartNewGame(world, call.player, true); }

    World world{"", SOURCE_DIR "/content"};
    // Must stay below `world`, because members are initialized in the order of their declaration
    // and this one uses the world.
    Call call{world, world.Add(World::kFirstUser)};
};

TEST_F(ShopServer, AMonthCardSendsOneGiftForEachOfItsDaysAndASecondOneAddsAsMany) {
    // The distance back to the start of the day. With it, the clock offset below lands one hour
    // after midnight, whatever the time of the test run.
    const std::int64_t midnight = StartOfDay(call.Now()) - call.Now();
    const auto giftsAfter = [&](int days) {
        world.Record().set_clock_offset(midnight + days * kDay + kHour);
        CatchUp(world, call.player);
        const auto& mails = call.player.Mail();
        const std::string all = mails.DebugString();
        int count = 0;
        for (auto at = all.find("MONTHLY_CARD"); at != all.npos; at = all.find("MONTHLY_CARD", at + 1)) ++count;
        return count;
    };
    EXPECT_EQ(giftsAfter(0), 0);
    Deliver(call, {.type = RechargeProto::RECHARGE_TYPE_NORMAL, .value = 201});
    EXPECT_EQ(giftsAfter(0), 1);
    // Days 0 to 9 are ten days with one gift each.
    EXPECT_EQ(giftsAfter(9), 10);
    Deliver(call, {.type = RechargeProto::RECHARGE_TYPE_NORMAL, .value = 201});
    EXPECT_EQ(giftsAfter(9), 10);
    EXPECT_EQ(giftsAfter(20), 21);
    // Two cards of 30 days, less the 20 days that have passed, leave 40.
    EXPECT_NEAR(call.player.Mail().month_record(0).expire_time() - call.Now(), 40 * kDay, 2 * kHour);
}

TEST_F(ShopServer, APurchaseInAChapterIsChargedAndLeavesTheHomeMapAlone) {
    const std::string home = call.player.Camp().DebugString();
    const std::int64_t gold = Amount(call, kGold);
    GameProto::Shop_event event;
    event.set_operate(GameProto::SHOP_BUY);
    event.set_type(GameProto::LEVEL_SHOP);
    event.mutable_data()->set_id(1001);
    event.mutable_data()->set_buy_count(3);
    // The object is placed on a cell of the home map, so a purchase that wrongly touched that map
    // would show in the comparison.
    auto& bought = *event.add_object_list();
    *bought.mutable_coord() = call.player.Camp().grid(0).coord();
    bought.mutable_entity()->set_id(20101);
    Dispatch(world, call.player, CmdProto::ActShop, event.SerializeAsString());
    const Row row = world.tables.Find("ShopDataTable", 1001);
    // The count of 3 does not multiply the price: the one object costs the price plus two
    // increases.
    EXPECT_EQ(Amount(call, kGold), gold - row.Number("price") - 2 * row.Number("costIncrease"));
    EXPECT_EQ(call.player.Camp().DebugString(), home);
}

TEST_F(ShopServer, SellsOnlyTheBundlesThatExist) {
    constexpr unsigned kMaterial = 9;
    const std::int64_t gems = Amount(call, kDiamond), material = Amount(call, kMaterial);
    GameProto::Buy_special_item_event event;
    event.set_item_id(kMaterial);
    for (const unsigned index : {1, 99}) {
        event.set_index(index);
        Dispatch(world, call.player, CmdProto::BuySpecialShopItem, event.SerializeAsString());
    }
    // Index 99 must change nothing, so both amounts differ by one bundle only.
    EXPECT_EQ(Amount(call, kDiamond), gems - 90);
    EXPECT_EQ(Amount(call, kMaterial), material + 50);
}
