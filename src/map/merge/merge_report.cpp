// The part of `MergePass` that reports a merge to the server, the tasks and the logs.

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/log/debug.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/qitianle_model.h"
#include "features/anniversary/anniversary_model.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/league/league_model.h"
#include "features/tasks/task_model.h"
#include "features/tutorial/guide_log_up_load.h"
#include "map/board/map_mgr.h"
#include "map/merge/merge_mgr.h"
#include "map/merge/merge_pass.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "storage/player_profile.h"
#include "ui/pools/pool_mgr_happy_score_item.h"
#include "ui/windows/ui_mgr.h"

void MergePass::Report() {
    const GameState mode = MergeMgr::SceneName();
    if (mode == GameState::AnniversaryScene) ReportAnniversary();
    if (mode == GameState::MountainsSeas) ReportIsland();
    if (mode == GameState::MainSceneMode) {
        change->set_type(GameProto::OBJECT_ACT_TYPE_MERGE);
        const int score = HappyForwardModel::MergeObjectAdjust(*change);
        if (score > 0) PoolMgr_HappyScoreItem::GetHappyScoreItem(score, MapMgr::GetWorldPosByPoint(target));
        NetMgr::CacheSend(CmdProto::GameSerMergeObject, *change, MapMode::Normol);
    }
}

void MergePass::ReportAnniversary() {
    const auto seal = TableDataMgr::GetSingleExpansionMapUnlockData(AnniversaryModel::SeallockId);
    const bool opensArea = seal && seal->needItems == merging.id && seal->itemsPlace.size() == 2 &&
                           Point(seal->itemsPlace[0], seal->itemsPlace[1]) == target;
    if (!opensArea) return NetMgr::CacheSend(CmdProto::AnniversaryCmdUpdateObject, *change, MapMode::Anniversary);

    MapMgr::UnlockTerrain(seal);
    GameProto::Anniversary_move_unlock_area_event unlock;
    *unlock.mutable_src_coord() = DataConvert::GetCoord(merging.anchor);
    *unlock.mutable_dst_coord() = DataConvert::GetCoord(target);
    *unlock.mutable_remove_coord() = change->remove_coord();
    *unlock.mutable_add_object() = change->add_object();
    NetMgr::CacheSend(CmdProto::AnniversaryCmdMoveUnlockNewArea, unlock, MapMode::Anniversary);

    // `unlock` has no fields for balls and creatures, so report them separately.
    if (change->add_floating().empty() && change->add_monster().empty()) return;
    GameProto::Update_object_event rest;
    *rest.mutable_add_floating() = change->add_floating();
    *rest.mutable_add_monster() = change->add_monster();
    NetMgr::CacheSend(CmdProto::AnniversaryCmdUpdateObject, rest, MapMode::Anniversary);
}

void MergePass::ReportIsland() const {
    if (MSHandBookModel::IsExitPlayer(row->targetID)) {
        MSModel::Update_Mergeobject_Event_AddForNpc(MSHandBookModel::ChangeAllPlayerToLingShi());
        // Do not show the new islander if `MSUI` is closed, because the player is then leaving the island.
        if (UIMgr::IsOpen("MSUI")) UIMgr::ShowUI("MSNewNpcAppearUI", row->targetID);
        if (!PlayerProfile::LoadMS_SyntheticNpc()) {
            TDGAModel::UserDefineEvent(SelfEvent::MS_SyntheticNpc, "合成NPC");
            PlayerProfile::SaveMS_SyntheticNpc(true);
        }
    }
    MSModel::Update_Mergeobject_Event_Send();
}

void MergePass::RecordTasks(int deadCells) const {
    ActivityTaskUIModel::CheckMergeOutput(row->targetID, counts.outputs);
    if (deadCells > 0) {
        TaskModel::RecordOperateWithTaskTag(TaskType::MergeOnDeathTrap, row->id, 1);
        TaskModel::RecordOperateWithTaskType(TaskType::PurifyTerrainWithMerge, deadCells);
    }
    TaskModel::RecordOperateWithTaskTag(TaskType::Merge, row->id, 1);
    const std::size_t fives = consumed.size() % 5 == 0 ? consumed.size() / 5 : 0;
    for (std::size_t i = 0; i < fives; ++i) TaskModel::RecordOperateWithTaskTag(TaskType::FiveMerge, row->id, 1);

    QitianleModel::UpdateTaskProGress(Qitianle_TaskType::Merge, 1, 0);
    const GameState mode = MergeMgr::SceneName();
    if (mode == GameState::MainSceneMode || mode == GameState::AnniversaryScene) {
        LeagueModel::UpdateTask(TaskType::AnyMerge, 1);
    }
    ExchangeActivityModel::TryCreateExchangeActivityTask(merging.position);
}

void MergePass::Trace() const {
    const auto trace = [](std::string_view what) {
        GuideLogUpLoad::GuideLogMapObjectEvent(GuideLog_MapObjectType::Merge, what);
    };
    for (const auto& removed : change->remove_coord()) {
        trace(Format("[{0},{1}]", removed.coord().x(), removed.coord().y()));
    }
    for (const auto& creature : change->add_monster()) trace(std::to_string(creature.identity().monster_id()));
    for (const auto& added : change->add_object()) trace(std::to_string(added.object().id()));
    for (const auto& ball : change->add_floating()) trace(std::to_string(ball.id()));
    if (Debug::Enabled) Debug::Log("Merged: " + change->ShortDebugString());
}
