#pragma once

#include <map>
#include <utility>

namespace GameProto {
class Alliance_black_tech;
}

/// What the fights against another player have to know about that player.
class Opponent {
public:
    /// Returns the attack and the hit points that the technology of the opponent's alliance adds to each creature.
    static std::pair<int, int> GetTheTechnologyAddonOfLooted();

    static constinit float handbookBonus;
    static std::map<int, int> enemyMonsterSkinDic;  ///< skins by creature type
    static GameProto::Alliance_black_tech blackTech;
};
