/*
 * Keeps the home map's state in one shared scene and answers questions about the creatures in it.
 * Loading first builds the scene from the server's cells and the bundled layout, then merges the
 * device's local data, the creatures and the floating objects into it. Creatures and floating
 * objects share one entity list, so code that wants creatures has to filter it. The lookups read
 * that list as it stands and need a loaded scene.
 */
#include "map/panels/base_camp_model.h"

#include <map>

#include "assets/animations/anim_mgr.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/log/debug.h"
#include "core/resources/res_mgr.h"
#include "engine/assets/asset.h"
#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "engine/base/random.h"
#include "map/board/map_data_cache.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "storage/entity_and_monster_data_cache.h"
#include "storage/game_scene_data.h"
#include "storage/game_scene_model_util.h"
#include "storage/local_cache.h"
#include "storage/map_mode.h"

namespace {
int AnyOf(const auto& numbers) {
    // `numbers` must not be empty, as there would be no valid index; callers check this first.
    return numbers[static_cast<std::size_t>(RandomInt(0, static_cast<int>(numbers.size())))];
}

MapDataCache ReadLayout() {
    const auto file = ResMgr::Load<TextFile>("Map_BaseCamp");
    auto layout = FromJson<MapDataCache>(file ? file->text : "");
    layout.Init();
    return layout;
}

/// Adds the server's floating objects to `SceneData()`. Sorts them by key, because a protobuf map has a different order
/// in each run.
void MergeSkyData(const google::protobuf::Map<std::uint32_t, GameProto::Sky_data>& skyDatas) {
    for (const auto& [key, object] : std::map<std::uint32_t, GameProto::Sky_data>(skyDatas.begin(), skyDatas.end())) {
        BaseCampModel::SceneData().entityAndMonsterData->entityList.push_back(DataConvert::ToMapObjectGameData(object));
    }
}
}  // namespace

GameSceneData& BaseCampModel::SceneData() {
    // Created on first use and never destroyed, so references to it stay valid until the program
    // ends.
    static auto* scene = new GameSceneData;
    return *scene;
}

void BaseCampModel::LoadDataFromServer(const GameProto::Game_data& data) {
    // Without camp data the scene keeps its previous content; the player only gets a message.
    if (!data.has_camp_data()) {
        Debug::LogError("从服务器收到的大本营地图数据为空");
        return AnimMgr::PlayThirdLevelTip("大本营地图数据为空 请联系客服进行纠正");
    }
    // Read once, on the first load that has camp data, and reused by later loads.
    static const MapDataCache initialMapData = ReadLayout();
    const GameProto::Camp_data& camp = data.camp_data();
    // The server's map size takes precedence; the layout's size is used only if the message has
    // none.
    const int width = camp.has_map_size() ? static_cast<int>(camp.map_size().width()) : initialMapData.width;
    const int height = camp.has_map_size() ? static_cast<int>(camp.map_size().height()) : initialMapData.height;
    GameSceneData& scene = SceneData();
    scene.chapterIndex = 0;
    GameSceneModelUtil::LoadDataFromServer(scene, width, height, initialMapData,
                                           {camp.grid().data(), static_cast<std::size_t>(camp.grid_size())},
                                           MapMode::Normol);
    GameSceneModelUtil::MergeLocalData(scene, LocalDataTableName);
    MergeMonsterData(data.monster_list());
    MergeSkyData(camp.sky());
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
    // A portal with an empty type list also gives 0, which keeps `AnyOf` from drawing from
    // nothing.
    if (!portal || portal->typeList.empty()) return 0;
    // The type is drawn first, and then a creature the player already has. If type 3 is drawn and
    // the list holds types 3, 3 and 7, one of the two 3s is returned. If type 5 is drawn, none
    // matches and any of the three may be returned.
    const int type = AnyOf(portal->typeList);
    std::vector<int> alike, others;
    for (const auto& record : SceneData().entityAndMonsterData->entityList) {
        const auto creature = TableDataMgr::GetSingleMonsterAttributesData(record->id);
        // Entries without a creature row, such as other map objects, are skipped. Each entry
        // counts on its own, so an id that occurs twice is twice as likely.
        if (creature) (creature->type == type ? alike : others).push_back(record->id);
    }
    // Reached when every creature has the drawn type, and also when there are no creatures at all.
    // Past this line `others` is not empty, so the draw below always has a candidate.
    if (others.empty()) return kWhenAllAreAlike;
    return AnyOf(alike.empty() ? others : alike);
}

int BaseCampModel::GetMonsterAP(int onlyId) {
    for (const auto& record : SceneData().entityAndMonsterData->entityList) {
        if (record->only_id == onlyId) return record->actionPoints;
    }
    return -1;
}
