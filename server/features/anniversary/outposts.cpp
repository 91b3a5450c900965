/*
 * Carries out the requests about outposts: who sits in them, how many seats they have, and how
 * creatures there work and rest. Two records must agree: an outpost's seat list says who sits
 * where, and the map's `monster_map` holds the `ap` of stationed creatures by `only_id`. Replace
 * changes both together. A creature is tired at `ap` 0, and FollowRest turns that into the
 * outpost's `finish_time`, so the handlers that replace creatures or change `ap` call it after
 * their changes.
 */
#include "config/rows/const_values.h"
#include "server/features/anniversary/anniversary.h"

// Outposts and the creatures stationed there. A creature that has just been stationed must rest before it can work.
// Tired creatures rest one after another.

namespace Server::Anniversary {
namespace {

using namespace GameProto;

constexpr unsigned kOutpost = 70042, kAway = 1;
constexpr int kFirstSeats = 3, kSeats = 5;
// Indexed by the seats beyond the first three: an outpost with 3 seats pays entry 0, one with 4
// pays entry 1. Raising kSeats needs another entry here.
constexpr int kSeatPriceRows[] = {ConstValues::AnniversaryBuyFourthFieldDiamond,
                                  ConstValues::AnniversaryBuyFifthFieldDiamond};

// Returns null if the cell is missing or holds something else. The id is checked first because a
// mutable protobuf accessor would create an outpost record inside any other entity.
Outpost_building_data* OutpostAt(Call& call, const Coord& coord) {
    Grid_data* cell = Board(call.player.Anniversary()).Cell(coord);
    return cell && cell->entity().id() == kOutpost ? cell->mutable_entity()->mutable_outpost_building() : nullptr;
}

Anniversary_monster* FindStationed(Call& call, unsigned onlyId) {
    auto& stationed = *call.player.Anniversary().mutable_monster_map();
    // Looks up with `find`, because `[]` would insert an entry for an unknown id, and that
    // creature would then count as stationed.
    const auto found = stationed.find(onlyId);
    return found == stationed.end() ? nullptr : &found->second;
}

std::vector<Anniversary_monster*> TiredOf(Call& call, const Outpost_building_data& outpost) {
    std::vector<Anniversary_monster*> tired;
    // Goes in seat order. Empty seats have `only_id` 0, which Replace never adds to `monster_map`,
    // so they are passed over.
    for (const auto& seat : outpost.list()) {
        Anniversary_monster* creature = FindStationed(call, seat.only_id());
        if (creature && creature->ap() == 0) tired.push_back(creature);
    }
    return tired;
}

void Refill(Call& call, Anniversary_monster& creature, int bonus = 0) {
    creature.set_ap(call.tables.Find("MonsterAttributesDataTable", creature.monster_id()).Number("ap") + bonus);
}

/// Starts a rest if a creature of the outpost is tired and none is resting yet. Returns the time at which the current
/// rest ends, or 0 if no creature is tired.
std::int64_t FollowRest(Call& call, Outpost_building_data& outpost) {
    // A `finish_time` of 0 means that no rest is running. A rest that has begun keeps its end when
    // another creature gets tired; only a zero is replaced by a new time.
    if (TiredOf(call, outpost).empty()) {
        outpost.set_finish_time(0);
    } else if (outpost.finish_time() == 0) {
        outpost.set_finish_time(call.Now() + call.tables.Constant(ConstValues::AnniversaryOutpostRestTime));
    }
    return outpost.finish_time();
}

// --- seats

bool CanReplace(Call& call, const Outpost_building_data& outpost, const Anniversary_replace_monster_event& event) {
    // The request has one entry for each seat, in seat order, with `only_id` 0 where nobody comes.
    // The loop below relies on equal sizes.
    if (event.add_monster_list_size() != outpost.list_size()) return false;
    std::vector<unsigned> leaving;
    for (const unsigned seat : event.remove_index()) {
        if (std::cmp_greater_equal(seat, outpost.list_size())) return false;
        leaving.push_back(outpost.list(static_cast<int>(seat)).only_id());
    }
    const auto leaves = [&](unsigned onlyId) { return std::ranges::count(leaving, onlyId) > 0; };
    for (int seat = 0; seat < outpost.list_size(); ++seat) {
        const unsigned coming = event.add_monster_list(seat).only_id(), seated = outpost.list(seat).only_id();
        if (coming == 0) continue;
        // `monster_map` covers the whole map, so a creature stationed at another outpost is
        // refused as well. One that leaves a seat in this same request may take another.
        const bool isFree = FindMonster(call.player, coming) && (!FindStationed(call, coming) || leaves(coming));
        if (!isFree || (seated != 0 && !leaves(seated))) return false;
    }
    return true;
}

Anniversary_replace_monster_response Replace(Call& call, const Anniversary_replace_monster_event& event) {
    Outpost_building_data* outpost = OutpostAt(call, event.coord());
    // Everything is checked before the first change, so a refused request leaves seats, placements
    // and `monster_map` as they were.
    if (!outpost || !CanReplace(call, *outpost, event)) return Refusal(GAME_COMMON_STATUS_DATA_ERROR);
    auto& stationed = *call.player.Anniversary().mutable_monster_map();
    // Removals come first. If a creature changes seats within one request, the other order would
    // erase the entry that it has just received.
    for (const unsigned index : event.remove_index()) {
        Monster_identity_data& seat = *outpost->mutable_list(static_cast<int>(index));
        if (Monster_data* creature = FindMonster(call.player, seat.only_id())) creature->set_placement(0);
        stationed.erase(seat.only_id());
        seat.Clear();
    }
    for (int seat = 0; seat < outpost->list_size(); ++seat) {
        const Monster_identity_data& coming = event.add_monster_list(seat);
        if (coming.only_id() == 0) continue;
        *outpost->mutable_list(seat) = coming;
        // The erased or new entry starts with `ap` 0, so the creature counts as tired and
        // FollowRest below can start its rest.
        stationed[coming.only_id()].set_monster_id(coming.monster_id());
        // CanReplace has already found this creature, so the pointer is not null. The placement
        // also keeps it out of evolution, which accepts only placement 0.
        FindMonster(call.player, coming.only_id())->set_placement(kAway);
    }
    Anniversary_replace_monster_response reply;
    reply.set_building_finish_time(FollowRest(call, *outpost));
    return reply;
}

void Expand(Call& call, const Anniversary_expand_outpost_event& event) {
    Outpost_building_data* outpost = OutpostAt(call, event.coord());
    // These bounds keep the index into kSeatPriceRows at 0 or 1.
    if (!outpost || outpost->list_size() < kFirstSeats || outpost->list_size() >= kSeats) {
        call.refusal = GAME_COMMON_STATUS_DATA_ERROR;
        return;
    }
    const int price = call.tables.Constant(kSeatPriceRows[outpost->list_size() - kFirstSeats]);
    if (std::cmp_not_equal(event.diamond(), price)) {
        call.refusal = GAME_COMMON_STATUS_DEDUCT_DIAMOND_NOT_MATCH;
    } else if (!CanPay(call, {{kDiamond, price}})) {
        call.refusal = GAME_COMMON_STATUS_LESS_DIAMOND;
    } else {
        Pay(call, kDiamond, price);
        // The new seat is an empty message, so its `only_id` is 0 and Replace can fill it without
        // removing anyone.
        outpost->add_list();
    }
}

// --- work and rest

Anniversary_monster_collect_response Harvest(Call& call, const Anniversary_monster_collect_event& event) {
    const Board board(call.player.Anniversary());
    if (Anniversary_monster* creature = FindStationed(call, event.only_id())) {
        // `ap` is unsigned, so at most its own value is subtracted: 3 becomes 2, and 0 stays 0
        // instead of wrapping round.
        creature->set_ap(creature->ap() - std::min(creature->ap(), 1u));
        creature->set_mount_id(event.mount_id());
    }
    if (event.has_remove_coord()) board.Clear(event.remove_coord());
    if (event.has_target_object()) board.Put(event.target_object());
    Anniversary_monster_collect_response reply;
    // Comes after the loss of `ap`, since this very harvest may have tired the creature and made a
    // rest necessary.
    if (auto* outpost = OutpostAt(call, event.building_coord()))
        reply.set_building_finish_time(FollowRest(call, *outpost));
    return reply;
}

void LayDown(Call& call, const Anniversary_monster_lay_down_event& event) {
    const Board board(call.player.Anniversary());
    // Ends what Harvest began by setting `mount_id`. `ap` stays the same here, so the rest needs
    // no update.
    if (Anniversary_monster* creature = FindStationed(call, event.only_id())) creature->set_mount_id(0);
    if (event.has_add_object()) board.Put(event.add_object());
    if (event.has_add_floating()) *board.floating.Add() = event.add_floating();
}

Anniversary_monster_restore_ap_response EndRest(Call& call, const Anniversary_monster_restore_ap_event& event) {
    for (const unsigned onlyId : event.only_id_list()) {
        if (Anniversary_monster* creature = FindStationed(call, onlyId)) Refill(call, *creature);
    }
    Anniversary_monster_restore_ap_response reply;
    Outpost_building_data* outpost = OutpostAt(call, event.building_coord());
    if (!outpost) return reply;
    // Creatures rest one after another, for the same time each, and `finish_time` is the end of the first one's rest.
    // So if two have finished, the third one's rest ends two rest times later.
    const std::int64_t next =
        outpost->finish_time() +
        std::int64_t{event.only_id_list_size()} * call.tables.Constant(ConstValues::AnniversaryOutpostRestTime);
    // An end that has passed becomes 0, and FollowRest then starts a full rest from now if someone
    // is still tired. With an end of 1000, a rest time of 600 and two ids, `next` is 2200: at 1500
    // it is kept, at 2500 it is dropped.
    outpost->set_finish_time(next > call.Now() ? next : 0);
    reply.set_building_finish_time(FollowRest(call, *outpost));
    return reply;
}

Anniversary_skip_rest_time_response SkipRest(Call& call, const Anniversary_skip_rest_time_event& event) {
    Pay(call, kDiamond, event.diamond());
    if (Outpost_building_data* outpost = OutpostAt(call, event.coord())) {
        // Refills the tired creatures together, each with a bonus on top of its table value.
        // EndRest gives no bonus.
        for (auto* creature : TiredOf(call, *outpost))
            Refill(call, *creature, call.tables.Constant(ConstValues::SkipDragonRestAdditionAp));
        FollowRest(call, *outpost);
    }
    return {};
}

}  // namespace

void OpenFirstSeats(Anniversary_data& map) {
    // Only fills up to the first seats, so running it again adds nothing, and an outpost with more
    // seats keeps them.
    for (Grid_data& cell : *map.mutable_grid()) {
        if (cell.entity().id() != kOutpost) continue;
        Outpost_building_data& outpost = *cell.mutable_entity()->mutable_outpost_building();
        while (outpost.list_size() < kFirstSeats) outpost.add_list();
    }
}

void RegisterOutposts(Registry& on) {
    on.Command(CmdProto::AnniversaryCmdReplaceMonster, Replace);
    on.Command(CmdProto::AnniversaryCmdExpandOutpost, Expand);
    on.Command(CmdProto::AnniversaryCmdMonsterCollect, Harvest);
    on.Command(CmdProto::AnniversaryCmdMonsterLayDown, LayDown);
    on.Command(CmdProto::AnniversaryCmdMonsterRestoreAp, EndRest);
    on.Command(CmdProto::AnniversaryCmdSkipRestTime, SkipRest);
}

}  // namespace Server::Anniversary
