#include "features/island/ms_model.h"

#include "core/currency.h"
#include "storage/game_scene_data.h"
#include "storage/game_scene_model_util.h"

constinit int MSModel::strengthCount = 0;
constinit bool MSModel::Initializing = false, MSModel::Initialized = false;
constinit int MSModel::SeallockId = 0;

GameSceneData& MSModel::SceneData() {
    static auto* scene = new GameSceneData;
    return *scene;
}

void MSModel::SaveSceneData() {
    GameSceneModelUtil::SaveSceneData(SceneData());
}

static const RegisterCurrency stamina{DMDataID::MSStrenght,
                                      {.icon = "ms_strenght_icon",
                                       .count = [] { return MSModel::strengthCount; },
                                       .change = [](int n) { MSModel::ChangeStrength(n, false); },
                                       .isPrice = false}};

void MSModel::ChangeStrength(int count, bool) {
    strengthCount += count;
}

void MSModel::MS_NotifyIslandClose_CallBack(const GameProto::Island_status_config&) {}

void MSModel::MS_Purchase_CallBack(int, const Reply&, bool) {}
void MSModel::Update_Deleteobject_Event_ReadyData() {}
void MSModel::Update_Deleteobject_Event_Add(const MapObject&) {}
void MSModel::Update_Deleteobject_Event_Send() {}
