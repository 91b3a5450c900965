#pragma once

#include <memory>
#include <vector>

#include "config/row.h"
#include "core/player/common_reward_data.h"
#include "core/player/player_state.h"
#include "engine/base/event.h"

struct RenownData;

namespace GameProto {
class Davidiv_glory_data;
}

/// The two rewards of a glory level, and whether they have been claimed.
struct MountainsGloryRewardData : CommonRewardData {
    explicit MountainsGloryRewardData(RowPtr<RenownData> row) : renownData(std::move(row)) {}

    RowPtr<RenownData> renownData;
    bool receive = false, receiveAdvanced = false;
};

/// The glory levels of the island and their rewards: free ones, and others for owners of the glory pass. The rewards
/// are delivered to the home map.
class MSGloryModel {
public:
    using Reward = std::shared_ptr<MountainsGloryRewardData>;
    static constexpr int kPassProduct = 501;

    static int GloryLevel() { return gloryLevel; }
    static void SetGloryLevel(int level) { gloryLevel = level; }
    static int MaxLevel();
    static int Exp() { return exp; }  ///< the experience gained in the current level
    static void SetExp(int count) { exp = count; }
    static int MaxExp();  ///< the experience that completes the current level
    /// Adds experience, and raises the level when enough is collected. At the last level, the experience starts again
    /// at 0 instead.
    static void AddExp(int count);

    static void InitializeTableData();
    static void LoadGameDataFromServer(const GameProto::Davidiv_glory_data* data);

    static bool AllRewardGet();
    /// Returns the number of rewards that can be claimed. A reward with two kinds of items counts twice.
    static int GetRedCountPoint();
    static void ReceiveReward();  ///< claims all available rewards
    static void MSGetGloryReward(const std::vector<int>& objects);
    static void ActivateGlory();
    /// Finds the first special level (`RenownData::specialLevel`), beginning with `level`, whose free reward is
    /// unclaimed. Returns the rewards of that level, or null if there is none.
    static Reward GetShowSpeciaLReward(int level);

    static inline auto& GloryPlayer = PlayerState<bool>();  ///< true if the player owns the glory pass
    static inline auto& AllGet = PlayerState<bool>();
    /// Lowest id of a sealed area among the island's cells that the server has not sent, which come from the map file;
    /// 0 if there is none.
    static constinit int SeallockId;
    static constinit inline std::vector<RowPtr<RenownData>> currentMonthPassportDataList;
    /// The rewards of the glory levels from the fifth on, because lower levels have none.
    static inline auto& refreshList = PlayerState<std::vector<Reward>>();

    static constinit inline Event<void(int from, int to)> Event_LevelChange;
    static constinit inline Event<void()> Event_ExpChange, Event_DataChange, Event_ActivateGlorySucceed;

private:
    static inline auto& gloryLevel = PlayerState<int, 1>();
    static inline auto& exp = PlayerState<int>();
};
