#include "features/activities/activity_goods.h"

#include "config/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/parts.h"

std::string ActivityGoods::PriceText(int productId) {
    const auto product = TableDataMgr::GetSingleProductIdData(productId);
    return product ? L10NMgr::GetText(product->priceText) : "";
}

int ActivityGoods::ProductOf(std::string_view rechargeCode) {
    return ReadNumber<int>(rechargeCode).value_or(0);
}
