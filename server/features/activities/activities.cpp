/*
 * Ties each activity to a period of the calendar and keeps the player's progress in the save.
 * Plans supply the texts, levels and rewards, while `PeriodOf` tells when a round runs. For the
 * chain gift, `taken_at` records when each step was taken; free steps, purchases and the mail for
 * unclaimed steps all go by this one record, so a free step is not given twice. `ListOpen` adds
 * the activities to a reply that is already being built. `Register` also brings in the offers, the
 * check-in, the seven days and the phone.
 */
#include "server/features/activities/activities.h"

#include "server/features/activities/activities.pb.h"
#include "server/frame/reward_reply.h"

// The small activities: the first daily chest, the chain gift, the easter eggs, and a link to a web page.

namespace Server::Activities {
namespace {

using namespace GameProto;

constexpr int kChainGiftName = 92600053;  // text id
constexpr unsigned kFirstChest = 72601;

void HangFirstChest(Call& call) {
    Treasure_box_info& chest = *call.player.Game().mutable_treasure_data()->mutable_daily_box();
    chest.set_box_id(kFirstChest);
    chest.set_config_index(1);
    // The chest is finished from the start, so a new player need not wait for it. Later chests are
    // saved with the waiting status.
    chest.set_status(TREASURE_BOX_STATUS_FINISH);
}

// --- the chain gift; the id of a step is its number in the chain, from 1

ServerSave::ChainGift& ChainOf(Call& call) {
    return SavedForRound<ServerSave::ChainGift>(call, "chain_gift");
}

Row StepOf(Call& call, unsigned id) {
    const std::vector<Row> steps = Plan(call, "chain_gift").Children("steps");
    // Id 3 finds `steps[2]`. For 0 or an id past the end, the result is an empty row, which counts
    // as false and so ends the loops over the chain.
    return id >= 1 && id <= steps.size() ? steps[id - 1] : Row();
}

Get_chain_gift_activity_data_response ListChain(Call& call) {
    Get_chain_gift_activity_data_response reply;
    for (unsigned id = 1; const Row step = StepOf(call, id); ++id) {
        ConfProto::Chain_Package_Item& item = *reply.mutable_config()->add_data();
        item.set_id(id);
        // A product of 0 marks a free step.
        item.set_purchase_id(step.Number("product"));
        item.set_description(call.tables.Say(Plan(call, "chain_gift").Text("title")));
        for (const auto& [good, count] : step.Goods("reward")) {
            ConfProto::Item& line = *item.add_reward();
            line.set_id(good);
            line.set_count(static_cast<int>(count));
        }
    }
    *reply.mutable_data()->mutable_data() = ChainOf(call).taken_at();
    return reply;
}

// Gives out a free step if the round is open and its turn has come. Steps that cost money, unknown
// ids and steps out of turn are refused as failed; outside the round, the answer is that the
// activity is not open.
Game_common_reward_response TakeFreeStep(Call& call, const Get_reward_chain_gift_activity_event& event) {
    const Row step = StepOf(call, event.id());
    auto& taken = *ChainOf(call).mutable_taken_at();
    // Step 1 has no predecessor. Any other step needs the one before it, so step 3 can be taken
    // once step 2 is recorded, whether that one was free or bought.
    const bool isNext = !taken.contains(event.id()) && (event.id() == 1 || taken.contains(event.id() - 1));
    const bool isOpen = PeriodOf(call.world, "chain_gift").isOpen;
    if (!isOpen || !step || step.Number("product") != 0 || !isNext)
        return Refusal(isOpen ? GAME_COMMON_STATUS_FAILED : GAME_COMMON_STATUS_ACTIVITY_NOT_OPEN);
    // The mark makes `isNext` false for a repeated request.
    taken[event.id()] = call.Now();
    return Granted(call, step.Goods("reward"));
}

/// Returns the free steps that follow a bought one and are not taken, and marks them as taken.
Items TakeStepsBehindBought(Call& call, ServerSave::ChainGift& chain) {
    Items rewards;
    bool isOwed = false;
    for (unsigned id = 1; const Row step = StepOf(call, id); ++id) {
        const bool isFree = step.Number("product") == 0;
        // Each paid step decides for the free ones behind it, up to the next paid step. If 1, 3, 4
        // and 6 are free, 2 was bought and 5 was not, then 3 and 4 are owed. Step 1 is not, as no
        // purchase precedes it.
        if (!isFree) isOwed = chain.taken_at().contains(id);
        // The insertion must stay the last test, because it marks the step as taken. It fails for
        // a step that is already in the record, which is then skipped.
        if (!isFree || !isOwed || !chain.mutable_taken_at()->insert({id, call.Now()}).second) continue;
        std::ranges::copy(step.Goods("reward"), std::back_inserter(rewards));
    }
    return rewards;
}

// Delivers a bought step whatever its place in the chain. Its mark also opens the next step for
// `TakeFreeStep`. An unknown step changes nothing.
void DeliverStep(Call& call, Purchase& purchase) {
    const Row step = StepOf(call, purchase.value);
    if (!step) return;
    (*ChainOf(call).mutable_taken_at())[purchase.value] = call.Now();
    Grant(call, step.Goods("reward"));
}

// --- the easter egg

Easter_egg_response AnswerEgg(Call& call, const Easter_egg_event& event) {
    const Period period = PeriodOf(call.world, "easter_eggs");
    auto& egg = call.Saved<ServerSave::EasterEgg>();
    // The start of the period identifies the round, so a later round with another start can be
    // rewarded again.
    if (!period.isOpen || egg.rewarded_round() == period.start) return Refusal(GAME_COMMON_STATUS_ACTIVITY_NOT_OPEN);
    const Row plan = Plan(call, "easter_eggs");
    Easter_egg_response reply;
    reply.set_start_time(period.start);
    reply.set_end_time(period.end);
    reply.set_min_version(kAnyVersion);
    reply.set_level(plan.Number("level"));
    *reply.mutable_reward()->mutable_list() = ToMessages(plan.Goods("reward"));
    // Other requests only learn about the activity. Once the reward is taken, all further requests
    // in the same round are refused.
    if (event.type() == EASTER_EGG_ACT_TYPE_GET_REWARD) {
        egg.set_rewarded_round(period.start);
        Grant(call, plan.Goods("reward"));
    }
    return reply;
}

// --- the list of open activities

void ListOpen(Call& call, Get_open_activity_response& reply) {
    // List the easter eggs even after the activity has ended. Otherwise the client would not remove the eggs that are
    // left.
    if (call.Now() >= PeriodOf(call.world, "easter_eggs").start) reply.add_list()->mutable_easter()->set_status(true);

    const Period chain = PeriodOf(call.world, "chain_gift");
    const Row chainPlan = Plan(call, "chain_gift");
    Chain_package_activity_config& gift = *reply.add_list()->mutable_chain_package();
    // The chain gift is listed even while it is closed, and the status tells the client which it
    // is.
    gift.set_status(chain.isOpen);
    gift.set_title(call.tables.Say(chainPlan.Text("title")));
    gift.set_desc(call.tables.Say(chainPlan.Text("text")));
    gift.set_start_time(chain.start);
    gift.set_end_time(chain.end);
    gift.set_level(chainPlan.Number("level"));

    const Period link = PeriodOf(call.world, "web_link");
    const Row linkPlan = Plan(call, "web_link");
    // The link is announced up to one day ahead: if it starts at noon tomorrow, it is listed from
    // noon today.
    const bool isAnnounced = call.Now() < link.start && link.start - call.Now() <= kDay;
    // `cmp_less` compares by value even if one side is signed and the other is not. This return
    // leaves the whole function, so an entry added below it would depend on the link as well.
    if ((!link.isOpen && !isAnnounced) || std::cmp_less(call.player.Level(), linkPlan.Number("level"))) return;
    Special_activity_config& page = *reply.add_list()->mutable_special();
    // This is true during the announcement too; the start time shows that the link is yet to open.
    page.set_status(true);
    page.set_start_time(link.start);
    page.set_end_time(link.end);
    page.set_url(linkPlan.Text("address"));
}

void Register(Registry& on) {
    on.NewPlayer(HangFirstChest);
    on.CatchUp([](Call& call) {
        // `TakeStepsBehindBought` chooses the goods for the mail, so a player doesn't lose free
        // steps that a purchase has opened.
        MailUnclaimed<ServerSave::ChainGift>(call, "chain_gift", kChainGiftName, TakeStepsBehindBought);
    });
    on.After(CmdProto::GetOpenActivity, ListOpen);
    on.Command(CmdProto::GetChainGiftActivityData, ListChain);
    on.Command(CmdProto::GetRewardChainGiftActivity, TakeFreeStep);
    on.Delivery(RechargeProto::RECHARGE_TYPE_CHAIN_PACKAGE, DeliverStep);
    on.Command(CmdProto::ActivityCmdEasterEgg, AnswerEgg);
    RegisterOffers(on);
    RegisterCheckIn(on);
    RegisterSevenDays(on);
    RegisterPhone(on);
}
const Feature feature("activities", Register);

}  // namespace
}  // namespace Server::Activities
