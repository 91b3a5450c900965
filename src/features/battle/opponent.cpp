/*
 * Defines the opponent's shared data, and converts the stored alliance technology into a pair of
 * attack and hit points.
 */
#include "features/battle/opponent.h"

#include "core/app/global_variable.h"
#include "protocol/messages.h"

constinit float Opponent::handbookBonus = 0;
std::map<int, int> Opponent::enemyMonsterSkinDic;
GameProto::Alliance_black_tech Opponent::blackTech;

std::pair<int, int> Opponent::GetTheTechnologyAddonOfLooted() {
    const TechnologyAddon addon = GlobalVariable::GetTechnologyAddon(&blackTech);
    return {addon.attack, addon.hp};
}
