#include "features/island/ms_model.h"

#include "storage/game_scene_data.h"
#include "storage/game_scene_model_util.h"

constinit int MSModel::SeallockId = 0;

GameSceneData& MSModel::SceneData() {
    static auto* scene = new GameSceneData;
    return *scene;
}

void MSModel::SaveSceneData() {
    GameSceneModelUtil::SaveSceneData(SceneData());
}
