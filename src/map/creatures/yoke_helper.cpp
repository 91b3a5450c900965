/*
 * Counts, for each side of a battle, the creatures that belong to each bond, and derives from the
 * counts which bonds are active and what bonus a creature gets. `ResetYoke` has to run first,
 * because it creates the entries that adding and removing then change. The queries read the
 * current counters directly, with no cached result to refresh. Visual effects are separate from
 * the counting: they come from one pool for each bond id and find their way back by the id stored
 * in them.
 */
#include "map/creatures/yoke_helper.h"

#include <algorithm>
#include <map>

#include "account/analytics/tdga_model.h"
#include "config/row.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/resources/res_mgr.h"
#include "core/scene/creature_layers.h"
#include "engine/assets/template.h"
#include "engine/base/format.h"
#include "engine/base/ordered_map.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "ui/pools/scene_object_pool.h"
#include "ui/windows/common_object_mgr.h"

template class RegisterClass<YokeEffect>;

// Clears the tracks and returns to the setup pose before "idle" starts, so that an effect reused
// from the pool does not carry over the pose of its last use.
void YokeEffect::Initialize(std::string_view layerName, std::string_view sortingLayerName, int sortingOrder) {
    Object().SetLayer(layerName, true);
    CreatureLayers::ChageSkeletonLayer(skeleton->Object(), sortingLayerName, sortingOrder);
    skeleton->ClearTracks();
    skeleton->SetToSetupPose();
    skeleton->Play(0, "idle", true);
}

// Finds the bond's members by searching `yokeTag` of each creature for the bond's id. Both maps
// get their full set of keys here, with counts of 0, so `Count` can ignore a creature simply
// because its key is missing. Creatures that share a type share one entry in `typeDic`.
YokeBonusGameData::YokeBonusGameData(RowPtr<YokeBonusData> row) : TableData(std::move(row)) {
    for (const auto& creature : TableDataMgr::GetAllMonsterAttributesDatas()) {
        if (std::ranges::count(creature->yokeTag, TableData->id) == 0) continue;
        const auto object = TableDataMgr::GetSingleMapObjectData(creature->id);
        if (!object) continue;
        typeDic.emplace(object->objectType, 0);
        idDic.emplace(creature->id, 0);
    }
}

// Adds `change`, which is 1 or -1, to the counters of the creature's type and id. `CurrentCount`
// counts types, not creatures: two creatures of one type raise it to 1 in total, and it falls back
// to 0 when the second of them is removed. Bonds that are not launched stay at 0.
void YokeBonusGameData::Count(int monsterId, int change) {
    const auto object = TableDataMgr::GetSingleMapObjectData(monsterId);
    if (!TableData->launched || !object) return;
    if (const auto type = typeDic.find(object->objectType); type != typeDic.end()) {
        // Reads the type's count before the change below: 0 when adding means the first creature
        // of its type, and 1 when removing means the last.
        const bool isFirstOrLast = change > 0 ? type->second == 0 : type->second <= 1;
        if (isFirstOrLast) CurrentCount += change;
        type->second += change;
    }
    // Counted apart from the type, so that `Helps` can tell which of several creatures with the
    // same type is present.
    if (const auto id = idDic.find(monsterId); id != idDic.end()) id->second += change;
}

// Sets the counters to 0 but keeps the keys, which only the constructor fills in.
void YokeBonusGameData::Clear() {
    CurrentCount = 0;
    for (auto& [type, count] : typeDic) count = 0;
    for (auto& [id, count] : idDic) count = 0;
}

bool YokeBonusGameData::Actived() const {
    // With an `activateCount` of 3, three creatures of one type are not enough, because they give
    // a `CurrentCount` of 1.
    return CurrentCount >= TableData->activateCount;
}

bool YokeBonusGameData::Helps(int monsterId) const {
    const auto counted = idDic.find(monsterId);
    return Actived() && counted != idDic.end() && counted->second > 0;
}

namespace {
/// Bonds by id, in the order of the table. Never erase an entry, because callers of `YokeHelper` hold pointers to it.
using Side = OrderedMap<int, YokeBonusGameData>;

// Built on first use and empty until `ResetYoke` fills it. Until then queries return empty lists
// and bonuses of 0.
Side& AttackerYokeDataDic() {
    static Side side;
    return side;
}
Side& DefenerYokeDataDic() {
    static Side side;
    return side;
}
std::map<int, SceneObjectPool>& YokeEffectPool() {
    // Allocated once and not deleted, so no pool is destroyed during the shutdown of the program.
    static auto* pools = new std::map<int, SceneObjectPool>;
    return *pools;
}

// Collects the bonds that meet a condition. `std::invoke` lets callers pass a lambda, a function
// or a method such as `Actived`. The result points into `side`, so later changes of the counts
// show through it.
YokeList Select(const Side& side, const auto& isWanted) {
    YokeList bonds;
    for (const auto& [id, bond] : side) {
        if (std::invoke(isWanted, bond)) bonds.push_back(&bond);
    }
    return bonds;
}

YokeList Helping(const Side& side, int monsterId) {
    return Select(side, [monsterId](const YokeBonusGameData& bond) { return bond.Helps(monsterId); });
}

bool IsBegun(const YokeBonusGameData& bond) {
    // With an `activateCount` of 3, this holds for a `CurrentCount` of 1 or 2.
    return bond.CurrentCount > 0 && !bond.Actived();
}

// Bonuses of several bonds add up: two helpful bonds with an attack bonus of 0.1 each give 0.2. A
// creature without a helpful bond gets 0.
YokeBonus BonusOf(const Side& side, int monsterId) {
    YokeBonus sum;
    for (const auto& [id, bond] : side) {
        if (!bond.Helps(monsterId)) continue;
        sum.attack += bond.TableData->attackBonus;
        sum.health += bond.TableData->healthBonus;
    }
    return sum;
}
}  // namespace

void YokeHelper::ResetYoke() {
    for (const auto& row : TableDataMgr::GetAllYokeBonusDatas()) {
        // An entry that exists already stays in place and just has its counters cleared, so one
        // call serves both the first battle and later ones.
        for (Side* side : {&AttackerYokeDataDic(), &DefenerYokeDataDic()})
            side->emplace(row->id, row).first->second.Clear();
    }
}

void YokeHelper::AddOneMonster_Attacker(int monsterId) {
    for (auto& [id, bond] : AttackerYokeDataDic()) bond.AddOneMonster(monsterId);
}
void YokeHelper::AddOneMonster_Defener(int monsterId) {
    for (auto& [id, bond] : DefenerYokeDataDic()) bond.AddOneMonster(monsterId);
}
void YokeHelper::RemoveOneMonster_Attacker(int monsterId) {
    for (auto& [id, bond] : AttackerYokeDataDic()) bond.RemoveOneMonster(monsterId);
}
void YokeHelper::RemoveOneMonster_Defener(int monsterId) {
    for (auto& [id, bond] : DefenerYokeDataDic()) bond.RemoveOneMonster(monsterId);
}

YokeBonus YokeHelper::GetYokeBonus_Attacker(int monsterId) {
    return BonusOf(AttackerYokeDataDic(), monsterId);
}
YokeBonus YokeHelper::GetYokeBonus_Defender(int monsterId) {
    return BonusOf(DefenerYokeDataDic(), monsterId);
}
YokeList YokeHelper::GetActivatedYoke_Attacker() {
    return Select(AttackerYokeDataDic(), &YokeBonusGameData::Actived);
}
YokeList YokeHelper::GetActivatedYoke_Defender() {
    return Select(DefenerYokeDataDic(), &YokeBonusGameData::Actived);
}
YokeList YokeHelper::GetActivatedYoke_Attacker(int monsterId) {
    return Helping(AttackerYokeDataDic(), monsterId);
}
YokeList YokeHelper::GetActivatedYoke_Defender(int monsterId) {
    return Helping(DefenerYokeDataDic(), monsterId);
}
YokeList YokeHelper::GetInactivatedYoke_Attacker() {
    return Select(AttackerYokeDataDic(), &IsBegun);
}
YokeList YokeHelper::GetInactivatedYoke_Defener() {
    return Select(DefenerYokeDataDic(), &IsBegun);
}

std::vector<int> YokeHelper::ReportActivatedYokes(std::string_view afterEachId) {
    std::vector<int> creatures;
    for (const YokeBonusGameData* bond : GetActivatedYoke_Attacker()) {
        // Goes by creature id, so three creatures with the same id are listed once for this bond.
        // A creature that counts in two active bonds is listed twice.
        for (const auto& [id, count] : bond->idDic) {
            if (count > 0) creatures.push_back(id);
        }
        TDGAModel::UserRightEvent(SelfEvent::Bond_Activated_Bond, "羁绊编号", bond->TableData->id);
    }
    if (creatures.empty()) return creatures;
    std::string ids;
    // The separator also follows the last id: 5 and 7 with "," give "5,7,".
    for (const int id : creatures) ids.append(TextOf(id)).append(afterEachId);
    TDGAModel::UserRightEvent(SelfEvent::Bond_Activated_Biology, "生物ID", ids);
    return creatures;
}

// Creates the pool for a bond when its effect is first requested. A layout that fails to load
// leaves no pool behind, so the next request tries to load it again.
YokeEffect* YokeHelper::GetYokeEffect(int yokeId) {
    auto pool = YokeEffectPool().find(yokeId);
    if (pool == YokeEffectPool().end()) {
        const auto layout = ResMgr::Load<Template>(Format("YokeEffect_{0}", yokeId));
        if (!layout) return nullptr;
        pool = YokeEffectPool().try_emplace(yokeId, layout, CommonObjectMgr::PoolParent()).first;
    }
    auto* effect = pool->second.GetInstance()->Get<YokeEffect>();
    // `RecycleYokeEffect` looks up the pool by this id, so it must not change while the effect is
    // in use.
    if (effect) effect->yokeId = yokeId;
    return effect;
}

void YokeHelper::RecycleYokeEffect(YokeEffect& effect) {
    const auto pool = YokeEffectPool().find(effect.yokeId);
    if (pool != YokeEffectPool().end()) pool->second.RecycleInstance(&effect.Object());
}
