/*
 * Handles the commands of the anniversary map. Two of them return saved data, and the others apply
 * what the client reports: changes to cells, balls and stationed monsters, currency gained or
 * diamonds spent. Map changes go through a `Board` made from the player's anniversary data, and
 * monsters are looked up by id in that same data.
 */
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/frame/save.pb.h"

// The least that the anniversary map needs to be entered.

namespace Server {
namespace {

// The pointer leads into the player's data, so writing through it changes the save. An unknown id
// gives null and, unlike `[]`, adds no monster to the map.
GameProto::Anniversary_monster* FindStationed(Call& call, unsigned onlyId) {
    auto& stationed = *call.player.Anniversary().mutable_monster_map();
    const auto found = stationed.find(onlyId);
    return found == stationed.end() ? nullptr : &found->second;
}

void HarvestAway(Call& call, const GameProto::Anniversary_monster_collect_event& event) {
    const Board board(call.player.Anniversary());
    if (auto* monster = FindStationed(call, event.only_id())) {
        // The value is unsigned, so at most what is left is taken away: 3 becomes 2, and 0 stays 0
        // instead of wrapping around.
        monster->set_ap(monster->ap() - std::min(monster->ap(), 1u));
        monster->set_mount_id(event.mount_id());
    }
    // Clearing comes first, so that the new object survives if both name the same cell.
    if (event.has_remove_coord()) board.Clear(event.remove_coord());
    if (event.has_target_object()) board.Put(event.target_object());
}

void LayDownAway(Call& call, const GameProto::Anniversary_monster_lay_down_event& event) {
    const Board board(call.player.Anniversary());
    // Undoes the mount id set by `HarvestAway`. The objects below are placed even if the monster
    // is unknown.
    if (auto* monster = FindStationed(call, event.only_id())) monster->set_mount_id(0);
    if (event.has_add_object()) board.Put(event.add_object());
    if (event.has_add_floating()) *board.floating.Add() = event.add_floating();
}

void CollectCurrency(Call& call, const GameProto::Anniversary_collect_currency_event& event) {
    constexpr unsigned kAnniversaryCurrency = 16;
    Board(call.player.Anniversary()).Clear(event.coord());
    Grant(call, kAnniversaryCurrency, event.count());
}

void SkipRestAway(Call& call, const GameProto::Anniversary_skip_rest_time_event& event) {
    Pay(call, kDiamond, event.diamond());
}

GameProto::Get_anniversary_flow_response AnniversaryIndex(Call& call) {
    GameProto::Get_anniversary_flow_response reply;
    reply.set_flow(call.player.Record().anniversary_index());
    return reply;
}

GameProto::Get_anniversary_data_response AnniversaryMap(Call& call) {
    GameProto::Get_anniversary_data_response reply;
    *reply.mutable_data() = call.player.Anniversary();
    return reply;
}

void Register(Registry& on) {
    on.Command(CmdProto::AnniversaryCmdGetFlow, AnniversaryIndex);
    on.Command(CmdProto::AnniversaryCmdGetData, AnniversaryMap);
    on.Command(CmdProto::AnniversaryCmdMonsterCollect, HarvestAway);
    on.Command(CmdProto::AnniversaryCmdMonsterLayDown, LayDownAway);
    on.Command(CmdProto::AnniversaryCmdCollectCurrency, CollectCurrency);
    on.Command(CmdProto::AnniversaryCmdSkipRestTime, SkipRestAway);
}
// `Register` is local to this namespace, so this constant is what hands it to the server.
const Feature feature(Feature::kBasics, Register);

}  // namespace
}  // namespace Server
