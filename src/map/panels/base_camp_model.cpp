#include "map/panels/base_camp_model.h"

#include "storage/game_scene_data.h"
#include "storage/game_scene_model_util.h"

GameSceneData& BaseCampModel::SceneData() {
    static auto* scene = new GameSceneData;
    return *scene;
}

void BaseCampModel::SaveSceneData() {
    GameSceneModelUtil::SaveSceneData(SceneData());
}
