/*
 * Tests the sheet that describes an object and can sell it. `Sell` opens it with an offer and a
 * callback, and the buy button decides from price and balance whether the callback runs. The sheet
 * also takes input from static fields, so the tests check that a finished sale or another player's
 * creature does not carry over.
 */
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/text/label.h"
#include "features/handbook/item_sheet/map_object_msg_ui.h"
#include "game/game.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/ui_mgr.h"

namespace {
constexpr int kCrystal = 10103, kMosslet = 50102, kGems = 3, kLeagueCoins = 13, kTooMuch = 1'000'000;

class ItemSheet : public Game {};

TEST_F(ItemSheet, ThePriceDecidesIfAPurchaseStartsAndWhichWindowOpens) {
    // A price equal to the balance is still payable. Too high a price in gems opens the window for
    // missing currency, while in league coins the sheet stays on top. With `checksPrice` the
    // callback runs in spite of the price.
    const struct {
        MapObjectMsgUI::Offer offer;
        int purchases;
        std::string top;
    } cases[] = {
        {{kCrystal, PlayerModel::Data().CurrentGem(), kGems}, 1, "MainUI"},
        {{kCrystal, 0, kGems}, 1, "MainUI"},
        {{kCrystal, kTooMuch, kGems}, 0, "CurrencyNotEnoughUI"},
        {{kCrystal, kTooMuch, kLeagueCoins}, 0, "MapObjectMsgUI"},
        {{.item = kCrystal, .price = kTooMuch, .currency = kGems, .checksPrice = true}, 1, "MainUI"},
    };
    int purchases = 0;
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        purchases = 0;
        // The callback counts and spends nothing, so the balance is the same for the following
        // cases.
        MapObjectMsgUI::Sell(each.offer, [&] { ++purchases; });
        Wait(0.5);
        if (&each == cases) Picture("item_sheet");
        if (&each - cases == 1) EXPECT_EQ(Text("buyButton"), L10NMgr::GetText(92100010)) << "free of charge";
        Press("buyButton");
        EXPECT_EQ(purchases, each.purchases);
        ASSERT_EQ(Top(), each.top);
        if (each.top != "MainUI") UIMgr::HideUI(each.top);
    }
    // The last case has run its callback once, and a late event must not run it again.
    MapObjectMsgUI::Event_BuyOver();  // as if the player had pressed the button twice
    EXPECT_EQ(purchases, 1);
}

TEST_F(ItemSheet, ShowsTheItemThatItSellsEvenIfTwoWereTappedAtOnce) {
    MapObjectMsgUI::Sell({kCrystal, 15, kGems}, [] {});
    // The second offer comes before the first sheet has had time to open, and its price of 10 must
    // replace the 15.
    MapObjectMsgUI::Sell({kCrystal, 10, kGems}, [] {});
    Wait(0.5);
    EXPECT_EQ(Find("MapObjectMsgUI").Get<MapObjectMsgUI>()->buyButton->price->Text(), "10");
}

TEST_F(ItemSheet, AnOfferSaysHowManyItSells) {
    for (const int item : {kCrystal, kMosslet}) {
        MapObjectMsgUI::Sell({.item = item, .price = 5, .currency = kGems, .count = 3}, [] {});
        Wait(0.5);
        Picture("item_sheet_" + TextOf(item));
        EXPECT_THAT(Text(item == kCrystal ? "titleText" : "monsterTitle"), testing::EndsWith(" x3"));
        UIMgr::HideUI("MapObjectMsgUI");
    }
}

TEST_F(ItemSheet, AnotherPlayersCreatureDoesNotAffectTheNextSheet) {
    // These fields are set before the window opens and must apply to one showing.
    MapObjectMsgUI::monsterName = "Pip";
    MapObjectMsgUI::otherPlayer = true;
    UIMgr::ShowUI("MapObjectMsgUI", kMosslet);
    EXPECT_EQ(Text("monsterTitle"), "Pip");
    EXPECT_EQ(Text("collectValue"), "142");
    Press("okButton");
    Wait(0.5);
    UIMgr::ShowUI("MapObjectMsgUI", kMosslet);
    EXPECT_NE(Text("monsterTitle"), "Pip");
    EXPECT_FALSE(IsShown("monsterBuyButton"));
    // The expected texts are computed from the table rows, so new values in the tables do not
    // break the test.
    const MapObjectData& row = *TableDataMgr::GetSingleMapObjectData(kMosslet);
    const MonsterAttributesData& values = *TableDataMgr::GetSingleMonsterAttributesData(kMosslet);
    EXPECT_EQ(Text("typeText"), GlobalVariable::MonsterTypeString(values.type));
    EXPECT_EQ(Text("rarityText"), GlobalVariable::RarityToString(row.rarity));
    EXPECT_THAT(Text("monsterPanel/levelText"), testing::HasSubstr(TextOf(row.level)));
    EXPECT_EQ(Text("fightingValue"), TextOf(values.fightingValue));
    EXPECT_EQ(Text("attackValue"), TextOf(values.bulletDamage));
    EXPECT_EQ(Text("bloodValue"), TextOf(values.bloodVolume));
    EXPECT_EQ(Text("apValue"), TextOf(values.ap));
}
}  // namespace
