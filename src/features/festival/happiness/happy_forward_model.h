#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "config/row.h"
#include "engine/base/event.h"
#include "features/festival/happiness/lottery_index_data.h"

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

/// What earns happiness; the values are those of the server's `Happiness_Behavior_Type`.
enum class HappyForwardActionEnum : int {
    FiveMerge = 1,
    Collect = 2,
    SpecifiedFiveMerge = 3,
    SpecifiedCollect = 4,
    SpecifiedMerge = 5,
    SingleLottery = 100,
    TenLottery = 101
};

/// The points for one kind of action. They depend on the target's type or on its id, or are the same for all targets.
struct HFBehaviorData {
    int CheckType(int type) const;
    int CheckId(int id) const;

    int score = 0;
    std::map<int, int> typeDic, idList;
};

/// The happiness festival. One kind of action on the home map earns points, which the player spends on a chain of
/// rewards and in a shop. There is also a prize draw. The client subtracts points and coins before the server answers.
/// If the server refuses, the next load of the festival restores them.
class HappyForwardModel {
public:
    using Record = std::shared_ptr<MonthlyActivityBaseData>;
    using Node = std::shared_ptr<HappyForwardData>;
    static constexpr int kCoinsForTen = 9;

    static bool IsOpen();
    static void LoadDataFromServer(const Record& record);
    static void Forget();
    static void RefreshRedDot();
    /// Returns the start of the festival as text, for analytics.
    static std::string ActivityTime();
    /// Reports an event to analytics. {0} in `key` is replaced by `ActivityTime`.
    static void Track(SelfEvent event, std::string_view key, std::string_view value = "");

    static constinit inline Record happyData;
    static constinit int totalScore;
    static constinit int lotteryCoin;

    // --- the chain of rewards, and the shop
    static const std::vector<Node>& scoreRewardDic();  ///< all rewards, in table order
    static Node FindReward(int id);
    static const Node& fastRewardData();  ///< root of the chain; a different object after the chain was built again
    static void ReceiveActivityReward(int receiveId);
    static bool CanLockActivityReward(int receiveId);  ///< true if the reward has been taken
    static bool CheckOneLineOver();
    static std::vector<RowPtr<HappinessShop>> ShopOffers();
    static void BuyShop(const HappinessShop& goods);  ///< pays with gems and points

    // --- the draw
    static RowPtr<HappinessLottery> CurrentLotteryData();
    static const std::vector<LotteryIndexData>& lotteryIndexDataList();  ///< in the order of the ring
    static const TimeFormData& lotteryTimeForm();  ///< runs until the next free refresh of the prizes
    /// True while a draw or a refresh waits for its answer. Neither can be requested until then.
    static bool IsPoolBusy();
    static int RefreshPrice();
    static void RefreshReward(bool free);
    static void SingleLottery();
    static void TenLottery();
    /// Returns the points for a draw with this number of prizes.
    static int ScoreOfDraw(std::size_t prizes);
    static int LoadRandomSeed();
    static void SaveRandomSeed(int seed);

    // --- scoring (happy_forward_scoring.cpp). Functions that return an `int` return the points to show, or 0 if the
    // festival is not running.
    static void Initialize();  ///< call this once, when the application starts
    static void LoadActionType(const GameProto::Festival_happiness_config& config);
    /// Returns the kinds of action that earn points.
    static std::vector<HappyForwardActionEnum> ActionTypes();
    /// Adds and reports the points for an action. `rate` is 5 if the action counts once, 10 if it counts twice, and so
    /// on. Returns the points for counting it once.
    static int AdjustTask(HappyForwardActionEnum action, int tagertId, int rate);
    static int MergeObjectAdjust(const GameProto::Update_object_event& merge);
    static int MergeMonsterAdjust(const GameProto::Update_monster_event& merge);
    /// Reports points again if the server has not counted them. Call this when the server's `totalScore` has arrived.
    static void SettleScores();
    /// Forgets points whose reports are unanswered. Call this when the merges that earned them were dropped.
    static void DropUnheardScores();

    /// Raised when the server's numbers have replaced those of the client, for example after a reconnect.
    static constinit inline Event<void()> Event_Loaded;
    static constinit inline Event<void()> Event_RefreshRewardOver, Event_LotteryTimeOver, Event_ShopBuyOver;
    /// Raised with the `index` of each prize that the player has won.
    static constinit inline Event<void(const std::vector<unsigned>&)> Event_LotteryOver;
    static constinit inline Event<void(const Node&)> Event_ReceiveActivityRewardOver;
    static constinit inline Event<void(HappyForwardActionEnum)> Event_ScoreCountChange;
};
