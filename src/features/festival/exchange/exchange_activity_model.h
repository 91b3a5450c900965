#pragma once

#include <array>
#include <map>
#include <optional>
#include <vector>

#include "config/row.h"
#include "core/player/common_reward_data.h"
#include "core/player/player_state.h"
#include "engine/base/event.h"
#include "engine/base/math.h"

class MapObject;
struct ExchangeActivityRewardData;
struct ExchangeActivityTaskData;
struct Merged;

namespace GameProto {
class Large_festival_event_data;
}

/// An open task: what its notice board asks for, and what the player gets for it.
struct ExchangeActivityGameData {
    int CurrentCount() const;  ///< counts the needed items on the board, except those on dead land
    int NeedDiamond() const;   ///< price in gems for the missing items

    int OnlyID = 0;
    RowPtr<ExchangeActivityTaskData> TableData;
    CommonRewardData NeedItem;
    std::array<CommonRewardData, 2> Reward;  ///< [0] is the content of the trophy ball, [1] the score
};

/// The exchange festival. Merges on the home map can create notice boards, which ask for items. In return for the
/// items, the player gets score and a trophy ball with a reward. Each score stage that the player reaches gives another
/// reward.
class ExchangeActivityModel {
public:
    static constexpr int Task_Limit = 5;
    static constexpr int ExchangeActivityItem_ID = 70027;

    static void IntializeGameData(const GameProto::Large_festival_event_data& data);
    static void InitializeTableData();
    static void BindEvent();  ///< call this once, when the application starts

    // --- tasks
    static const std::map<int, ExchangeActivityGameData>& dataDic();  ///< the open tasks by `OnlyID`
    static const ExchangeActivityGameData* GetExchangeActivityData(int onlyID);
    static void TryCreateExchangeActivityTask(Vec3 position);  ///< call this after a merge at `position`
    static void HearOfMerge(const Merged& merge);
    /// Call this when the festival's data has arrived. May create tasks for merges that were made before.
    static void CatchUpWithMerges(int count);
    /// Call this while handling the answer with the festival's data. True if the client has reported a change of a task
    /// after requesting this data, so that the data is out of date.
    static bool HasReportedSinceQuestion();
    static void CreateExchangeActivityTask(Vec3 position);
    static RowPtr<ExchangeActivityTaskData> RandomOneExchangeTask();
    static void TryChangeCurrentCount(int id);  ///< call this when objects with this id have been added or removed
    /// Returns the objects on the board that the player would hand over for this notice board's task.
    static std::vector<MapObject*> GetRemoveList(const MapObject& activityItem);
    /// Hands over the items in `removeList`. If `purchase` is true, the player pays gems for the missing ones.
    static void CompleteExchangeActivityTask(MapObject& activityItem, const std::vector<MapObject*>& removeList,
                                             bool purchase);
    static void DeleteExchangeActivityTask(MapObject& activityItem);

    // --- score stages
    static const std::vector<CommonRewardData>& scoreConfig();  ///< rewards of the stages
    static int CurrentScore();
    static int ReceivedID();    ///< number of claimed stages
    static int CanReceiveID();  ///< number of reached stages
    static int MaxReceiveID();  ///< number of all stages
    static int NextTargetID() { return CanReceiveID() + 1; }
    static int NextTargetIndex();
    /// Marks the first `claimedStages` stages as claimed, by default all that are reached.
    static void ReceiveScoreReward(std::optional<int> claimedStages = {});
    static void RefreshRedpoint();

    static int startTimestamp();
    static int endTimestamp();

    /// true while a claim of stage rewards waits for its answer
    static inline auto& Interacting = PlayerState<bool>();
    static inline auto& PlayingAnimation = PlayerState<bool>();  ///< true while items fly to a notice board
    static constinit inline Event<void()> Event_OnExchangeActivityCurrentCountChanged;
};
