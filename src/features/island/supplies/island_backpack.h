#pragma once

#include <vector>

#include "config/rows/loot_rows.h"

namespace GameProto {
class Warehouse_data;
}

/// The materials that the player has gathered for the islanders' orders.
class IslandBackpack {
public:
    /// How much of the needed materials the backpack contains.
    struct Coverage {
        bool enough = true;
        std::vector<Article> missing, available;
    };

    /// One entry for each material of the game, in the order of the object table. The count may be 0.
    static constinit std::vector<Article> backPackList;

    static void InitBackPack(const GameProto::Warehouse_data& data);
    static int GetBackPackMaterialsCount(int id);
    static void ChangeBackPackMaterials(int id, int count);
    static Coverage CheckBackPackData(const std::vector<Article>& needed);
    /// removes the needed materials, or as many of them as the backpack has
    static void DelBackPackData(const std::vector<Article>& needed);
    static void CollectAllMaterials();  ///< moves the materials on cured land into the backpack
    static int CheckData();             ///< returns the id of a material that the player has too much of, or 0
};
