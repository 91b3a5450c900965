/*
 * Works out the price, name, description and picture of shop entries. A CommonShopGameData reads
 * its fixed values from one of two table rows, and whether the building row is set decides which.
 * The saved purchase count and state are loaded on top of that, and the count feeds into the next
 * price. LimitShopData keeps the id of its row instead and looks the row up again in its price and
 * currency methods, so a missing row gives 0 there.
 */
#include "features/shop/common_shop_game_data.h"

#include <algorithm>

#include "config/rows/creature_row.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/basics/saturated.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "map/board/map_kind.h"
#include "net/unknown_id_handler_model.h"

namespace {

// Text shown as name and description when the object's id has no row in the table.
constexpr int kUnknownItem = 34700004;

/// Returns the price after `buyCount` purchases, limited to [0, INT_MAX].
int RisenPrice(int first, int buyCount, int increase) {
    // The product is computed in 64 bits, because a large count times a large increase can exceed
    // an int. With first 100, buyCount 3 and increase 50 the result is 250; a negative sum becomes
    // 0.
    const std::int64_t price = first + std::int64_t{buyCount} * increase;
    return std::max(Saturated(price), 0);
}

}  // namespace

std::string DescribeWare(const MapObjectData& item) {
    // A creature without an attributes row falls back to the plain description, like any other
    // object.
    const auto creature = IsCreature(item) ? TableDataMgr::GetSingleMonsterAttributesData(item.id) : nullptr;
    if (!creature) return L10NMgr::GetText(item.describe);
    return Format("{0} {1}\n{2} {3}", L10NMgr::GetText(kSpiritPower), creature->dragonPower,
                  L10NMgr::GetText(kCombatPower), creature->fightingValue);
}

// The id is declared before the row pointer and is therefore initialized first, while `row` still
// holds the row. Swapping the two members would read from a pointer that has been moved away.
CommonShopGameData::CommonShopGameData(RowPtr<BuildShopData> row)
    : id(row->buildingID), buildTableData(std::move(row)) {}

CommonShopGameData::CommonShopGameData(RowPtr<ShopData> row) : id(row->index), otherTableData(std::move(row)) {}

int CommonShopGameData::ShopID() const {
    // Needs one of the two rows; a default-constructed entry has neither.
    return buildTableData ? buildTableData->id : otherTableData->id;
}

int CommonShopGameData::Price() const {
    // Buildings return here, so neither the map's free goods nor a price limit applies to them.
    if (buildTableData) return RisenPrice(buildTableData->basePrice, buyCount, buildTableData->costIncrease);
    if (MapKind::Current().IsFree(*this)) return 0;
    const ShopData& row = *otherTableData;
    const int price = RisenPrice(row.price, buyCount, row.costIncrease);
    // A limit of 0 means no limit. A price that has risen to 250 with a limit of 220 is sold for
    // 220.
    return row.priceLimit == 0 ? price : std::min(price, row.priceLimit);
}

int CommonShopGameData::Currency() const {
    return buildTableData ? buildTableData->currency : otherTableData->currency;
}

int CommonShopGameData::UnlockStart() const {
    return buildTableData ? buildTableData->unlockStarCount : otherTableData->unlockStar;
}

std::string CommonShopGameData::Name() const {
    const auto item = TableDataMgr::GetSingleMapObjectData(id);
    return L10NMgr::GetText(item ? item->name : kUnknownItem);
}

std::string CommonShopGameData::Describe() const {
    const auto item = TableDataMgr::GetSingleMapObjectData(id);
    if (!item) return L10NMgr::GetText(kUnknownItem);
    return DescribeWare(*item);
}

std::shared_ptr<Picture> CommonShopGameData::ShowSprite() const {
    return UnknownIDHandlerModel::CheckIDExit(id) ? ComUtil::GetSprite(TextOf(id))
                                                  : UnknownIDHandlerModel::GetUnknownIDSprite();
}

void CommonShopGameData::LoadExtraGameData(int savedCount, ShopItemState savedState) {
    LoadExtraGameData(savedCount);
    LoadExtraGameData(savedState);
}

void CommonShopGameData::LoadExtraGameData(int savedCount) {
    buyCount = std::max(savedCount, 0);
}

void CommonShopGameData::LoadExtraGameData(ShopItemState savedState) {
    // A value outside the enum leaves the state unchanged. The check relies on Locked being the
    // first enumerator and SoldOut the last.
    if (savedState >= ShopItemState::Locked && savedState <= ShopItemState::SoldOut) state = savedState;
}

void LimitShopData::Init(int newId, int newBuildingID, int newPos, int newBuyCount, std::int64_t newDateTime,
                         ShopItemState newState, int newTotalCount) {
    *this = {.id = newId,
             .pos = newPos,
             .buyCount = newBuyCount,
             .totalCount = newTotalCount,
             .dateTime = newDateTime,
             .state = newState,
             .buildingID = newBuildingID};
}

int LimitShopData::Price() const {
    const auto row = TableDataMgr::GetSingleTimedShopData(id);
    return row ? RisenPrice(row->basePrice, buyCount, row->costIncrease) : 0;
}

int LimitShopData::Currency() const {
    const auto row = TableDataMgr::GetSingleTimedShopData(id);
    return row ? row->currency : 0;
}

int LimitShopData::CostIncrease() const {
    const auto row = TableDataMgr::GetSingleTimedShopData(id);
    return row ? row->costIncrease : 0;
}

int LimitShopData::CurrentCount() const {
    // With a total of 10, 3 purchases leave 7. A count of 10 or more, or a negative one, leaves 0.
    return buyCount >= 0 && buyCount < totalCount ? totalCount - buyCount : 0;
}
