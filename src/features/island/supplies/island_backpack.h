#pragma once

#include <vector>

#include "config/rows/loot_rows.h"

namespace GameProto {
class Warehouse_data;
}

/// The fruits that the player has gathered for the islanders' orders.
class IslandBackpack {
public:
    /// How much of the needed materials the backpack contains.
    struct Coverage {
        bool enough = true;
        std::vector<Article> missing, available;
    };

    static constinit std::vector<Article> backPackList;  ///< one entry for each material, in the table's order

    static void InitBackPack(const GameProto::Warehouse_data& data);
    static int GetBackPackMaterialsCount(int id);
    static void ChangeBackPackMaterials(int id, int count);
    static Coverage CheckBackPackData(const std::vector<Article>& needed);
    /// removes the needed materials, or as many of them as the backpack has
    static void DelBackPackData(const std::vector<Article>& needed);
    static void CollectAllMaterials();  ///< moves all materials from the board into the backpack
    static int CheckData();             ///< returns a material that the player has too much of, or 0
};
