#pragma once

#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "features/activities/seven_days/qitianle_records.h"

namespace GameProto {
class Activity_task_background_config;
class Get_activity_task_config_response;
}  // namespace GameProto

/// The seven-day event: each day opens tasks, whose points earn that day's stage rewards and, all together, a final
/// one. Nothing changes here until the server has confirmed it.
class QitianleModel {
public:
    using Tasks = std::vector<QitianleUI_TaskItemData>;
    using Stages = std::map<int, QitianleStageReward>;
    /// Runs once for each claim, also for one that failed or could not be sent.
    using Completion = std::function<void(bool isClaimed)>;

    static constinit inline Event<void()> Event_ScoreChange, Event_StageTagetChange, Event_DailyItemStateUnlock;
    static constinit inline Event<void()> Event_EnteranceCanShow;  ///< after each load
    static constinit inline Event<void()> Event_UpdateTaskProgress, Event_FinalRewardRecieve;

    static constexpr Color Content_BG_ColorA{1, 1, 1, 0.2f};
    /// Keys of the preferences; the player's id follows.
    static constexpr std::string_view kFirstLoginKey = "Qitianle_frist_login", kJoinedKey = "QitianleTDGA_JoinTask";

    static constinit inline int finalRewardNeedPoint = 700;
    static constinit inline bool finalRewardRecieve = false;
    static constinit inline CommonRewardData finalReward;
    static constinit inline std::optional<QitianleBackGroundConfig> qitianleConfig;
    static constinit inline int curDay = 1;     ///< the last that has begun; 0 before the first
    static constinit inline int selectDay = 1;  ///< what the window shows

    static void Initialize();
    static void Event_Activity_task_background_configHandler(const GameProto::Activity_task_background_config& config);
    static void RequestQitianleTaskData();
    static void RequestQitianleTaskDataCallback(const GameProto::Get_activity_task_config_response& response);
    static void HandFollowed();  ///< the player has tapped the entrance, so no hand points at it any more
    static void Forget();
    /// From now on, until the data has come, what is done is kept, and counted then.
    static void AwaitData();
    static void DropDeeds();  ///< there is no event

    /// Something has happened in the game that a task may count. `targetId` is 0 where no object is meant.
    static void UpdateTaskProGress(Qitianle_TaskType type, int value, int targetId);
    // The window offers a claim only when it is due; these do not look again.
    static void RequestFinishTask(const QitianleUI_TaskItemData& task, Completion completion);
    static void RecieveStageReward(int stage, Completion completion);
    static void RequestRecieveFinalReward();
    /// Lets the entrance rest when nothing is left to claim.
    static void CheckRewardRecieve();

    static bool IsShow();    ///< its entrance stands on the home map
    static bool IsJoined();  ///< it runs, and the player's level is high enough
    static bool IsOpen();    ///< he can play it now
    static int ParticipateLevel() { return qitianleConfig ? qitianleConfig->participate_level : 1; }
    static bool startStatisticsTime();  ///< a task of a day that has begun waits for him to stay online
    static bool CanShowTipAnmation();   ///< a reward is waiting
    static bool HasClaim(int day);
    static int CurScore();
    static void SetCurScore(int score);

    // A day that does not exist has no tasks, stages or points.
    static std::vector<QitianleUI_DailyItemData>& DailyItemList();
    static const Tasks& GetTaskListByDay(int day);
    static const Stages& GetStageRewardByDay(int day);
    static int GetStageRewardActivePoint(int day);
    static const Stages& CurStageRewardDict() { return GetStageRewardByDay(selectDay); }
    static int CurStageRewardActivePoint() { return GetStageRewardActivePoint(selectDay); }
    /// The tasks of the day that is shown: what can be claimed, then what is unfinished, then what is done.
    static Tasks TaskItemList();
    static QitianleUI_TaskItemData* FindTask(int day, int taskId);
};
