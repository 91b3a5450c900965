#pragma once

#include <map>

#include "engine/base/describe.h"
#include "engine/base/event.h"

/// The schedule of one kind of festival.
struct MonthlyActivityBaseData {
    int GetWaitRemainTime() const { return 0; }  // STUB
    bool requesting = false;
};

class Reply;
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

/// The festivals that come each month.
class MonthlyActivityModel {
public:
    static void LoadGameDataFromServer();

    static void ServerReplyActivityIsOver(int msgID, const Reply& response, bool isSucceed);
    static void ActivityA_And_B_StageRewardCallback(int msgID, const Reply& response, bool isSucceed);

    /// Whether a festival of this kind is running.
    static bool GetState(MonthlyActivityType type);
    /// Seconds left of the running festival; 0 without one.
    static int GetAcitivtyOverSec();

    static bool HaveActivityIsOpen();
    static void AgainRequestServerGameData();
    static constinit InteractingStatus CurrentStatus;

    static std::map<MonthlyActivityType, MonthlyActivityBaseData>& allMonthActivityDic();
    static constinit inline Event<void(MonthlyActivityType, bool)> Event_MonthlyActivityStatueChange;
};
