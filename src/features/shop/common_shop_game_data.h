#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "config/row.h"

class Picture;
struct BuildShopData;
struct MapObjectData;
struct PurchaseData;
struct ShopData;

constexpr int kCombatPower = 23500005, kSpiritPower = 23500006;  ///< text ids for the powers of creatures

/// Returns the description of an object in shops: a creature's powers, or the text from the table.
std::string DescribeWare(const MapObjectData& item);

/// The values are those of the server's `Shop_item_state`.
enum class ShopItemState : int { Locked, UnlockButNotClick, Unlocked, SoldOut };

/// An entry of the building, chest, egg, chapter or festival shop.
class CommonShopGameData {
public:
    CommonShopGameData() = default;
    explicit CommonShopGameData(RowPtr<BuildShopData> row);
    explicit CommonShopGameData(RowPtr<ShopData> row);

    const RowPtr<BuildShopData>& BuildTableData() const { return buildTableData; }
    const RowPtr<ShopData>& OtherShopData() const { return otherTableData; }
    int ShopID() const;
    int Price() const;        ///< price of the next purchase
    int Currency() const;     ///< a `PlayerDataType`
    int UnlockStart() const;  ///< number of task stars that unlock the entry

    // These read the tables in each call, because the language and the tables of the current map may change.
    std::string Name() const;
    std::string Describe() const;
    std::shared_ptr<Picture> ShowSprite() const;

    int BuyCount() const { return buyCount; }
    ShopItemState State() const { return state; }
    void LoadExtraGameData(int savedCount, ShopItemState savedState);
    void LoadExtraGameData(int savedCount);
    void LoadExtraGameData(ShopItemState savedState);

    int id = 0;  ///< id of the board object that is sold
    int buyCount = 0;
    ShopItemState state = ShopItemState::Locked;
    RowPtr<BuildShopData> buildTableData;  ///< set for buildings; all other goods have `otherTableData`
    RowPtr<ShopData> otherTableData;
};

/// An offer of the timed shop, which expires at the end of the day. The id is 0 if the table has no offer for this
/// slot.
struct LimitShopData {
    void Init(int newId, int newBuildingID, int newPos, int newBuyCount, std::int64_t newDateTime,
              ShopItemState newState, int newTotalCount);
    int Price() const;
    int Currency() const;  ///< a `PlayerDataType`
    int CostIncrease() const;
    int CurrentCount() const;  ///< number of items that can still be bought

    int id = 0;   ///< id of the offer's row in the table
    int pos = 0;  ///< number of the offer's slot
    int buyCount = 0, totalCount = 0;
    std::int64_t dateTime = 0;  ///< when the offer expires, in milliseconds of the server's clock
    ShopItemState state = ShopItemState::Locked;
    int buildingID = 0;  ///< id of the board object that is sold
};

/// Goods for real money.
struct PaidGoodsItemData {
    explicit PaidGoodsItemData(RowPtr<PurchaseData> row) : tableData(std::move(row)) {}
    const RowPtr<PurchaseData>& TableData() const { return tableData; }
    int CurrentPurchases() const { return currentPurchases; }

    RowPtr<PurchaseData> tableData;
    int currentPurchases = 0;
};
