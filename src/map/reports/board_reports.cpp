/*
 * Gathers changes to the board and reports them to the server, along with events about creatures.
 * Callers fill one shared pending change through `removeList`, `addList` and `addTrophyBallList`;
 * `ConverUpdateObjectToSendServer` then takes it whole, sends it and writes the guide log.
 * `ReportUpdated` builds its own change, so it leaves a half-filled pending one alone. A second
 * list holds objects whose report is delayed. Both keep plain pointers, so the objects must live
 * until their report is sent or the lists are cleared.
 */
#include "map/reports/board_reports.h"

#include <algorithm>

#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/reports/guide_log_up_load.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"

constinit MapObject* BoardReports::currentAddMapObject = nullptr;

namespace {

// Removed objects are copied as cell and id, so they may be gone by the time of sending. Added
// objects and balls are converted only then, so the report shows their state at that moment.
struct Change {
    std::vector<GameProto::Coord_data> removed;
    std::vector<MapObject*> added, balls;
};

Change& PendingChange() {
    // The object is created on first use and never destroyed. Resets assign to it in place, so
    // references from `removeList` and its siblings stay valid.
    static auto* change = new Change;
    return *change;
}

// Holds each object at most once. `SendDelayDataToServer` does not empty it; until
// `ClearDelaySendData` runs, another send would report the same objects again.
constinit std::vector<MapObject*> delaySendList;

GameProto::Coord_data CellAndId(const MapObject& object) {
    return DataConvert::GetCoordData(object.Id(), object.StaticPos());
}

void SetIdentity(GameProto::Monster_identity_data& identity, const MapObject& monster) {
    identity.set_only_id(monster.MonsterOnlyId());
    identity.set_monster_id(monster.Id());
}

void Send(const Change& change, GameProto::Object_act_type type) {
    // Outside the garden, the change is dropped rather than kept for later, since the caller has
    // already taken it out of the pending lists.
    if (!MapKind::Current().IsGarden()) return;
    if (change.removed.empty() && change.added.empty() && change.balls.empty()) return;
    GameProto::Update_object_event event;
    event.set_type(type);
    for (const auto& removed : change.removed) *event.add_remove_coord() = removed;
    for (const MapObject* added : change.added) *event.add_add_object() = DataConvert::GetAddObjData(*added);
    for (const MapObject* ball : change.balls) *event.add_add_floating() = DataConvert::GetMapObjectData(*ball);
    MapKind::Current().Report(event);
}

void WriteGuideLog(const Change& change, GameProto::Object_act_type type, bool withContents) {
    for (const auto& removed : change.removed) GuideLogUpLoad::GuideLogMapObjectEvent(type, TextOf(removed.id()));
    for (const MapObject* added : change.added) GuideLogUpLoad::GuideLogMapObjectEvent(type, TextOf(added->Id()));
    for (MapObject* ball : change.balls) {
        std::string text = TextOf(ball->Id());
        if (withContents) {
            // A ball with id 501 that holds 12 and 13 is logged as "501->12->13".
            for (const int id : ball->IncludedObjectList()) text += Format("->{0}", id);
        }
        GuideLogUpLoad::GuideLogMapObjectEvent(type, text);
    }
}

std::string Named(const MapObject& object) {
    return Format("{0} ({1}) at {2}", object.Object().Name(), object.Id(), object.StaticPos().ToString());
}

std::string Describe(const Change& change, GameProto::Object_act_type type, const MapObject& target) {
    // The target comes first, followed by the counters that matter for this type of action, then
    // one numbered line per changed object.
    std::string text = Format("{0}: {1}", GameProto::Object_act_type_Name(type), Named(target));
    if (type == GameProto::OBJECT_ACT_TYPE_TAP) {
        text += Format(", {0}/{1} charges, refill in {2} s", target.ClickOutPutCurrentMount(),
                       target.ClickOutPutMaxMount(), target.ClickOutPutCooldownCurrentTime());
    } else if (type == GameProto::OBJECT_ACT_TYPE_DERIVATIVE) {
        text += Format(", {0}/{1} spawns, next in {2} s", target.DerivativeCurrentMount(),
                       target.DerivativeCurrentMaxMount(), target.DerivativeTimeLeft());
    } else if (type == GameProto::OBJECT_ACT_TYPE_SURVIVAL) {
        text += Format(", {0} s to live", target.SurvivalTime());
    }
    for (int n = 0; const auto& removed : change.removed) {
        text +=
            Format("\n  removed {0}: {1} at ({2}, {3})", ++n, removed.id(), removed.coord().x(), removed.coord().y());
    }
    for (int n = 0; const MapObject* added : change.added) text += Format("\n  added {0}: {1}", ++n, Named(*added));
    for (int n = 0; const MapObject* ball : change.balls) text += Format("\n  ball {0}: {1}", ++n, Named(*ball));
    return text;
}

}  // namespace

// --- the pending report

std::vector<GameProto::Coord_data>& BoardReports::removeList() {
    return PendingChange().removed;
}

std::vector<MapObject*>& BoardReports::addList() {
    return PendingChange().added;
}

std::vector<MapObject*>& BoardReports::addTrophyBallList() {
    return PendingChange().balls;
}

void BoardReports::ListBall(MapObject* ball) {
    if (ball) addTrophyBallList().push_back(ball);
}

void BoardReports::ClearAllList() {
    PendingChange() = {};
    currentAddMapObject = nullptr;
}

void BoardReports::StartAddObjectUpdate(MapObject& data, bool addSelf) {
    // An object that cannot be reported also discards whatever was pending, so that no later
    // report picks up leftovers.
    if (data.IsFloatingObject() || !MapKind::Current().IsGarden()) return ClearAllList();
    // Unlike `ClearAllList`, this keeps `currentAddMapObject`.
    PendingChange() = {};
    removeList().push_back(CellAndId(data));
    // An object listed as both removed and added is reported as changed in place. Without
    // `addSelf`, its cell is reported as emptied unless the caller adds something.
    if (addSelf) addList().push_back(&data);
}

void BoardReports::ConverUpdateObjectToSendServer(GameProto::Object_act_type type, const MapObject* tagertObject) {
    // The lists are emptied before anything is sent, so entries added during the calls below
    // belong to the next report.
    const Change change = std::exchange(PendingChange(), {});
    currentAddMapObject = nullptr;
    Send(change, type);
    // Unlike `Send`, the guide log does not check the map. The contents of balls are written only
    // if a target is given.
    WriteGuideLog(change, type, tagertObject != nullptr);
    // The check for `Debug::Enabled` spares building the long text when nobody will read it.
    if (tagertObject && Debug::Enabled) Debug::Log(Describe(change, type, *tagertObject));
}

void BoardReports::ReportUpdated(MapObject& object, GameProto::Object_act_type type) {
    if (object.IsFloatingObject() || !MapKind::Current().IsGarden()) return;
    // The same object stands on both sides: the old entry for its cell is replaced by its current
    // state.
    const Change change{.removed = {CellAndId(object)}, .added = {&object}, .balls = {}};
    Send(change, type);
    WriteGuideLog(change, type, false);
}

void BoardReports::AddDelayMapObject(MapObject& mapobject) {
    if (std::ranges::find(delaySendList, &mapobject) == delaySendList.end()) delaySendList.push_back(&mapobject);
}

void BoardReports::SendDelayDataToServer() {
    // Only these two lists are cleared. Balls that are already pending go out with this report.
    removeList().clear();
    addList().clear();
    for (MapObject* object : delaySendList) {
        // Floating objects are skipped, as in `ReportUpdated`.
        if (object->IsFloatingObject()) continue;
        removeList().push_back(CellAndId(*object));
        addList().push_back(object);
    }
    ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_ADD);
}

void BoardReports::ClearDelaySendData() {
    delaySendList.clear();
    ClearAllList();
}

// --- creatures

void BoardReports::AddMonsterToServer(const MapObject& mapObject) {
    if (!IsIn(GameState::MainSceneMode)) return;
    GameProto::Update_monster_event event;
    event.set_type(GameProto::MONSTER_ACT_TYPE_ADD);
    *event.add_add_monster() = DataConvert::GetServerMonsterData(mapObject);
    // The conversion above may fill in a placement, which a new creature's report leaves unset.
    // The event is fresh, so entry 0 is the one just added.
    event.mutable_add_monster(0)->clear_placement();
    NetMgr::CacheSend(CmdProto::UpdateMonster, event, MapMode::Normol);
}

void BoardReports::DelMonsterToServer(const MapObject& mapObject) {
    if (!IsIn(GameState::MainSceneMode)) return;
    GameProto::Update_monster_event event;
    event.set_type(GameProto::MONSTER_ACT_TYPE_DELETE);
    // A deletion needs only the creature's own id and the id of its kind, not its full data.
    SetIdentity(*event.add_remove()->mutable_identity(), mapObject);
    NetMgr::CacheSend(CmdProto::UpdateMonster, event, MapMode::Normol);
}

void BoardReports::MonsterCollectOver(const MapObject& monster, const MapObject* collectTarget, Point staticPos,
                                      int mountID, int collectTargetTagertID) {
    // This only packs the arguments; the current map decides how a harvest is reported.
    MapKind::Current().ReportHarvest({.worker = monster,
                                      .targetId = collectTargetTagertID,
                                      .target = collectTarget,
                                      .emptiedCell = staticPos,
                                      .yieldId = mountID});
}

void BoardReports::RequestAnniversaryCollectFinish(int, const Reply& response, bool isSucceed) {
    if (!isSucceed) return;
    // The cast to 64 bits comes before the conversion to milliseconds: 1,700,000,000 s times 1000
    // would overflow 32 bits.
    const auto finish = static_cast<std::int64_t>(
        response.As<GameProto::Anniversary_monster_collect_response>().building_finish_time());
    // The pointer form of `any_cast` gives null for a parameter of another type instead of
    // throwing. The reference itself is tested too, since the outpost may have vanished before the
    // reply came.
    const auto* outpost = std::any_cast<UseRef>(&NetMgr::CurrentCallbackParam);
    if (finish != 0 && outpost && *outpost) (*outpost)->Get<MapObject>()->CheckOpenSleepTimer(finish * 1000);
}

void BoardReports::MonsterLayDown(const MapObject& monsterData, const MapObject* mountData,
                                  const MapObject* floatingData) {
    MapKind::Current().ReportLaidDown(monsterData, mountData, floatingData);
    // If both are given, the log names the floating object. If neither is, it says that nothing
    // was laid down.
    const MapObject* laid = floatingData ? floatingData : mountData;
    Debug::LogFormat("creature {0} lays down {1}", monsterData.Id(),
                     laid ? Named(*laid) : "nothing: no trophy ball was made");
}
