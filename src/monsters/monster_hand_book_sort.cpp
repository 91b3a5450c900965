/*
 * Fills the bond filter with every bond in use, so that a fresh setting hides no creature for its
 * bond.
 */
#include "monsters/monster_hand_book_sort.h"

#include "config/monster_rows.h"
#include "config/table_data_mgr.h"

MonsterHandBookSort::MonsterHandBookSort() {
    for (const auto& bond : TableDataMgr::GetAllYokeBonusDatas()) {
        if (bond->launched) selectYokeList.push_back(bond->id);
    }
    // The leading 0 for creatures without a bond is not counted: {0, 3, 5} gives 2.
    yokeLaunchedCount = static_cast<int>(selectYokeList.size()) - 1;
}
