#pragma once

#include <map>
#include <utility>

namespace GameProto {
class Alliance_black_tech;
}

/// The bonuses and skins of the other player's creatures, in a raid or a challenge.
class Opponent {
public:
    /// Returns the attack and the hit points that the technology of the opponent's alliance adds to each creature.
    static std::pair<int, int> GetTheTechnologyAddonOfLooted();

    static constinit float handbookBonus;
    static std::map<int, int> enemyMonsterSkinDic;  ///< skins by creature type
    static GameProto::Alliance_black_tech blackTech;
};
