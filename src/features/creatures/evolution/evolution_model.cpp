/*
 * Holds the recipes of the evolution table and tells which one is selected, what it needs and
 * whether the player can pay for it. The list is a function-local static that
 * `InitDataFromTableData` fills; before that, the selection is an empty recipe with null rows and
 * `EvolutionStateChange` raises nothing. `EvolutionStateChange` puts the recipes through
 * `IsReady`, which counts creatures on the board and amounts in the bag. The listener below
 * repeats this when a monster comes out of the pool while the evolution window is open.
 */
#include "features/creatures/evolution/evolution_model.h"

#include <algorithm>

#include "config/dm_data_id.h"
#include "config/row.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "engine/base/listener.h"
#include "map/board/map_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/objects/map_object.h"
#include "ui/windows/ui_mgr.h"

namespace {
using Items = std::vector<EvolutionMonsterShowInterfaceData::Item>;

std::vector<EvolutionMonsterData>& EvolutionDict() {
    static std::vector<EvolutionMonsterData> recipes;
    return recipes;
}

EvolutionMonsterData Selected() {
    // The cast turns a negative index into a huge one, so the single comparison below rejects it
    // too.
    const auto place = static_cast<std::size_t>(EvolutionModel::CurrentSelectIndex);
    return place < EvolutionDict().size() ? EvolutionDict()[place] : EvolutionMonsterData();
}

Items PairsOf(const RowList<int>& numbers) {
    Items items;
    // Reads the numbers as id, count, id, count: {7, 2, 8, 1, 5} gives {7, 2} and {8, 1}, and the
    // unpaired 5 is dropped. Writing `i + 1 < size` keeps an empty list from wrapping below zero.
    for (std::size_t i = 0; i + 1 < numbers.size(); i += 2) items.push_back({numbers[i], numbers[i + 1]});
    return items;
}

const Listener newCreatures{MapMgr::Event_MapObjectOutPool, [](const MapObject& object) {
                                if (object.IsMonster() && UIMgr::IsOpen("EvolutionUI"))
                                    EvolutionModel::EvolutionStateChange();
                            }};
}  // namespace

void EvolutionModel::InitDataFromTableData() {
    // Filling the list again would list each recipe twice.
    if (!EvolutionDict().empty()) return;
    for (const auto& recipe : TableDataMgr::GetAllMonsterEvolveDatas()) {
        const auto result = TableDataMgr::GetSingleMapObjectData(recipe->target);
        if (result)
            EvolutionDict().push_back({result, recipe, TableDataMgr::GetSingleMonsterAttributesData(result->id)});
    }
    // The sort is stable, so recipes of equal rarity keep the order of the table.
    std::ranges::stable_sort(EvolutionDict(), std::greater(),
                             [](const auto& recipe) { return recipe.objData->rarity; });
}

const std::vector<EvolutionMonsterData>& EvolutionModel::CurrentSelectTagList() {
    return EvolutionDict();
}
RowPtr<MapObjectData> EvolutionModel::currentMonsterObjectData() {
    return Selected().objData;
}
RowPtr<MonsterEvolveData> EvolutionModel::currentMonsterEvolveData() {
    return Selected().evolveData;
}

EvolutionMonsterShowInterfaceData EvolutionModel::EvolutionMonsterShowInterfaceData() {
    const auto recipe = currentMonsterEvolveData();
    if (!recipe) return {};
    return {PairsOf(recipe->material), PairsOf(recipe->evolveMaterial), recipe->id, {recipe->target, 1}};
}

std::vector<MapObject*> EvolutionModel::CreaturesAtHand(int id) {
    std::vector<MapObject*> creatures;
    if (const auto* all = MapMgr::GetMapObjectEntityListByID(id)) creatures.assign(all->begin(), all->end());
    std::erase_if(creatures, [](const MapObject* creature) { return !IsAtHand(*creature); });
    PutSpareFirst(creatures);
    return creatures;
}

int EvolutionModel::AmountOf(int id) {
    return IsDMDataID(id) ? ComUtil::GetDirectModificationDataCount(static_cast<DMDataID>(id)) : 0;
}

bool EvolutionModel::IsReady(const MonsterEvolveData& recipe, std::size_t materials) {
    constexpr int kUsualRequirements = 4;
    Items needs = PairsOf(recipe.evolveMaterial);
    needs.resize(std::min(needs.size(), materials));
    std::ranges::copy(PairsOf(recipe.material), std::back_inserter(needs));
    const auto isMet = [](const auto& need) {
        // An id is either a creature or an amount, and the side that does not apply yields 0. Each
        // need is tested alone, so two needs for the same id can both be met by the same
        // creatures.
        return std::ssize(CreaturesAtHand(need.id)) >= need.count || AmountOf(need.id) >= need.count;
    };
    // With `materials` = 1 and three pairs in `material`, there are 1 + 3 = 4 needs, and all must
    // be met. A recipe with fewer needs is never ready.
    return std::ranges::count_if(needs, isMet) == kUsualRequirements;
}

void EvolutionModel::EvolutionStateChange() {
    for (const EvolutionMonsterData& recipe : EvolutionDict()) {
        const bool isReady = IsReady(*recipe.evolveData, 1);
        // Raised once per recipe tested, up to the first that is ready: two that are not and then
        // one that is give false, false, true. The last value is the one that holds.
        Event_EvolutionTipStatus(EvolutionSelectSwichType::Equa, isReady);
        if (isReady) return;
    }
}
