#pragma once

#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "core/player/player_state.h"
#include "engine/base/event.h"
#include "engine/base/math.h"
#include "features/activities/seven_days/qitianle_records.h"

class MapObject;
struct Merged;

namespace GameProto {
class Activity_task_background_config;
class Get_activity_task_config_response;
}  // namespace GameProto

/// The seven-day event. Finished tasks earn points for the stage rewards of their day and for a final reward. Progress
/// and rewards count only after the server has confirmed them.
class QitianleModel {
public:
    using Tasks = std::vector<QitianleUI_TaskItemData>;
    using Stages = std::map<int, QitianleStageReward>;
    /// Called once when a claim has succeeded or failed. Not called for a second claim of a stage whose first claim is
    /// still waiting for its reply.
    using Completion = std::function<void(bool isClaimed)>;

    static constinit inline Event<void()> Event_ScoreChange, Event_StageTagetChange, Event_DailyItemStateUnlock;
    /// raised each time the event's data has been loaded or the player has reached a new level
    static constinit inline Event<void()> Event_EnteranceCanShow;
    static constinit inline Event<void()> Event_UpdateTaskProgress, Event_FinalRewardRecieve;

    static constexpr Color Content_BG_ColorA{1, 1, 1, 0.2f};
    /// Prefixes of keys in the preferences. The player's id is appended.
    static constexpr std::string_view kFirstLoginKey = "Qitianle_frist_login", kJoinedKey = "QitianleTDGA_JoinTask";

    static inline auto& finalRewardNeedPoint = PlayerState<int, 700>();
    static inline auto& finalRewardRecieve = PlayerState<bool>();
    static inline auto& finalReward = PlayerState<CommonRewardData>();
    static inline auto& qitianleConfig = PlayerState<std::optional<QitianleBackGroundConfig>>();
    static inline auto& curDay = PlayerState<int, 1>();     ///< the latest day that has begun; 0 if none has
    static inline auto& selectDay = PlayerState<int, 1>();  ///< the day that the window shows

    static void Initialize();
    static void Event_Activity_task_background_configHandler(const GameProto::Activity_task_background_config& config);
    static void RequestQitianleTaskData();
    static void RequestQitianleTaskDataCallback(const GameProto::Get_activity_task_config_response& response);
    static void HandFollowed();  ///< call this when the player taps the entrance; hides the hand that points there
    /// Call this when requesting the event's data. Progress that the player makes meanwhile is kept, and counted when
    /// the data arrives.
    static void AwaitData();
    static void DropDeeds();  ///< call this if no event is running; drops the kept progress

    /// Call this when something has happened that a task may count. `targetId` is the object's id, or 0 if no object is
    /// involved.
    static void UpdateTaskProGress(Qitianle_TaskType type, int value, int targetId);
    static void HearOfMerge(const Merged& merge);
    static void HearOfTap(const MapObject& object);
    static void HearOfHarvest(MapObject& worker);
    // The next three functions claim a reward without checking whether the player has earned it.
    static void RequestFinishTask(const QitianleUI_TaskItemData& task, Completion completion);
    static void RecieveStageReward(int stage, Completion completion);
    static void RequestRecieveFinalReward();
    /// Stops the animation of the entrance if nothing is left to claim.
    static void CheckRewardRecieve();

    static bool IsShow();    ///< true if the event's entrance is visible on the home map
    static bool IsJoined();  ///< true if the event runs and the player's level is high enough
    static bool IsOpen();    ///< true if `IsJoined` and no map is loading
    static int ParticipateLevel() { return qitianleConfig ? qitianleConfig->participate_level : 1; }
    static bool startStatisticsTime();  ///< true if an open task counts the time that the player is online
    static bool CanShowTipAnmation();   ///< true if the entrance should show that a reward is waiting
    static bool HasClaim(int day);
    static bool IsFinalRewardDue();  ///< true if the player has earned the final reward but not claimed it
    static int CurScore();
    static void SetCurScore(int score);

    // If the day does not exist, the functions below return an empty list, 0 or null.
    static std::vector<QitianleUI_DailyItemData>& DailyItemList();
    static const Tasks& GetTaskListByDay(int day);
    static const Stages& GetStageRewardByDay(int day);
    static int GetStageRewardActivePoint(int day);
    static const Stages& CurStageRewardDict() { return GetStageRewardByDay(selectDay); }
    static int CurStageRewardActivePoint() { return GetStageRewardActivePoint(selectDay); }
    /// Returns the tasks of the selected day: first those with a reward to claim, then unfinished ones, then claimed
    /// ones.
    static Tasks TaskItemList();
    static QitianleUI_TaskItemData* FindTask(int day, int taskId);
};
