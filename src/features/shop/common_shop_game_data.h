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

constexpr int kCombatPower = 23500005, kSpiritPower = 23500006;  ///< texts about a creature for sale

/// What shops say about an object: a creature's powers, else the text of the table.
std::string DescribeWare(const MapObjectData& item);

/// Numbered like the server's `Shop_item_state`.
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
    int Price() const;        ///< of the next purchase
    int Currency() const;     ///< a `PlayerDataType`
    int UnlockStart() const;  ///< task stars needed

    // Looked up when asked, so that they follow the language and the map's own tables.
    std::string Name() const;
    std::string Describe() const;
    std::shared_ptr<Picture> ShowSprite() const;

    int BuyCount() const { return buyCount; }
    ShopItemState State() const { return state; }
    void LoadExtraGameData(int savedCount, ShopItemState savedState);
    void LoadExtraGameData(int savedCount);
    void LoadExtraGameData(ShopItemState savedState);

    int id = 0;  ///< of the board object that is sold
    int buyCount = 0;
    ShopItemState state = ShopItemState::Locked;
    RowPtr<BuildShopData> buildTableData;  ///< of a building; everything else has the other row
    RowPtr<ShopData> otherTableData;
};

/// An offer of the timed shop, gone at the end of the day. A slot for which the table has nothing has id 0.
struct LimitShopData {
    void Init(int newId, int newBuildingID, int newPos, int newBuyCount, std::int64_t newDateTime,
              ShopItemState newState, int newTotalCount);
    int Price() const;
    int Currency() const;  ///< a `PlayerDataType`
    int CostIncrease() const;
    int CurrentCount() const;  ///< left to buy

    int id = 0;   ///< of its row
    int pos = 0;  ///< its slot
    int buyCount = 0, totalCount = 0;
    std::int64_t dateTime = 0;  ///< when it expires, in the server's milliseconds
    ShopItemState state = ShopItemState::Locked;
    int buildingID = 0;  ///< the board object that is sold
};

/// Goods for real money.
struct PaidGoodsItemData {
    explicit PaidGoodsItemData(RowPtr<PurchaseData> row) : tableData(std::move(row)) {}
    const RowPtr<PurchaseData>& TableData() const { return tableData; }
    int CurrentPurchases() const { return currentPurchases; }

    RowPtr<PurchaseData> tableData;
    int currentPurchases = 0;
};
