#include "protocol/messages.h"

#include "features/island/ms_model.h"

#include <limits>
#include <map>

#include "core/currency.h"
#include "core/res_mgr.h"
#include "engine/draw/material.h"
#include "storage/game_scene_data.h"
#include "storage/game_scene_model_util.h"

static std::map<int, GameProto::Island_status_config>& serverConfigDataDic() {
    static std::map<int, GameProto::Island_status_config> islands;
    return islands;
}

const GameProto::Island_status_config* MSModel::GetIslandStatus(int islandId) {
    const auto found = serverConfigDataDic().find(islandId);
    return found == serverConfigDataDic().end() ? nullptr : &found->second;
}

constinit int MSModel::strengthCount = 0;
constinit bool MSModel::Initializing = false, MSModel::Initialized = false;
constinit int MSModel::SeallockId = 0;

GameSceneData& MSModel::SceneData() {
    static auto* scene = [] {
        auto* made = new GameSceneData;
        made->chapterIndex = 5000;
        return made;
    }();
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

void MSModel::MS_NotifyIslandClose_CallBack(const GameProto::Island_status_config& island) {
    serverConfigDataDic()[island.id()] = island;
}

void MSModel::MS_Purchase_CallBack(int, const Reply&, bool) {}
void MSModel::Update_Deleteobject_Event_ReadyData() {}
void MSModel::Update_Deleteobject_Event_Add(const MapObject&) {}
void MSModel::Update_Deleteobject_Event_Send() {}

bool MSModel::CheckStrength(int count) {
    return strengthCount >= count;
}

void MSModel::StopStrengthTimer() {}
constinit bool MSModel::startFlyToSeat = false;
constinit bool MSModel::showActivityAppearUI = false;
constinit bool MSModel::GetIslandStatusConfigResult = false;

int MSModel::ENTRANCE_UNLOCK_LEVEL() {
    return std::numeric_limits<int>::max();
}

void MSModel::MS_GetIslandStatusConfig() {}

void MSModel::MS_EnterSence() {}

void MSModel::MS_LeaveSence() {}

void MSModel::CheckLocalDataTable() {}

void MSModel::Update_Mergeobject_Event_ReadyData() {}

void MSModel::Update_Mergeobject_Event_Remove(const GameProto::Coord_data&) {}

void MSModel::Update_Mergeobject_Event_Move_List(const MapObject&, Point) {}

void MSModel::Update_Mergeobject_Event_Add(MapObject&) {}

void MSModel::Update_Mergeobject_Event_AddSpecialOffer(const MapObject&) {}

void MSModel::Update_Mergeobject_Event_AddMaterial(int, int, const MapObject&) {}

void MSModel::Update_Mergeobject_Event_AddForNpc(const std::vector<MapObject*>&) {}

void MSModel::Update_Mergeobject_Event_Send() {}

void MSModel::Update_Moveobject_Event_ReadyData() {}

void MSModel::Update_Moveobject_Event_Add(int, Point, Point) {}

void MSModel::Update_Moveobject_Event_Send() {}

void MSModel::MS_Move_Floating_Server(int, Vec3) {}

void MSModel::MS_Unlock_Map_Server(int, const std::vector<MapObject*>&) {}

MapObject* MSModel::AddOneSpecialBall(int, Vec3) {
    return nullptr;
}

void MSModel::DelOneSpecialBall(MapObject&) {}

void MSModel::MS_Move_Special_Offer(const MapObject&) {}

void MSModel::MS_Delete_Special_Offer(const MapObject&) {}

void MSModel::ClearMSSpecialBallData() {}

FoxData* MSModel::FoxIsWorking(const MapObject&) {
    return nullptr;
}

bool MSModel::FoxStartWorking(MapObject&, FoxActionType) {
    return false;
}

void MSModel::FindWorkerFox() {}

void MSModel::ClearFoxData() {}

RowPtr<ObstacleData> MSModel::GetObstacleData(int, int) {
    return {};
}

std::vector<MapObject*> MSModel::StartFindRuinAroundTile(Point) {
    return {};
}

bool MSModel::IsSecondaryMiracle(int) {
    return false;
}

MapObject* MSModel::GetTagertMiracleForDrag(int) {
    return nullptr;
}

std::pair<bool, int> MSModel::IsCanFeed(const MapObject&, const MapObject&) {
    return {};
}

constinit Event<void()> MSModel::Event_FoxCountChange;

int MSModel::GetSecondaryMiracleCount(int) {
    return 0;
}

std::shared_ptr<Material> MSModel::spriteRuinShader() {
    return ResMgr::Load<Material>("SpriteRuinMaterial");
}

void MSModel::buildSpecialBallUseServerData() {}
GameProto::Davidiv_island_data& MSModel::msIslandData() {
    static auto* island = new GameProto::Davidiv_island_data;
    return *island;
}
