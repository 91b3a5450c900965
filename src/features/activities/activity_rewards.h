#pragma once

class ActivityTaskData;
enum class ChapterState : int;

namespace GameProto {
class Activity_base_data;
class Server_send_purchase_reward;
}  // namespace GameProto

/// The part of `ActivityTaskUIModel` that counts play for the prize pools, sells packages and hands them over.
class ActivityRewards {
public:
    // --- prize pools
    static void CheckMergeOutput(int id, int count);
    static void Event_DiamondChange(int change);
    static void Event_ChapterStateChangeNotice(ChapterState state);
    static void Event_PlunderResult(int result);
    static void MissionAccomplished(ActivityTaskData& pool, int amount);
    static void SettlePools();  ///< once the server has told its counts

    // --- packages
    static void Event_RechargeOneActivity(const GameProto::Activity_base_data& record);
    static void ActivityRechargeSuccess(const GameProto::Server_send_purchase_reward& purchase);
    /// What was paid for is not sent to the server, which has booked it already.
    static void ReceiveEventReward(const GameProto::Activity_base_data& record, bool sendToServer);
    /// Shows what the last grant of this activity brought, once.
    static void GetRewardAnimation(int onlyId);

    // --- for whoever starts a share and sets `shareActivitying`
    static void ShareSuccess();
    static void ShareFail();
};
