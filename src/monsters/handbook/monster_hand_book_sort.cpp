/*
 * Starts the handbook's filter with all launched bonds selected, and checks the selection against
 * full counts.
 */
#include "monsters/handbook/monster_hand_book_sort.h"

#include "config/monster_rows.h"
#include "config/table_data_mgr.h"

MonsterHandBookSort::MonsterHandBookSort() {
    for (const auto& bond : TableDataMgr::GetAllYokeBonusDatas()) {
        if (bond->launched) selectYokeList.push_back(bond->id);
    }
    // Stored one short, and ShowChoiceText adds it back: a list of 6 gives 5.
    yokeLaunchedCount = static_cast<int>(selectYokeList.size()) - 1;
}

bool MonsterHandBookSort::ShowChoiceText() const {
    return selectRaityList.size() == 5 && selectMerge == 1 && selectLevelList.size() == 8 &&
           selectTypeList.size() == 5 && std::ssize(selectYokeList) == yokeLaunchedCount + 1;
}
