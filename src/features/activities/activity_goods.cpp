#include "features/activities/activity_goods.h"

#include "config/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/parts.h"
#include "monsters/skin_pieces/skin_pieces_model.h"

bool ActivityGoods::IsAmount(int id) {
    return IsDMDataID(id) || SkinPiecesModel::IsSkinPiece(id);
}

std::vector<int> ActivityGoods::ObjectsOf(const Rewards& rewards) {
    std::vector<int> ids;
    for (const auto& [id, count] : rewards) {
        if (!IsAmount(id)) ids.insert(ids.end(), static_cast<std::size_t>(std::clamp(count, 0, kMostObjects)), id);
    }
    return ids;
}

void ActivityGoods::GrantAmounts(const Rewards& rewards) {
    for (const auto& [id, count] : rewards) {
        if (IsAmount(id)) ComUtil::ChangeDirectModificationData(id, count);
    }
}

std::string ActivityGoods::PriceText(int productId) {
    const auto product = TableDataMgr::GetSingleProductIdData(productId);
    return product ? L10NMgr::GetText(product->priceText) : "";
}

int ActivityGoods::ProductOf(std::string_view rechargeCode) {
    return ReadNumber<int>(rechargeCode).value_or(0);
}
