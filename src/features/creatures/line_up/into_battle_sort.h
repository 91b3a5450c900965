#pragma once

#include <boost/describe/class.hpp>
#include <span>
#include <vector>

enum class BiologicalState : int;
struct PlunderLineUpData;

/// The value that the candidates for a line-up are sorted by, best first.
enum class IntoBattleSortEnum : int { Power, Level, Rarity, Life, Attack, Collect, MoveSpeed };

/// Selects and sorts the creatures that a line-up window shows.
struct IntoBattleSort {
    bool ShowChoiceText() const { return selectType == 0 && selectYoke == -1; }
    /// Returns a negative number if `a` comes first. Creatures with the state `member` come before all others.
    int Compare(const PlunderLineUpData& a, const PlunderLineUpData& b, BiologicalState member) const;
    std::vector<PlunderLineUpData*> Filtered() const;
    /// Returns the sorted creatures. Members of the line-up are included even if the filters exclude them.
    std::vector<PlunderLineUpData*> Candidates(std::span<PlunderLineUpData* const> lineUp,
                                               BiologicalState member) const;

    IntoBattleSortEnum sortRule = IntoBattleSortEnum::Power;
    int selectType = 0;   ///< a `MonsterType`; 0 for all
    int selectYoke = -1;  ///< a bond; 0 for creatures without one, -1 for all
};
BOOST_DESCRIBE_STRUCT(IntoBattleSort, (), (sortRule, selectType, selectYoke))
