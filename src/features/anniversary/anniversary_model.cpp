#include "features/anniversary/anniversary_model.h"

#include "storage/game_scene_data.h"
#include "storage/game_scene_model_util.h"

constinit int AnniversaryModel::SeallockId = 0;

GameSceneData& AnniversaryModel::SceneData() {
    static auto* scene = new GameSceneData;
    return *scene;
}

void AnniversaryModel::SaveSceneData() {
    GameSceneModelUtil::SaveSceneData(SceneData());
}
