#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "engine/base/describe.h"
#include "engine/base/event.h"

class MonthlyActivityBaseData;
class Reply;
struct ShowObjectData;

/// The values are those of the server's `FESTIVAL_TYPE`.
enum class MonthlyActivityType : int { MaojorFestival = 1, Exchange = 2, Task = 3, MD = 4, HappyForward = 5 };
BOOST_DESCRIBE_ENUM(MonthlyActivityType, MaojorFestival, Exchange, Task, MD, HappyForward)

/// How far the requests for the running festival have come.
enum class InteractingStatus : int {
    RequestingOpenData,
    RequestOpenDataSuccess,
    RequestOpenDataFailed,
    RequestingBaseData,
    RequestBaseDataSuccess,
    RequestBaseDataFailed
};

/// Actions of the player that count for a festival. `Keep` also takes the values of `HappyForwardActionEnum`.
enum class FestivalDeed : int { CreatureCame = 1000, CreatureMerged, Merged, FoundTickets };

/// Manages all monthly festivals. It asks the server which one is on, waits for its start, passes the data to the
/// festival's own model, and closes the festival at its end.
class MonthlyActivityModel {
public:
    using Record = std::shared_ptr<MonthlyActivityBaseData>;

    static void LoadGameDataFromServer();
    /// Requests the festival's data. The known data stays in use until the answers arrive.
    static void RequestMajorDestivalsBaseData();
    /// Keeps what the player does while a festival's data is being loaded, and counts it afterwards. Returns false if
    /// no data is being loaded, so that the caller counts the action itself.
    static bool Keep(FestivalDeed kind, int id, int count);
    static void AgainRequestServerGameData();
    static void Event_LevelChanged();
    /// Invites the player to the running festival. If the festival's data has not arrived yet, the invitation waits for
    /// it.
    static void InviteOnEntry();
    static void Forget();

    /// True if a festival of this kind is running.
    static bool GetState(MonthlyActivityType type);
    static bool IsOver(MonthlyActivityType type);  ///< false if the festival is running, or if the schedule is unknown
    static bool HaveActivityIsOpen();
    /// Returns the seconds left of the running festival, or 0 if there is none.
    static int GetAcitivtyOverSec();
    static int WaitMonthlyActivityCountDownTime(MonthlyActivityType type);
    static bool IsRequesting(MonthlyActivityType type, bool openOrClose = false);
    static std::map<MonthlyActivityType, Record>& allMonthActivityDic();
    static Record Find(MonthlyActivityType type);  ///< null if the server has not named this kind
    static constinit InteractingStatus CurrentStatus;

    /// Marks a known festival as running until this server second.
    static void OpenTime(MonthlyActivityType type, std::int64_t endTime);
    /// Ends all festivals, and tells the player that this kind is over.
    static void CloseAllActivityAction(MonthlyActivityType type);
    static void MonthlyActivityStateChange(MonthlyActivityType type, bool runs);

    // --- pushes
    static void ServerReplyActivityIsOver(int msgID, const Reply& response, bool isSucceed);
    static void ActivityA_And_B_StageRewardCallback(int msgID, const Reply& response, bool isSucceed);
    static constinit bool IsGetStageReward;  ///< true if `showObjectDatas` has not been shown yet
    static std::vector<ShowObjectData>& showObjectDatas();

    static constinit inline Event<void(MonthlyActivityType)> Event_MonthlyActivityOver;
    static constinit inline Event<void(MonthlyActivityType)> Event_ClickActivityOverButton;
    static constinit inline Event<void(MonthlyActivityType, bool)> Event_MonthlyActivityStatueChange;
};
