/*
 * Builds the default handbook filters and tells whether they still select everything.
 */
#include "features/creatures/handbook/monster_hand_book_sort.h"

#include "features/creatures/line_up/sort_choices.h"

MonsterHandBookSort::MonsterHandBookSort() {
    std::ranges::copy(LaunchedBonds(), std::back_inserter(selectYokeList));
    yokeLaunchedCount = static_cast<int>(selectYokeList.size()) - 1;
}

// Compares list sizes, so the numbers must match the defaults in the header.
bool MonsterHandBookSort::ShowChoiceText() const {
    return selectRaityList.size() == 5 && selectMerge == 1 && selectLevelList.size() == 8 &&
           selectTypeList.size() == 5 && std::ssize(selectYokeList) == yokeLaunchedCount + 1;
}
