/*
 * Players and bots raise a technology through the same step, Book, which credits the member, adds
 * to the technology's count and lifts its level once the count covers the cost. Donate checks and
 * takes a payment before it books, while LetBotsDonate spends savings that it derives from the
 * hours passed. CanRise holds both back at the ceiling that the league's level sets. The shop's
 * state lies in the player's own bag: Shop sells an entry or stores a new list, and EndShopWeek
 * sets the refresh flag when a week is over.
 */
#include "server/features/league/league.h"
#include "server/world/leagues.pb.h"

// Donations to the league's technologies, and the league's shop, whose goods the client picks at random.

namespace Server::League {
namespace {

using namespace GameProto;

// The result points into the league's own data, so changes made through it change the league. It
// is null if the league has no entry of this type.
Black_tech_data* TechnologyOf(SharedLeague& league, Black_tech_type type) {
    return FindIf(*league.mutable_data()->mutable_black_tech()->mutable_list(),
                  [type](const auto& each) { return each.type() == type; });
}

// The table has one row for each type and level, and the row of the current level holds the cost
// of reaching the next one. Look the row up again after a level has risen.
Row RowOf(World& world, const Black_tech_data& technology) {
    for (const Row& row : world.tables.Rows("AllianceScienceDataTable")) {
        if (row.Number("type") == technology.type() && std::cmp_equal(row.Number("level"), technology.level()))
            return row;
    }
    return Row();
}

// The ceiling itself can be reached but not passed: with a ceiling of 5, level 4 may still rise
// and level 5 may not.
bool CanRise(World& world, const SharedLeague& league, const Black_tech_data& technology) {
    return std::cmp_less(technology.level(), LimitsOf(world, league).Number("technologyCeiling"));
}

/// True if the bots have done their part of the last level that the league may research.
bool HaveBotsFinished(World& world, const SharedLeague& league, const Black_tech_data& technology) {
    const bool isLastLevel =
        std::cmp_equal(technology.level() + 1, LimitsOf(world, league).Number("technologyCeiling"));
    // Three quarters of the cost, in whole numbers: for a cost of 1000, a count of 750 is enough
    // (3000 >= 3000), and 749 is not (2996).
    return isLastLevel && std::cmp_greater_equal(technology.count() * 4, RowOf(world, technology).Number("cost") * 3);
}

// The user must be a member of the league, because the result of MemberOf is used without a check.
// A call raises the technology by one level at most, and what exceeds the cost stays in the count:
// with a cost of 1000, a count of 900 and a donation of 300, the level rises and 200 remain.
void Book(World& world, SharedLeague& league, unsigned userId, Black_tech_data& technology, std::uint64_t amount) {
    auto& donations = *MemberOf(league, userId)->mutable_donate_list()->mutable_list();
    Donate_data* donated = FindIf(donations, [&](const Donate_data& each) { return each.type() == technology.type(); });
    if (!donated) donated = donations.Add();
    donated->set_type(technology.type());
    donated->set_count(donated->count() + amount);

    technology.set_count(technology.count() + amount);
    // Read the cost before the level changes, because RowOf looks it up by level.
    const std::uint64_t cost = RowOf(world, technology).Number("cost");
    if (technology.count() < cost || !CanRise(world, league, technology)) return;
    technology.set_count(technology.count() - cost);
    technology.set_level(technology.level() + 1);
}

/// Adds the player's donation to a technology. If another member has just completed the technology's level, the
/// donation counts for the next level, or is refused if the alliance can't research that level yet.
Alliance_donate_response Donate(Call& call, const Alliance_donate_event& event) {
    // Own lets the bots donate first, so the checks below see the technology's present level.
    SharedLeague* league = Own(call);
    Black_tech_data* technology = league ? TechnologyOf(*league, event.black_type()) : nullptr;
    if (!technology) return Refusal(GAME_COMMON_STATUS_NOT_IN_ALLIANCE);
    if (!CanRise(call.world, *league, *technology)) return Refusal(GAME_COMMON_STATUS_STATUS_ERROR);
    // The currency also comes from the row of the current level.
    const Item gift{static_cast<unsigned>(RowOf(call.world, *technology).Number("currency")),
                    static_cast<std::int64_t>(event.count())};
    // The count must still be above 0 after the cast to a signed number. All refusals come before
    // Pay, so a refused donation costs nothing.
    if (gift.count <= 0 || !CanPay(call, {gift})) return Refusal(GAME_COMMON_STATUS_LESS_MONEY);
    Pay(call, {gift});
    Book(call.world, *league, call.player.Id(), *technology, event.count());
    Alliance_donate_response reply;
    *reply.mutable_black_tech() = league->data().black_tech();
    return reply;
}

void Shop(Call& call, const Alliance_shop_event& event) {
    Alliance_shop_data& shop = *call.player.Bag().mutable_alliance_shop();
    if (event.type() == ACT_ALLIANCE_SHOP_TYPE_REFRESH) {
        Pay(call, kLeagueCoins, event.cost_mount());
        *shop.mutable_state_list() = event.shop_state_list();
        shop.set_refresh_flag(false);
        // Only the first refresh starts the week. Later ones leave the running end as it is, and
        // EndShopWeek moves it on.
        if (shop.next_refresh_time() == 0) shop.set_next_refresh_time(call.Now() + kWeek);
        return;
    }
    auto& list = *shop.mutable_state_list()->mutable_list();
    // The range is tested first, so that the list is not read beyond its end. This also makes the
    // casts to int harmless, as the index is then below the list's size. A sold entry is refused
    // like a missing one.
    if (std::cmp_greater_equal(event.index(), list.size()) || list[static_cast<int>(event.index())].sell_flag()) {
        call.refusal = GAME_COMMON_STATUS_INDEX_ERROR;
        return;
    }
    Item_state& entry = list[static_cast<int>(event.index())];
    const Row row = call.tables.Find("LeagueShopDataTable", entry.id());
    Pay(call, row.Number("currency"), row.Number("basePrice"));
    entry.set_sell_flag(true);
    if (event.has_data()) *call.player.Camp().add_floating() = event.data();
}

// An end of 0 means that the player has not refreshed the shop yet, so no week is running. The new
// week counts from now and not from the old end: after three weeks away, the player finds one
// refresh and a full week ahead.
void EndShopWeek(Call& call) {
    const auto end = static_cast<std::int64_t>(call.player.Bag().alliance_shop().next_refresh_time());
    if (end == 0 || IsWaiting(call, end, kWeek)) return;
    Alliance_shop_data& shop = *call.player.Bag().mutable_alliance_shop();
    shop.set_refresh_flag(true);
    shop.set_next_refresh_time(call.Now() + kWeek);
}

}  // namespace

bool CanDonate(World& world, const SharedLeague& league) {
    return std::ranges::any_of(league.data().black_tech().list(),
                               [&](const Black_tech_data& each) { return CanRise(world, league, each); });
}

void LetBotsDonate(World& world, SharedLeague& league, std::int64_t hours) {
    constexpr std::int64_t kSavedPerDay = 250;  // by all bots together, for each technology
    // For each technology, one hour gives 250 * 1 / 24 = 10, and the 96 hours of a new world give
    // 1000. Without bots, the savings are 0, and the random part alone stays below one donation,
    // so ActiveBot is not called for a league that has no bot.
    const std::int64_t saved = BotsOf(league).empty() ? 0 : kSavedPerDay * hours / 24;
    for (Black_tech_data& technology : *league.mutable_data()->mutable_black_tech()->mutable_list()) {
        Row row = RowOf(world, technology);
        // Round at random, because a few hours' savings are less than one donation.
        std::int64_t left = saved + world.Random(0, row.Numbers("singleCost").at(0) - 1);
        // With savings of 10 and a donation of 50, 10 of the 50 possible draws lead to a donation,
        // which is 10 per hour on average. Both limits are tested again before each gift, because
        // Book changes the count and perhaps the level.
        while (CanRise(world, league, technology)) {
            const int gift = row.Numbers("singleCost").at(0);
            if (left < gift || HaveBotsFinished(world, league, technology)) break;
            left -= gift;
            Book(world, league, ActiveBot(world, league), technology, gift);
            // Book may have raised the level, and the size of a donation depends on it.
            row = RowOf(world, technology);
        }
    }
}

// Donate returns its reply or a refusal, while Shop returns nothing and reports a bad index
// through `call.refusal`.
void RegisterGoods(Registry& on) {
    on.Command(CmdProto::AllianceCmdDonate, Donate);
    on.Command(CmdProto::ActAllianceShop, Shop);
    on.CatchUp(EndShopWeek);
}

}  // namespace Server::League
