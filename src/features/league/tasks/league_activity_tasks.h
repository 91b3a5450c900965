#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "config/row.h"
#include "core/time/owned_timer.h"
#include "features/league/tasks/league_activity_task_data.h"
#include "features/league/tasks/league_task_progress.h"
#include "net/unanswered/counted_progress.h"

struct LeagueGroupRewardData;
struct LeagueIndividualRewardData;

namespace GameProto {
class Alliance_task_data;
class Alliance_task_event;
class Alliance_task_response;
class Member_task_data;
enum ACT_TASK_TYPE : int;
}  // namespace GameProto

/// The alliance's timed activity. Members choose tasks from a list, one at a time. Each task earns points towards
/// rewards for the member and for the whole alliance. The client counts the progress of the player's task, and reports
/// it to the server.
class LeagueActivityTasks {
public:
    static constexpr int LeagueStageMaxCount = 3;

    static void ReqeustLeagueActivityTaskData();
    /// Clears the task, scores and timers, and ignores replies to earlier requests.
    static void ResetActivityTasks();
    /// Forgets the actions that are not counted for the activity yet. Call this if the player is in no alliance.
    static void DropDeeds() { kProgress.Forget(); }

    static void RequestServerReceiveTask(LeagueTaskPtr task);  ///< accepts a task on offer
    // The next three functions do nothing if the player has no current task.
    static void RequestGiveUpTask();
    static void RequestServerTaskTimeOut();
    /// Claims the reward of the current task, which must be completed.
    static void RequestServerReceiveReward();
    static void RequestReceiveLeagueStageReward();

    static void AddActivityTaskScore(int points);
    static void AddActivityTaskLeaugeTotalScore(int points);
    static std::string GetTimerText(int seconds);

    static const std::vector<LeagueTaskPtr>& AllTaskData() { return normalTaskDict; }  ///< the tasks on offer
    static const LeagueTaskPtr& CurTask() { return curTask; }
    static void SetCurTask(LeagueTaskPtr task);
    static int ActivityTaskCancelCD();  ///< seconds to wait after giving up a task before accepting another
    /// Returns the player's next reward stage, or the last stage if the player has received all rewards.
    static RowPtr<LeagueIndividualRewardData> CurActivityTaskStageTableData();
    static RowPtr<LeagueGroupRewardData> ActivityTaskLeagueStageRewardTabledataMax();

    static constinit inline bool ActivityTaskIsOpen = false;
    /// True if the player gets no rewards because the activity began before the player joined the alliance.
    static constinit inline bool CanNotGetCurActivityReward = false;
    static constinit inline int ActivityTaskScore = 0, LeagueTotalScore = 0;
    /// The player's next reward stages, counted from 1: for the player's own points, and for the alliance's points.
    static constinit inline int ActivityTaskRewardStage = 1, ActivityTaskLeagueRewardStage = 1;
    static constinit inline int StageMaxCount = 3;
    /// Timer ids, in this order: end of the activity (or start of the next one), time limit of the current task, wait
    /// after giving up a task, wait for the results.
    static constinit inline OwnedTimer AcitivtyTaskLeagueActivityOverTimer, ActivityCurTaskTimer,
        ActivityTaskCancelTimer, ActivitySettleMentDealy;

    /// Raised before the current task is replaced.
    static constinit inline Event<void(const LeagueTaskPtr& old, const LeagueTaskPtr& next)> Event_OnTaskRefresh;
    static constinit inline Event<void()> Event_OnAllTaskRefresh, Event_ActivityScoreChanged,
        Event_ActivityLeagueTotalScoreChanged, Event_ActivityTimerOver, Event_CurTaskTimeOut, Event_ActivityTaskCancel,
        Event_CurTaskFinish, Event_ActivityDataRefresh;

private:
    friend class LeagueTaskProgress;

    static inline const CountedProgress kProgress{"LeagueTaskDeeds", "LeagueTaskProgress",
                                                  &LeagueTaskProgress::FindTask, &ReqeustLeagueActivityTaskData};

    /// Tells the server what the player has done. Calls `booked` if the server accepts the report.
    static void Report(const GameProto::Alliance_task_event& event, std::function<void()> booked = nullptr);
    /// Reports the progress of the current task. `before` is the progress before this change.
    static void ReportProgress(const GameProto::Alliance_task_event& event, int before);
    static GameProto::Alliance_task_event EventOfCurTask(GameProto::ACT_TASK_TYPE type);
    static void ReqeustLeagueActivityTaskDataCallback(const GameProto::Alliance_task_response& reply);
    static void ReqeustServerReceiveTaskCallback(const GameProto::Alliance_task_response& reply,
                                                 const LeagueTaskPtr& selectData);
    static void ReadOffers(const GameProto::Alliance_task_data& data);
    static void ReadOwnRecord(const GameProto::Member_task_data& record);
    static void StartTimeLimit(std::int64_t seconds);
    static void StartCooldown(std::int64_t seconds);
    static void LeagueActivityTaskTimeOver();

    static constinit inline std::vector<LeagueTaskPtr> normalTaskDict;
    static constinit inline LeagueTaskPtr curTask;
};
