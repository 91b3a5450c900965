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

/// What counts for a festival: besides these the `HappyForwardActionEnum`.
enum class FestivalDeed : int { CreatureCame = 1000, CreatureMerged, Merged, FoundTickets };

/// The frame around all festivals: it asks which one is on, waits for its start, hands its data to the model of its
/// kind and closes it at its end.
class MonthlyActivityModel {
public:
    using Record = std::shared_ptr<MonthlyActivityBaseData>;

    static void LoadGameDataFromServer();
    /// What is known stays until the answers have come.
    static void RequestMajorDestivalsBaseData();
    /// While a festival's data is on its way, keeps what the player does, and counts it then. False if it can be
    /// counted now.
    static bool Keep(FestivalDeed kind, int id, int count);
    static void AgainRequestServerGameData();
    static void Event_LevelChanged();
    /// Invites to the running festival; the home map may be there before the answers, and then it waits for them.
    static void InviteOnEntry();
    static void Forget();

    /// Whether a festival of this kind is running.
    static bool GetState(MonthlyActivityType type);
    static bool IsOver(MonthlyActivityType type);  ///< false also while nobody knows yet
    static bool HaveActivityIsOpen();
    /// Seconds left of the running festival; 0 without one.
    static int GetAcitivtyOverSec();
    static int WaitMonthlyActivityCountDownTime(MonthlyActivityType type);
    static bool IsRequesting(MonthlyActivityType type, bool openOrClose = false);
    static std::map<MonthlyActivityType, Record>& allMonthActivityDic();
    static Record Find(MonthlyActivityType type);  ///< null for a kind that the server has not named
    static constinit InteractingStatus CurrentStatus;

    /// Lets a known kind run until this second.
    static void OpenTime(MonthlyActivityType type, std::int64_t endTime);
    /// Ends all festivals, and tells the player that this kind is over.
    static void CloseAllActivityAction(MonthlyActivityType type);
    static void MonthlyActivityStateChange(MonthlyActivityType type, bool runs);

    // --- pushes
    static void ServerReplyActivityIsOver(int msgID, const Reply& response, bool isSucceed);
    static void ActivityA_And_B_StageRewardCallback(int msgID, const Reply& response, bool isSucceed);
    static constinit bool IsGetStageReward;  ///< `showObjectDatas` has not been shown yet
    static std::vector<ShowObjectData>& showObjectDatas();

    static constinit inline Event<void(MonthlyActivityType)> Event_MonthlyActivityOver;
    static constinit inline Event<void(MonthlyActivityType)> Event_ClickActivityOverButton;
    static constinit inline Event<void(MonthlyActivityType, bool)> Event_MonthlyActivityStatueChange;
};
