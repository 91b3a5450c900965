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

/// The alliance's timed activity: each member takes one task at a time, and its points pay stages of his own and of the
/// alliance. The server owns schedule, offers and total; what the player does counts at once and is reported.
class LeagueActivityTasks {
public:
    static constexpr int LeagueStageMaxCount = 3;

    static void ReqeustLeagueActivityTaskData();
    /// Forgets task, scores and timers, and drops the answers that are still on their way.
    static void ResetActivityTasks();
    static void DropDeeds() { kEarlyDeeds.Forget(); }  ///< he is in no alliance

    static void RequestServerReceiveTask(LeagueTaskPtr task);  ///< accepts an offered one
    // These three do nothing without a current task.
    static void RequestGiveUpTask();
    static void RequestServerTaskTimeOut();
    static void RequestServerReceiveReward();  ///< of a complete one
    static void RequestReceiveLeagueStageReward();

    static void AddActivityTaskScore(int points);
    static void AddActivityTaskLeaugeTotalScore(int points);
    static std::string GetTimerText(int seconds);

    static const std::vector<LeagueTaskPtr>& AllTaskData() { return normalTaskDict; }  ///< those on offer
    static const LeagueTaskPtr& CurTask() { return curTask; }
    static void SetCurTask(LeagueTaskPtr task);
    static int ActivityTaskCancelCD();  ///< seconds to wait after giving up
    /// The player's next stage, or his last when all are paid.
    static RowPtr<LeagueIndividualRewardData> CurActivityTaskStageTableData();
    static RowPtr<LeagueGroupRewardData> ActivityTaskLeagueStageRewardTabledataMax();

    static constinit inline bool ActivityTaskIsOpen = false;
    static constinit inline bool CanNotGetCurActivityReward = false;  ///< he or his alliance came after it began
    static constinit inline int ActivityTaskScore = 0, LeagueTotalScore = 0;
    static constinit inline int ActivityTaskRewardStage = 1,
                                ActivityTaskLeagueRewardStage = 1;  ///< the next to be paid
    static constinit inline int StageMaxCount = 3;
    /// Timers: to the end of the activity or of the pause, of the task, of the wait after giving up, of the settlement.
    static constinit inline int AcitivtyTaskLeagueActivityOverTimer = 0, ActivityCurTaskTimer = 0,
                                ActivityTaskCancelTimer = 0, ActivitySettleMentDealy = 0;

    /// Before the current task is replaced.
    static constinit inline Event<void(const LeagueTaskPtr& old, const LeagueTaskPtr& next)> Event_OnTaskRefresh;
    static constinit inline Event<void()> Event_OnAllTaskRefresh, Event_ActivityScoreChanged,
        Event_ActivityLeagueTotalScoreChanged, Event_ActivityTimerOver, Event_CurTaskTimeOut, Event_ActivityTaskCancel,
        Event_CurTaskFinish, Event_ActivityDataRefresh;

private:
    friend class LeagueTaskProgress;

    /// What is done while the activity's data is on its way.
    static inline const EarlyDeeds kEarlyDeeds{"LeagueTaskDeeds"};

    /// Tells the server what the player has done; the answer brings the alliance's total.
    static void Report(const GameProto::Alliance_task_event& event, std::function<void()> booked = nullptr);
    /// `before` is what the task had.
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
