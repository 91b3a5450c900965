#pragma once

class Reply;

/// The festivals that come each month.
class MonthlyActivityModel {
public:
    static void ServerReplyActivityIsOver(int msgID, const Reply& response, bool isSucceed);
    static void ActivityA_And_B_StageRewardCallback(int msgID, const Reply& response, bool isSucceed);

    /// Seconds left of the running festival; 0 without one.
    static int GetAcitivtyOverSec();
};
