#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "core/player/player_state.h"
#include "engine/base/describe.h"
#include "engine/base/event.h"

class MonthlyActivityBaseData;
class Reply;
struct ShowObjectData;

/// The values are those of the server's `FESTIVAL_TYPE`.
enum class MonthlyActivityType : int { MaojorFestival = 1, Exchange = 2, Task = 3, MD = 4, HappyForward = 5 };
BOOST_DESCRIBE_ENUM(MonthlyActivityType, MaojorFestival, Exchange, Task, MD, HappyForward)

/// Progress of loading: first the schedule (`OpenData`), then the data of the running festival (`BaseData`).
enum class InteractingStatus : int {
    RequestingOpenData,
    RequestOpenDataSuccess,
    RequestOpenDataFailed,
    RequestingBaseData,
    RequestBaseDataSuccess,
    RequestBaseDataFailed
};

/// Actions of the player that count for a festival. The values begin at 1000, because `MonthlyActivityModel::Keep` also
/// takes values of `HappyForwardActionEnum`, cast to this type.
enum class FestivalDeed : int { CreatureCame = 1000, CreatureMerged, Merged, FoundTickets };

/// Manages all monthly festivals: requests the schedule from the server, waits until the festival starts, passes the
/// festival's data to its own model, and closes the festival at its end.
class MonthlyActivityModel {
public:
    using Record = std::shared_ptr<MonthlyActivityBaseData>;

    static void LoadGameDataFromServer();
    /// Requests the schedule, and then the data of the running festival. The old data stays in use until the new data
    /// arrives.
    static void RequestMajorDestivalsBaseData();
    /// Stores an action if it must be counted later, for example while the festival's data is being loaded. If this
    /// returns false, the caller must count the action now.
    static bool Keep(FestivalDeed kind, int id, int count);
    static void AgainRequestServerGameData();
    static void Event_LevelChanged();
    /// Invites the player to the running festival as soon as its data has arrived.
    static void InviteOnEntry();
    static void HearOfEntry();  ///< invites only players who know the first lesson

    /// True if a festival of this kind is running.
    static bool GetState(MonthlyActivityType type);
    /// true if no festival of this kind is running; false while this is unknown
    static bool IsOver(MonthlyActivityType type);
    static bool HaveActivityIsOpen();
    /// Returns the seconds left of the running festival, or 0 if there is none.
    static int GetAcitivtyOverSec();
    static int WaitMonthlyActivityCountDownTime(MonthlyActivityType type);
    static bool IsRequesting(MonthlyActivityType type, bool openOrClose = false);
    static std::map<MonthlyActivityType, Record>& allMonthActivityDic();
    /// may be null, for example if the server has not announced a festival of this kind
    static Record Find(MonthlyActivityType type);
    static inline auto& CurrentStatus = PlayerState<InteractingStatus>();

    /// Marks the festival as running, and ends it at `endTime` (server time in seconds). If `endTime` has already
    /// passed, the festival keeps running. Does nothing if `Find` returns null.
    static void OpenTime(MonthlyActivityType type, std::int64_t endTime);
    /// Ends all festivals. If the home map or a festival's map is open, tells the player that the festival of this kind
    /// is over.
    static void CloseAllActivityAction(MonthlyActivityType type);
    static void MonthlyActivityStateChange(MonthlyActivityType type, bool runs);

    // --- pushes
    static void ServerReplyActivityIsOver(int msgID, const Reply& response, bool isSucceed);
    static void ActivityA_And_B_StageRewardCallback(int msgID, const Reply& response, bool isSucceed);
    /// True if the player has won a stage reward of the lottery that has not been shown yet. `showObjectDatas` contains
    /// this reward.
    static inline auto& IsGetStageReward = PlayerState<bool>();
    static std::vector<ShowObjectData>& showObjectDatas();

    static constinit inline Event<void(MonthlyActivityType)> Event_MonthlyActivityOver;
    static constinit inline Event<void(MonthlyActivityType)> Event_ClickActivityOverButton;
    static constinit inline Event<void(MonthlyActivityType, bool)> Event_MonthlyActivityStatueChange;
};
