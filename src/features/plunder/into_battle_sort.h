#pragma once

#include <boost/describe/class.hpp>
#include <span>
#include <vector>

enum class BiologicalState : int;
struct PlunderLineUpData;

/// By what the candidates for a line-up are ordered, best first.
enum class IntoBattleSortEnum : int { Power, Level, Rarity, Life, Attack, Collect, MoveSpeed };

/// Which creatures a line-up window shows, and in what order.
struct IntoBattleSort {
    bool ShowChoiceText() const { return selectType != 0 && selectYoke != -1; }
    /// Below 0 when `a` comes first. Those who carry `member` stand before all others.
    int Compare(const PlunderLineUpData& a, const PlunderLineUpData& b, BiologicalState member) const;
    std::vector<PlunderLineUpData*> Filtered() const;
    /// In order; those of the line-up are among them whatever the filters say.
    std::vector<PlunderLineUpData*> Candidates(std::span<PlunderLineUpData* const> lineUp,
                                               BiologicalState member) const;

    IntoBattleSortEnum sortRule = IntoBattleSortEnum::Power;
    int selectType = 0;   ///< a `MonsterType`; 0: all
    int selectYoke = -1;  ///< a bond; 0: creatures without one, -1: all
};
BOOST_DESCRIBE_STRUCT(IntoBattleSort, (), (sortRule, selectType, selectYoke))
