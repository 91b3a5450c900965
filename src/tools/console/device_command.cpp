/*
 * Puts objects on the current board or ends the current chapter at a developer's request. Both
 * ways of adding an object first look up its configuration row, so an unknown id is logged and
 * changes nothing. The object is then created locally and only afterwards described to the server,
 * because the message is built from the finished object. The two chapter commands share one path,
 * which sets the result and replaces the chapter's window with the billing page.
 */
#include "tools/console/device_command.h"

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "features/chapters/chapter_model.h"
#include "features/island/ms_model.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/reports/guide_log_up_load.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "ui/animations/anim_mgr.h"
#include "ui/windows/ui_mgr.h"

namespace {
constexpr std::string_view kTag = "console";

RowPtr<MapObjectData> KnownRow(int id) {
    auto row = TableDataMgr::GetSingleMapObjectData(id);
    if (!row) Debug::LogErrorFormat("there is no object {0}", id);
    return row;
}

// The scene decides which command carries the event, since the home map and the anniversary map
// have separate ones. In scenes without a case, nothing is sent.
void ReportPlaced(MapObject& object, Point cell) {
    GameProto::Update_object_event event;
    event.set_type(GameProto::OBJECT_ACT_TYPE_ADD);
    GameProto::Add_object_info& added = *event.add_add_object();
    added.mutable_coord()->set_x(cell.x);
    added.mutable_coord()->set_y(cell.y);
    *added.mutable_object() = DataConvert::GetMapObjectData(object);
    switch (GlobalVariable::GetGameState()) {
        case GameState::MainSceneMode:
            return NetMgr::CacheSend(CmdProto::UpdateObject, event, MapMode::Normol);
        case GameState::AnniversaryScene:
            return NetMgr::CacheSend(CmdProto::AnniversaryCmdUpdateObject, event, MapMode::Anniversary);
        case GameState::MountainsSeas:
            // The island does not use `event`. It receives the object itself, and only if the
            // object's row has `putIn` set.
            if (object.BasicData()->putIn) MSModel::MS_DebugAddObject_Server(object);
            return;
        default:
            return;
    }
}

// The status is set before the billing page opens, so the page can already rely on it.
void EndChapter(ChapterState result) {
    ChapterModel::SetChapterStatus(result);
    UIMgr::HideUI("ChapterSceneUI");
    UIMgr::ShowUI("ChapterBillingPageUI");
}
}  // namespace

bool DeviceCommand::AddItem(int id) {
    const auto row = KnownRow(id);
    if (!row) return false;
    MapGridList cells;
    if (!MapMgr::GetPlacableGrids(MapMgr::GetPointByWorldPos(TrophyBallMgr::MiddleOfView()), *row, nullptr, cells,
                                  false, false)) {
        AnimMgr::PlayThirdLevelTip("场上没有位置了");
        return false;
    }
    const Point cell = cells.front()->point;
    MapObject* object = MapMgr::AddMapObjectOnGrid(cell, id);
    // Without an object there is nothing to report, so the caller gets the same false as for a
    // full board.
    if (!object) return false;
    ReportPlaced(*object, cell);
    GuideLogUpLoad::GuideLogMapObjectEvent(GuideLog_MapObjectType::Add, std::to_string(id));
    return true;
}

void DeviceCommand::AddFloatingObject(int id) {
    if (!KnownRow(id)) return;
    MapObject& object = MapMgr::CreateMapObject(id, -1);
    // Other kinds of object stop here: they are neither moved to the middle of the view nor
    // reported.
    if (!object.IsMonster() && !(object.IsFloatingObject() && object.SavePosition())) return;
    object.Object().SetPosition(TrophyBallMgr::MiddleOfView());
    if (!IsIn(GameState::MainSceneMode)) return;

    GameProto::Update_object_event event;
    // Monsters travel in their own list and under their own command, so they must not reach the
    // code for floating objects below.
    if (object.IsMonster()) {
        event.set_type(GameProto::OBJECT_ACT_TYPE_MERGE);
        *event.add_add_monster() = DataConvert::GetServerMonsterData(object);
        return NetMgr::CacheSend(CmdProto::UpdateMonster, event, MapMode::Normol);
    }
    event.set_type(GameProto::OBJECT_ACT_TYPE_ADD);
    *event.add_add_sky() = DataConvert::ToSkyData(object);
    NetMgr::CacheSend(CmdProto::UpdateObject, event, MapMode::Normol);
}

void DeviceCommand::ChapterWin() {
    Debug::Log(kTag, "普通成功");
    EndChapter(ChapterState::ChapterSuccess);
}

void DeviceCommand::ChapterFailed() {
    Debug::Log(kTag, "普通失败");
    EndChapter(ChapterState::ChapterFailed);
    LocalCache::SaveChapterData(false);
}
