#pragma once

#include <algorithm>
#include <boost/describe/class.hpp>
#include <vector>

enum class MonsterllustrationItemSortEnum : int { Level, Rarity, MonsterPower, Power };

/// The player's settings: which creatures the handbook shows, and in which order.
struct MonsterHandBookSort {
    /// Creates settings that show all creatures.
    MonsterHandBookSort();
    /// True if no filter is active.
    bool ShowChoiceText() const;

    MonsterllustrationItemSortEnum sortRule = MonsterllustrationItemSortEnum::Level;
    int upAndDown = 1;    ///< 1 for ascending, -1 for descending
    int selectMerge = 1;  ///< 1: all creatures, 2: those that can merge, 3: those that can merge in a group of five
    std::vector<int> selectRaityList{2, 3, 4, 5, 6};
    std::vector<int> selectTypeList{1, 2, 3, 4, 5};
    std::vector<int> selectLevelList{2, 3, 4, 5, 7, 8, 9, 10};
    std::vector<int> selectYokeList{0};  ///< ids of the selected bonds; 0 selects creatures without a bond
    int yokeLaunchedCount = 0;
};
BOOST_DESCRIBE_STRUCT(MonsterHandBookSort, (),
                      (sortRule, upAndDown, selectMerge, selectRaityList, selectTypeList, selectLevelList,
                       selectYokeList, yokeLaunchedCount))

inline bool IsListed(const std::vector<int>& list, int value) {
    return std::ranges::count(list, value) > 0;
}
