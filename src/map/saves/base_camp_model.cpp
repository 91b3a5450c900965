/*
 * Holds one shared state for the home map and answers questions about creatures from its saved
 * list, not from the live board.
 */
#include "map/saves/base_camp_model.h"

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "map/saves/game_scene_model_util.h"
#include "storage/entity_and_monster_data_cache.h"
#include "storage/game_scene_data.h"
#include "storage/local_cache.h"

namespace {
// The list must not be empty, or there would be no valid index to draw.
int AnyOf(const auto& numbers) {
    return numbers[static_cast<std::size_t>(RandomInt(0, static_cast<int>(numbers.size())))];
}
}  // namespace

GameSceneData& BaseCampModel::SceneData() {
    static auto* scene = new GameSceneData;
    return *scene;
}

void BaseCampModel::SaveSceneData() {
    GameSceneModelUtil::SaveSceneData(SceneData());
}

void BaseCampModel::CheckLocalDataTable() {
    LocalCache::CreateMapObjectLocalDataTable(LocalDataTableName);
}

int BaseCampModel::GetRandomMonster(int portalId) {
    constexpr int kWhenAllAreAlike = 50302;
    const auto portal = TableDataMgr::GetSingleMonsterPortalData(portalId);
    if (!portal || portal->typeList.empty()) return 0;
    const int type = AnyOf(portal->typeList);
    std::vector<int> alike, others;
    for (const auto& record : SceneData().entityAndMonsterData->entityList) {
        const auto creature = TableDataMgr::GetSingleMonsterAttributesData(record->id);
        if (creature) (creature->type == type ? alike : others).push_back(record->id);
    }
    // `others` is also empty when no creature is saved, so this covers that case too. With type 3
    // drawn, saved types 3, 3, 5 give one of the two 3s, and 5, 6 give either.
    if (others.empty()) return kWhenAllAreAlike;
    return AnyOf(alike.empty() ? others : alike);
}

int BaseCampModel::GetMonsterAP(int onlyId) {
    for (const auto& record : SceneData().entityAndMonsterData->entityList) {
        if (record->only_id == onlyId) return record->actionPoints;
    }
    return -1;
}
