// The results of raids and arena fights: trophies, loot, the history, and the rewards for a day's wins.

#include <algorithm>
#include <cmath>

#include "config/agreed_values.h"
#include "server/features/plunder/plunder.h"
#include "server/features/plunder/plunder.pb.h"

namespace Server {
namespace {

constexpr unsigned kMostStars = 3;
constexpr int kLongestHistory = 10;

/// Returns what the player has harvested and, for a win, the reward of the player's rank. The reward must be a board
/// object, because the client puts the loot into a trophy ball. The window with the result shows only medals.
Items LootOf(Call& call, const GameProto::Report_plunder_result_event& event) {
    Items loot;
    if (event.drop_reward()) return loot;
    for (const auto& collected : event.collect_list()) {
        if (!IsCurrency(collected.result())) loot.push_back({collected.result(), collected.count()});
    }
    if (event.star() > 0) {
        const Row rank = RankOf(call.tables, call.player.Essential().trophy());
        const std::vector<int> count = rank.Numbers("count");
        loot.push_back({static_cast<unsigned>(rank.Child("reward").Child("defaultLoot").Number("itemIndex")),
                        call.world.Random(count.at(0), count.at(1))});
    }
    return loot;
}

/// Marks all fights against `opponentId` as won, so that the player is not offered revenge.
void Settle(GameProto::Plunder_history_list& history, unsigned opponentId) {
    for (GameProto::Plunder_history& record : *history.mutable_history_info()) {
        if (record.enemy_id() == opponentId) record.set_win_flag(true);
    }
}

void Remember(Call& call, unsigned opponentId, Player& opponent, bool isWon, int change) {
    GameProto::Plunder_history_list& attacks = *call.player.Game().mutable_attack_data();
    GameProto::Plunder_history& record = AddRecord(attacks, opponent, call.Now(), change);
    record.set_enemy_id(opponentId);
    record.set_ai_flag(opponentId == kGuideOpponent);
    // The opponent may have spared a weak raider: then only the last creatures of the line-up have fought.
    auto& defenders = *record.mutable_army_data()->mutable_defense_army();
    const int fighting = static_cast<int>(call.Saved<ServerSave::Plunder>().defenders());
    if (fighting > 0 && fighting < defenders.size()) defenders.DeleteSubrange(0, defenders.size() - fighting);
    if (!isWon) return;
    Settle(attacks, opponentId);
    Settle(*call.player.Home().mutable_plunder_data()->mutable_history_list(), opponentId);
}

/// Applies the result of a fight. Refuses a second report of the same fight.
GameProto::Report_plunder_result_response Report(Call& call, const GameProto::Report_plunder_result_event& event) {
    auto& plunder = call.Saved<ServerSave::Plunder>();
    Player* opponent = FindOpponent(call.world, event.user_id());
    if (!opponent || !IsFighting(plunder, event.user_id()) || event.star() > kMostStars)
        return Refusal(GameProto::GAME_COMMON_STATUS_NOT_EXIST);

    const bool isWon = event.star() > 0;
    const int before = static_cast<int>(call.player.Essential().trophy());
    const int enemy = static_cast<int>(opponent->Essential().trophy());
    const int after =
        std::max(before + TrophyChange(call.tables, before, enemy, event.star(), RewardedStreak(plunder)), 0);
    call.player.Essential().set_trophy(static_cast<unsigned>(after));
    Remember(call, event.user_id(), *opponent, isWon, after - before);

    EndFight(plunder);
    plunder.set_last_seen(call.Now());
    plunder.set_has_fought(true);
    plunder.set_streak(isWon ? plunder.streak() + 1 : 0);
    if (isWon) plunder.set_wins(plunder.wins() + 1);

    const Items loot = LootOf(call, event);
    Grant(call, loot);
    GameProto::Report_plunder_result_response reply;
    *reply.mutable_list() = ToMessages(loot);
    reply.set_trophy(after);
    return reply;
}

// --- rewards for the day's wins

GameProto::Get_plunder_stage_data_response Stages(Call& call) {
    const auto& plunder = call.Saved<ServerSave::Plunder>();
    GameProto::Get_plunder_stage_data_response reply;
    reply.set_win_count(plunder.wins());
    *reply.mutable_received_stage() = plunder.claimed_stages();
    return reply;
}

/// Grants the reward for reaching a number of wins today. The client has picked the reward at random.
void ClaimStage(Call& call, const GameProto::Receive_plunder_stage_reward_event& event) {
    auto& plunder = call.Saved<ServerSave::Plunder>();
    const Row stage = call.tables.Find("PlunderRewardDataTable", event.stage_id());
    const bool isClaimed = std::ranges::count(plunder.claimed_stages(), event.stage_id()) > 0;
    if (!stage || isClaimed || static_cast<int>(plunder.wins()) < stage.Number("num")) {
        call.refusal = GameProto::GAME_COMMON_STATUS_NOT_EXIST;
        return;
    }
    plunder.add_claimed_stages(event.stage_id());
    Grant(call, ToItems(event.reward_list()));
}

void ForgetWins(Call& call) {
    auto& plunder = call.Saved<ServerSave::Plunder>();
    plunder.clear_wins();
    plunder.clear_claimed_stages();
}

/// Forgets the wins of earlier days, which older versions kept until the player's next raid.
void ForgetOldWins(Call& call) {
    auto& plunder = call.Saved<ServerSave::Plunder>();
    if (plunder.day() != 0 && plunder.day() != StartOfDay(call.Now())) ForgetWins(call);
    plunder.clear_day();
}

void RegisterResults(Registry& on) {
    on.NewDay(ForgetWins);
    on.EachStart(ForgetOldWins);
    on.Command(CmdProto::PlunderCmdReportPlunderResult, Report);
    on.Command(CmdProto::ActivityCmdGetPlunderStageData, Stages);
    on.Command(CmdProto::ActivityCmdReceivePlunderStageReward, ClaimStage);
    on.Control("wins COUNT", "sets the raids that the player has won today", [](Call& call, Words& words) {
        call.Saved<ServerSave::Plunder>().set_wins(static_cast<unsigned>(words.Number()));
    });
}
const Feature resultsPart("plunder", RegisterResults);

}  // namespace

GameProto::Plunder_history& AddRecord(GameProto::Plunder_history_list& history, Player& other, std::int64_t time,
                                      int change) {
    if (history.history_info_size() >= kLongestHistory) history.mutable_history_info()->DeleteSubrange(0, 1);
    GameProto::Plunder_history& record = *history.add_history_info();
    record.set_enemy_id(other.Id());
    record.set_level(other.Level());
    record.set_trophy(other.Essential().trophy());
    record.set_trophy_change(change);
    record.set_start_time(static_cast<std::uint64_t>(time));
    *record.mutable_player_data() = other.Profile();
    *record.mutable_army_data() = other.Army();
    return record;
}

Row RankOf(Tables& tables, unsigned trophies) {
    Row reached;
    for (const Row& rank : tables.Rows("RankDataTable")) {
        if (!reached || std::cmp_less_equal(rank.Number("needScore"), trophies)) reached = rank;
    }
    return reached;
}

unsigned RewardedStreak(const ServerSave::Plunder& plunder) {
    return std::min(plunder.streak(), unsigned{AgreedValues::MostRewardedWins});
}

int TrophyChange(Tables& tables, int own, int enemy, unsigned stars, unsigned streak) {
    constexpr float kFactorOfStars[kMostStars + 1] = {0.6f, 0.8f, 1, 1.2f};
    const float expected = 1 / (std::pow(10.0f, static_cast<float>(enemy - own) / 1000) + 1);
    const float result = stars > 0 ? 1 : 0;
    const auto weight = static_cast<float>(RankOf(tables, static_cast<unsigned>(own)).Number("kValue"));
    const int change = static_cast<int>(std::ceil(kFactorOfStars[stars] * ((result - expected) * weight)));
    return stars > 0 ? std::max(change, 1) + 2 * static_cast<int>(streak) : change;
}

}  // namespace Server
