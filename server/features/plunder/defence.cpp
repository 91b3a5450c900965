// The player's free raids and shield, and the bots that raid the player's garden while the player is away.

#include <algorithm>

#include "protocol/net_api_def.h"
#include "server/features/plunder/plunder.h"
#include "server/features/plunder/plunder.pb.h"

namespace Server {
namespace {

constexpr unsigned kFreeRaidsOfADay = 3;
constexpr std::int64_t kBetweenRaids = 4 * kHour, kMostRaidsInAnAbsence = 3;

GameProto::Plunder_data& Defence(Call& call) {
    return *call.player.Home().mutable_plunder_data();
}

// --- free raids and the shield

/// Uses up a free raid, unless the raid began on an earlier day.
void SpendFreeRaid(Call& call) {
    if (StartOfDay(call.Saved<ServerSave::Plunder>().found_at()) != StartOfDay(call.Now())) return;
    if (Defence(call).free_count() > 0) Defence(call).set_free_count(Defence(call).free_count() - 1);
}

void ExtendShield(Call& call, std::int64_t seconds) {
    const std::int64_t from = std::max(static_cast<std::int64_t>(Defence(call).shield_break_time()), call.Now());
    Defence(call).set_shield_break_time(static_cast<std::uint64_t>(from + seconds));
}

void BuyShield(Call& call, const GameProto::Buy_plunder_time& event) {
    const Row shield = call.tables.Find("ShieldDataTable", event.id());
    if (!shield) return;
    Pay(call, kDiamond, shield.Number("cost"));
    ExtendShield(call, shield.Number("time"));
}

// --- being raided

/// Chooses a plant whose land turns grey the next time the client loads the garden. Does nothing if a plant is already
/// chosen.
void DarkenOnePlant(Call& call) {
    auto& darkened = *Defence(call).mutable_coord_list();
    for (const GameProto::Grid_data& cell : call.player.Camp().grid()) {
        if (cell.dead_level() != 0 || cell.seallock_id() != 0 || cell.entity().id() == 0) continue;
        if (call.tables.Find("MapObjectDataTable", cell.entity().id()).Number("harvestScore") == 0) continue;
        if (darkened.empty()) *darkened.Add() = cell.coord();
        return;
    }
}

/// Lets a bot raid the player. The stronger side usually wins, but a player without trophies always does. The player
/// gains or loses half as many trophies as an attacker would, but at least one, because the client tells a victory from
/// a defeat by the change.
void SufferRaid(Call& call, std::int64_t time) {
    const auto& history = Defence(call).history_list().history_info();
    // Bots that the player has just beaten may come as well: the others would be stronger.
    Player& raider = DrawRival(call, {history.empty() ? 0 : history.rbegin()->enemy_id()});
    const int luck = call.world.Random(70, 140);  // percentage by which the raider's power is multiplied
    const int raiderPower = static_cast<int>(raider.Army().attack_power()) * luck / 100;
    const int before = static_cast<int>(call.player.Essential().trophy());
    const bool hasHeld = before == 0 || std::cmp_greater_equal(call.player.Army().defend_power(), raiderPower);
    const int full =
        TrophyChange(call.tables, before, static_cast<int>(raider.Essential().trophy()), hasHeld ? 2 : 0, 0);
    const int change = hasHeld ? std::max(full / 2, 1) : std::clamp(full / 2, -before, -1);
    call.player.Essential().set_trophy(static_cast<unsigned>(before + change));
    AddRecord(*Defence(call).mutable_history_list(), raider, time, change).set_win_flag(hasHeld);
    if (!hasHeld) DarkenOnePlant(call);
}

/// Adds the raids that happened while the player was away. Call this only at a login, because a running client does not
/// expect raids.
void RaidTheAbsent(Call& call, GameProto::Login_response&) {
    auto& plunder = call.Saved<ServerSave::Plunder>();
    if (plunder.last_seen() == 0) return;
    const std::int64_t openSince =
        std::max(plunder.last_seen(), static_cast<std::int64_t>(Defence(call).shield_break_time()));
    plunder.set_last_seen(call.Now());
    // no raids until the player's line-ups have been saved for the first time
    if (call.player.Army().defense_army().empty()) return;
    const std::int64_t raids = std::min((call.Now() - openSince) / kBetweenRaids, kMostRaidsInAnAbsence);
    for (std::int64_t raid = 1; raid <= raids; ++raid) {
        const std::int64_t time = openSince + raid * kBetweenRaids - kHour;
        // pay the reward of a season that had ended by then, before this raid changes the trophies
        if (time >= PeriodOf(call.world, "arena").start) EndSeason(call);
        SufferRaid(call, time);
    }
    if (raids == kMostRaidsInAnAbsence) ExtendShield(call, kHour);
}

void NoticePresence(Call& call) {
    auto& plunder = call.Saved<ServerSave::Plunder>();
    if (plunder.last_seen() != 0) plunder.set_last_seen(call.Now());
}

void MarkSeen(Call& call) {
    for (auto& raid : *Defence(call).mutable_history_list()->mutable_history_info()) raid.set_show_flag(true);
}

void ForgetDarkened(Call& call, const GameProto::Plunder_del_dark& event) {
    auto& darkened = *Defence(call).mutable_coord_list();
    for (const GameProto::Coord& cured : event.coord_list()) {
        const auto isCured = [&](const auto& cell) { return cell.x() == cured.x() && cell.y() == cured.y(); };
        darkened.erase(std::remove_if(darkened.begin(), darkened.end(), isCured), darkened.end());
    }
}

void RegisterDefence(Registry& on) {
    on.NewDay([](Call& call) { Defence(call).set_free_count(kFreeRaidsOfADay); });
    on.CatchUp(NoticePresence);
    on.Greeting(RaidTheAbsent);
    on.Command(CmdProto::FreePlunder, SpendFreeRaid);
    on.Command(CmdProto::BuyProtectTime, BuyShield);
    on.Command(CmdProto::ResetPlunderFlag, MarkSeen);
    on.Command(NetAPIDef::eCTS_GAMESER_DEL_DARK_COORD, ForgetDarkened);
    on.Control("raided COUNT", "lets so many bots raid the player", [](Call& call, Words& words) {
        for (std::int64_t left = words.Number(); left > 0; --left) SufferRaid(call, call.Now() - left * 60);
    });
}
const Feature defencePart("plunder", RegisterDefence);

}  // namespace
}  // namespace Server
