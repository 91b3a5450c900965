#include "features/island/ms_model.h"

#include <limits>
#include <map>

#include "core/player/currency.h"
#include "core/resources/res_mgr.h"
#include "engine/draw/material.h"
#include "protocol/messages.h"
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

void MSModel::MS_Purchase_CallBack(int, const Reply&, bool) {}    // STUB
void MSModel::Update_Deleteobject_Event_ReadyData() {}            // STUB
void MSModel::Update_Deleteobject_Event_Add(const MapObject&) {}  // STUB
void MSModel::Update_Deleteobject_Event_Send() {}                 // STUB

bool MSModel::CheckStrength(int count) {
    return strengthCount >= count;
}

void MSModel::StopStrengthTimer() {}  // STUB
constinit bool MSModel::startFlyToSeat = false;
constinit bool MSModel::showActivityAppearUI = false;
constinit bool MSModel::GetIslandStatusConfigResult = false;

int MSModel::ENTRANCE_UNLOCK_LEVEL() {
    return std::numeric_limits<int>::max();
}

void MSModel::MS_GetIslandStatusConfig() {}  // STUB

void MSModel::MS_EnterSence() {}  // STUB

void MSModel::MS_LeaveSence() {}  // STUB

void MSModel::CheckLocalDataTable() {}  // STUB

void MSModel::Update_Mergeobject_Event_ReadyData() {}  // STUB

void MSModel::Update_Mergeobject_Event_Remove(const GameProto::Coord_data&) {}  // STUB

void MSModel::Update_Mergeobject_Event_Move_List(const MapObject&, Point) {}  // STUB

void MSModel::Update_Mergeobject_Event_Add(MapObject&) {}  // STUB

void MSModel::Update_Mergeobject_Event_AddSpecialOffer(const MapObject&) {}  // STUB

void MSModel::Update_Mergeobject_Event_AddMaterial(int, int, const MapObject&) {}  // STUB

void MSModel::Update_Mergeobject_Event_AddForNpc(const std::vector<MapObject*>&) {}  // STUB

void MSModel::Update_Mergeobject_Event_Send() {}  // STUB

void MSModel::Update_Moveobject_Event_ReadyData() {}  // STUB

void MSModel::Update_Moveobject_Event_Add(int, Point, Point) {}  // STUB

void MSModel::Update_Moveobject_Event_Send() {}  // STUB

void MSModel::MS_Move_Floating_Server(int, Vec3) {}  // STUB

void MSModel::MS_Unlock_Map_Server(int, const std::vector<MapObject*>&) {}  // STUB

MapObject* MSModel::AddOneSpecialBall(int, Vec3) {
    return nullptr;  // STUB
}

void MSModel::DelOneSpecialBall(MapObject&) {}  // STUB

void MSModel::MS_Move_Special_Offer(const MapObject&) {}  // STUB

void MSModel::MS_Delete_Special_Offer(const MapObject&) {}  // STUB

void MSModel::ClearMSSpecialBallData() {}  // STUB

FoxData* MSModel::FoxIsWorking(const MapObject&) {
    return nullptr;  // STUB
}

bool MSModel::FoxStartWorking(MapObject&, FoxActionType) {
    return false;  // STUB
}

void MSModel::FindWorkerFox() {}  // STUB

void MSModel::ClearFoxData() {}  // STUB

RowPtr<ObstacleData> MSModel::GetObstacleData(int, int) {
    return {};  // STUB
}

std::vector<MapObject*> MSModel::StartFindRuinAroundTile(Point) {
    return {};  // STUB
}

bool MSModel::IsSecondaryMiracle(int) {
    return false;  // STUB
}

MapObject* MSModel::GetTagertMiracleForDrag(int) {
    return nullptr;  // STUB
}

std::pair<bool, int> MSModel::IsCanFeed(const MapObject&, const MapObject&) {
    return {};  // STUB
}

constinit Event<void()> MSModel::Event_FoxCountChange;

int MSModel::GetSecondaryMiracleCount(int) {
    return 0;  // STUB
}

std::shared_ptr<Material> MSModel::spriteRuinShader() {
    return ResMgr::Load<Material>("SpriteRuinMaterial");
}

void MSModel::buildSpecialBallUseServerData() {}  // STUB
GameProto::Davidiv_island_data& MSModel::msIslandData() {
    static auto* island = new GameProto::Davidiv_island_data;
    return *island;
}
