#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>

#include "config/row.h"

enum class MonsterType : int;
struct BossAttributesData;
struct DestructEventData;
struct MonsterAttributesData;

/// Combat values of a creature, an enemy or a breakable object. They come from tables, and are raised by skins and
/// battle bonuses.
class CombatValues {
public:
    void InitializeAttackData(const MonsterAttributesData& monsterData);
    /// `skinData` maps each creature type to the skin that the other player uses.
    void InitializeOtherPlayerAttackData(const MonsterAttributesData& monsterData, const std::map<int, int>& skinData);
    void InitializeBossAttackData(const BossAttributesData& monsterData);
    void InitializeEnemyData();
    void InitializeBreakEventData();
    /// Calculates the creature's values again. Call this after its skin has changed.
    void InitSkinAttackData();
    /// The next two functions set the hit points to `baseHP` plus all bonuses of a battle: the first for the player's
    /// creatures, the second for the defenders.
    void SetOwnerHpAddon();
    void SetEnemyHpAddon(const MonsterAttributesData* data, float handbook);

    int FightingValue() const { return fightingValue; }
    int DragonPower() const { return dragonPower; }
    MonsterType MonsterEnumType() const { return monsterEnumType; }
    /// the name that the player has given; may be empty
    const std::string& MonsterName() const { return monsterName; }
    void SetMonsterName(std::string name) { monsterName = std::move(name); }
    std::int64_t CurrentHP() const { return currentHP; }
    void SetCurrentHP(std::int64_t hp) { currentHP = hp; }
    std::int64_t MaxHP() const { return maxHP; }
    int BaseDamage() const { return baseDamage; }    ///< damage of one bullet
    int BulletCount() const { return bulletCount; }  ///< number of bullets in a volley
    float BulletSpeed() const { return bulletSpeed; }
    int AttackProbability() const { return attackProbability; }    ///< an enemy's relative chance of attacking
    int PolluteProbability() const { return polluteProbability; }  ///< an enemy's relative chance of polluting

    float MoveSpeed() const { return moveSpeed; }  ///< world units a second
    std::array<float, 2> AttackDistanceLimit() const { return attackDistanceLimit; }
    float FrontTime() const { return frontTime; }                  ///< seconds before a volley
    float RearTime() const { return rearTime; }                    ///< seconds after a volley
    float SkeletonShootTime() const { return skeletonShootTime; }  ///< duration of a volley, in seconds
    float BulletInterval() const { return bulletInterval; }
    int BulletID() const { return bulletID; }
    const RowPtr<DestructEventData>& DestructData() const { return destructData; }
    int PolluteTime() const { return polluteTime; }  ///< seconds
    int DeadLevel() const { return deadLevel; }      ///< `DeadLandData` id that a cell gets when the enemy pollutes it

    /// Fills the hit points, without the bonuses of a battle.
    void Heal() { SetFullHP(baseHP); }
    void PutAway() { monsterName.clear(); }

private:
    template <class Row>
    void TakeWeapon(const Row& row);
    void TakeCreature(const MonsterAttributesData& row);
    void TakeSkin(float factor, int bulletId);
    void SetFullHP(std::int64_t hp) { currentHP = maxHP = hp; }

    // The tables give these values to each kind of object. `InitSkinAttackData` calculates a creature's values again.
    int fightingValue = 0, dragonPower = 0;
    MonsterType monsterEnumType{};
    std::int64_t baseHP = 0;  ///< without the bonuses of a battle
    RowPtr<DestructEventData> destructData;
    float moveSpeed = 0;
    std::array<float, 2> attackDistanceLimit{};
    float frontTime = 0, rearTime = 0, skeletonShootTime = 0, bulletInterval = 0;
    int bulletID = 0;
    int attackProbability = 0, polluteProbability = 0, polluteTime = 0, deadLevel = 0;

    std::string monsterName;
    std::int64_t currentHP = 0, maxHP = 0;
    int baseDamage = 0, bulletCount = 0;
    float bulletSpeed = 0;
};
