/*
 * Runs the festival's reward chain, shop and prize draw on top of the record that
 * `LoadDataFromServer` installs. That call builds the chain, orders the prize ring and starts the
 * countdown, and the other methods work on this shared `BoardState`. Purchases and draws send a
 * request and hand out the goods in the answer handler, and the `Event_` members tell listeners
 * about the outcome. Draws and refreshes exclude each other through `IsPoolBusy`, because a draw's
 * answer refers to prizes by their place in the current pool.
 */
#include "features/festival/happiness/happy_forward_model.h"

#include <random>

#include "account/analytics/tdga_model.h"
#include "config/rows/activity_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/app/player_wait.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "core/player/currency.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/reserved.h"
#include "core/time/time_form_data.h"
#include "core/time/time_util.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/device/preferences.h"
#include "features/festival/happiness/happy_forward_data.h"
#include "features/festival/month_main_contrl.h"
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/dialogs/enough_gems.h"

using Model = HappyForwardModel;

namespace {

// Makes both balances reachable by `DMDataID`, which is how `Paying` names them. `change` takes a
// signed difference, and it refreshes the red dot because coins and claimable rewards both count
// there.
const RegisterCurrency currencies[] = {
    {DMDataID::HappyLottery,
     {.icon = "score_icon",
      .count = [] { return Model::totalScore; },
      .change =
          [](int n) {
              Model::totalScore += n;
              Model::RefreshRedDot();
          }}},
    {DMDataID::HappyLotteryCoin,
     {.icon = "lottery_coin",
      .count = [] { return Model::lotteryCoin; },
      .change =
          [](int n) {
              Model::lotteryCoin += n;
              Model::RefreshRedDot();
          }}},
};

constexpr int kSeeds = 10000;
constexpr const char* kSeedKey = "PrizeRandomPos";

struct BoardState {
    int group = 0;
    std::vector<Model::Node> chain;
    Model::Node root;
    std::vector<LotteryIndexData> ring;
    int randomSeed = 0;
    TimeFormData freeRefresh;
    RowPtr<HappinessLottery> currentLotteryData;
    Request<GameProto::Happiness_refresh_prize_pool_response> refresh;
    Request<GameProto::Happiness_lottery_response> draw;
};

BoardState& State() {
    static auto& board = *new BoardState;
    return board;
}

const GameProto::Festival_happiness_prize_pool_data& Pool() {
    return Model::happyData->happiness.prize_pool();
}

// --- the chain

void DropChain() {
    // The nodes point at each other with raw pointers, so each link is cleared before the first
    // node can be freed. A node that someone still holds, such as the handler in
    // `ReceiveActivityReward`, then has empty lists instead of dangling pointers.
    for (const Model::Node& node : std::exchange(State().chain, {})) {
        node->lastList.clear();
        node->nextList.clear();
    }
    State().root = nullptr;
}

void Link(HappyForwardData& node, const RowList<int>& ids, void (HappyForwardData::*link)(HappyForwardData&)) {
    for (const int id : ids) {
        if (const Model::Node other = Model::FindReward(id)) {
            (node.*link)(*other);
        } else {
            Debug::LogError(Format("HappinessReward {0} names {1}, which is not on its board", node.data->id, id));
        }
    }
}

// Builds the chain in two passes, because `Link` looks up its targets with `FindReward` and so
// needs every node to be in place first. If no reward has the shape 0 before and 3 after, `root`
// stays null and the next load builds the chain again.
void BuildChain(int group) {
    DropChain();
    BoardState& board = State();
    board.group = group;
    for (const auto& row : TableDataMgr::GetAllHappinessRewards()) {
        if (row->group != group || row->reward.size() < 2) continue;
        board.chain.emplace_back(std::make_shared<HappyForwardData>())->data = row;
    }
    for (const Model::Node& node : board.chain) {
        Link(*node, node->data->unlockIds, &HappyForwardData::SetNextLink);
        Link(*node, node->data->previousIds, &HappyForwardData::SetLastLink);
        if (node->Type() == HFUIType::Left_0_right_3) board.root = node;
    }
}

// --- the pool

/// Arranges the prizes in the ring. The same seed always gives the same order.
void ShufflePool(int seed) {
    BoardState& board = State();
    board.randomSeed = seed;
    Model::SaveRandomSeed(seed);
    board.ring.clear();
    // The engine's sequence is fixed by the C++ standard and the remainder is taken by hand, so a
    // stored seed gives the same ring on each platform.
    std::mt19937 random(static_cast<unsigned>(seed));
    for (int index = 0; const auto& prize : Pool().list()) {
        const std::size_t place = board.ring.empty() ? 0 : random() % board.ring.size();
        // `index` keeps the prize's place in the server's list, which is what a draw's answer
        // names; the place in `ring` differs from it. With 3 prizes in the ring, a random 7 gives
        // place 7 % 3 = 1.
        board.ring.insert(board.ring.begin() + static_cast<std::ptrdiff_t>(place),
                          {index++, static_cast<int>(prize.id()), static_cast<int>(prize.count()),
                           static_cast<int>(prize.quality())});
    }
}

void FreeRefreshTimeOver() {
    Model::Event_LotteryTimeOver();
}

void WaitForFreeRefresh() {
    constexpr std::int64_t kLatest = std::numeric_limits<std::int64_t>::max() / 1000;
    // The clamp comes before the conversion to milliseconds, so the product cannot overflow; 5
    // seconds become 5000, and a negative time becomes 0.
    State().freeRefresh.overTimeStamp = std::clamp<std::int64_t>(Pool().free_refresh_time(), 0, kLatest) * 1000;
    State().freeRefresh.StartTiming(&FreeRefreshTimeOver);
}

void FestivalHappinessRefreshRewardPoolCallBack(const GameProto::Festival_happiness_prize_pool_data& pool, bool free) {
    *Model::happyData->happiness.mutable_prize_pool() = pool;
    ShufflePool(RandomInt(0, kSeeds));
    // A paid refresh leaves the running countdown alone.
    if (free) WaitForFreeRefresh();
    Model::Event_RefreshRewardOver();
}

HappyForwardActionEnum KindOfDraw(std::size_t prizes) {
    return prizes == 1 ? HappyForwardActionEnum::SingleLottery : HappyForwardActionEnum::TenLottery;
}

void FestivalHappinessLotteryCallBack(const Answer<GameProto::Happiness_lottery_response>& answer) {
    if (!answer || !Model::happyData) return;
    const std::vector<unsigned> won(answer->index().begin(), answer->index().end());
    Model::totalScore += Model::ScoreOfDraw(won.size());
    Model::Event_ScoreCountChange(KindOfDraw(won.size()));

    std::vector<CommonRewardData> prizes;
    for (const unsigned index : won) {
        if (std::cmp_greater_equal(index, Pool().list_size())) {
            Debug::LogError(Format("The draw names prize {0} of a pool of {1}", index, Pool().list_size()));
            continue;
        }
        const auto& prize = Pool().list(static_cast<int>(index));
        prizes.push_back({static_cast<int>(prize.id()), static_cast<int>(prize.count())});
    }
    ComUtil::AddPlayerData(prizes, false, false);
    Model::Event_LotteryOver(won);
    Model::RefreshRedDot();
    Model::Track(SelfEvent::HaveLottery, "参与抽奖-{0}");
}

void Server_FestivalHappinessLottery(bool isSingle, int costCoins, int costDiamond) {
    GameProto::Happiness_lottery_event event;
    event.set_type(isSingle ? GameProto::LOTTERY_NORMAL_TYPE : GameProto::LOTTERY_SENIOR_TYPE);
    event.set_diamond(static_cast<unsigned>(costDiamond));
    Debug::Log("请求抽奖");
    const auto drawn = Paying(DMDataID::Gem, costDiamond, &FestivalHappinessLotteryCallBack);
    State().draw.Send(CmdProto::FestivalHappinessLottery, event,
                      Awaited(Paying(DMDataID::HappyLotteryCoin, costCoins, drawn)));
    Model::Track(isSingle ? SelfEvent::SingleLotteryData : SelfEvent::TenLotteryData,
                 isSingle ? "单抽数据-{0}" : "十连数据-{0}", costDiamond > 0 ? "钻石次数" : "抽奖币次数");
}

/// Requests a draw that costs this many coins. Missing coins are paid with gems.
void Draw(int coins) {
    if (!Model::happyData || Model::IsPoolBusy()) return;
    // With 10 coins asked and 7 held, the player pays 7 coins plus gems for the other 3, so 60
    // gems at 20 per coin. A balance below 0 counts as 0, which keeps the gems from exceeding the
    // full price.
    const int held = std::clamp(Model::lotteryCoin, 0, coins);
    const int gems = (coins - held) * ConstValueMgr::ValueOf(ConstValues::HappinessCoinDiamond);
    if (PlayerModel::Data().CurrentGem() < gems) return;
    Server_FestivalHappinessLottery(coins == 1, held, gems);
}

}  // namespace

bool Model::IsOpen() {
    return MonthlyActivityModel::GetState(MonthlyActivityType::HappyForward);
}

void Model::LoadDataFromServer(const Record& record) {
    // The record must be in place first, since `Pool` reads it from `happyData` in the steps
    // below.
    happyData = record;
    const auto& festival = record->happiness;
    LoadActionType(festival.config());

    BoardState& board = State();
    const int group = static_cast<int>(festival.config().reward_group());
    // An unchanged group keeps its nodes, so pointers to them that others hold stay valid across a
    // reload.
    if (!board.root || board.group != group) BuildChain(group);
    // Each flag is written in both directions: a reward that was marked as taken locally becomes
    // free again if the server does not list it.
    for (const Node& node : board.chain)
        node->get = std::ranges::count(festival.received_reward_ids(), static_cast<unsigned>(node->data->id)) > 0;
    board.currentLotteryData = TableDataMgr::GetSingleHappinessLottery(group);

    ShufflePool(LoadRandomSeed());
    board.freeRefresh.StopTiming();
    if (Pool().free_refresh_time() > 0) WaitForFreeRefresh();
    SettleScores();
    if (auto* door = MonthMainContrl::Find(MonthlyActivityType::HappyForward)) door->RefreshIcon();
    Event_Loaded();
}

// Clears the links before the state is replaced, as nodes held elsewhere survive the reset.
// `happyData` and the balances are not touched here.
void Model::Forget() {
    DropChain();
    State() = {};
}

void Model::RefreshRedDot() {
    if (!happyData) return;
    const auto claimable = std::ranges::count_if(State().chain, &HappyForwardData::CanReceived);
    // Any number of coins adds 1, and each claimable reward adds 1 more: 12 coins and 2 rewards
    // give 3.
    happyData->RedMount = (lotteryCoin > 0 ? 1 : 0) + static_cast<int>(claimable);
}

std::string Model::ActivityTime() {
    if (!happyData) return {};
    const TimeZone here{.offset = WallClock::LocalOffset(WallClock::Utc())};
    return Format("{0}", TimeUtil::ConvertTimestampToDateTime(happyData->startTimeStamp, here));
}

void Model::Track(SelfEvent event, std::string_view key, std::string_view value) {
    TDGAModel::UserRightEvent(event, Format(key, ActivityTime()), value);
}

// --- the chain of rewards, and the shop

const std::vector<Model::Node>& Model::scoreRewardDic() {
    return State().chain;
}

Model::Node Model::FindReward(int id) {
    const auto found = std::ranges::find(State().chain, id, [](const Node& node) { return node->data->id; });
    return found == State().chain.end() ? nullptr : *found;
}

const Model::Node& Model::fastRewardData() {
    return State().root;
}

void Model::ReceiveActivityReward(int receiveId) {
    const Node node = FindReward(receiveId);
    if (!node || !node->CanReceived()) return;
    const HappinessReward& row = *node->data;
    // Points and flag change before the answer, so a second tap fails in `CanReceived` and cannot
    // pay twice.
    totalScore -= row.consumeScore;
    node->get = true;
    Track(SelfEvent::HaveExchangeReward, "兑换奖励-{0}");

    GameProto::Happiness_select_reward_event event;
    event.set_id(static_cast<unsigned>(row.id));
    event.set_consume_score(static_cast<unsigned>(row.consumeScore));
    Debug::Log("请求选择奖励");
    // Add the reward only after the answer: it comes in a trophy ball, whose index must be the same as on the server.
    Ask(CmdProto::FestivalHappinessSelectReward, event, [node](const Answer<>& answer) {
        // On failure nothing is rolled back here; the next load rewrites the flag. The captured
        // `node` lives on even if the chain is rebuilt in the meantime.
        if (!answer) return;
        ComUtil::AddPlayerData({{node->data->reward[0], node->data->reward[1]}}, true, false);
        RefreshRedDot();
        Event_ReceiveActivityRewardOver(node);
    });
    Track(SelfEvent::ExchangeRewardDetail, "奖励兑换详情-{0}", Format("{0}+{1}", row.id, row.reward[0]));
}

bool Model::CanLockActivityReward(int receiveId) {
    const Node node = FindReward(receiveId);
    return node && node->get;
}

bool Model::CheckOneLineOver() {
    // One taken reward whose row has `openShop` is enough; the rest of its line is not checked.
    return std::ranges::any_of(State().chain, [](const Node& node) { return node->get && node->data->openShop; });
}

std::vector<RowPtr<HappinessShop>> Model::ShopOffers() {
    std::vector<RowPtr<HappinessShop>> offers;
    for (const auto& row : TableDataMgr::GetAllHappinessShops()) {
        // Four numbers are two pairs of currency and amount, the least that the purchase window
        // needs to show both costs.
        if (row->group == State().group && row->price.size() >= 4) offers.push_back(row);
    }
    return offers;
}

void Model::BuyShop(const HappinessShop& goods) {
    GameProto::Happiness_buy_shop_item_event event;
    event.set_id(static_cast<unsigned>(goods.id));
    Request<>::Handler bought = [id = goods.index](const Answer<>& answer) {
        if (answer) ComUtil::AddPlayerData({{id, 1}}, true, false);
    };
    // Each pair adds a charge around the handler and an amount in the message, so {a, 20, b, 300}
    // charges twice. A currency named twice is summed in the message, and an odd last number is
    // ignored.
    for (std::size_t pair = 0; pair + 1 < goods.price.size(); pair += 2) {
        const int currency = goods.price[pair], amount = goods.price[pair + 1];
        bought = Paying(DMDataID{currency}, amount, std::move(bought));
        (*event.mutable_consume())[static_cast<unsigned>(currency)] += static_cast<unsigned>(amount);
    }
    Debug::Log("请求快乐向前冲商店购买物品");
    Ask(CmdProto::FestivalHappinessBuyShopItem, event, Awaited(std::move(bought)));
    // Raised without waiting for the answer, so listeners cannot take it as proof that the item
    // has arrived.
    Event_ShopBuyOver();
}

// --- the draw

RowPtr<HappinessLottery> Model::CurrentLotteryData() {
    return State().currentLotteryData;
}

int Model::CoinsForTen() {
    const auto row = CurrentLotteryData();
    return row ? row->lcLottery : 0;
}

const std::vector<LotteryIndexData>& Model::lotteryIndexDataList() {
    return State().ring;
}

const TimeFormData& Model::lotteryTimeForm() {
    return State().freeRefresh;
}

bool Model::IsPoolBusy() {
    return State().draw.IsWaiting() || State().refresh.IsWaiting();
}

int Model::RefreshPrice() {
    return ConstValueMgr::ValueOf(ConstValues::HappinessRefreshDiamond);
}

void Model::RefreshReward(bool free) {
    if (!happyData || IsPoolBusy()) return;
    GameProto::Happiness_refresh_prize_pool_event event;
    const int price = free ? 0 : RefreshPrice();
    if (free) {
        event.set_free(true);
    } else {
        event.set_diamond(static_cast<unsigned>(price));
    }
    if (!HasGemsOrSaysSo(price)) return;
    Debug::Log("快乐向前冲刷新奖池");
    const auto refreshed = [free](const auto& answer) {
        if (answer && happyData) FestivalHappinessRefreshRewardPoolCallBack(answer->prize_pool(), free);
    };
    State().refresh.Send(CmdProto::FestivalHappinessRefreshPrizePool, event, Paying(DMDataID::Gem, price, refreshed));
}

void Model::SingleLottery() {
    Draw(1);
}

void Model::TenLottery() {
    Draw(CoinsForTen());
}

int Model::ScoreOfDraw(std::size_t prizes) {
    // The enum value is the key of the table: 1 prize reads row 100, 10 prizes read row 101. Only
    // the first score counts, and a missing row gives 0.
    const auto row = TableDataMgr::GetSingleHappinessBehaviorScore(static_cast<int>(KindOfDraw(prizes)));
    return row && !row->scores.empty() ? row->scores[0] : 0;
}

int Model::LoadRandomSeed() {
    const int stored = Preferences::GetInt(kSeedKey, 0);
    // 0 stands for nothing stored. The user id then gives the player a stable first order, and
    // `ShufflePool` saves it as the seed.
    return stored != 0 ? stored : PlayerModel::Data().UserID();
}

void Model::SaveRandomSeed(int seed) {
    Preferences::SetInt(kSeedKey, seed);
    // Save at once, so that the prizes keep their order even if the game is killed.
    Preferences::SaveChanges();
}
