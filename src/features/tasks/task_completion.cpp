// Handles completed tasks: the star, the reward and the report to the server.

#include <algorithm>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "features/tasks/task_component.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_model.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "ui/windows/ui_mgr.h"

namespace {
/// Returns the cell from which to search for room for a reward: the one nearest to the middle of the view. During the
/// first lessons, returns the corner of the map, so that the reward does not land on cells that the lessons need.
Point StartOfSearch() {
    if (!IsDone(TutorialSection::NewMandatory_FiveNerge)) return Point::zero;
    const Point middle = MapMgr::GetPointByWorldPos(TrophyBallMgr::MiddleOfView());
    return {std::clamp(middle.x, 0, MapMgr::mapWidth - 1), std::clamp(middle.y, 0, MapMgr::mapHeight - 1)};
}

/// Places the reward on free cells, or in a trophy ball. Returns null if `id` is unknown or no ball can hold the
/// object.
MapObject* PlaceReward(int id) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    if (!row) return nullptr;
    MapGridList cells;
    // Creatures and drifting items (`detachGrid`) go into a ball, because `Complete_task_event` can only report balls
    // and objects on cells.
    if (!row->detachGrid && MapMgr::GetPlacableGrids(StartOfSearch(), *row, nullptr, cells)) {
        return MapMgr::AddMapObjectOnGrid(cells.front()->point, id);
    }
    return TrophyBallMgr::AddTrophyBall(TrophyBallMgr::MiddleOfView(), id);
}

void BookAtHome(const TaskGameData& task, const MapObject* reward) {
    const int price = task.UseDiamond() ? task.TableData()->skipNeed : 0;
    PlayerModel::ChangePlayerData(PlayerDataType::TaskStar, 1);
    if (price != 0) PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -price);
    GameProto::Complete_task_event event;
    event.set_id(static_cast<std::uint32_t>(task.Id()));
    event.set_diamond_count(static_cast<std::uint32_t>(price));
    if (reward && reward->IsFloatingObject()) {
        *event.mutable_reward_floating() = DataConvert::GetMapObjectData(*reward);
    } else if (reward) {
        *event.mutable_reward_object() = DataConvert::GetAddObjData(*reward);
    }
    TDGAModel::UserDefineEvent(SelfEvent::TASK_FINISH_COUNT, "");
    NetMgr::CacheSend(CmdProto::FinishTask, event, MapMode::Normol);
}

void BookInChapter(const TaskGameData& task) {
    const TaskData& row = *task.TableData();
    if (task.UseDiamond()) {
        PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_DIAMOND, GameProto::ECMT_LEVEL_SKIP_TASK,
                                                -row.skipNeed);
    }
    if (!TaskModel::IsFestivalLevel(row.level)) return;
    GameProto::Event_complete_task_event event;
    event.set_task_id(static_cast<std::uint32_t>(row.id));
    NetMgr::Send(CmdProto::FestivalCompleteTask, event);
}

/// Collects a reward that appears when the chapter is already won, because the chapter ends before the player can tap.
void TapForPlayer(MapObject& reward) {
    if (reward.IsFloatingObject()) return;
    DataConvert::ClearAllList();
    reward.ClickOutPut();
}
}  // namespace

void TaskModel::Reponse_OnCompleteTask(TaskGameData& task) {
    SoundMgr::PlayFinishTask();
    SoundMgr::PlayStarAppear();
    const Ref<TaskComponent> bar = GlobalVariable::ActiveTaskComponent();
    if (bar && !UIMgr::IsOpen("TaskStarUI")) bar->PlayFlyAnimation(task);

    MapObject* reward = PlaceReward(task.RewardID());
    if (AllTaskDic().contains(task.Id())) {
        if (IsHomeLevel(task.TableData()->level)) {
            BookAtHome(task, reward);
        } else {
            BookInChapter(task);
            if (reward && MapKind::Current().IsOver()) TapForPlayer(*reward);
        }
    }
    Event_OneTaskCompleted(task);
    Debug::LogFormat("任务{0}完成！，增加奖励{1}", task.Id(), task.RewardID());
}
