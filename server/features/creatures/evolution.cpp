/*
 * Turns creatures and materials into a new creature, by a recipe from the permanent table or from
 * the evolution activity. Both ways go through Evolve, which checks everything before it takes
 * anything. The activity also limits the uses of each recipe per round; its listing and its
 * handler share the same id, recipe order and counters.
 */
#include <set>

#include "protocol/messages.h"
#include "server/feature.h"
#include "server/features/creatures/creatures.pb.h"

// Evolving creatures. While the evolution activity is running, the recipes of content/calendar/evolution.json are
// available too.

namespace Server {
namespace {

using namespace GameProto;

constexpr const char* kEvolutionCalendar = "evolution";
constexpr unsigned kFirstActivityId = 900'000, kMostRounds = 10'000;

/// True if the request names exactly the creatures that the recipe needs, and all are on the home map.
bool NamesItsCreatures(Call& call, const Evolve_monster_request& request, const Row& recipe) {
    // Counts down what is still needed. Amounts are added up because a recipe may list the same
    // kind twice.
    std::map<unsigned, std::int64_t> missing;
    for (const Item& need : recipe.Goods("material")) missing[need.id] += need.count;
    std::set<unsigned> named;
    for (const Remove_monster_data& removed : request.remove_monster()) {
        const Monster_data* creature = FindMonster(call.player, removed.identity().only_id());
        // The set refuses a creature named twice, which would otherwise count as two.
        if (!creature || creature->placement() != 0 || !named.insert(removed.identity().only_id()).second) return false;
        // A kind that the recipe does not need starts at 0 and drops to -1, so surplus creatures
        // fail the final check just as missing ones do. If 3 are needed and 2 are named, 1 remains
        // and the request fails too.
        --missing[creature->identity().monster_id()];
    }
    return std::ranges::all_of(missing, [](const auto& kind) { return kind.second == 0; });
}

/// Replaces the creatures named in the request with the recipe's result. Returns false if they do not fit the recipe or
/// the player cannot pay.
bool Evolve(Call& call, const Evolve_monster_request& request, const Row& recipe) {
    if (!recipe || !NamesItsCreatures(call, request, recipe) || !CanPay(call, recipe.Goods("evolveMaterial")))
        return false;
    for (const Remove_monster_data& removed : request.remove_monster())
        RemoveMonster(call.player, removed.identity().only_id());
    Pay(call, recipe.Goods("evolveMaterial"));
    Grant(call, static_cast<unsigned>(recipe.Number("target")), 1);
    return true;
}

void EvolveByTable(Call& call, const Evolve_monster_request& request) {
    // A missing table row gives an empty recipe, which Evolve rejects.
    if (!Evolve(call, request, call.tables.Find("MonsterEvolveDataTable", request.request_id()))) {
        call.refusal = GAME_COMMON_STATUS_NOT_EXIST;
    }
}

// --- the activity

unsigned ActivityId(Call& call) {
    // The id changes with the round: round 12 gives 900012. The remainder keeps the offset below
    // 10,000, so round 10,003 gives 900003.
    return kFirstActivityId + static_cast<unsigned>(PeriodOf(call.world, kEvolutionCalendar).round) % kMostRounds;
}

bool IsOffered(Call& call) {
    return PeriodOf(call.world, kEvolutionCalendar).isOpen;
}

unsigned& UsesOf(Call& call, unsigned recipe) {
    const int round = PeriodOf(call.world, kEvolutionCalendar).round;
    // Returns a reference into the save, so callers can increment it. `[]` creates a counter of 0
    // for a recipe not used yet.
    return (*SavedForRound<ServerSave::EvolutionUses>(call, round).mutable_by_recipe())[recipe];
}

Activity_base_data ActivityRecord(Call& call) {
    const Row plan = Plan(call, kEvolutionCalendar);
    Activity_Evolve_Monster_list_data recipes;
    for (const Row& row : plan.Children("recipes")) {
        // The recipe's position in the calendar is its identity: the client sends it back as
        // `index`, and UsesOf counts by it. Reordering the recipes during a round would assign the
        // uses to the wrong ones.
        const auto index = static_cast<unsigned>(recipes.list_size());
        Activity_Evolve_Monster& entry = *recipes.add_list();
        entry.set_max_count(row.Number("limit"));
        entry.set_count(UsesOf(call, index));
        entry.mutable_data()->set_index(index);
        entry.mutable_data()->set_target(row.Number("target"));
        *entry.mutable_data()->mutable_remove_monster() = ToMessages(row.Goods("material"));
        *entry.mutable_data()->mutable_material() = ToMessages(row.Goods("evolveMaterial"));
    }
    const std::int64_t end = PeriodOf(call.world, kEvolutionCalendar).end;
    Activity_base_data record = ListedActivity(call, plan, ActivityId(call), end);
    record.set_activity_type(ACTIVITY_EVOLVE_MONSTER);
    record.mutable_any_data()->PackFrom(recipes);
    return record;
}

void ListActivity(Call& call, Get_all_activity_data_response& reply) {
    if (IsOffered(call)) *reply.add_data() = ActivityRecord(call);
}

void RereadActivity(Call& call, const Get_single_activity_data_event& event, Get_single_activity_data_response& reply) {
    // Leaves the reply untouched for the ids of other activities.
    if (event.only_id() != ActivityId(call)) return;
    *reply.mutable_data() = ActivityRecord(call);
    reply.set_status(GAME_COMMON_STATUS_SUCCESS);
}

Act_activity_data_response EvolveInActivity(Call& call, const Evolve_monster_request& request) {
    const std::vector<Row> recipes = Plan(call, kEvolutionCalendar).Children("recipes");
    // Here `request_id` is the activity's id, not a table row as in EvolveByTable. The order
    // matters: the index must be checked before it is used for a recipe or creates a counter. With
    // a limit of 5, a count of 4 still passes and 5 does not.
    const bool isAllowed = IsOffered(call) && request.request_id() == ActivityId(call) &&
                           request.index() < recipes.size() &&
                           std::cmp_less(UsesOf(call, request.index()), recipes[request.index()].Number("limit"));
    Act_activity_data_response reply;
    if (!isAllowed) return reply;
    // Holds for the early return below and is overwritten on success.
    reply.set_type(ACTIVITY_MATERIAL_ERROR);
    if (!Evolve(call, request, recipes[request.index()])) return reply;
    // Counted only after Evolve has succeeded, so a failed attempt uses up nothing.
    ++UsesOf(call, request.index());
    reply.set_type(RECEIVE_ACTIVITY_RESPONSE_SUCCESS);
    return reply;
}

void RegisterEvolution(Registry& on) {
    on.Command(CmdProto::EvolveMonster, EvolveByTable);
    on.Command(CmdProto::ActivityCmdActEvolveMonster, EvolveInActivity);
    on.After(CmdProto::ActivityCmdGetActivityInfo, ListActivity);
    on.After(CmdProto::ActivityCmdGetSingleActivity, RereadActivity);
}
const Feature evolutionPart("evolution", RegisterEvolution);

}  // namespace
}  // namespace Server
