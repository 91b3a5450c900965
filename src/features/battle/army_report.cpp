/*
 * Collects the fighters of an attack in two separate messages, one for a boss and one for a
 * plunder. The functions that start a report replace the old one; those that add a creature go
 * through AddCreature, which starts a report by itself if there is none yet.
 */
#include "core/player/army_report.h"

#include "features/handbook/handbook_model.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "protocol/messages.h"

constinit std::shared_ptr<GameProto::Attack_army_data> ArmyReport::attack_Boss;
constinit std::shared_ptr<GameProto::Attack_army_data> ArmyReport::attack_plunder;

namespace {
using ReportedArmy = std::shared_ptr<GameProto::Attack_army_data>;

// The handbook bonus is taken here once, so the report keeps the value from its beginning.
void Start(ReportedArmy& army) {
    army = std::make_shared<GameProto::Attack_army_data>();
    army->set_handbook_bonus(HandbookModel::SeverBonus());
}

GameProto::Monster_data& AddCreature(ReportedArmy& army, int monsterOnlyId, int monsterId,
                                     std::string_view monsterName) {
    if (!army) Start(army);
    auto& monster = *army->add_army();
    monster.mutable_identity()->set_only_id(static_cast<std::uint32_t>(monsterOnlyId));
    monster.mutable_identity()->set_monster_id(static_cast<std::uint32_t>(monsterId));
    monster.set_name(std::string(monsterName));
    // All creatures of a type wear the same skin, so add the skin only once for each type.
    const int type = monsterId / 100;
    // The type is the monster id without its last two digits: 1203 and 1207 both give 12, so the
    // second one adds no skin. A default skin is left out of the map.
    auto& skins = *army->mutable_skin_map();
    if (!MonsterSkinModel::IsUseDefaultSkin(type) && !skins.contains(static_cast<std::uint32_t>(type))) {
        skins[static_cast<std::uint32_t>(type)] =
            static_cast<std::uint32_t>(MonsterSkinModel::GetUseSkin(monsterId).skinId);
    }
    return monster;
}
}  // namespace

void ArmyReport::GetAttackBossArmyDataBoss_Server() {
    Start(attack_Boss);
}
GameProto::Monster_data& ArmyReport::GetMonsterDataBoss_Server(int monsterOnlyId, int monsterId,
                                                               std::string_view monsterName) {
    return AddCreature(attack_Boss, monsterOnlyId, monsterId, monsterName);
}
void ArmyReport::GetAttackBossArmyDataPlunder_Server() {
    Start(attack_plunder);
}
void ArmyReport::GetMonsterDataPlunder_Server(int monsterOnlyId, int monsterId, std::string_view monsterName) {
    AddCreature(attack_plunder, monsterOnlyId, monsterId, monsterName);
}
