/*
 * Checks the price of a shop entry over four purchases against a table of limits, free flags and
 * game states, and then at the largest possible count. The game state is global, so each case sets
 * its own.
 */
#include <gmock/gmock.h>

#include "config/rows/shop_rows.h"
#include "core/app/global_variable.h"
#include "features/shop/common_shop_game_data.h"

TEST(ShopPrices, RiseWithEachPurchaseUpToTheirLimit) {
    // With price 100 and increase 50 the third purchase would cost 100 + 2 * 50 = 200, which a
    // limit of 180 cuts; a limit of 0 cuts nothing.
    const struct {
        int limit;
        bool isGloryFree;
        GameState state;
        std::vector<int> prices;
    } cases[] = {
        {180, false, GameState::MainSceneMode, {100, 150, 180, 180}},
        {0, false, GameState::EventTemplate, {100, 150, 200, 250}},
        {0, true, GameState::MainSceneMode, {100, 150, 200, 250}},
        {0, true, GameState::EventTemplate, {100, 0, 0, 0}},
    };
    for (const auto& each : cases) {
        const auto row = boost::make_local_shared<ShopData>();
        row->price = 100;
        row->costIncrease = 50;
        row->priceLimit = each.limit;
        row->activateGloryFree = each.isGloryFree;
        GlobalVariable::SetGameState(each.state);
        CommonShopGameData entry{RowPtr<ShopData>(row)};
        std::vector<int> prices;
        for (; entry.buyCount < 4; ++entry.buyCount) prices.push_back(entry.Price());
        EXPECT_EQ(prices, each.prices);

        entry.buyCount = std::numeric_limits<int>::max();
        EXPECT_GE(entry.Price(), 0) << "a wild count must not make a purchase pay the player";
    }
}
