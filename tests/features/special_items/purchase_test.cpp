/*
 * Buys the same bundle twice, first with the connection cut at the request and then with a
 * prepared answer. The potions must not change before the server agrees, and two quick presses
 * must send one request.
 */
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "features/player/backpack_model.h"
#include "game/game.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

class SpecialItems : public Game {};

TEST_F(SpecialItems, ABundleIsPaidOnceAndOnlyWhenTheServerAgrees) {
    static constexpr int kPotion = 9, kCostOfSecondBundle = 90;
    // Read before `open` sets 500 gems on the client, because the reconnect must bring back this
    // number.
    const int booked = PlayerModel::Data().CurrentGem();
    const auto open = [] {
        PlayerModel::Data().SetCurrentGem(500);
        UIMgr::ShowUI("PurchaseSpecialItemUI", kPotion);
        Wait(1);
    };
    open();
    EXPECT_FALSE(IsShown("bundle4"));

    const int potions = BackpackModel::GetCount(kPotion);
    CutAtNext(CmdProto::BuySpecialShopItem);
    Press("bundle2/purchaseButton");
    EXPECT_EQ(BackpackModel::GetCount(kPotion), potions) << "the server has not agreed yet";
    EXPECT_TRUE(Reconnect()) << "the server may have booked the purchase";
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), booked);
    open();

    // Without this, the count below would include the request that was cut off.
    ForgetSent();
    GameProto::Buy_special_item_response agreed;
    agreed.set_status(GameProto::GAME_COMMON_STATUS_SUCCESS);
    AnswerNext(CmdProto::BuySpecialShopItem, agreed);
    PressTwice("bundle2/purchaseButton");
    Press("confirmButton");
    EXPECT_EQ(CountSent(CmdProto::BuySpecialShopItem), 1);
    // One payment leaves 500 - 90 = 410 gems; two would leave 320.
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), 500 - kCostOfSecondBundle);
    EXPECT_EQ(BackpackModel::GetCount(kPotion), potions + 50);
}
