#include "config/rows/activity_rows.h"
#include "config/rows/island_rows.h"
#include "config/rows/league_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/text/label.h"
#include "features/festival/happiness/happy_forward_data.h"
#include "features/handbook/item_sheet/map_object_msg_ui.h"
#include "features/island/ms_shop_data.h"
#include "features/league/league_shop_item_data.h"
#include "game/game.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/ui_mgr.h"

namespace {
constexpr int kCrystal = 10103, kMosslet = 50102, kGems = 3, kLeagueCoins = 13, kSpiritStones = 17,
              kTooMuch = 1'000'000;

template <class Row>
RowPtr<Row> RowWith(int currency, int Row::* priceColumn, int price) {
    const auto row = boost::make_local_shared<Row>();
    row->index = kCrystal;
    row->currency = currency;
    (*row).*priceColumn = price;
    return row;
}

std::any OfShop(int price) {
    return RowWith(kGems, &RandomShopData::basePrice, price);
}
std::any OfLeague(int price) {
    const auto entry = std::make_shared<LeagueShopItemData>();
    entry->data = RowWith(kLeagueCoins, &LeagueShopData::basePrice, price);
    return entry;
}
std::any OfIsland(int currency, int price) {
    const auto entry = std::make_shared<MSShopData>();
    entry->data = RowWith(currency, &GreenHillShopData::price, price);
    return entry;
}
std::any OfHappinessBoard(int price) {
    const auto row = boost::make_local_shared<HappinessReward>();
    row->reward = {kCrystal, 1};
    row->consumeScore = price;
    const auto node = std::make_shared<HappyForwardData>();
    node->data = row;
    return node;
}

class ItemSheet : public Game {};

TEST_F(ItemSheet, ThePriceDecidesIfAPurchaseStartsAndWhichWindowOpens) {
    const struct {
        std::any entry;
        int purchases;
        std::string top;
    } cases[] = {
        {OfShop(PlayerModel::Data().CurrentGem()), 1, "MainUI"},
        {OfShop(0), 1, "MainUI"},
        {OfShop(kTooMuch), 0, "CurrencyNotEnoughUI"},
        {OfLeague(kTooMuch), 0, "MapObjectMsgUI"},
        {OfIsland(kSpiritStones, kTooMuch), 1, "MainUI"},
        {OfIsland(kGems, kTooMuch), 1, "MainUI"},
        {OfHappinessBoard(kTooMuch), 1, "MainUI"},
    };
    int purchases = 0;
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        purchases = 0;
        MapObjectMsgUI::Sell(each.entry, [&] { ++purchases; });
        Wait(0.5);
        if (&each == cases) Picture("item_sheet");
        if (&each - cases == 1) EXPECT_EQ(Text("buyButton"), L10NMgr::GetText(92100010)) << "free of charge";
        Press("buyButton");
        EXPECT_EQ(purchases, each.purchases);
        ASSERT_EQ(Top(), each.top);
        if (each.top != "MainUI") UIMgr::HideUI(each.top);
    }
    MapObjectMsgUI::Event_BuyOver();  // as if the player had pressed the button twice
    EXPECT_EQ(purchases, 1);
}

TEST_F(ItemSheet, ShowsTheItemThatItSellsEvenIfTwoWereTappedAtOnce) {
    MapObjectMsgUI::Sell(OfShop(15), [] {});
    MapObjectMsgUI::Sell(OfShop(10), [] {});
    Wait(0.5);
    EXPECT_EQ(Find("MapObjectMsgUI").Get<MapObjectMsgUI>()->buyButton->price->Text(), "10");
}

TEST_F(ItemSheet, AnOfferSaysHowManyItSells) {
    for (const int item : {kCrystal, kMosslet}) {
        const auto three = boost::make_local_shared<RandomShopData>();
        three->index = item;
        three->currency = kGems;
        three->basePrice = 5;
        three->number = 3;
        MapObjectMsgUI::Sell(RowPtr<RandomShopData>(three), [] {});
        Wait(0.5);
        Picture("item_sheet_" + TextOf(item));
        EXPECT_THAT(Text(item == kCrystal ? "titleText" : "monsterTitle"), testing::EndsWith(" x3"));
        UIMgr::HideUI("MapObjectMsgUI");
    }
}

TEST_F(ItemSheet, AnotherPlayersCreatureDoesNotAffectTheNextSheet) {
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
