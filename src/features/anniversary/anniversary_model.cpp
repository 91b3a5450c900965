#include "features/anniversary/anniversary_model.h"

#include "config/player_rows.h"
#include "config/table_data_mgr.h"
#include "storage/game_scene_data.h"
#include "storage/game_scene_model_util.h"

constinit int AnniversaryModel::SeallockId = 0;

GameSceneData& AnniversaryModel::SceneData() {
    static auto* scene = [] {
        auto* made = new GameSceneData;
        made->chapterIndex = 4000;
        return made;
    }();
    return *scene;
}

void AnniversaryModel::SaveSceneData() {
    GameSceneModelUtil::SaveSceneData(SceneData());
}

constinit bool AnniversaryModel::Initializing = false, AnniversaryModel::Initialized = false;

int AnniversaryModel::ENTRANCE_UNLOCK_LEVEL() {
    static const int level = [] {
        const auto row = TableDataMgr::GetSingleConstValue(1605);
        return row ? row->value : 0;
    }();
    return level;
}

constinit bool AnniversaryModel::IsSeallockEffective = false;

void AnniversaryModel::CheckLocalDataTable() {}  // STUB

MapObject* AnniversaryModel::GetMonsterOutpost(const MapObject&) {
    return nullptr;  // STUB
}
