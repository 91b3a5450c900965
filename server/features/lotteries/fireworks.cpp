/*
 * Trades tickets for weighted random prizes, sells the tickets for diamonds, and runs two side
 * tracks: sign-in days and tiers for tickets spent. The setup is read from a plan in the tables,
 * while the player's progress sits in one saved record that the handlers share. Claims check their
 * conditions first, then insert into a map of claimed entries, and grant only if the entry was
 * new. Mailing marks the same maps, so a reward that was claimed is not mailed again, and the
 * other way round.
 */
#include "config/agreed_values.h"
#include "config/rows/const_values.h"
#include "server/features/lotteries/lotteries.h"
#include "server/features/lotteries/lotteries.pb.h"
#include "server/frame/reward_reply.h"

// The firework lottery. Its prize pools have the ids 1, 2, 3 and so on. Free and paid draws have the same odds.

namespace Server::Lotteries {
namespace {

using namespace GameProto;

constexpr const char* kFireworks = "fireworks";
constexpr int kName = 93300104;  // text id
constexpr unsigned kTicket = 24;
// `kFullPool` has two roles in `Fire`: the largest batch in one request, and the number of draws
// in a pool that opens the next one.
constexpr unsigned kFreeDraws = AgreedValues::FreeFireworks, kFullPool = AgreedValues::FireworksInBox;

// Returns the player's saved record with pool 1 open. The keys of `process` are the open pools and
// the values are the draws made in them. `insert` leaves an existing count alone, so this can run
// on each request.
Fireworks_activity_user_data& FireworksOf(Call& call) {
    auto& record = *SavedForRound<ServerSave::Fireworks>(call, kFireworks).mutable_data();
    record.mutable_process()->insert({1, 0});
    return record;
}

Fireworks_activity_reward_config ConfigOf(Call& call) {
    Fireworks_activity_reward_config config;
    const Row plan = Plan(call, kFireworks);
    for (const Row row : plan.Children("pools")) {
        ConfProto::Fireworks_Reward_Item& pool = *config.add_lottery_reward();
        // The size already includes the pool just added, so the first one gets id 1. `Fire` relies
        // on this when it looks up a pool at `id - 1`.
        pool.set_id(config.lottery_reward_size());
        pool.set_cost(row.Number("cost"));
        // The second number of each pair is a weight here, not an amount; a draw gives one piece
        // of the item.
        for (const auto& [id, weight] : row.Goods("weights")) {
            ConfProto::LotteryOutputData& prize = *pool.add_output();
            prize.set_id(id);
            prize.set_count(1);
            prize.set_weight(static_cast<unsigned>(weight));
        }
    }
    for (const Row row : plan.Children("signIns")) {
        ConfProto::Fireworks_Sing_In_Item& day = *config.add_sign_in_reward();
        Write(row.Goods("free"), *day.mutable_reward());
        Write(row.Goods("paid"), *day.mutable_pay_reward());
    }
    for (const Row row : plan.Children("tiers")) {
        ConfProto::Fireworks_Consumption_Item& tier = *config.add_cumulate_reward();
        tier.set_cost(row.Number("spent"));
        Write(row.Goods("reward"), *tier.mutable_reward());
    }
    return config;
}

Get_fireworks_activity_data_response ListFireworks(Call& call) {
    Get_fireworks_activity_data_response reply;
    *reply.mutable_config() = ConfigOf(call);
    *reply.mutable_data() = FireworksOf(call);
    // The ticket balance is filled in only on the reply's copy; the saved record is not changed.
    reply.mutable_data()->set_ticket(static_cast<unsigned>(Amount(call, kTicket)));
    return reply;
}

// Draws with replacement, so a batch can contain the same prize several times. The weights are
// listed in the order of `pool.output()`, because the drawn index is used to look up the prize
// there.
Items DrawFrom(Call& call, const ConfProto::Fireworks_Reward_Item& pool, unsigned count) {
    std::vector<int> weights;
    for (const auto& prize : pool.output()) weights.push_back(static_cast<int>(prize.weight()));
    Items prizes;
    while (prizes.size() < count) {
        const auto& prize = pool.output(call.world.Draw(weights));
        prizes.push_back({prize.id(), prize.count()});
    }
    return prizes;
}

Game_common_reward_response Fire(Call& call, const Firing_fireworks_activity_event& event) {
    if (Today(call, kFireworks) < 0) return Refusal(GAME_COMMON_STATUS_ACTIVITY_NOT_OPEN);
    Fireworks_activity_user_data& record = FireworksOf(call);
    auto& process = *record.mutable_process();
    const Fireworks_activity_reward_config config = ConfigOf(call);
    const unsigned id = event.pool_id(), count = event.firing_count();
    // An id must be open for this player and also exist in the present plan, since the record and
    // the plan are stored separately. This also keeps the lookup below within range.
    if (!process.contains(id) || std::cmp_greater(id, config.lottery_reward_size()))
        return Refusal(GAME_COMMON_STATUS_ID_ERROR);
    if (count < 1 || count > kFullPool) return Refusal(GAME_COMMON_STATUS_COUNT_ERROR);

    const auto& pool = config.lottery_reward(static_cast<int>(id) - 1);
    // Free draws are counted over all pools together, not for each pool.
    unsigned made = 0;
    for (const auto& entry : process) made += entry.second;
    // A batch is free only if all of it fits into the free draws; otherwise all of it is paid.
    // With one free draw left, a batch of 2 in a pool that costs 3 takes 6 tickets, not 3.
    const unsigned cost = made + count <= kFreeDraws ? 0 : pool.cost() * count;
    // The client states the price it expects. If its count of draws is out of date, the request is
    // refused instead of charging another amount.
    if (event.cost_ticket() != cost) return Refusal(GAME_COMMON_STATUS_DATA_ERROR);
    if (!CanPay(call, {{kTicket, cost}})) return Refusal(GAME_COMMON_STATUS_LESS_MATERIAL);

    Server::Pay(call, kTicket, cost);
    // This total only grows, and the tiers are measured against it. Claiming a tier does not
    // reduce it.
    record.set_cost_ticket(record.cost_ticket() + cost);
    process[id] += count;
    // Free draws help to fill a pool too. A full pool can still be drawn from, so this may run
    // again, and `insert` then keeps the next pool's count. The last pool opens nothing.
    if (process[id] >= kFullPool && std::cmp_less(id, config.lottery_reward_size())) process.insert({id + 1, 0});
    return Granted(call, DrawFrom(call, pool, count));
}

void BuyTickets(Call& call, const Buy_ticket_fireworks_activity_event& event) {
    // Widened before the multiplication, so that a large count does not wrap around in 32 bits and
    // yield a small price.
    const std::int64_t cost =
        std::int64_t{event.buy_count()} * call.tables.Constant(ConstValues::FireworksActivityTicketPriceDiamond);
    if (Today(call, kFireworks) < 0) {
        call.refusal = GAME_COMMON_STATUS_ACTIVITY_NOT_OPEN;
    } else if (std::cmp_not_equal(event.cost_diamond(), cost)) {
        call.refusal = GAME_COMMON_STATUS_DEDUCT_DIAMOND_NOT_MATCH;
    } else if (!CanPay(call, {{kDiamond, cost}})) {
        call.refusal = GAME_COMMON_STATUS_LESS_DIAMOND;
    } else {
        Server::Pay(call, kDiamond, cost);
        Grant(call, kTicket, event.buy_count());
    }
}

/// Claims the free or the paid reward of a day; days count from 1. Only players who have bought the paid track can
/// claim past days. In the first seconds after midnight, yesterday is not past yet.
Game_common_reward_response SignDay(Call& call, Sign_in_fireworks_activity_type type, std::int64_t day) {
    const std::vector<Row> days = Plan(call, kFireworks).Children("signIns");
    // `current` changes to the next day later than the calendar does. Just after day 3 begins,
    // `current` is 2 and `today` is 3, so days 2 and 3 are both open to everyone and only day 1
    // needs the paid track. Just after the last day, `today` takes the value of `current`, so that
    // day can still be claimed.
    const int current = Today(call, kFireworks, kSlowLine) + 1, today = std::max(Today(call, kFireworks) + 1, current);
    if (today < 1) return Refusal(GAME_COMMON_STATUS_ACTIVITY_NOT_OPEN);
    if (day < 1 || day > today || day > std::ssize(days)) return Refusal(GAME_COMMON_STATUS_TIME_ERROR);
    Fireworks_activity_user_data& record = FireworksOf(call);
    const bool isPaid = type == GameProto::Pay;
    if ((isPaid || day < current) && !record.activate()) return Refusal(GAME_COMMON_STATUS_CANT_RECEIVED);
    auto& claimed = isPaid ? *record.mutable_sign_in()->mutable_pay() : *record.mutable_sign_in()->mutable_free();
    // Marks the day as the last check, so a refusal above leaves it claimable. The map keeps the
    // time of the claim.
    if (!claimed.insert({static_cast<unsigned>(day), call.Now()}).second)
        return Refusal(GAME_COMMON_STATUS_ALREADY_RECEIVED);
    return Granted(call, days[static_cast<std::size_t>(day - 1)].Goods(isPaid ? "paid" : "free"));
}

/// Claims the reward of the current day, which the request does not name. In the first seconds after midnight, claims
/// yesterday's reward if the player does not have it yet.
Game_common_reward_response SignIn(Call& call, const Sign_in_fireworks_activity_event& event) {
    const auto& signIns = FireworksOf(call).sign_in();
    const auto& claimed = event.type() == GameProto::Pay ? signIns.pay() : signIns.free();
    const int today = Today(call, kFireworks) + 1, current = Today(call, kFireworks, kSlowLine) + 1;
    const bool isClaimed = claimed.contains(static_cast<unsigned>(current));
    // Just after day 3 begins, this picks day 2, or day 3 if day 2 is already claimed. Later both
    // values are 3, and a second claim is refused in `SignDay`.
    return SignDay(call, event.type(), isClaimed ? std::max(today, current) : current);
}

Game_common_reward_response ClaimTier(Call& call, const Cumulate_const_reward_fireworks_activity_event& event) {
    const std::vector<Row> tiers = Plan(call, kFireworks).Children("tiers");
    Fireworks_activity_user_data& record = FireworksOf(call);
    // The index counts from 0 and comes from the request, so its range is tested before it is used
    // on `tiers`.
    if (event.index() >= tiers.size() || std::cmp_less(record.cost_ticket(), tiers[event.index()].Number("spent")))
        return Refusal(GAME_COMMON_STATUS_CANT_RECEIVED);
    if (!record.mutable_cumulate_reward()->insert({event.index(), 1}).second)
        return Refusal(GAME_COMMON_STATUS_ALREADY_RECEIVED);
    return Granted(call, tiers[event.index()].Goods("reward"));
}

/// Returns the unclaimed rewards of all days, and marks them as claimed. The paid track also gives the free rewards of
/// missed days.
Items TakeDays(Call& call, Fireworks_activity_user_data& record) {
    // Covers each day in the plan without looking at the date, so call this only when the activity
    // is over and the paid track is open. Days already claimed are skipped, separately for paid
    // and free.
    Items rewards;
    auto& signIns = *record.mutable_sign_in();
    for (unsigned day = 1; const Row row : Plan(call, kFireworks).Children("signIns")) {
        if (signIns.mutable_pay()->insert({day, call.Now()}).second)
            std::ranges::copy(row.Goods("paid"), std::back_inserter(rewards));
        if (signIns.mutable_free()->insert({day, call.Now()}).second)
            std::ranges::copy(row.Goods("free"), std::back_inserter(rewards));
        ++day;
    }
    return rewards;
}

/// Opens the paid track. If the activity has ended, sends the rewards by mail.
void DeliverPaidTrack(Call& call, Purchase&) {
    Fireworks_activity_user_data& record = FireworksOf(call);
    record.set_activate(true);
    // While the activity runs, nothing is sent and the player claims the days one by one. After
    // the end, `TakeDays` marks what is mailed, so `TakeUnclaimed` does not send it a second time.
    if (Today(call, kFireworks) < 0) SendLateRewards(call, TakeDays(call, record));
}

/// Returns the unclaimed rewards of the paid track and for spent tickets, and marks them as claimed.
Items TakeUnclaimed(Call& call, ServerSave::Fireworks& saved) {
    Fireworks_activity_user_data& record = *saved.mutable_data();
    Items rewards;
    // Without the paid track, unclaimed free days are lost. Tiers that were reached are still paid
    // below.
    if (record.activate()) rewards = TakeDays(call, record);
    // Must count from 0 as `ClaimTier` does, because both use the index as the key of a claimed
    // tier.
    for (unsigned index = 0; const Row tier : Plan(call, kFireworks).Children("tiers")) {
        const bool isReached = std::cmp_greater_equal(record.cost_ticket(), tier.Number("spent"));
        if (isReached && record.mutable_cumulate_reward()->insert({index, 1}).second)
            std::ranges::copy(tier.Goods("reward"), std::back_inserter(rewards));
        ++index;
    }
    return rewards;
}

/// Mails unclaimed rewards once late sign-ins are no longer accepted. The activity ends at midnight in the server's
/// time zone, before its period in the calendar.
void MailRewards(Call& call) {
    MailUnclaimed<ServerSave::Fireworks>(call, kFireworks, kName, TakeUnclaimed, kSlowLine - kServerZone);
}

}  // namespace

void RegisterFireworks(Registry& on) {
    on.CatchUp(MailRewards);
    on.After(CmdProto::GetOpenActivity, [](Call& call, Get_open_activity_response& reply) {
        Announce(call, kFireworks, *reply.add_list()->mutable_fireworks());
    });
    on.Command(CmdProto::GetFireworksActivityData, ListFireworks);
    on.Command(CmdProto::FiringFireworksActivity, Fire);
    on.Command(CmdProto::BuyTicketFireworksActivity, BuyTickets);
    on.Command(CmdProto::SignInFireworksActivity, SignIn);
    // Here the request names the day, whereas `SignIn` works it out. Both end in `SignDay`, so the
    // same limits apply.
    on.Command(CmdProto::MakeUpSignInFireworksActivity,
               [](Call& call, const Make_up_sign_in_fireworks_activity_event& event) {
                   return SignDay(call, event.type(), event.day());
               });
    on.Command(CmdProto::CumulateCostRewardFireworksActivity, ClaimTier);
    on.Delivery(RechargeProto::RECHARGE_TYPE_FIREWORKS, DeliverPaidTrack);
}

}  // namespace Server::Lotteries
