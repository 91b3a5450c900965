#pragma once

#include "engine/base/event.h"
#include "net/unanswered/counted_progress.h"

class ActivityTaskData;
enum class ChapterState : int;
struct Merged;

namespace GameProto {
class Activity_base_data;
class Server_send_purchase_reward;
}  // namespace GameProto

/// The part of `ActivityTaskUIModel` that counts progress for the prize pools, and sells and delivers packages.
class ActivityRewards {
public:
    // --- prize pools
    /// Counts the deed in all pools that ask for it. For a merge, set `id` to the result's id; for any other deed, set
    /// `kind` to its `GameProto::ACTIVITY_PRIZE_POOL_TYPE`.
    static void CountInPools(const CountedProgress::Deed& deed);
    static void CheckMergeOutput(int id, int count);
    static void HearOfMerge(const Merged& merge);
    static void Event_DiamondChange(int change);
    static void Event_ChapterStateChangeNotice(ChapterState state);
    static void Event_PlunderResult(int result);
    static void MissionAccomplished(ActivityTaskData& pool, int amount);
    static void SettlePools();  ///< sends lost progress again; call this when the server's counts have arrived

    // --- packages
    /// Raised when the player has bought something that comes by mail.
    static constinit inline Event<void()> Event_GoodsMailed;

    static void Event_RechargeOneActivity(const GameProto::Activity_base_data& record);
    static void ActivityRechargeSuccess(const GameProto::Server_send_purchase_reward& purchase);
    /// Gives the player the activity's reward. Pass `sendToServer` = false after a purchase, because the server has
    /// already added the bought goods.
    static void ReceiveEventReward(const GameProto::Activity_base_data& record, bool sendToServer);
    /// Shows the rewards that this activity granted last, unless they were already shown or the player is in a raid.
    static void GetRewardAnimation(int onlyId);

    // --- call these when sharing for an `ACTIVITY_SHARE` has succeeded or failed; not used at present
    static void ShareSuccess();
    static void ShareFail();
};
