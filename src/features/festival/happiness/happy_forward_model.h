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

/// The points of one behaviour: by the target's type, else by its id, else the same for all.
struct HFBehaviorData {
    int CheckType(int type) const;
    int CheckId(int id) const;

    int score = 0;
    std::map<int, int> typeDic, idList;
};

/// The happiness festival: points for one behaviour on the home map, a chain of rewards and a shop to spend them on,
/// and a prize draw. Prices are taken first and reported afterwards; the next load of the festival puts a refusal
/// right.
class HappyForwardModel {
public:
    using Record = std::shared_ptr<MonthlyActivityBaseData>;
    using Node = std::shared_ptr<HappyForwardData>;
    static constexpr int kCoinsForTen = 9;

    static bool IsOpen();
    static void LoadDataFromServer(const Record& record);
    static void Forget();
    static void RefreshRedDot();
    /// When the festival began, for analytics.
    static std::string ActivityTime();
    /// Records an event under a key whose {0} is `ActivityTime`.
    static void Track(SelfEvent event, std::string_view key, std::string_view value = "");

    static constinit inline Record happyData;
    static constinit int totalScore;
    static constinit int lotteryCoin;

    // --- the chain of rewards, and the shop
    static const std::vector<Node>& scoreRewardDic();  ///< in table order
    static Node FindReward(int id);
    static const Node& fastRewardData();  ///< the root; another one when the chain was built anew
    static void ReceiveActivityReward(int receiveId);
    static bool CanLockActivityReward(int receiveId);  ///< it has been taken
    static bool CheckOneLineOver();
    static std::vector<RowPtr<HappinessShop>> ShopOffers();
    static void BuyShop(const HappinessShop& goods);  ///< takes both prices

    // --- the draw
    static RowPtr<HappinessLottery> CurrentLotteryData();
    static const std::vector<LotteryIndexData>& lotteryIndexDataList();  ///< in the order of the ring
    static const TimeFormData& lotteryTimeForm();                        ///< runs until a refresh is free again
    /// A draw or a refresh waits for its answer; neither can be asked for until then.
    static bool IsPoolBusy();
    static int RefreshPrice();
    static void RefreshReward(bool free);
    static void SingleLottery();
    static void TenLottery();
    /// The points for a draw of so many prizes.
    static int ScoreOfDraw(std::size_t prizes);
    static int LoadRandomSeed();
    static void SaveRandomSeed(int seed);

    // --- scoring (happy_forward_scoring.cpp); each returns the points to show, 0 while the festival does not run
    static void Initialize();  ///< once, when the application starts
    static void LoadActionType(const GameProto::Festival_happiness_config& config);
    /// The keys of `actionScoreDic`.
    static std::vector<HappyForwardActionEnum> ActionTypes();
    /// Returns the points of one unit; `rate` is five for each unit.
    static int AdjustTask(HappyForwardActionEnum action, int tagertId, int rate);
    static int MergeObjectAdjust(const GameProto::Update_object_event& merge);
    static int MergeMonsterAdjust(const GameProto::Update_monster_event& merge);
    /// Once the server has told `totalScore`: what it has not heard of is sent again.
    static void SettleScores();
    static void DropUnheardScores();  ///< their merges have been dropped

    /// The server's numbers have replaced ours, as after a reconnect.
    static constinit inline Event<void()> Event_Loaded;
    static constinit inline Event<void()> Event_RefreshRewardOver, Event_LotteryTimeOver, Event_ShopBuyOver;
    static constinit inline Event<void(const std::vector<unsigned>&)> Event_LotteryOver;  ///< the `index` of each prize
    static constinit inline Event<void(const Node&)> Event_ReceiveActivityRewardOver;
    static constinit inline Event<void(HappyForwardActionEnum)> Event_ScoreCountChange;
};
