#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "config/row.h"
#include "core/player/unanswered/early_deeds.h"
#include "features/league/tasks/league_activity_task_data.h"
#include "features/league/tasks/league_task_progress.h"

struct LeagueGroupRewardData;
struct LeagueIndividualRewardData;

namespace GameProto {
class Alliance_task_data;
class Alliance_task_event;
class Alliance_task_response;
class Member_task_data;
enum ACT_TASK_TYPE : int;
}  // namespace GameProto

/// The alliance's timed activity. Each member takes one task at a time; its points count towards reward stages of the
/// member and of the whole alliance. The schedule, the tasks on offer and the alliance's total come from the server.
/// The player's own progress is counted at once, and reported to the server.
class LeagueActivityTasks {
public:
    static constexpr int LeagueStageMaxCount = 3;

    static void ReqeustLeagueActivityTaskData();
    /// Clears the task, scores and timers, and ignores replies to earlier requests.
    static void ResetActivityTasks();
    /// Forgets `kEarlyDeeds`. Call this if the player is in no alliance.
    static void DropDeeds() { kEarlyDeeds.Forget(); }

    static void RequestServerReceiveTask(LeagueTaskPtr task);  ///< accepts a task on offer
    // The next three do nothing without a current task.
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
    static int ActivityTaskCancelCD();  ///< seconds to wait after giving up a task
    /// Returns the player's next stage, or the last one if the player has received all rewards.
    static RowPtr<LeagueIndividualRewardData> CurActivityTaskStageTableData();
    static RowPtr<LeagueGroupRewardData> ActivityTaskLeagueStageRewardTabledataMax();

    static constinit inline bool ActivityTaskIsOpen = false;
    /// True if the player gets no rewards from this activity, because the player joined, or the alliance was founded,
    /// after it had begun.
    static constinit inline bool CanNotGetCurActivityReward = false;
    static constinit inline int ActivityTaskScore = 0, LeagueTotalScore = 0;
    /// Numbers (from 1) of the first reward stage that the player has not claimed: among the player's own stages, and
    /// among those of the alliance.
    static constinit inline int ActivityTaskRewardStage = 1, ActivityTaskLeagueRewardStage = 1;
    static constinit inline int StageMaxCount = 3;
    /// Ids of the timers that run until the end of the activity or the pause, of the current task, of the wait after
    /// giving up, and of the settlement.
    static constinit inline int AcitivtyTaskLeagueActivityOverTimer = 0, ActivityCurTaskTimer = 0,
                                ActivityTaskCancelTimer = 0, ActivitySettleMentDealy = 0;

    /// Raised before the current task is replaced.
    static constinit inline Event<void(const LeagueTaskPtr& old, const LeagueTaskPtr& next)> Event_OnTaskRefresh;
    static constinit inline Event<void()> Event_OnAllTaskRefresh, Event_ActivityScoreChanged,
        Event_ActivityLeagueTotalScoreChanged, Event_ActivityTimerOver, Event_CurTaskTimeOut, Event_ActivityTaskCancel,
        Event_CurTaskFinish, Event_ActivityDataRefresh;

private:
    friend class LeagueTaskProgress;

    /// Keeps what the player does while the activity's data is being loaded, to count it afterwards.
    static inline const EarlyDeeds kEarlyDeeds{"LeagueTaskDeeds"};

    /// Tells the server what the player has done; `booked` runs if the server accepts it. The reply contains the
    /// alliance's total.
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
