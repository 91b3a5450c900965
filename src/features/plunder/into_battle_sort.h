#pragma once

#include <boost/describe/class.hpp>

/// By what the candidates for a line-up are ordered, best first.
enum class IntoBattleSortEnum : int { Power, Level, Rarity, Life, Attack, Collect, MoveSpeed };

/// Which creatures a line-up window shows, and in what order.
struct IntoBattleSort {
    bool ShowChoiceText() const { return selectType != 0 && selectYoke != -1; }

    IntoBattleSortEnum sortRule = IntoBattleSortEnum::Power;
    int selectType = 0;   ///< a `MonsterType`; 0: all
    int selectYoke = -1;  ///< a bond; 0: creatures without one, -1: all
};
BOOST_DESCRIBE_STRUCT(IntoBattleSort, (), (sortRule, selectType, selectYoke))
