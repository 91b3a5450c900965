/*
 * Lets players earn points, spend them on a chain of rewards, buy from a shop and draw from a
 * personal prize pool. Edition picks the month's settings, and its group number decides which
 * rewards, offers and lottery row apply. Handlers reach the saved state through SavedOf, which
 * fills the pool when it is empty, so drawing and displaying can count on prizes being there.
 * Commands run through WhileHappinessIsOn: a rule returns a status and fills in the rest of the
 * reply. Points and coins are handled as currencies, so the rules use the same Grant, Pay and
 * Amount as for diamonds.
 */
#include "config/rows/const_values.h"
#include "server/feature.h"
#include "server/features/festival/happiness.pb.h"
#include "server/features/festival/schedule.h"

// The happiness festival: points, the chain of rewards, the shop and the draw. The rewards and the way to earn points
// change each month.

namespace Server {
namespace {

using namespace GameProto;
using Status = Large_festival_event_status;
using Saved = ServerSave::HappinessFestival;

constexpr unsigned kHappinessScore = 20, kCoin = 21;

bool IsHappinessOn(Call& call) {
    return IsFestivalOn(call, FESTIVAL_HAPPINESS);
}

Row Settings(Call& call) {
    return call.tables.File("activities/happiness_festival.json");
}

// The months go round the list of editions: with 4 editions, month 6 picks index 2. The list must
// not be empty, because its size is the divisor.
Row Edition(Call& call) {
    const std::vector<Row> editions = Settings(call).Children("editions");
    return editions.at(FestivalOf(call.world).month % editions.size());
}

Festival_happiness_config ConfigOf(Call& call) {
    const Row edition = Edition(call);
    Festival_happiness_config config;
    config.set_title(call.tables.Say(edition.Text("title")));
    config.set_describe(call.tables.Say(edition.Text("describe")));
    config.set_type(static_cast<ConfProto::Happiness_Behavior_Type>(edition.Number("behavior")));
    config.set_reward_group(edition.Number("group"));
    // AddHappinessScore checks reports against this same list, so the values shown to the client
    // are the ones that the server accepts.
    for (const auto& [id, score] : edition.Goods("scores")) {
        auto& item = *config.add_items();
        item.set_id(id);
        item.set_score(score);
    }
    return config;
}

Row Lottery(Call& call) {
    return call.tables.Find("HappinessLotteryTable", Edition(call).Number("group"));
}

/// Picks one random prize from each group that the lottery's row lists.
void FillPool(Call& call, Saved& saved) {
    // Only the list is cleared. The time of the next free refresh lies in the same pool message
    // and must survive, or Refresh would lose its waiting time.
    saved.mutable_pool()->clear_list();
    for (const int group : Lottery(call).Numbers("group")) {
        const auto items =
            call.tables.Find("HappinessLotteryGroupTable", group).Child("output").Children("lotteryItemDatas");
        // The items of a group are equally likely here, with both bounds included: 6 items give 0
        // to 5. The rate plays no part until DrawForCoins uses it as the weight of the chosen
        // prize.
        const Row& item = items.at(call.world.Random(0, static_cast<int>(items.size()) - 1));
        auto& prize = *saved.mutable_pool()->add_list();
        prize.set_id(item.Number("itemId"));
        prize.set_count(item.Number("count"));
        prize.set_weight(item.Number("rate"));
        // Currencies and objects are described in separate tables, which name this value
        // differently.
        prize.set_quality(IsCurrency(prize.id()) ? call.tables.Find("VariableDataTable", prize.id()).Number("quality")
                                                 : call.tables.Find("MapObjectDataTable", prize.id()).Number("rarity"));
    }
}

// Call this only while the festival is running, since filling the pool depends on the current
// edition.
Saved& SavedOf(Call& call) {
    Saved& saved = SavedForFestival<Saved>(call);
    if (saved.pool().list().empty()) FillPool(call, saved);
    return saved;
}

/// Makes a command handler that calls `rule` while the festival is running, and refuses all requests otherwise.
template <class Event, class Reply>
auto WhileHappinessIsOn(Status (*rule)(Call&, const Event&, Reply&)) {
    return [rule](Call& call, const Event& event) {
        Reply reply;
        // The rule gets the reply to fill in, and its status is set afterwards. Event and Reply
        // are both deduced from the rule's signature, which is why some rules take a reply that
        // they don't use.
        reply.set_status(IsHappinessOn(call) ? rule(call, event, reply) : LARGE_FESTIVAL_EVENT_STATUS_NOT_OPEN);
        return reply;
    };
}

// The price named by the client must equal the server's price, even when it is 0. A price of 0
// then succeeds without a payment, as happens when coins cover a whole draw.
Status PayDiamonds(Call& call, unsigned price, unsigned named) {
    if (price != named) return LARGE_FESTIVAL_EVENT_STATUS_DIAMOND_NOT_MATCH;
    if (Amount(call, kDiamond) < price) return LARGE_FESTIVAL_EVENT_STATUS_LESS_DIAMOND;
    if (price > 0) Pay(call, kDiamond, price);
    return kSuccess;
}

// A merge earns points for every five objects. The client reports any other deed with the count 5.
constexpr unsigned kObjectsPerScore = 5;

Status AddHappinessScore(Call& call, const Happiness_update_score_event& event, Happiness_lottery_response&) {
    const Items scores = Edition(call).Goods("scores");
    const auto unit = std::ranges::find(scores, event.id(), &Item::id);
    // The division drops the remainder: 12 objects count as 2 units, so with 2 points per unit the
    // report must say 4. Fewer than 5 objects are worth 0.
    if (unit == scores.end() || unit->count * (event.count() / kObjectsPerScore) != event.score())
        return LARGE_FESTIVAL_EVENT_STATUS_SCORE_NOT_MATCH;
    Grant(call, kHappinessScore, event.score());
    return kSuccess;
}

Status TakeReward(Call& call, const Happiness_select_reward_event& event, Happiness_lottery_response&) {
    const Row row = call.tables.Find("HappinessRewardTable", event.id());
    // Rewards of another month's group are refused, even though their rows are in the same table.
    if (row.Number("group") != Edition(call).Number("group")) return LARGE_FESTIVAL_EVENT_STATUS_CONFIG_NOT_FOUND;
    Saved& saved = SavedOf(call);
    const auto isTaken = [&](unsigned id) { return std::ranges::count(saved.taken(), id) > 0; };
    const std::vector<int> before = row.Numbers("previousIds");
    // A reward without predecessors starts a chain. Otherwise one taken predecessor is enough, so
    // a reward listing 3 and 4 opens after either of them.
    if (isTaken(event.id()) || (!before.empty() && std::ranges::none_of(before, isTaken)))
        return LARGE_FESTIVAL_EVENT_STATUS_REWARD_ERROR;
    if (Amount(call, kHappinessScore) < row.Number("consumeScore")) return LARGE_FESTIVAL_EVENT_STATUS_SCORE_ERROR;
    // Points are spent, not just compared, so taking one reward leaves fewer for the next.
    Pay(call, kHappinessScore, row.Number("consumeScore"));
    saved.add_taken(event.id());
    Grant(call, row.Goods("reward"));
    return kSuccess;
}

Status Buy(Call& call, const Happiness_buy_shop_item_event& event, Large_festival_event_common_response&) {
    const Row offer = call.tables.Find("HappinessShopTable", event.id());
    // Like TakeReward, this accepts only rows of the current edition's group.
    if (offer.Number("group") != Edition(call).Number("group")) return LARGE_FESTIVAL_EVENT_STATUS_CONFIG_NOT_FOUND;
    if (!CanPay(call, offer.Goods("price"))) return LARGE_FESTIVAL_EVENT_STATUS_SCORE_ERROR;
    Pay(call, offer.Goods("price"));
    // The offer's "index" is the id of the thing sold, and one piece is granted for each purchase.
    Grant(call, offer.Number("index"), 1);
    return kSuccess;
}

// Replaces the pool, either free of charge after a waiting time or for diamonds. Both ways end in
// FillPool, and a refused request leaves the old pool in place.
Status Refresh(Call& call, const Happiness_refresh_prize_pool_event& event,
               Happiness_refresh_prize_pool_response& reply) {
    Saved& saved = SavedOf(call);
    if (event.free()) {
        // A time that was never set reads as 0, so the first free refresh is available at once.
        if (call.Now() < saved.pool().free_refresh_time()) return LARGE_FESTIVAL_EVENT_STATUS_CANT_FREE_REFRESH;
        // The wait counts from now, not from when the refresh became due: 8 hours add 28800
        // seconds. A paid refresh doesn't move this time.
        saved.mutable_pool()->set_free_refresh_time(call.Now() + Settings(call).Number("freeRefreshHours") * 3600LL);
    } else if (const Status paid =
                   PayDiamonds(call, call.tables.Constant(ConstValues::HappinessRefreshDiamond), event.diamond());
               paid != kSuccess) {
        return paid;
    }
    FillPool(call, saved);
    *reply.mutable_prize_pool() = saved.pool();
    return kSuccess;
}

Status DrawForCoins(Call& call, const Happiness_lottery_event& event, Happiness_lottery_response& reply) {
    Saved& saved = SavedOf(call);
    const bool isSingle = event.type() == LOTTERY_NORMAL_TYPE;
    // Coins are used first and diamonds pay for the missing ones. If ten draws cost 10 coins, the
    // player has 7 and a coin is worth 20 diamonds, then 7 coins and 60 diamonds are taken.
    const std::int64_t price = isSingle ? 1 : Lottery(call).Number("lcLottery"),
                       coins = std::min(Amount(call, kCoin), price);
    const Status paid =
        PayDiamonds(call, (price - coins) * call.tables.Constant(ConstValues::HappinessCoinDiamond), event.diamond());
    // Coins are taken after the diamonds have been paid, so a refusal costs the player neither.
    if (paid != kSuccess) return paid;
    Pay(call, kCoin, coins);

    std::vector<int> weights;
    // The weights follow the order of the pool, so a drawn index fits both the saved list and the
    // pool that the client was sent.
    for (const auto& prize : saved.pool().list()) weights.push_back(static_cast<int>(prize.weight()));
    Items prizes;
    for (int left = isSingle ? 1 : 10; left > 0; --left) {
        // A drawn prize stays in the pool, so one request can win it several times.
        const int index = call.world.Draw(weights);
        reply.add_index(index);
        prizes.push_back({saved.pool().list(index).id(), saved.pool().list(index).count()});
    }
    const int kind =
        isSingle ? ConfProto::Happiness_Behavior_TYPE_SINGLE_DRAW : ConfProto::Happiness_Behavior_TYPE_CONTINUOUS_DRAW;
    // The points are added once for each request, with separate values for a single draw and for
    // ten.
    prizes.push_back({kHappinessScore, call.tables.Find("HappinessBehaviorScoreTable", kind).Numbers("scores").at(0)});
    Grant(call, prizes);
    return kSuccess;
}

void AddRules(Call& call, Get_festival_open_data_response& reply) {
    // As this checks only the kind, it doesn't call SavedOf; the rules come from the tables alone.
    if (FestivalOf(call.world).kind != FESTIVAL_HAPPINESS) return;
    *reply.mutable_data()->mutable_happiness()->mutable_config() = ConfigOf(call);
}

void AddHappiness(Call& call, Response_large_festival_event_data& reply) {
    // Returning early matters because the glory festival writes its own score and ticket count
    // into the same reply.
    if (!IsHappinessOn(call)) return;
    const Saved& saved = SavedOf(call);
    Large_festival_event_data& data = *reply.mutable_data();
    data.set_score(saved.score());
    // The coins travel in the field that the glory festival uses for its tickets.
    data.set_lottery_ticket_count(Amount(call, kCoin));
    *data.mutable_happiness()->mutable_config() = ConfigOf(call);
    *data.mutable_happiness()->mutable_prize_pool() = saved.pool();
    *data.mutable_happiness()->mutable_received_reward_ids() = saved.taken();
}

// Clears the coins as it returns them, so that they can't be moved out a second time.
unsigned TakeCoins(Saved& saved) {
    const unsigned coins = saved.coins();
    saved.clear_coins();
    return coins;
}

void RegisterHappiness(Registry& on) {
    on.After(CmdProto::FestivalGetOpenData, AddRules);
    on.After(CmdProto::FestivalGetEventData, AddHappiness);
    // Both update commands share one rule, so a cached report has to match the table's score just
    // like a direct one.
    on.Command(CmdProto::FestivalHappinessUpdateScore, WhileHappinessIsOn(AddHappinessScore));
    on.Command(CmdProto::FestivalHappinessCacheUpdateScore, WhileHappinessIsOn(AddHappinessScore));
    on.Command(CmdProto::FestivalHappinessSelectReward, WhileHappinessIsOn(TakeReward));
    on.Command(CmdProto::FestivalHappinessBuyShopItem, WhileHappinessIsOn(Buy));
    on.Command(CmdProto::FestivalHappinessRefreshPrizePool, WhileHappinessIsOn(Refresh));
    on.Command(CmdProto::FestivalHappinessLottery, WhileHappinessIsOn(DrawForCoins));

    on.EachStart([](Call& call) { MoveOutOfFestivals<Saved>(call, kCoin, TakeCoins); });

    // Outside the festival, the score is 0 and cannot be granted.
    on.Currency(
        kHappinessScore, [](Call& call) { return IsHappinessOn(call) ? SavedOf(call).score() : 0; },
        [](Call& call, std::int64_t score) {
            // The total is stored as it is, with no levels to pay for, so the getter returns the
            // same number while the festival is running.
            if (IsHappinessOn(call)) SavedOf(call).set_score(score);
        });
}
const Feature happinessPart("happiness festival", RegisterHappiness);

}  // namespace
}  // namespace Server
