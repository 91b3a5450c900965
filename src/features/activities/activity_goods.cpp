#include "features/activities/activity_goods.h"

#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/parts.h"
#include "map/merge/trophy_ball_mgr.h"

void ActivityGoods::Grant(const Rewards& rewards, Vec3 place) {
    ComUtil::GrantAmounts(rewards);
    std::vector<int> objects = ComUtil::ObjectsOf(rewards);
    TrophyBallMgr::SendHome(objects, place);
}

std::string ActivityGoods::PriceText(int productId) {
    const auto product = TableDataMgr::GetSingleProductIdData(productId);
    return product ? L10NMgr::GetText(product->priceText) : "";
}

int ActivityGoods::ProductOf(std::string_view rechargeCode) {
    return ReadNumber<int>(rechargeCode).value_or(0);
}
