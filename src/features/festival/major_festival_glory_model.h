#pragma once

#include <optional>
#include <vector>

#include "config/row.h"
#include "engine/base/event.h"
#include "ui/rewards/common_reward_data.h"

struct PassportData;
enum class PlunderRewardState : int;
namespace GameProto {
class Reward_get_record;
enum Glory_medal_type : int;
}  // namespace GameProto

/// One cell of the pass; without a reward it only fills its line.
struct MajorGloryRewardData : CommonRewardData {
    int day = 0;               ///< the level
    bool gloryReward = false;  ///< else it is free
    bool showDay = false;      ///< it opens its level
    bool showLine = false;     ///< it closes its level
    PlunderRewardState state{};
};

/// The festival's pass: each level has rewards for everybody, and more for those who bought the glory track.
class MajorFestivalGloryModel {
public:
    static constexpr int Normal_Activate_ID = 1, Advanced_Activate_ID = 2;

    static void LoadGameDataFromServer(unsigned currentLevel, GameProto::Glory_medal_type gloryType,
                                       const GameProto::Reward_get_record& rewardRecord);
    static void InitializeTableData();
    static void Forget();

    /// By level, in lines of one free cell and two glory cells.
    static const std::vector<MajorGloryRewardData>& showRewardList();
    static int GetCurrentRewardIndex();
    /// The first milestone above this level, or none.
    static RowPtr<PassportData> GetCurrentSpecialReward(int day);
    /// All rewards of one track for these levels, both included.
    static std::vector<CommonRewardData> RewardsOf(bool glory, int firstLevel, int lastLevel);

    static void RefreshRewardState(int level);
    // These book a claim up to that level; without one, up to the festival's.
    static void ReceiveFreeReward(std::optional<int> level = {});
    static void ReceiveGloryReward(std::optional<int> level = {});
    static int ReceiveFreeLevel();
    static int ReceiveGloryLevel();
    static bool HaveRewardToReceive();
    static int GetNormalRedPoint();
    static int GetGloryRedPoint();

    static bool GloryPlayer();
    static void RequestServer_ActivateMajorGlory(int id);
    static void ActivateMajorGlorySucceed(int productID);

    static constinit inline Event<void()> Event_ActivateMajorFestivalRewardReceive, Event_OnRewardStateChanged;
    static constinit inline Event<void(int)> Event_ActivateMajorFestivalGlorySucceed;
};
