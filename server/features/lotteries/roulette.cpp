/*
 * Runs a roulette on which a won prize gets no further chance in the same round. The saved record
 * holds the places of the won prizes, and the wheel is built anew from it and the plan whenever it
 * is needed. A spin is refused if the round is closed, no prize is left or the next price can't be
 * paid; otherwise the server draws a place, saves it, takes the price and grants the prize. The
 * reply to a spin and the two activity queries send the same kind of record.
 */
#include "server/features/lotteries/lotteries.h"
#include "server/features/lotteries/lotteries.pb.h"

// The roulette. All rounds have the same id, because a running client keeps using the first id that it received.

namespace Server::Lotteries {
namespace {

using namespace GameProto;

constexpr const char* kRoulette = "roulette";
constexpr unsigned kId = 910'000;  // the rounds of the evolution activity use the ids from 900,000 to 909,999

Activity_roulette_data WheelOf(Call& call) {
    const Row plan = Plan(call, kRoulette);
    const auto& won = SavedForRound<ServerSave::Roulette>(call, kRoulette).won();
    Activity_roulette_data wheel;
    // A prize is known by its place among the rows, so reordering them during a round would mark
    // other prizes as won.
    for (unsigned place = 0; const Row row : plan.Children("prizes")) {
        Activity_roulette_item_data& prize = *wheel.add_item_data_list();
        *prize.mutable_item() = ToMessages(row.Goods("reward")).at(0);
        prize.set_weight(row.Number("weight"));
        prize.set_flag(std::ranges::count(won, place++) > 0);
    }
    *wheel.mutable_cost_list() = ToMessages(plan.Goods("prices"));
    wheel.set_roulette_count(won.size());
    return wheel;
}

Activity_base_data RouletteOf(Call& call) {
    const Period period = PeriodOf(call.world, kRoulette);
    Activity_base_data record = ListedActivity(call, Plan(call, kRoulette), kId, period.end);
    record.set_activity_type(ACTIVITY_ROULETTE);
    record.set_refresh_time(static_cast<unsigned>(period.end));
    record.mutable_any_data()->PackFrom(WheelOf(call));
    return record;
}

Act_activity_data_response Spin(Call& call) {
    Act_activity_data_response reply;
    reply.set_type(ACTIVITY_CHECK_ERROR);
    const Activity_roulette_data wheel = WheelOf(call);
    if (SpinsLeft(call) == 0) return reply;
    // The price depends on the earlier spins: after two, the next costs the entry at index 2, so
    // the plan needs as many prices as prizes.
    const Items price{ToItems(wheel.cost_list()).at(wheel.roulette_count())};
    reply.set_type(ACTIVITY_MATERIAL_ERROR);
    if (!CanPay(call, price)) return reply;

    // Won prizes stay in the list with weight 0, so that the drawn index is also the place on the
    // wheel.
    std::vector<int> weights;
    for (const auto& prize : wheel.item_data_list())
        weights.push_back(prize.flag() ? 0 : static_cast<int>(prize.weight()));
    const int place = call.world.Draw(weights);
    const Common_item& prize = wheel.item_data_list(place).item();
    // Save the win before `RouletteOf` builds the reply below, which must already show it.
    SavedForRound<ServerSave::Roulette>(call, kRoulette).add_won(place);
    Server::Pay(call, price);
    Grant(call, prize.id(), prize.count());
    reply.set_type(RECEIVE_ACTIVITY_RESPONSE_SUCCESS);
    reply.set_index(place);
    *reply.mutable_data() = RouletteOf(call);
    return reply;
}

void ListRoulette(Call& call, Get_all_activity_data_response& reply) {
    if (PeriodOf(call.world, kRoulette).isOpen) *reply.add_data() = RouletteOf(call);
}

void Get(Call& call, const Get_single_activity_data_event& event, Get_single_activity_data_response& reply) {
    if (event.only_id() == kId) *reply.mutable_data() = RouletteOf(call);
}

}  // namespace

int SpinsLeft(Call& call) {
    const Activity_roulette_data wheel = WheelOf(call);
    const int spins = wheel.item_data_list_size() - static_cast<int>(wheel.roulette_count());
    return PeriodOf(call.world, kRoulette).isOpen ? std::max(spins, 0) : 0;
}

void RegisterRoulette(Registry& on) {
    on.After(CmdProto::ActivityCmdGetActivityInfo, ListRoulette);
    on.After(CmdProto::ActivityCmdGetSingleActivity, Get);
    on.Command(CmdProto::ActivityCmdDealRoulette, Spin);
}

}  // namespace Server::Lotteries
