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

/// Returns the description of an object for the shop. For a creature, that is its spirit power and combat power.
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

    // Don't store the results: they change with the language and the current map.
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

/// An offer of the timed shop, which expires at the end of the day.
struct LimitShopData {
    void Init(int newId, int newBuildingID, int newPos, int newBuyCount, std::int64_t newDateTime,
              ShopItemState newState, int newTotalCount);
    int Price() const;
    int Currency() const;  ///< a `PlayerDataType`
    int CostIncrease() const;
    int CurrentCount() const;  ///< number of items that can still be bought

    int id = 0;   ///< id of a row in TimedShopData; 0 if no row was found for the slot
    int pos = 0;  ///< the offer's slot in the timed shop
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
