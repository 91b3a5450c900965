/*
 * Sends purchase pushes from a pretend server to the client and checks the month's spending and
 * the VIP score. Small tables replace the real ones, so the numbers depend only on the texts given
 * here. All cases use the same account and player, so the expected values are running totals and
 * the order of the cases matters.
 */
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "config/tables.h"
#include "core/player/account_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/log.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_model.h"
#include "lifecycle/login/login_ui_model.h"
#include "net/peer.h"
#include "protocol/messages.h"

TEST_F(Connection, DeliversPurchases) {
    // In the first two tables `productId` refers to the `id` of a row in ProductIdDataTable.
    UseTableTexts({{"PurchaseDataTable", R"([{"id": 1, "priceCN": 30, "productId": 5},
                                        {"id": 2, "priceCN": 68, "productId": 5, "unlock": 502, "vipExp": 7},
                                        {"id": 3, "priceCN": 6, "productId": 99}])"},
                   {"PassportActivationDataTable", R"([{"id": 4, "productId": 5}])"},
                   {"ProductIdDataTable", R"([{"id": 5, "priceCN": 12.9, "productId": "pass"}])"}});
    // Product 2 is left out of the listed goods, yet its price and its VIP points must count.
    for (const int id : {1, 3})
        ShopUIModel::PaidGoodsDic()[id] = std::make_shared<PaidGoodsItemData>(TableDataMgr::GetSinglePurchaseData(id));
    const auto account = std::make_shared<AccountData>();
    LoginUIModel::SetUserAccount(account);

    struct {
        int product;
        RechargeProto::Recharge_type type;
        GameProto::Game_common_status status;
        // Each successful push adds to the total: 30, then 30 + 68 = 98. The pass has no price of
        // its own and takes 12.9 from ProductIdDataTable, of which 12 count, giving 110. Product 3
        // adds its 6 despite the missing row. The failed push and the last type add nothing.
        int spent, vipScore;
    } const cases[] = {
        {1, RechargeProto::RECHARGE_TYPE_NORMAL, GameProto::GAME_COMMON_STATUS_FAILED, 0, 0},
        {1, RechargeProto::RECHARGE_TYPE_NORMAL, GameProto::GAME_COMMON_STATUS_SUCCESS, 30, 0},
        {2, RechargeProto::RECHARGE_TYPE_NORMAL, GameProto::GAME_COMMON_STATUS_SUCCESS, 98, 7},
        {4, RechargeProto::RECHARGE_TYPE_FESTIVAL, GameProto::GAME_COMMON_STATUS_SUCCESS, 110, 7},
        // product 3 has the `productId` 99, which is missing in ProductIdDataTable
        {3, RechargeProto::RECHARGE_TYPE_NORMAL, GameProto::GAME_COMMON_STATUS_SUCCESS, 116, 7},
        {1, RechargeProto::RECHARGE_TYPE_HAPPINESS, GameProto::GAME_COMMON_STATUS_SUCCESS, 116, 7},
    };
    for (const auto& each : cases) {
        GameProto::Server_send_purchase_reward purchase;
        purchase.set_product_id(static_cast<unsigned>(each.product));
        purchase.set_recharge_type(each.type);
        purchase.set_status(each.status);
        peer.Say(Peer::Frame(CmdProto::PurchaseNotify, 0, purchase.SerializeAsString()));
        bool isDone = false;
        // The push has no reply to wait for. This request follows it on the same connection, so
        // once its reply has been handled, the push has been too.
        NetMgr::Send(CmdProto::EnterLevel, [&](int, const Reply&, bool) { isDone = true; });
        RunUntil([&] { return peer.Count() > 0; });
        // The reply carries the flow number of the request, by which the client finds the
        // callback.
        peer.Say(Peer::Frame(CmdProto::EnterLevelResponse, peer.Take()[0].flow, kSuccess));
        ASSERT_TRUE(RunUntil([&] { return isDone; }));
        EXPECT_EQ(account->MothlyRecharge, each.spent) << each.product;
        EXPECT_EQ(PlayerModel::Data().VipScore(), each.vipScore) << each.product;
    }
    // Exactly one failure may be logged, so the other cases must pass without any.
    EXPECT_THAT(TakeLoggedFailures(), testing::ElementsAre(testing::HasSubstr("no such product: 3")));
}
