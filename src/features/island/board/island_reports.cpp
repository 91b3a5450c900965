/*
 * Collects changes on the island into messages for the server. Moves, removals and merges each
 * have one shared batch, which has to be cleared with its ReadyData method, filled with the Add
 * methods and then sent. Sending a merge does more than report it: if the merge made an islander,
 * leftover chips are first turned into stones, and after the report the islander is registered and
 * set up. Unlocking an area and adding a debug object use their own local messages and leave the
 * batches alone.
 */
#include "features/island/board/island_reports.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/pooled_ref.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "features/island/pieces/island_piece.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"

using namespace GameProto;

namespace {

struct Batches {
    Davidiv_move_object_event moveServerData;
    Davidiv_delete_object_event deleteServerData;
    Davidiv_merge_object_event mergeServerData;
    PooledRef<MapObject> tagertNpc;  ///< the islander that the current merge has created
};

// Built on first use and never deleted, so the batches stay usable while other static objects are
// being created or destroyed.
Batches& Open() {
    static auto* batches = new Batches;
    return *batches;
}

void WriteMove(MoveObject& move, int id, Point start, Point end) {
    *move.mutable_before() = DataConvert::GetCoordData(id, start);
    *move.mutable_after() = DataConvert::GetCoordData(id, end);
}

// Has to run before the merge message is sent, because each changed store adds an entry to it.
// Loot balls and offers are updated too, but no entry is written for them here.
void TurnSpareChipsIntoStones() {
    for (MapObject* holder : MSModel::FindAllStoreMapObjectReplaceToLingShi()) {
        *Open().mergeServerData.add_stock_change_list() = island::CoordOf(*holder);
        IslandPiece::Of(*holder).ShowStoreIcon();
    }
    TrophyBallMgr::ChangeMSTrophyBallToLingShi();
    MSModel::DelMSSpecialBallForNpc();
}

}  // namespace

// --- moves

void IslandReports::Update_Moveobject_Event_ReadyData() {
    if (island::IsPlayed()) Open().moveServerData.Clear();
}

void IslandReports::Update_Moveobject_Event_Add(int id, Point start, Point end) {
    if (island::IsPlayed()) WriteMove(*Open().moveServerData.add_list(), id, start, end);
}

void IslandReports::Update_Moveobject_Event_Send() {
    island::Report(CmdProto::MoveObject, Open().moveServerData, "移动物体");
}

// --- removals

void IslandReports::Update_Deleteobject_Event_ReadyData() {
    if (island::IsPlayed()) Open().deleteServerData.Clear();
}

void IslandReports::Update_Deleteobject_Event_Add(const MapObject& mapObject) {
    *Open().deleteServerData.add_list() = island::CoordOf(mapObject);
}

void IslandReports::Update_Deleteobject_Event_Send() {
    island::Report(CmdProto::DeleteObject, Open().deleteServerData, "删除物体");
}

// --- merges

void IslandReports::Update_Mergeobject_Event_ReadyData() {
    if (!island::IsPlayed()) return;
    Open().mergeServerData.Clear();
    // Otherwise an islander left over from a merge that was never sent would be set up after the
    // next merge.
    Open().tagertNpc = nullptr;
}

void IslandReports::Update_Mergeobject_Event_Remove(const Coord_data& removed) {
    if (island::IsPlayed()) *Open().mergeServerData.add_remove_list() = removed;
}

void IslandReports::Update_Mergeobject_Event_Move_List(const MapObject& moved, Point previousCell) {
    // The destination is read from the object, so it must already stand in its new cell.
    if (island::IsPlayed())
        WriteMove(*Open().mergeServerData.add_move_list(), moved.Id(), previousCell, moved.StaticPos());
}

void IslandReports::Update_Mergeobject_Event_Add(MapObject& created) {
    if (!island::IsPlayed()) return;
    const IslandPiece& piece = IslandPiece::Of(created);
    // Takes the count of the first article, and 0 for a piece without a store.
    const int inStore = piece.HasStore() ? piece.StoreDataList().front().count : 0;
    *Open().mergeServerData.add_add_list() = DataConvert::GetCoordStockData(created.Id(), created.StaticPos(), inStore);
    // The islander is only remembered here, and the send step does the rest. If one merge added
    // several islanders, the last one would be kept.
    if (piece.IsMSPlayer()) Open().tagertNpc = &created;
    if (!piece.IsPlant()) return;
    // The load and save functions belong to one saved flag, which limits the event to the first
    // plant the player merges.
    if (island::IsFirstTime(PlayerProfile::LoadMS_MergeCrop, PlayerProfile::SaveMS_MergeCrop))
        TDGAModel::UserDefineEvent(SelfEvent::MS_MergeCrop, "首次合成出作物");
}

void IslandReports::Update_Mergeobject_Event_AddSpecialOffer(const MapObject& ball) {
    *Open().mergeServerData.add_special_offer_list() = DataConvert::GetMSSpecialOfferData(ball);
}

void IslandReports::Update_Mergeobject_Event_AddMaterial(int resultId, int count, const MapObject& firstMerged) {
    // The row is null both when the island is not being played and when the result has no entry in
    // the table; no gains are added in either case.
    const auto row = island::IsPlayed() ? TableDataMgr::GetSingleGreenHillData(resultId) : nullptr;
    if (!row) return;
    for (const auto& gain : island::GainPairs(firstMerged, row->createReward, count))
        *Open().mergeServerData.add_reward_list() = gain;
}

void IslandReports::Update_Mergeobject_Event_AddForNpc(const std::vector<MapObject*>& changed) {
    for (const MapObject* chip : changed) *Open().mergeServerData.add_grid_change_list() = island::CoordOf(*chip);
}

void IslandReports::Update_Mergeobject_Event_Send() {
    if (!island::IsPlayed()) return;
    Open().mergeServerData.set_cur_time(TimerMgr::MServerTimestampLong());
    // Taking the reference out also clears it, so a repeated send cannot register the same
    // islander twice.
    MapObject* islander = std::exchange(Open().tagertNpc, nullptr).Get();
    if (islander) TurnSpareChipsIntoStones();
    island::Report(CmdProto::MergeObject, Open().mergeServerData, "合成物体");
    if (!islander) return;
    MSNpcModel::AddNewNpc(*islander);
    IslandPiece::Of(*islander).InitMSPlayer(true);
}

// --- single messages

void IslandReports::MS_Unlock_Map_Server(int areaId, const std::vector<MapObject*>& removed) {
    Davidiv_unlock_map_event event;
    // A local message goes out at once, so an unlock does not disturb a batch that is still being
    // filled.
    event.set_id(areaId);
    for (const MapObject* chip : removed) *event.add_grid_change_list() = island::CoordOf(*chip);
    island::Report(CmdProto::UnlockMap, event, "解锁地形");
}

void IslandReports::MS_DebugAddObject_Server(const MapObject& added) {
    Davidiv_debug_add_object_event event;
    *event.add_add_list() = DataConvert::GetMSAddObjData(added);
    island::Report(CmdProto::DebugAddObject, event, "");
}
