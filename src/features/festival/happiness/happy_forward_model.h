#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "config/row.h"
#include "core/player/player_state.h"
#include "engine/base/event.h"
#include "features/festival/happiness/lottery_index_data.h"

class MapObject;
class MonthlyActivityBaseData;
enum class SelfEvent : int;
struct HappinessLottery;
struct HappinessShop;
struct HappyForwardData;
struct TimeFormData;

namespace GameProto {
class Festival_happiness_config;
class Update_monster_event;
class Update_object_event;
}  // namespace GameProto

/// The kinds of action that earn happiness points. The values are those of the server's `Happiness_Behavior_Type`.
enum class HappyForwardActionEnum : int {
    FiveMerge = 1,
    Collect = 2,
    SpecifiedFiveMerge = 3,
    SpecifiedCollect = 4,
    SpecifiedMerge = 5,
    SingleLottery = 100,
    TenLottery = 101
};

/// The points for one kind of action, by object type or by object id. `score` applies if both maps are empty.
struct HFBehaviorData {
    int CheckType(int type) const;
    int CheckId(int id) const;

    int score = 0;
    std::map<int, int> typeDic, idList;
};

/// The happiness festival. Merges or harvests on the home map earn points, which the player spends on a chain of
/// rewards and in a shop. There is also a prize draw, which costs coins. Points and coins are subtracted before the
/// server answers. If the server refuses, the next load of the festival restores them.
class HappyForwardModel {
public:
    using Record = std::shared_ptr<MonthlyActivityBaseData>;
    using Node = std::shared_ptr<HappyForwardData>;

    static bool IsOpen();
    static void LoadDataFromServer(const Record& record);
    static void Forget();
    static void RefreshRedDot();
    /// Returns the start of the festival as text, for analytics.
    static std::string ActivityTime();
    /// Reports an event to analytics. {0} in `key` is replaced by `ActivityTime`.
    static void Track(SelfEvent event, std::string_view key, std::string_view value = "");

    static inline auto& happyData = PlayerState<Record>();
    static inline auto& totalScore = PlayerState<int>();
    static inline auto& lotteryCoin = PlayerState<int>();

    // --- the chain of rewards, and the shop
    static const std::vector<Node>& scoreRewardDic();  ///< all rewards, in table order
    static Node FindReward(int id);
    static const Node& fastRewardData();  ///< first reward of the chain; null if no chain is loaded
    static void ReceiveActivityReward(int receiveId);
    static bool CanLockActivityReward(int receiveId);  ///< despite the name, true if the reward has been taken
    static bool CheckOneLineOver();
    static std::vector<RowPtr<HappinessShop>> ShopOffers();
    static void BuyShop(const HappinessShop& goods);  ///< buys an offer for gems and happiness points

    // --- the draw
    static RowPtr<HappinessLottery> CurrentLotteryData();
    static int CoinsForTen();
    static const std::vector<LotteryIndexData>& lotteryIndexDataList();  ///< the prizes, in their order around the ring
    static const TimeFormData& lotteryTimeForm();  ///< countdown to the next free refresh of the prizes
    /// True while a draw or a refresh of the prizes waits for its answer. During this time, neither can be requested.
    static bool IsPoolBusy();
    static int RefreshPrice();
    static void RefreshReward(bool free);
    static void SingleLottery();
    static void TenLottery();
    /// Returns the points for a draw with this number of prizes.
    static int ScoreOfDraw(std::size_t prizes);
    static int LoadRandomSeed();
    static void SaveRandomSeed(int seed);

    // --- scoring (happy_forward_scoring.cpp)
    static void Initialize();  ///< call this once, when the application starts
    static void LoadActionType(const GameProto::Festival_happiness_config& config);
    /// Returns the kinds of action that earn points.
    static std::vector<HappyForwardActionEnum> ActionTypes();
    /// Adds the points for one or more equal actions, and reports them to the server. `rate` is five times the number
    /// of actions. Returns the points for a single action.
    static int AdjustTask(HappyForwardActionEnum action, int tagertId, int rate);
    /// Adds and reports the points for a merge. Returns them, or 0 if there are none.
    static int MergeObjectAdjust(const GameProto::Update_object_event& merge);
    static int MergeMonsterAdjust(const GameProto::Update_monster_event& merge);
    /// Adds, reports and shows the points for a harvest.
    static void HearOfHarvest(const MapObject& target);
    /// Call this after setting `totalScore` to the server's value. Adds the points that the server has not counted yet,
    /// and reports them again if their first report was lost.
    static void SettleScores();
    /// Forgets points that the server has not confirmed. Call this if the player has continued on another device.
    static void DropUnheardScores();

    /// Raised when the festival's score, or all of its data, has been loaded from the server.
    static constinit inline Event<void()> Event_Loaded;
    static constinit inline Event<void()> Event_RefreshRewardOver, Event_LotteryTimeOver, Event_ShopBuyOver;
    /// Raised after a draw, with the `LotteryIndexData::index` of each prize that the player has won.
    static constinit inline Event<void(const std::vector<unsigned>&)> Event_LotteryOver;
    static constinit inline Event<void(const Node&)> Event_ReceiveActivityRewardOver;
    static constinit inline Event<void(HappyForwardActionEnum)> Event_ScoreCountChange;
};
