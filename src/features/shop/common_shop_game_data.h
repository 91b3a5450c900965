#pragma once

#include "config/row.h"

struct BuildShopData;
struct ShopData;

/// An entry of the shops in which the player pays with what he has gathered.
class CommonShopGameData {
public:
    const RowPtr<BuildShopData>& BuildTableData() const { return buildTableData; }
    const RowPtr<ShopData>& OtherShopData() const { return otherTableData; }
    int Price() const;
    int Currency() const;  ///< a `PlayerDataType`

    int id = 0;  ///< of the board object that is sold
    int buyCount = 0;
    RowPtr<BuildShopData> buildTableData;  ///< of a building; everything else has the other row
    RowPtr<ShopData> otherTableData;
};

enum class ShopItemState : int { Locked, UnlockButNotClick, Unlocked, SoldOut };

/// An offer that is gone at the end of the day.
struct LimitShopData {
    int id = 0;   ///< of its row
    int pos = 0;  ///< its slot
    int buyCount = 0, totalCount = 0;
    std::int64_t dateTime = 0;  ///< when it expires
    ShopItemState state = ShopItemState::Locked;
    int buildingID = 0;  ///< the board object that is sold
    int Price = 0;
    int Currency = 0;  ///< a `PlayerDataType`
};
