/*
 * Lists offers from three plans, sells or hands them over, and keeps each player's progress with
 * them. An offer's id carries its round, so a request needs just the id: FindOffer turns it back
 * into a plan row and a period, and the handlers work on that result. Progress is saved under the
 * full id, which gives an offer a fresh count in each round. The handlers change the progress
 * first and then build the reply from it, so the client sees the new state. Free claims and
 * real-money deliveries meet in HandOver, while purchases with game goods go through Deal.
 */
#include "server/features/activities/activities.h"
#include "server/features/activities/activities.pb.h"
#include "server/features/shop/shop.h"

// The offers in the list of activities. They return every few days, each time with new ids.

namespace Server::Activities {
namespace {

using namespace GameProto;
using Progress = ServerSave::OfferProgress;

// An id does not say which plan it came from, and FindOffer takes the first row that matches. Row
// ids must therefore be unique across these plans, not just within one.
constexpr const char* kPlans[] = {"offers_of_the_week", "offers_of_three_days", "market"};
// An id is kFirstId + round * kIdsOfRound + row id: row 5 in round 37 becomes 1,003,705. Row ids
// must stay below 100, or they would run into the next round. kFirstId must remain a multiple of
// kIdsOfRound, because FindOffer reads the row id with a plain remainder.
constexpr unsigned kFirstId = 1'000'000, kIdsOfRound = 100;
constexpr int kUnlimited = -1;

// An offer as it stood in the round named by its id. A default one, with an empty row and id 0,
// means that nothing was found, so test the row before using the rest.
struct Offer {
    Row row = Row();
    unsigned id = 0;
    std::int64_t end = 0;
    bool isOpen = false;

    ACTIVITY_TYPE Type() const { return static_cast<ACTIVITY_TYPE>(row.Number("type")); }
};

/// Finds the offer with this id. The result has no row if the id belongs to another feature.
Offer FindOffer(Call& call, unsigned id) {
    // This must come before the subtraction below, which is unsigned and would wrap around for a
    // smaller id.
    if (id < kFirstId) return {};
    for (const char* name : kPlans) {
        for (const Row row : Plan(call, name).Children("offers")) {
            if (row.Id() != id % kIdsOfRound) continue;
            const Period period = PeriodOf(call.world, name);
            // For 1,003,705, this compares round 37 with the plan's present round. An id from
            // another round still finds its row, but counts as closed and gets the start of the
            // present period as its end.
            const bool isPresent = std::cmp_equal((id - kFirstId) / kIdsOfRound, period.round);
            return {row, id, isPresent ? period.end : period.start, isPresent && period.isOpen};
        }
    }
    return {};
}

/// Returns the offer's goods. The market's goods depend on the round, so a purchase that arrives after midnight gets
/// what the player has seen.
std::vector<Row> GoodsOf(const Offer& offer) {
    // A row with stocks rotates through them by the round in the id, not by the present round.
    // With three stocks, round 37 shows stock 37 % 3 = 1, and round 38 shows stock 2.
    const std::vector<Row> stocks = offer.row.Children("stocks");
    if (stocks.empty()) return offer.row.Children("goods");
    return stocks[(offer.id - kFirstId) / kIdsOfRound % stocks.size()].Children("goods");
}

// Creates an empty entry if the player has none for this id, so even listing an offer adds one.
// The result refers to the saved data, and changes to it are kept.
Progress& ProgressOf(Call& call, const Offer& offer) {
    return (*call.Saved<ServerSave::Offers>().mutable_by_id())[offer.id];
}

// Looks before reading, because a good that was never bought has no entry and the progress is
// constant here.
unsigned Bought(const Progress& progress, unsigned index) {
    return progress.bought().contains(index) ? progress.bought().at(index) : 0;
}

// Counts full goals: with a need of 10, a count of 25 gives 2. The lower bound of 1 prevents a
// division by zero. The result is not capped at the pool's number of goals; HandOver does that.
unsigned GoalsReached(const Offer& offer, const Progress& progress) {
    return progress.count() / static_cast<unsigned>(std::max(offer.row.Child("pool").Number("need"), 1));
}

// --- records

Activity_basic_exchange_data BundleOf(const Row& row, unsigned index, const Progress& progress) {
    // The index doubles as the bundle's id, and Deal looks up a good by its index in the same
    // list. Reordering the goods of a running round would attach earlier purchases to the wrong
    // goods.
    Activity_basic_exchange_data bundle;
    bundle.set_id(index);
    *bundle.mutable_reward_list() = ToMessages(row.Goods("reward"));
    // Shows just the first item of the price, while Deal charges the whole list. A row therefore
    // needs exactly one price item for the two to agree.
    const Item price = row.Goods("price").at(0);
    bundle.set_currency_type(static_cast<MATERIAL_TYPE>(price.id));
    bundle.set_currency_count(static_cast<unsigned>(price.count));
    bundle.set_origin_price(row.Number("listPrice"));
    bundle.set_count(Bought(progress, index));
    bundle.set_max_count(row.Number("limit"));
    return bundle;
}

// Converts each bundle to the market's own format, which has room for a single reward item.
Activity_market_data MarketOf(const Offer& offer, const std::vector<Row>& goods, const Progress& progress) {
    Activity_market_data market;
    market.set_reset_time(static_cast<unsigned>(offer.end));
    for (unsigned index = 0; index < goods.size(); ++index) {
        const Activity_basic_exchange_data bundle = BundleOf(goods[index], index, progress);
        Activity_market_item_data& good = *market.add_item_data_list();
        *good.mutable_item() = bundle.reward_list(0);
        good.set_buy_count(bundle.count());
        good.set_total_count(goods[index].Number("limit"));
        good.mutable_cost_item()->set_id(bundle.currency_type());
        good.mutable_cost_item()->set_count(bundle.currency_count());
        // Keeps the original price from falling below the real one: a list price of 0 with a price
        // of 80 is sent as 80.
        good.mutable_cost_item()->set_original_price(std::max(bundle.origin_price(), bundle.currency_count()));
    }
    return market;
}

// Chooses the payload by the offer's type, and for the remaining types by whether the row has a
// pool. An offer with neither gets no payload.
void AddPayload(const Offer& offer, const Progress& progress, Activity_base_data& record) {
    const std::vector<Row> goods = GoodsOf(offer);
    if (offer.Type() == ACTIVITY_MARKET) {
        record.set_refresh_time(static_cast<unsigned>(offer.end));  // the shop's tab counts down to it
        record.mutable_any_data()->PackFrom(MarketOf(offer, goods, progress));
        // Once a market has ended, report it as sold out, because the client does not check the end time.
        if (!offer.isOpen) {
            record.set_count(1);
            record.set_max_count(1);
        }
    } else if (offer.Type() == ACTIVITY_DIAMOND_EXCHANGE) {
        record.mutable_any_data()->PackFrom(BundleOf(goods.at(0), 0, progress));
    } else if (offer.Type() == ACTIVITY_BASIC_DATA_EXCHANGE) {
        Activity_basic_exchange_list_data list;
        for (unsigned index = 0; index < goods.size(); ++index)
            *list.add_list_data() = BundleOf(goods[index], index, progress);
        record.mutable_any_data()->PackFrom(list);
    } else if (const Row row = offer.row.Child("pool")) {
        Activity_prize_pool_data& pool = *record.mutable_prize_pool_data();
        pool.set_type(static_cast<ACTIVITY_PRIZE_POOL_TYPE>(row.Number("type")));
        pool.set_save_times(row.Number("goals"));
        pool.set_finish_count(GoalsReached(offer, progress));
        pool.set_merge_article_level(row.Number("level"));
        pool.set_merge_article_id(row.Number("object"));
    }
}

// Builds the client's view of an offer from its row and the saved progress. Call it after changing
// the progress, since it copies the counts.
Activity_base_data RecordOf(Call& call, const Offer& offer) {
    const Row& row = offer.row;
    const Progress& progress = ProgressOf(call, offer);
    Activity_base_data record = ListedActivity(call, row, offer.id, offer.end);
    record.set_activity_type(offer.Type());
    record.set_count(progress.count());
    record.set_template_id(row.Number("template"));
    record.set_step_id(row.Number("area"));
    // This has to follow set_count, because an ended market replaces the count with 1 of 1.
    AddPayload(offer, progress, record);
    return record;
}

// An area counts as sealed while at least one cell of the camp's grid still carries its lock.
bool IsSealed(Call& call, unsigned area) {
    return std::ranges::count(call.player.Camp().grid(), area, &Grid_data::seallock_id) > 0;
}

// --- commands

void ListOffers(Call& call, const Get_all_activity_data_event& event, Get_all_activity_data_response& reply) {
    for (const char* name : kPlans) {
        const Period period = PeriodOf(call.world, name);
        if (!period.isOpen) continue;
        for (const Row row : Plan(call, name).Children("offers")) {
            // Area 0 means that the offer is not tied to an area. Others are listed just while
            // their area is sealed, since opening it is part of what they give.
            if (row.Number("area") != 0 && !IsSealed(call, row.Number("area"))) continue;
            if (std::cmp_less(event.level(), row.Number("level"))) continue;
            const unsigned id = kFirstId + static_cast<unsigned>(period.round) * kIdsOfRound + row.Id();
            *reply.add_data() = RecordOf(call, {row, id, period.end, true});
        }
    }
}

// An unknown id yields a reply without data. An offer from an earlier round is still described,
// but as closed.
Get_single_activity_data_response GetOffer(Call& call, const Get_single_activity_data_event& event) {
    Get_single_activity_data_response reply;
    const Offer offer = FindOffer(call, event.only_id());
    if (offer.row) *reply.mutable_data() = RecordOf(call, offer);
    return reply;
}

// Replaces the given type with ACTIVITY_ID_ERROR if the offer has no row, so callers need not
// handle an unknown id themselves.
Act_activity_data_response Outcome(Call& call, const Offer& offer, ACTIVITY_RESPONSE_TYPE type, unsigned index = 0) {
    Act_activity_data_response reply;
    reply.set_type(offer.row ? type : ACTIVITY_ID_ERROR);
    reply.set_index(index);
    if (offer.row) *reply.mutable_data() = RecordOf(call, offer);
    return reply;
}

Act_activity_data_response CountInPool(Call& call, const Activity_data_update_event& event) {
    const Offer offer = FindOffer(call, event.only_id());
    // Without this test, an unknown id would create a saved entry under id 0.
    if (offer.row) ProgressOf(call, offer).set_count(ProgressOf(call, offer).count() + event.count());
    return Outcome(call, offer, RECEIVE_ACTIVITY_RESPONSE_SUCCESS);
}

/// Sells one of a market's goods or an exchange's bundles.
Act_activity_data_response Deal(Call& call, const Request_deal_item_event& event) {
    const Offer offer = FindOffer(call, event.activity_id());
    const std::vector<Row> goods = GoodsOf(offer);
    if (event.index() >= goods.size()) return Outcome(call, offer, ACTIVITY_INDEX_ERROR);
    const Row& good = goods[event.index()];
    const unsigned bought = Bought(ProgressOf(call, offer), event.index());
    const int limit = good.Number("limit");
    // The test for kUnlimited is essential: compared as a number, -1 is below any count and would
    // refuse each purchase. With a limit of 3, the purchase after the third is refused.
    if (limit != kUnlimited && std::cmp_greater_equal(bought, limit)) return Outcome(call, offer, ACTIVITY_CHECK_ERROR);
    // Ask before paying, so that a refused purchase takes nothing and leaves the count as it was.
    if (!CanPay(call, good.Goods("price"))) return Outcome(call, offer, ACTIVITY_MATERIAL_ERROR);
    Pay(call, good.Goods("price"));
    Grant(call, good.Goods("reward"));
    (*ProgressOf(call, offer).mutable_bought())[event.index()] = bought + 1;
    return Outcome(call, offer, RECEIVE_ACTIVITY_RESPONSE_SUCCESS, event.index());
}

// Gives the offer's contents without asking for payment, so callers must have settled that the
// player may have them.
void HandOver(Call& call, const Offer& offer) {
    Progress& progress = ProgressOf(call, offer);
    Items reward = offer.row.Goods("reward");
    if (const Row pool = offer.row.Child("pool")) {
        // Multiplies the reward by the goals reached, up to the pool's maximum. With a need of 10,
        // at most 3 goals and a count of 45, the 4 goals reached become 3, and a reward of 50
        // becomes 150. Read this before the reset below, which also drops the 15 left over.
        const auto times = std::min<std::int64_t>(GoalsReached(offer, progress), pool.Number("goals"));
        for (Item& item : reward) item.count *= times;
        progress.set_count(0);
    } else {
        progress.set_count(progress.count() + 1);
    }
    // A monthly card goes through the shop, and the row's own reward is not granted. The VIP
    // points and the area below apply to either case.
    if (offer.Type() == ACTIVITY_BUY_MONTHLY_CARD) {
        const Row card = call.tables.Find("PurchaseDataTable", offer.row.Number("card"));
        Shop::StartMonthCard(call, card);
        Shop::MailFirstGift(call, card);
    } else {
        Grant(call, reward);
    }
    Grant(call, kVipPoints, offer.row.Number("vipExp"));
    Board(call.player.Camp()).OpenArea(offer.row.Number("area"));
}

Act_activity_data_response ClaimOffer(Call& call, const Receive_activity_reward_event& event) {
    const Offer offer = FindOffer(call, event.only_id());
    // HandOver charges nothing, so a claim is limited to shared offers. Paid ones arrive through
    // DeliverOffer.
    if (offer.Type() != ACTIVITY_SHARE) return Outcome(call, offer, RECEIVE_ACTIVITY_RESPONSE_ERROR);
    HandOver(call, offer);
    return Outcome(call, offer, RECEIVE_ACTIVITY_RESPONSE_SUCCESS);
}

/// Delivers an offer that was bought for real money. Always tells the client the type `RECHARGE_TYPE_ACTIVITY`, because
/// it ignores deliveries of the type `RECHARGE_TYPE_HAPPINESS`.
void DeliverOffer(Call& call, Purchase& purchase) {
    const Offer offer = FindOffer(call, purchase.value);
    if (!offer.row) return;
    HandOver(call, offer);
    purchase.noticeType = RechargeProto::RECHARGE_TYPE_ACTIVITY;
}

}  // namespace

// Deal serves three commands because it relies on the goods and the index, not on the offer's
// type.
void RegisterOffers(Registry& on) {
    on.After(CmdProto::ActivityCmdGetActivityInfo, ListOffers);
    on.Command(CmdProto::ActivityCmdGetSingleActivity, GetOffer);
    on.Command(CmdProto::ActivityCmdUpdateActivityInfo, CountInPool);
    on.Command(CmdProto::ActivityCmdGetActivityReward, ClaimOffer);
    on.Command(CmdProto::ActivityCmdDealMarket, Deal);
    on.Command(CmdProto::ActivityCmdActDiamondExchange, Deal);
    on.Command(CmdProto::ActivityCmdActBasicDataExchange, Deal);
    on.Delivery(RechargeProto::RECHARGE_TYPE_ACTIVITY, DeliverOffer);
    on.Delivery(RechargeProto::RECHARGE_TYPE_HAPPINESS, DeliverOffer);
}

}  // namespace Server::Activities
