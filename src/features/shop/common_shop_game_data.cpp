#include "features/shop/common_shop_game_data.h"

#include <algorithm>

#include "config/shop_rows.h"

int CommonShopGameData::Price() const {
    if (buildTableData) return buildTableData->basePrice + buyCount * buildTableData->costIncrease;
    const int price = otherTableData->price + buyCount * otherTableData->costIncrease;
    return otherTableData->priceLimit == 0 ? price : std::clamp(price, 0, otherTableData->priceLimit);
}

int CommonShopGameData::Currency() const {
    return buildTableData ? buildTableData->currency : otherTableData->currency;
}
