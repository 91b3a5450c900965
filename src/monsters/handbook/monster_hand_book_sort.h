#pragma once

#include <algorithm>
#include <boost/describe/class.hpp>
#include <vector>

enum class MonsterllustrationItemSortEnum : int { Level, Rarity, MonsterPower, Power };

/// Which creatures the handbook shows, and in what order.
struct MonsterHandBookSort {
    /// Shows all creatures.
    MonsterHandBookSort();
    /// No filter has been narrowed.
    bool ShowChoiceText() const;

    MonsterllustrationItemSortEnum sortRule = MonsterllustrationItemSortEnum::Level;
    int upAndDown = 1;    ///< -1: descending
    int selectMerge = 1;  ///< 2: those with a merge group, 3: with one of five
    std::vector<int> selectRaityList{2, 3, 4, 5, 6};
    std::vector<int> selectTypeList{1, 2, 3, 4, 5};
    std::vector<int> selectLevelList{2, 3, 4, 5, 7, 8, 9, 10};
    std::vector<int> selectYokeList{0};  ///< bonds; 0: creatures without one
    int yokeLaunchedCount = 0;
};
BOOST_DESCRIBE_STRUCT(MonsterHandBookSort, (),
                      (sortRule, upAndDown, selectMerge, selectRaityList, selectTypeList, selectLevelList,
                       selectYokeList, yokeLaunchedCount))

/// Whether one of the lists above holds this value.
inline bool IsListed(const std::vector<int>& list, int value) {
    return std::ranges::count(list, value) > 0;
}
