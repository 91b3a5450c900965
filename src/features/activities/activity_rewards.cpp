/*
 * Counts the player's deeds for the prize pools, and delivers rewards that were claimed or bought.
 * A deed goes through `CountInPools` to `kPools`, which finds the matching pools with `FindPools`
 * and reports progress through `MissionAccomplished`. A free claim is granted in the server's
 * reply, but a purchase is granted at once, and its record is then updated locally. Granted
 * rewards wait in `rewardList` until `GetRewardAnimation` takes them out, so the grant has to come
 * before the animation.
 */
#include "features/activities/activity_rewards.h"

#include "account/analytics/adjust_model.h"
#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "config/rows/map_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/scene/show_object_data.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "features/activities/activity_goods.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/island_offers.h"
#include "features/player/payment/purchase_mgr.h"
#include "features/player/vip_celebration.h"
#include "map/board/board_events.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/bookings/booking_order.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"
#include "ui/notices/toast.h"

using namespace GameProto;
using Model = ActivityTaskUIModel;

namespace {

constexpr int kGoldPile = 70024, kStonePile = 70017;
constexpr int kBought = 24300002, kBoughtByMail = 23800026;

/// Granted rewards that `GetRewardAnimation` has not shown yet, by activity id.
std::map<int, ActivityGoods::Rewards> rewardList;

// Applies the activity data in the reply. A failed answer leaves the local data as it is.
void RequestMissionAccomplishCallBack(const Answer<Act_activity_data_response>& answer) {
    if (answer) ActivityTaskUIModel::CheckActivityReplyData(answer->data(), true);
}

/// True if the deed counts for this prize pool. A merge has the id of what it made; the kind of any other deed is the
/// type of its pools.
bool CountsFor(const Activity_prize_pool_data& pool, const CountedProgress::Deed& deed) {
    // earlier versions saved won raids with the kind 0
    if (deed.id == 0) return pool.type() == std::max<int>(deed.kind, ACTIVITY_PRIZE_POOL_PLUNDER_WIN);
    // From here on the deed is a merge. A pool asks either for one exact object or for any object
    // of a certain level, which comes from the object's table row. An id without a row counts for
    // no level pool.
    if (pool.type() == ACTIVITY_PRIZE_POOL_MERGE_ID) return static_cast<int>(pool.merge_article_id()) == deed.id;
    if (pool.type() != ACTIVITY_PRIZE_POOL_MERGE_LEVEL) return false;
    const auto row = TableDataMgr::GetSingleMapObjectData(deed.id);
    return row && row->level == static_cast<int>(pool.merge_article_level());
}

// Without a deed, returns all prize pools; with one, only those it counts for. Each goal has the
// pool's key, its present count and the function that reports an amount.
std::vector<CountedProgress::Goal> FindPools(const CountedProgress::Deed* deed) {
    std::vector<CountedProgress::Goal> found;
    for (const auto& pool : Model::allActivityData) {
        const Activity_base_data& record = pool->Data();
        if (record.activity_type() != ACTIVITY_PRIZE_POOL) continue;
        if (deed && !CountsFor(record.prize_pool_data(), *deed)) continue;
        // Captures a copy of the pointer, not the loop's reference, so a later change to the list
        // does not leave the lambda with a dangling reference.
        const auto report = [pool](int amount) { Model::MissionAccomplished(*pool, amount); };
        found.push_back({{pool->OnlyId(), 0}, static_cast<int>(record.count()), report});
    }
    return found;
}

// No `askServer` function is passed, because the game requests all activities after each reconnect anyway.
const CountedProgress kPools("PrizePoolRaids", "PrizePools", &FindPools);

/// Fills the piles of coins and stone in the trophy ball with the amounts from the rewards.
void FillPiles(MapObjectGameData& ball, const ActivityGoods::Rewards& lines) {
    // Each matching pile gets the whole amount of its line and a single tap: the line {70024, 500}
    // leaves 500 in the pile, with 1 of 1 taps left. All other rewards are skipped.
    for (const auto& [id, amount] : lines) {
        if (id != kGoldPile && id != kStonePile) continue;
        for (const auto& content : ball.object_list) {
            if (content->id != id) continue;
            content->remain_amount = amount;
            content->tap_max_mount = content->left_tap_count = 1;
        }
    }
}

// Returns null if the filter rejects the ids. The piles are filled right after creation, so that
// the ball reported to the server and the ball sent home have the same amounts.
TrophyBallMgr::Record BallOf(std::vector<int> ids, const ActivityGoods::Rewards& lines) {
    if (!TrophyBallMgr::FilterMapObject(ids)) return nullptr;
    const auto ball = TrophyBallMgr::GetNewTrophyBallData(ids);
    FillPiles(*ball, lines);
    return ball;
}

void GrantIslandSupplies(const Activity_base_data& record) {
    // Replaces whatever an earlier grant of this activity left to show. `lines` then refers to the
    // stored list, from which only the two currencies below are credited.
    const auto& lines = rewardList[static_cast<int>(record.only_id())] = ActivityGoods::From(record.reward_data_list());
    for (const auto& [id, count] : lines) {
        const DMDataID currency{id};
        if (currency == DMDataID::Lingshi || currency == DMDataID::MSStrenght) {
            ComUtil::ChangeDirectModificationData(currency, count);
        }
    }
}

// Rewards worked out in advance, so that a claim can tell the server about the same ball that it
// grants after the reply.
struct Goods {
    ActivityGoods::Rewards lines;
    TrophyBallMgr::Record ball;  ///< null if none of the rewards goes into a ball
};

Goods GoodsOf(const Activity_base_data& record) {
    const Activity_prize_pool_data& pool = record.prize_pool_data();
    const bool isPool = record.activity_type() == ACTIVITY_PRIZE_POOL;
    // A prize pool pays once per finished round, up to its limit: with `finish_count` 5 and
    // `save_times` 3, a reward of 10 becomes 30. An unfinished pool gives counts of 0. Any other
    // activity pays once.
    const int times = isPool ? static_cast<int>(std::min(pool.finish_count(), pool.save_times())) : 1;
    const ActivityGoods::Rewards once = ActivityGoods::From(record.reward_data_list());
    ActivityGoods::Rewards lines = once;
    for (CommonRewardData& line : lines) line.rewardCount *= times;
    // The ball's objects come from the multiplied lines, but each pile is filled with the amount
    // of a single round.
    return {lines, BallOf(ComUtil::ObjectsOf(lines), once)};
}

// Overwrites an entry that still waits under this id, so only the latest grant is shown.
void Grant(int onlyId, const Goods& goods) {
    rewardList[onlyId] = goods.lines;
    ComUtil::GrantAmounts(goods.lines);
    TrophyBallMgr::SendHome(goods.ball);
}

/// Claims a free reward. Grants it only after the reply, because the server must first know the trophy ball that
/// contains the reward.
void Claim(const Activity_base_data& record) {
    // The goods are fixed before the request is sent. The callback gets copies of them, of the id
    // and of the VIP points, because `record` may have changed or gone when the reply arrives.
    const Goods goods = GoodsOf(record);
    Receive_activity_reward_event event;
    event.set_only_id(record.only_id());
    if (goods.ball) *event.mutable_add_floating() = DataConvert::GetMapObjectData(*goods.ball);
    const auto answered = [goods, onlyId = static_cast<int>(record.only_id()),
                           vipExp = static_cast<int>(record.vip_exp())](const auto& answer) {
        if (!answer) return;
        Grant(onlyId, goods);
        if (vipExp != 0) ComUtil::ChangeDirectModificationData(DMDataID::VIPExp, vipExp);
        // Shows the entry that `Grant` has just stored. The reply's data is applied afterwards.
        Model::GetRewardAnimation(onlyId);
        RequestMissionAccomplishCallBack(answer);
    };
    Ask<Act_activity_data_response>(CmdProto::ActivityCmdGetActivityReward, event, answered);
}

/// Returns the record as it is after this purchase: a prize pool is empty, and the number of purchases has grown.
Activity_base_data AfterPurchase(const Activity_base_data& record) {
    // Changes a copy and leaves the caller's record alone. A package bought 2 times comes back
    // with 3.
    Activity_base_data bought = record;
    if (record.activity_type() == ACTIVITY_PRIZE_POOL) {
        bought.set_count(0);
        bought.mutable_prize_pool_data()->set_finish_count(0);
    } else {
        bought.set_count(record.count() + 1);
    }
    return bought;
}

void ReportPurchase(const Activity_base_data& record, const Server_send_purchase_reward& purchase) {
    AdjustModel::SendPurchaseEvent(record.price_cn(), TextOf(purchase.ticket_id()),
                                   TextOf(PlayerModel::Data().UserID()), TextOf(purchase.product_id()));
    // The purchase event above needs no product row. The reports below use the row's id and price,
    // so without a row they are skipped and the problem is logged.
    const auto product = TableDataMgr::GetSingleProductIdData(ActivityGoods::ProductOf(record.recharge_code()));
    if (!product) return Debug::LogErrorFormat("activity {0} names no product", record.only_id());
    ZorvGameCallNative::EventPurchase(TextOf(product->id), "Activity", product->productId, product->priceCN, true);
    // The cast drops any fraction, so only the whole part of the price is compared.
    const auto yuan = static_cast<int>(product->priceCN);
    if (yuan == 68) AdjustModel::SendAdjustEventRepeat(AdjustModel::Adjust_Event_Pay_68);
    if (yuan == 648) AdjustModel::SendAdjustEventRepeat(AdjustModel::Adjust_Event_Pay_648);
    if (IsIn(GameState::AnniversaryScene)) {
        TDGAModel::UserRightEvent(SelfEvent::Anniversary_Purchase, "activity", product->id);
    }
}

void HandOver(const Activity_base_data& record) {
    PurchaseMgr::CountSpendingOn(ActivityGoods::ProductOf(record.recharge_code()));
    // The id is read before the delivery, which can replace the data behind `record`. The
    // animation comes last, because it shows what the delivery has stored.
    const auto onlyId = static_cast<int>(record.only_id());
    Model::ReceiveEventReward(record, false);
    Model::GetRewardAnimation(onlyId);
}

/// Delivers a paid package that is in none of the activity lists, after asking the server what it contains.
void HandOverUnlisted(unsigned onlyId) {
    Get_single_activity_data_event event;
    event.set_only_id(onlyId);
    const auto handOver = [onlyId](const Answer<Get_single_activity_data_response>& answer) {
        // Without the answer, the contents are unknown here. Load the game again after reconnecting: its data already
        // contains the bought goods.
        if (answer.IsLost()) return ReloadAfterReconnect();
        const auto* reply = answer.Message();
        // A reply without data does not say what was bought, so nothing can be handed over.
        if (!reply || !reply->has_data()) return Debug::LogErrorFormat("the paid activity {0} is unknown", onlyId);
        // The purchase has emptied the prize pool, so the reply no longer says what was in it. Load the game again: its
        // data already contains the bought goods.
        if (reply->data().activity_type() == ACTIVITY_PRIZE_POOL) return ReloadNow("奖池购买后才有数据");
        HandOver(reply->data());
    };
    Ask<Get_single_activity_data_response>(CmdProto::ActivityCmdGetSingleActivity, event,
                                           BookingOrder::AsOfNow(handOver));
}

Model::Activities RunningShares() {
    Model::Activities shares = Model::allActivityData;
    // Filters a copy of the list, so `ShareSuccess` can loop over it while its calls change the
    // model's own lists.
    std::erase_if(shares, [](const auto& each) {
        return each->Data().activity_type() != ACTIVITY_SHARE || !each->shareActivitying;
    });
    return shares;
}

}  // namespace

// --- prize pools

void ActivityRewards::CountInPools(const CountedProgress::Deed& deed) {
    // Before the activity data arrives, `FindPools` may find nothing, so `kPools` is told to wait
    // for the pools before it counts the deed.
    if (!Model::HasActivityData()) kPools.Await();
    kPools.Count(deed);
}

// Sets no kind: a nonzero id is what makes `CountsFor` use its rules for merges.
void ActivityRewards::CheckMergeOutput(int id, int count) {
    CountInPools({.id = id, .count = count});
}

void ActivityRewards::HearOfMerge(const Merged& merge) {
    CheckMergeOutput(merge.resultId, merge.results);
}

void ActivityRewards::Event_DiamondChange(int change) {
    // Spent gems have a negative change and do not count. A gain of 30 counts as 30, not as one
    // deed.
    if (change >= 1) CountInPools({.kind = ACTIVITY_PRIZE_POOL_GET_GEM, .count = change});
}

void ActivityRewards::Event_PlunderResult(int result) {
    // Any result except 0 counts as one won raid.
    if (result != 0) CountInPools({.kind = ACTIVITY_PRIZE_POOL_PLUNDER_WIN, .count = 1});
}

void ActivityRewards::MissionAccomplished(ActivityTaskData& pool, int amount) {
    if (pool.StopRewardRecord()) return;
    // Read before the local increase, because `Until` gets the old count and the amount
    // separately. With a count of 7 and an amount of 2, the record shows 9 at once, while `Until`
    // gets 7 and 2.
    const int before = static_cast<int>(pool.Data().count());
    pool.Data().set_count(pool.Data().count() + amount);
    Activity_data_update_event event;
    event.set_only_id(pool.OnlyId());
    // The server gets the increase, not the new total.
    event.set_count(amount);
    Ask<Act_activity_data_response>(CmdProto::ActivityCmdUpdateActivityInfo, event,
                                    kPools.Until({pool.OnlyId(), 0}, before, amount, RequestMissionAccomplishCallBack));
}

void ActivityRewards::SettlePools() {
    kPools.Settle();
}

// --- packages

void ActivityRewards::Event_RechargeOneActivity(const Activity_base_data& record) {
    PurchaseMgr::currentItem().prcie = TextOf(record.price_cn());
    PurchaseMgr::currentItem().describe =
        L10NMgr::GetGameLanguageType() == LanguageTypeEnum::Chinese ? record.name_cn() : record.name_en();
    // Two kinds of activity have their own recharge type. All others use the general one.
    auto type = RechargeProto::RECHARGE_TYPE_ACTIVITY;
    if (record.activity_type() == ACTIVITY_DAVIDIV) type = RechargeProto::RECHARGE_TYPE_DAVIDIV_AP_STONE;
    if (record.activity_type() == ACTIVITY_HAPPINESS) type = RechargeProto::RECHARGE_TYPE_HAPPINESS;
    // The activity's id goes along with the purchase, and `ActivityRechargeSuccess` uses the
    // purchase's `product_id` as such an id to find the activity again.
    PurchaseMgr::StartPurchase(type, static_cast<int>(record.only_id()),
                               ActivityGoods::ProductOf(record.recharge_code()), "活动付费");
}

void ActivityRewards::ActivityRechargeSuccess(const Server_send_purchase_reward& purchase) {
    const auto onlyId = static_cast<int>(purchase.product_id());
    if (const auto listed = Model::GetOneActivity(onlyId)) {
        ReportPurchase(listed->Data(), purchase);
        return HandOver(listed->Data());
    }
    // A payment can complete after its activity has left the lists, so the removed activities are
    // searched before the server is asked.
    const auto ended = std::ranges::find(Model::removeActivityData, onlyId, &ActivityTaskData::OnlyId);
    if (ended == Model::removeActivityData.end()) return HandOverUnlisted(purchase.product_id());
    HandOver((*ended)->Data());
}

void ActivityRewards::ReceiveEventReward(const Activity_base_data& record, bool sendToServer) {
    // `Claim` does everything for a free reward, including the server's reply. The rest of this
    // method handles purchases only.
    if (sendToServer) return Claim(record);
    const auto onlyId = static_cast<int>(record.only_id());
    const auto vipExp = static_cast<int>(record.vip_exp());
    // The level must be read before any VIP points are added, or the celebration below could not
    // see the rise. The other values are copied because `record` is replaced before their last
    // use.
    const int vipLevel = PlayerModel::Data().VipLevel();
    const ACTIVITY_TYPE type = record.activity_type();
    if (type == ACTIVITY_DAVIDIV && IslandOffers::CheckIsMsStrenghtAndLingShiActivity(record)) {
        GrantIslandSupplies(record);
    } else if (type == ACTIVITY_BUY_RECHARGE_AREA) {
        // This branch and the next store nothing in `rewardList`, so `GetRewardAnimation` has
        // nothing to show for them and a toast informs the player instead.
        MapMgr::UnlockHighEndArea(static_cast<int>(record.step_id()));
        ShowToast(kBought);
    } else if (type == ACTIVITY_BUY_MONTHLY_CARD) {
        Event_GoodsMailed();
        ShowToast(kBoughtByMail);
    } else {
        Grant(onlyId, GoodsOf(record));
    }
    // Update the offer at once, so that the player cannot buy it again before the server's new data arrives. This
    // replaces `record`, so don't use it afterwards.
    Model::CheckActivityReplyData(AfterPurchase(record), true);
    if (vipExp != 0) PlayerModel::ChangePlayerData(PlayerDataType::VIPScore, vipExp);
    // All other offers show a reward popup, and the celebration after it.
    if (type == ACTIVITY_BUY_RECHARGE_AREA || type == ACTIVITY_BUY_MONTHLY_CARD) CelebrateVipLevelSince(vipLevel);
    // Asks for the server's own record, which then takes the place of the one predicted by
    // `AfterPurchase`.
    Model::RequestOneActivityData(onlyId);
}

void ActivityRewards::GetRewardAnimation(int onlyId) {
    // Taking the entry out of the map means that a second call finds nothing to show.
    auto entry = rewardList.extract(onlyId);
    // The entry is already out of the map here, so rewards skipped during a raid are not shown
    // later either. This affects only the popup, not what was granted.
    if (!entry || entry.mapped().empty() || IsIn(GameState::PlunderMode)) return;
    // Puts equal ids next to each other and keeps the order in which they were granted.
    std::ranges::stable_sort(entry.mapped(), {}, &CommonRewardData::rewardID);
    ComUtil::ShowObtained(ShowObjectData::ConverFromCommonRewardData(entry.mapped()));
}

// --- shares

void ActivityRewards::ShareSuccess() {
    for (const auto& share : RunningShares()) {
        ReceiveEventReward(share->Data(), true);
        // The dot goes away as soon as the claim is sent, without waiting for the reply.
        Model::RemoveResidentActivityDot(share->OnlyId());
    }
}

void ActivityRewards::ShareFail() {
    // With the flag cleared, `RunningShares` no longer returns these activities, so a later
    // success does not claim their rewards.
    for (const auto& share : RunningShares()) share->shareActivitying = false;
}
