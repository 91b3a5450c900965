#pragma once

class Reply;
enum class MonthlyActivityType : int { MaojorFestival = 1, Exchange = 2, Task = 3, MD = 4, HappyForward = 5 };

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
};
