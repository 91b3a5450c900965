#pragma once

#include <array>
#include <map>
#include <optional>
#include <vector>

#include "config/row.h"
#include "engine/base/event.h"
#include "engine/base/math.h"
#include "ui/rewards/common_reward_data.h"

class MapObject;
struct ExchangeActivityRewardData;
struct ExchangeActivityTaskData;

namespace GameProto {
class Large_festival_event_data;
}

/// An open task: what its notice board asks for, and what the player gets for it.
struct ExchangeActivityGameData {
    int CurrentCount() const;  ///< how many of the needed item are on cured land
    int NeedDiamond() const;   ///< price in gems for the missing items

    int OnlyID = 0;
    RowPtr<ExchangeActivityTaskData> TableData;
    CommonRewardData NeedItem;
    std::array<CommonRewardData, 2> Reward;  ///< the content of the trophy ball, then the score
};

/// The exchange festival. Merges on the home map create notice boards, which ask for items. The player hands the items
/// over for a trophy ball and score. Each stage of the score has a further reward.
class ExchangeActivityModel {
public:
    static constexpr int Task_Limit = 5;
    static constexpr int ExchangeActivityItem_ID = 70027;

    static void IntializeGameData(const GameProto::Large_festival_event_data& data);
    static void InitializeTableData();
    static void Forget();
    static void BindEvent();  ///< call this once, when the application starts

    // --- tasks
    static const std::map<int, ExchangeActivityGameData>& dataDic();  ///< the open tasks by `OnlyID`
    static const ExchangeActivityGameData* GetExchangeActivityData(int onlyID);
    static void TryCreateExchangeActivityTask(Vec3 position);  ///< call this after a merge at `position`
    /// Counts merges that were made before the festival's data had arrived. If the player is not on the home map, they
    /// are counted together with the next merge there.
    static void CatchUpWithMerges(int count);
    /// True if a task was reported after the request that is being answered. The answer is then out of date and must
    /// not be applied. Call this only in the handler of the answer.
    static bool HasReportedSinceQuestion();
    static void CreateExchangeActivityTask(Vec3 position);
    static RowPtr<ExchangeActivityTaskData> RandomOneExchangeTask();
    static void TryChangeCurrentCount(int id);  ///< call this when the number of these objects on the map has changed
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
    /// Marks this number of stages as claimed, or by default all that are reached.
    static void ReceiveScoreReward(std::optional<int> claimedStages = {});
    static void RefreshRedpoint();

    static int startTimestamp();
    static int endTimestamp();

    static constinit inline bool Interacting = false;       ///< true while a claim waits for its reply
    static constinit inline bool PlayingAnimation = false;  ///< true while items fly to a notice board
    static constinit inline Event<void()> Event_OnExchangeActivityCurrentCountChanged;
};
