#pragma once

#include <vector>

#include "config/rows/loot_rows.h"

namespace GameProto {
class Warehouse_data;
}

/// The fruits that the player has gathered for the islanders' orders.
class IslandBackpack {
public:
    /// How far the backpack covers a list of needs.
    struct Coverage {
        bool enough = true;
        std::vector<Article> missing, available;
    };

    static constinit std::vector<Article> backPackList;  ///< one entry for each material, in the table's order

    static void InitBackPack(const GameProto::Warehouse_data& data);
    static int GetBackPackMaterialsCount(int id);
    static void ChangeBackPackMaterials(int id, int count);
    static Coverage CheckBackPackData(const std::vector<Article>& needed);
    static void DelBackPackData(const std::vector<Article>& needed);  ///< as much of it as is there
    static void CollectAllMaterials();                                ///< from the board
    static int CheckData();  ///< a material that the player has too much of, or 0
};
