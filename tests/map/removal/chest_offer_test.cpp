/*
 * Checks the window that offers a treasure chest for diamonds or lets the player sell it for
 * coins. The tests open the window through `UIMgr`, add handlers to its static events, call the
 * button methods directly and look at the player's data. The handlers are added only once the
 * window is shown, because closing it drops those added before.
 */
#include <gmock/gmock.h>

#include "config/rows/map_rows.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "engine/base/log.h"
#include "engine/text/label.h"
#include "map/objects/map_object.h"
#include "map/removal/not_enough_diamond_buy_treasure_chest_ui.h"
#include "ui/popup_scene.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_scene.h"

TEST(ChestOffer, IsBoughtOnlyWhileItIsOpen) {
    WindowScene scene;
    using Chest = NotEnoughDiamondBuyTreasureChestUI;
    TapEventData row;
    row.needDiamond = 30;
    // `std::any` returns a value only as the exact type that was stored, so the pointer is
    // converted to `RowPtr<TapEventData>` before it goes in.
    const std::any param = RowPtr<TapEventData>(boost::make_local_shared<TapEventData>(row));
    std::string heard;
    UIMgr::ShowUI("NotEnoughDiamondBuyTreasureChestUI", param);
    Chest::Event_BuyTreasure.Add([&] { heard += "first "; });
    UIMgr::HideUI("NotEnoughDiamondBuyTreasureChestUI");
    auto& window = *UIMgr::ShowUI<Chest>("NotEnoughDiamondBuyTreasureChestUI", param);
    EXPECT_EQ(window.discountMountText->Text(), "0%");
    Chest::Event_BuyTreasure.Add([&] { heard += "second "; });
    // Exactly the price of 30, so this also shows that a player with just enough can buy.
    PlayerModel::Data().SetCurrentGem(30);
    window.OnBuyTreasureButtonClick();
    // The first handler was added before the window was hidden and must stay silent.
    EXPECT_EQ(heard, "second ");
    scene.Settle();
    EXPECT_FALSE(UIMgr::IsOpen("NotEnoughDiamondBuyTreasureChestUI"));
}

TEST(ChestOffer, SoldChestsPayOnlyUpToTheCoinLimit) {
    WindowScene scene;
    SceneObject::Create("managers").Add<TimerMgr>();
    PopupScene::Load();
    using Chest = NotEnoughDiamondBuyTreasureChestUI;
    auto& chest = SceneObject::Create("chest").Add<MapObject>();
    chest.RefreshTableData(10104);
    const int price = chest.BasicData()->price;
    PlayerData& player = PlayerModel::Data();
    player.SetGoldCeiling(1000);
    // Pairs of coins before and after the sale, with a limit of 1000. From 990 only 10 are paid,
    // and a player who already has 1200 gets nothing but loses nothing either.
    for (const auto& [before, after] : {std::pair{0, price}, {990, 1000}, {1200, 1200}}) {
        player.SetCurrentGold(before);
        UIMgr::ShowUI("NotEnoughDiamondBuyTreasureChestUI",
                      RowPtr<TapEventData>(boost::make_local_shared<TapEventData>()));
        // The chest to be sold is a static member, so it has to be set before the button is
        // clicked.
        Chest::mapObject = &chest;
        bool told = false;
        Chest::Event_OnDelButtonClick.Add([&] { told = true; });
        UIMgr::GetUI<Chest>("NotEnoughDiamondBuyTreasureChestUI")->OnSellButtonClick();
        EXPECT_EQ(player.CurrentGold(), after);
        EXPECT_TRUE(told);
        // This chest is on no board, so the attempt to remove it is logged.
        EXPECT_THAT(TakeLoggedFailures(), testing::ElementsAre(testing::HasSubstr("10104 that is not registered")));
    }
}
