#pragma once

#include <optional>
#include <vector>

#include "config/row.h"
#include "core/player/common_reward_data.h"
#include "engine/base/event.h"

struct PassportData;
enum class PlunderRewardState : int;
namespace GameProto {
class Reward_get_record;
enum Glory_medal_type : int;
}  // namespace GameProto

/// A cell of the festival pass. Each line has three cells, some of them without a reward.
struct MajorGloryRewardData : CommonRewardData {
    int day = 0;               ///< the level
    bool gloryReward = false;  ///< true if only owners of the glory track get the reward
    bool showDay = false;      ///< true if the cell shows the number of its level
    bool showLine = false;     ///< true if a dividing line is drawn below the cell, at the end of its level
    PlunderRewardState state{};
};

/// The festival's pass: each level has free rewards, and more rewards for players who have bought the glory track.
class MajorFestivalGloryModel {
public:
    static constexpr int Normal_Activate_ID = 1, Advanced_Activate_ID = 2;

    static void LoadGameDataFromServer(unsigned currentLevel, GameProto::Glory_medal_type gloryType,
                                       const GameProto::Reward_get_record& rewardRecord);
    static void InitializeTableData();

    /// Returns all cells, ordered by level. Every three cells form a line: a free cell and two glory cells.
    static const std::vector<MajorGloryRewardData>& showRewardList();
    static int GetCurrentRewardIndex();
    /// Returns the first highlighted level above the level `day`, or null. If `day` is the highest level, checks that
    /// level itself.
    static RowPtr<PassportData> GetCurrentSpecialReward(int day);
    /// Returns all rewards of one track for the levels from `firstLevel` to `lastLevel`, both included.
    static std::vector<CommonRewardData> RewardsOf(bool glory, int firstLevel, int lastLevel);

    static void RefreshRewardState(int level);
    // The next two functions mark the rewards up to `level` as claimed. Without `level`, they use the current festival
    // level.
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
