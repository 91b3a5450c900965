#pragma once

#include <memory>
#include <string_view>

namespace GameProto {
class Attack_army_data;
class Monster_data;
}  // namespace GameProto

/// The creatures of a fight as they are reported to the server. Each kind of fight fills a record of its own: first the
/// start, then every creature.
class ArmyReport {
public:
    static constinit std::shared_ptr<GameProto::Attack_army_data> attack_Boss, attack_plunder;

    static void GetAttackBossArmyDataBoss_Server();
    static GameProto::Monster_data& GetMonsterDataBoss_Server(int monsterOnlyId, int monsterId,
                                                              std::string_view monsterName);
    static void GetAttackBossArmyDataPlunder_Server();
    static void GetMonsterDataPlunder_Server(int monsterOnlyId, int monsterId, std::string_view monsterName);
};
