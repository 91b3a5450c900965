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

/// An open task: what its notice board asks for, and what it gives.
struct ExchangeActivityGameData {
    int CurrentCount() const;  ///< of the needed item, on cured land
    int NeedDiamond() const;   ///< for those that are missing

    int OnlyID = 0;
    RowPtr<ExchangeActivityTaskData> TableData;
    CommonRewardData NeedItem;
    std::array<CommonRewardData, 2> Reward;  ///< what the ball holds, and the score
};

/// The exchange festival: merges at home put up notice boards that ask for items. Handing these over gives a trophy
/// ball and score, and the score reaches stages with rewards of their own.
class ExchangeActivityModel {
public:
    static constexpr int Task_Limit = 5;
    static constexpr int ExchangeActivityItem_ID = 70027;

    static void IntializeGameData(const GameProto::Large_festival_event_data& data);
    static void InitializeTableData();
    static void Forget();
    static void BindEvent();  ///< once, when the application starts

    // --- tasks
    static const std::map<int, ExchangeActivityGameData>& dataDic();  ///< the open ones, by only id
    static const ExchangeActivityGameData* GetExchangeActivityData(int onlyID);
    static void TryCreateExchangeActivityTask(Vec3 position);  ///< after a merge there
    /// Counts merges that could not be counted before: now, or with the next merge at home.
    static void CatchUpWithMerges(int count);
    /// Data that was asked for before would undo it. For the handler of its answer.
    static bool HasReportedSinceQuestion();
    static void CreateExchangeActivityTask(Vec3 position);
    static RowPtr<ExchangeActivityTaskData> RandomOneExchangeTask();
    static void TryChangeCurrentCount(int id);  ///< there are more or fewer of this object now
    /// The items that would be handed over now.
    static std::vector<MapObject*> GetRemoveList(const MapObject& activityItem);
    /// With `purchase`, gems pay for the items that the list lacks.
    static void CompleteExchangeActivityTask(MapObject& activityItem, const std::vector<MapObject*>& removeList,
                                             bool purchase);
    static void DeleteExchangeActivityTask(MapObject& activityItem);

    // --- score stages
    static const std::vector<CommonRewardData>& scoreConfig();  ///< their rewards
    static int CurrentScore();
    static int ReceivedID();    ///< how many are claimed
    static int CanReceiveID();  ///< how many are reached
    static int MaxReceiveID();  ///< how many there are
    static int NextTargetID() { return CanReceiveID() + 1; }
    static int NextTargetIndex();
    /// Books the claim of that many stages; else of all that are reached.
    static void ReceiveScoreReward(std::optional<int> claimedStages = {});
    static void RefreshRedpoint();

    static int startTimestamp();
    static int endTimestamp();

    static constinit inline bool Interacting = false;       ///< a claim waits for its reply
    static constinit inline bool PlayingAnimation = false;  ///< items are flying to a notice board
    static constinit inline Event<void()> Event_OnExchangeActivityCurrentCountChanged;
};
