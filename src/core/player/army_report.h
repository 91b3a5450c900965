#pragma once

#include <memory>
#include <string_view>

namespace GameProto {
class Attack_army_data;
class Monster_data;
}  // namespace GameProto

/// Collects the creatures of a fight for the report to the server, separately for boss fights and raids. First call
/// `GetAttackBossArmyData...` to start, then `GetMonsterData...` for each creature.
class ArmyReport {
public:
    static constinit std::shared_ptr<GameProto::Attack_army_data> attack_Boss, attack_plunder;

    static void GetAttackBossArmyDataBoss_Server();
    static GameProto::Monster_data& GetMonsterDataBoss_Server(int monsterOnlyId, int monsterId,
                                                              std::string_view monsterName);
    static void GetAttackBossArmyDataPlunder_Server();
    static void GetMonsterDataPlunder_Server(int monsterOnlyId, int monsterId, std::string_view monsterName);
};
