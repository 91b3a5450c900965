/*
 * Fills the combat values of an object from its table row. `TakeWeapon` copies the columns shared
 * by creatures, bosses and enemies; creatures go on through `TakeCreature` and may end in
 * `TakeSkin`. A recalculation with `InitSkinAttackData` starts from the row again, so the effects
 * of skins do not pile up. It also refills the hit points.
 */
#include "map/creatures/combat_values.h"

#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/objects/map_object.h"

/// Copies the columns that the tables of creatures, bosses and enemies have in common.
template <class Row>
void CombatValues::TakeWeapon(const Row& row) {
    const auto& reach = row.attackDistance;
    // Takes the first and the last entry: 2, 5, 9 gives 2 and 9, a single entry counts twice, and
    // an empty list gives 0 and 0.
    attackDistanceLimit = reach.empty() ? std::array<float, 2>{} : std::array{reach[0], reach[reach.size() - 1]};
    moveSpeed = row.moveSpeed;
    frontTime = row.frontTime;
    rearTime = row.rearTime;
    baseDamage = row.bulletDamage;
    bulletCount = row.bulletCount;
    bulletSpeed = row.bulletSpeed;
    bulletID = row.bulletId;
    skeletonShootTime = row.spineShootTime;
    // Four bullets in 2 seconds are 0.5 seconds apart; a count of 0 is treated as 1 to avoid
    // dividing by zero.
    bulletInterval = skeletonShootTime / static_cast<float>(std::max(bulletCount, 1));
}

void CombatValues::TakeCreature(const MonsterAttributesData& row) {
    TakeWeapon(row);
    fightingValue = row.fightingValue;
    dragonPower = row.dragonPower;
    monsterEnumType = MonsterType{row.type};
    SetFullHP(baseHP = row.bloodVolume);

    MapObject& self = Self(this);
    self.InitializeCollectData(row);
    self.FindSkins();
}

/// Applies a skin's effect on the combat values. If `bulletId` is 0, the creature keeps its usual bullet.
void CombatValues::TakeSkin(float factor, int bulletId) {
    // Raises the values already in the fields, so `TakeCreature` must have set them from the row
    // first.
    fightingValue = MonsterSkinModel::Raised(fightingValue, factor);
    baseDamage = MonsterSkinModel::Raised(baseDamage, factor);
    if (bulletId != 0) bulletID = bulletId;
}

void CombatValues::InitializeAttackData(const MonsterAttributesData& monsterData) {
    TakeCreature(monsterData);
    if (MonsterSkinModel::IsUseDefaultSkin(Self(this).ObjectType())) return;
    const MonsterUseSkin skin = MonsterSkinModel::GetUseSkin(Self(this).Id());
    TakeSkin(skin.factor, skin.bulletId);
}

void CombatValues::InitializeOtherPlayerAttackData(const MonsterAttributesData& monsterData,
                                                   const std::map<int, int>& skinData) {
    MapObject& self = Self(this);
    TakeCreature(monsterData);
    // Without skin data the values stay as in the row, and type 12, for example, gets skin 120.
    if (skinData.empty()) return self.SwitchMonsterSkin(self.ObjectType() * 10, true);
    const MonsterUseSkin skin =
        MonsterSkinModel::GetSkinDataForOtherPlayer(monsterData.id, monsterData.bulletId, skinData);
    TakeSkin(skin.factor, skin.bulletId);
    self.SwitchMonsterSkin(skin.skinId, true);
}

void CombatValues::InitSkinAttackData() {
    if (const auto row = TableDataMgr::GetSingleMonsterAttributesData(Self(this).Id())) InitializeAttackData(*row);
}

void CombatValues::InitializeBossAttackData(const BossAttributesData& monsterData) {
    TakeWeapon(monsterData);
    // Bosses get 1 for both instead of a value from their row.
    fightingValue = dragonPower = 1;
    monsterEnumType = MonsterType{monsterData.type};
    SetFullHP(baseHP = monsterData.bloodVolume);
    Self(this).FindSkins();
}

void CombatValues::InitializeEnemyData() {
    const int id = Self(this).Id();
    // This is logged but does not stop the setup; a missing row below does, and leaves the old
    // values.
    if (IsIn(GameState::MainSceneMode)) Debug::LogErrorFormat("Enemy {0} does not belong on the home map", id);
    const auto row = TableDataMgr::GetSingleEnemyData(id);
    if (!row) return Debug::LogErrorFormat("Enemy {0} has no row in EnemyData", id);
    TakeWeapon(*row);
    attackProbability = row->breakEventRate;
    polluteProbability = row->polluteEventRate;
    polluteTime = row->polluteTime;
    deadLevel = row->deadLandID;
}

void CombatValues::InitializeBreakEventData() {
    const int id = Self(this).Id();
    destructData = TableDataMgr::GetSingleDestructEventData(id);
    if (!destructData) return Debug::LogErrorFormat("Object {0} has no row in DestructEventData", id);
    SetFullHP(baseHP = destructData->hp);
}
