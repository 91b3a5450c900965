/*
 * Collects the damage dealt in a fight into one list per side, after emptying the lists of the
 * previous fight, and notes the highest value and the player's strongest creature on the way.
 */
#include "features/battle/hurt_information_model.h"

#include "map/objects/map_object.h"

constexpr int kFirstCreature = 50102;

constinit std::vector<HurtInformationBaseClass> HurtInformationModel::selfList, HurtInformationModel::enemyList;
constinit std::int64_t HurtInformationModel::MaxValue = 0;
constinit int HurtInformationModel::MaxId = kFirstCreature;
constinit bool HurtInformationModel::CanShow = true;

void HurtInformationModel::Clear() {
    selfList.clear();
    enemyList.clear();
    MaxValue = 0;
    MaxId = kFirstCreature;
}

void HurtInformationModel::AddOwn(const HurtInformationBaseClass& record) {
    // Has to run before `MaxValue` is raised. The first record counts even with 0 damage, and on a
    // tie the earlier creature stays.
    if (selfList.empty() || record.hurtValue > MaxValue) MaxId = record.id;
    MaxValue = std::max(MaxValue, record.hurtValue);
    selfList.push_back(record);
}

void HurtInformationModel::GetHurtInformation(const DamageByCreature& own, const DamageByCreature& enemies) {
    Clear();
    // The player's side goes first, because enemy damage raises `MaxValue` too. With 300 on the
    // own side and 500 on the other, `MaxId` still names the own creature.
    for (const auto& [creature, damage] : own) AddOwn({creature->Id(), damage});
    for (const auto& [creature, damage] : enemies) {
        MaxValue = std::max(MaxValue, damage);
        enemyList.push_back({creature->Id(), damage});
    }
}

void HurtInformationModel::GetHurtInformation(const LogicUnits& own, const LogicUnits& enemies) {
    Clear();
    for (const auto& unit : own) {
        AddOwn({unit->id, unit->harmValue, unit->shootTrigerCount, unit->shootHitCount, unit->bulletDamage, unit->yoke,
                unit->restraint, unit->skin});
    }
    for (const auto& unit : enemies) enemyList.push_back({unit->id, unit->harmValue});
}

std::int64_t HurtInformationModel::TotalOf(const std::vector<HurtInformationBaseClass>& side) {
    std::int64_t total = 0;
    for (const auto& record : side) total += record.hurtValue;
    return total;
}
