#include "features/activities/easter_eggs/easter_eggs_model.h"

#include "account/platform/zorv_game_call_native.h"
#include "account/web/server_choice.h"
#include "core/app/is_in.h"
#include "core/basics/saturated.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/scene/show_object_data.h"
#include "core/time/date_timer.h"
#include "core/time/owned_timer.h"
#include "engine/base/debug.h"
#include "engine/scene/pooled_ref.h"
#include "features/activities/activity_goods.h"
#include "features/activities/get_opened_activity_model.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/notices/toast.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/windows/common_object_mgr.h"

using namespace GameProto;
using Model = EasterEggsModel;

namespace {

constexpr int kActivityIsOver = 32100003;
constexpr int kOnCells[] = {Model::GroundEasterEggsId, Model::OBJECT_ID_EASTER_EGGS_1_ID,
                            Model::OBJECT_ID_EASTER_EGGS_2_ID, Model::OBJECT_ID_EASTER_EGGS_3_ID};

MapMgr::Objects CopyOf(const MapMgr::Objects* objects) {
    return objects ? *objects : MapMgr::Objects();
}

MapMgr::Objects Bottles() {
    return CopyOf(MapMgr::GetNoSaveMapObjectEntityListByID(EasterEggsModel::WaterEasterEggsId));
}

void StoreBottlePoint(Point point) {
    PlayerProfile::SaveHaveEasterEggsContainerPointX(point.x);
    PlayerProfile::SaveHaveEasterEggsContainerPointY(point.y);
}

/// Returns a random point beyond the edges of the map.
Point DrawSeaPoint() {
    const int x1 = RandomInt(-5, -3), y1 = RandomInt(35, 45), y2 = RandomInt(-6, -3), y3 = RandomInt(35, 45);
    const int side = RandomInt(0, 2), end = RandomInt(0, 2), along = RandomInt(-5, 45);
    if (side == 0) return {along, end == 0 ? y3 : y2};
    return {end == 0 ? y1 : x1, along};
}

/// True if the camera can show the point.
bool IsInView(Point point) {
    const CameraGestureMgr* camera = CameraGestureMgr::Instance();
    return !camera || camera->ViewRange().Contains(MapMgr::GetWorldPosByPoint(point).XY());
}

Point DrawSeaPointInView() {
    constexpr int kTries = 100;
    Point point = DrawSeaPoint();
    for (int i = 0; i < kTries && !IsInView(point); ++i) point = DrawSeaPoint();
    return point;
}

void Send(EASTER_EGG_ACT_TYPE type, void (*handler)(const Easter_egg_response&), MapObject* egg = nullptr) {
    Easter_egg_event event;
    event.set_type(type);
    if (egg) egg->SetAwaitsAnswer(true);
    Ask<Easter_egg_response>(CmdProto::ActivityCmdEasterEgg, event,
                             [handler, egg = PooledRef(egg)](const auto& answer) {
                                 if (egg) egg->SetAwaitsAnswer(false);
                                 if (answer) handler(*answer);
                             });
}

}  // namespace

void EasterEggsModel::Initialize() {
    GetOpenedActivityModel::Event_Easter_egg_activityOpen.Add(&Event_Easter_egg_activityOpenHandler);
}

bool EasterEggsModel::IsEasterEggs(int id) {
    return id >= OBJECT_ID_EASTER_EGGS_1_ID && id <= OBJECT_ID_EASTER_EGGS_3_ID;
}

// --- opening

void EasterEggsModel::Event_Easter_egg_activityOpenHandler(const Easter_egg_activity_config&) {
    if (IsIn(GameState::MainSceneMode)) RequestEggAvicityInfo();
}

void EasterEggsModel::RequestEggAvicityInfo() {
    Send(EASTER_EGG_ACT_TYPE_IS_OPEN, &RequestEggActivityDataCallback);
}

void EasterEggsModel::RequestEggActivityDataCallback(const Easter_egg_response& response) {
    if (!IsIn(GameState::MainSceneMode) || MapMgr::isMapInitializeLoading) return;
    HaveEaseterEggs = response.status() == GAME_COMMON_STATUS_SUCCESS &&
                      ServerChoice::VersionCompare(ZorvGameCallNative::GetAppVersionNumber(), response.min_version()) &&
                      std::cmp_greater_equal(PlayerModel::Data().Level(), response.level());
    if (!HaveEaseterEggs) return RemoveActivityEntity();
    static constinit OwnedTimer overTimer;
    overTimer = OpenOneTimerUntil(Saturated(response.end_time()), [] { EasterEggsActivityOver(); });
    CreateEasterEggsContainer();
}

void EasterEggsModel::CreateEasterEggsContainer() {
    const auto stands = [](int id) { return !CopyOf(MapMgr::GetMapObjectEntityListByID(id)).empty(); };
    if (!HaveEaseterEggs || std::ranges::any_of(kOnCells, stands) || !Bottles().empty()) return;
    if (const std::vector<Point> plots = MapMgr::GetEnptyPlotList(); !plots.empty()) {
        Debug::Log("有空格子生成地面箱子");
        const Point plot = plots[static_cast<std::size_t>(RandomInt(0, static_cast<int>(plots.size())))];
        DataConvert::addList().push_back(MapMgr::AddMapObjectOnGrid(plot, GroundEasterEggsId));
        return DataConvert::ConverUpdateObjectToSendServer(OBJECT_ACT_TYPE_ADD);
    }
    Point atSea(PlayerProfile::LoadHaveEasterEggsContainerPointX(), PlayerProfile::LoadHaveEasterEggsContainerPointY());
    if (!PlayerProfile::LoadHaveEasterEggsContainer() || !IsInView(atSea)) {
        Debug::Log("没有空格子生成海面瓶子");
        atSea = DrawSeaPointInView();
        PlayerProfile::SaveHaveEasterEggsContainer(true);
        StoreBottlePoint(atSea);
    }
    MapMgr::AddMapObjectOnPosition(atSea, WaterEasterEggsId);
}

void EasterEggsModel::SaveWaterEasterEggsPoint() {
    const MapMgr::Objects bottles = Bottles();
    if (!bottles.empty() && PlayerProfile::LoadHaveEasterEggsContainer())
        StoreBottlePoint(bottles.front()->InstantPos());
}

// --- the present

void EasterEggsModel::SendServerClickEgg(MapObject& egg) {
    Send(EASTER_EGG_ACT_TYPE_GET_REWARD, &RequestEggRewardCallback, &egg);
}

void EasterEggsModel::RequestEggRewardCallback(const Easter_egg_response& response) {
    if (response.status() == GAME_COMMON_STATUS_ACTIVITY_NOT_OPEN) {
        return ShowToast(kActivityIsOver);
    }
    if (response.status() != GAME_COMMON_STATUS_SUCCESS) return;
    HaveEaseterEggs = false;
    RemoveActivityEntity();
    const ActivityGoods::Rewards present = ActivityGoods::From(response.reward().list());
    if (GetObjectUICtrl* popup = CommonObjectMgr::GetObjectCtrl()) {
        popup->ShowUI(ShowObjectData::ConverFromCommonRewardData(present), nullptr, false, GetObjectUIType::EasterEggs);
    }
    ActivityGoods::Grant(present, MapMgr::GetWorldPosByPoint(point));
}

// --- closing

void EasterEggsModel::EasterEggsActivityOver() {
    HaveEaseterEggs = false;
    Debug::Log("彩蛋活动结束时间到了!");
    if (IsIn(GameState::MainSceneMode)) RemoveActivityEntity();
}

void EasterEggsModel::RemoveActivityEntity() {
    if (HaveEaseterEggs) return;
    if (PlayerProfile::LoadHaveEasterEggsContainer()) {
        for (MapObject* bottle : Bottles()) MapMgr::RecycleNoSaveEntityMapObject(*bottle);
    }
    PlayerProfile::SaveHaveEasterEggsContainer(false);
    StoreBottlePoint({0, 0});
    for (const int id : kOnCells) RemoveEntityById(id);
    PlayerProfile::SaveEasterEggsConTextIndex(0);
}

void EasterEggsModel::RemoveEntityById(int id) {
    const MapMgr::Objects objects = CopyOf(MapMgr::GetMapObjectEntityListByID(id));
    if (objects.empty()) return;
    for (MapObject* object : objects) {
        DataConvert::removeList().push_back(DataConvert::GetCoordData(id, object->StaticPos()));
        MapMgr::RemoveMapObjectEntity(*object);
    }
    DataConvert::ConverUpdateObjectToSendServer(OBJECT_ACT_TYPE_DELETE);
}
