/*
 * Serves a calendar of daily gifts, packages to buy for its days, and extras for the number of
 * packages bought. The listing combines the plan with the player's saved record of the round,
 * which signing and deliveries change. Signing a day creates its entry in the record; a delivered
 * package is then noted in that entry, and the packages of all entries are added up to choose the
 * extras. Both sign-in commands share one template, in which the date, not the command, decides
 * the price.
 */
#include "config/rows/const_values.h"
#include "server/features/lotteries/lotteries.h"
#include "server/features/lotteries/lotteries.pb.h"

// The anniversary's calendar. A package's id is 10 * day + its number on that day; both count from 1.

namespace Server::Lotteries {
namespace {

using namespace GameProto;

constexpr const char* kSignIns = "sign_in_calendar";
constexpr unsigned kIdsOfDay = 10;

// The keys of `record_map` count the days from 0, unlike the package ids.
Sign_in_activity_user_data& SignInsOf(Call& call) {
    return *SavedForRound<ServerSave::SignInCalendar>(call, kSignIns).mutable_data();
}

Get_sign_in_activity_data_response ListSignIns(Call& call) {
    Get_sign_in_activity_data_response reply;
    const Row plan = Plan(call, kSignIns);
    Sign_in_activity_reward_config& config = *reply.mutable_config();
    for (const Row row : plan.Children("signIns")) {
        Sign_in_daily_item& day = *config.add_list();
        Write(row.Goods("free"), *day.mutable_normal()->mutable_rewards());
        for (const Row offer : row.Children("packages")) {
            const Row product = call.tables.Find("ProductIdDataTable", offer.Number("product"));
            // Add the package before its id is set, so that both sizes count from 1: the second
            // package of the third day gets 3 * 10 + 2 = 32. A tenth package would get 40, which
            // reads as day 4.
            ConfProto::Sign_In_Reward_Item& package = *day.add_packages();
            package.set_id(config.list_size() * kIdsOfDay + day.packages_size());
            package.set_recharge_code(product.Id());
            package.set_price(static_cast<unsigned>(product.Real("priceCN")));
            package.set_vip_exp(offer.Number("vipExp"));
            package.set_describe(call.tables.Say(plan.Text("title")));
            Write(offer.Goods("reward"), *package.mutable_rewards());
        }
    }
    for (const Row row : plan.Children("progress")) {
        ConfProto::Package_Progress_Reward_Item& reward = *config.add_package_progress_reward();
        reward.set_progress(row.Number("bought"));
        reward.set_id(row.Id());
        reward.set_count(row.Number("count"));
    }
    *reply.mutable_data() = SignInsOf(call);
    return reply;
}

/// Signs a day of the calendar. Past days cost diamonds, except yesterday in the first seconds after midnight.
template <class Event>
void Sign(Call& call, const Event& event) {
    const std::vector<Row> days = Plan(call, kSignIns).Children("signIns");
    const int today = Today(call, kSignIns);
    const auto index = static_cast<std::size_t>(event.index());
    // When the round is closed, `today` is -1, which equals no index. The checks below then refuse
    // the day, unless it was still open `kSlowLine` seconds ago.
    const bool isInTime = std::cmp_equal(index, today) || std::cmp_equal(index, Today(call, kSignIns, kSlowLine));
    auto& records = *SignInsOf(call).mutable_record_map();
    const Items price{{kDiamond, isInTime ? 0 : call.tables.Constant(ConstValues::SignInMakeUpDiamond)}};
    if (index >= days.size() || (!isInTime && std::cmp_greater(index, today))) {
        call.refusal = GAME_COMMON_STATUS_TIME_ERROR;
    } else if (records.contains(event.index())) {
        call.refusal = GAME_COMMON_STATUS_ALREADY_RECEIVED;
    } else if (!CanPay(call, price)) {
        call.refusal = GAME_COMMON_STATUS_LESS_DIAMOND;
    } else {
        // An empty entry is enough to mark the day as signed; `Deliver` adds packages to it later.
        records[event.index()] = {};
        Server::Pay(call, price);
        Grant(call, days[index].Goods("free"));
    }
}

void Deliver(Call& call, Purchase& purchase) {
    const Row plan = Plan(call, kSignIns);
    const std::vector<Row> days = plan.Children("signIns");
    // Undoes the id: 32 gives day 2 and place 1, both counted from 0. A quotient or remainder of 0
    // wraps round to the largest unsigned number, which the next line rejects.
    const unsigned day = purchase.value / kIdsOfDay - 1, place = purchase.value % kIdsOfDay - 1;
    if (day >= days.size() || place >= days[day].Children("packages").size()) return;
    const Row package = days[day].Children("packages")[place];
    auto& records = *SignInsOf(call).mutable_record_map();
    // Packages can be bought only for signed days. If the day is not signed, the purchase is from an earlier round.
    const bool isLate = !records.contains(day);
    // `isLate` is worked out before `records[day]` is used, because that access would create the
    // entry and so sign the day.
    if (!isLate && std::ranges::count(records[day].package_index(), purchase.value) == 0)
        records[day].add_package_index(purchase.value);
    Grant(call, kVipPoints, package.Number("vipExp"));
    Grant(call, package.Goods("reward"));

    int bought = isLate ? 1 : 0;
    for (const auto& record : records) bought += record.second.package_index_size();
    Items extras;
    for (const Row row : plan.Children("progress")) {
        // Compares for equality, so the third package brings the extras of 3 but not again those
        // of 1 and 2.
        if (row.Number("bought") == bought) extras.push_back({row.Id(), row.Number("count")});
    }
    // Call `Grant` again, because the client puts the extras into a second trophy ball.
    Grant(call, extras);
}

}  // namespace

void RegisterSignInCalendar(Registry& on) {
    on.After(CmdProto::GetOpenActivity, [](Call& call, Get_open_activity_response& reply) {
        Announce(call, kSignIns, *reply.add_list()->mutable_sign_in());
    });
    on.Command(CmdProto::GetSignInActivityData, ListSignIns);
    on.Command(CmdProto::CheckInSignInActivity, Sign<Check_in_sign_in_activity_event>);
    on.Command(CmdProto::MakeUpSignInActivity, Sign<Make_up_sign_in_activity_event>);
    on.Delivery(RechargeProto::RECHARGE_TYPE_SIGN_IN_PACKAGE, Deliver);
}

}  // namespace Server::Lotteries
