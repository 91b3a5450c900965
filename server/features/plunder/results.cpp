// The results of raids and arena fights: trophies, loot, the history, and the rewards for a day's wins.

#include <algorithm>
#include <cmath>

#include "config/agreed_values.h"
#include "server/features/plunder/plunder.h"
#include "server/features/plunder/plunder.pb.h"

namespace Server {
namespace {

using ServerSave::RaidWins;

constexpr unsigned kMostStars = 3;
constexpr int kLongestHistory = 10;

RaidWins& WinsOfToday(Call& call) {
    return SavedForRound<RaidWins>(call, StartOfDay(call.Now()));
}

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
    if (isWon) WinsOfToday(call).set_wins(WinsOfToday(call).wins() + 1);

    const Items loot = LootOf(call, event);
    Grant(call, loot);
    GameProto::Report_plunder_result_response reply;
    *reply.mutable_list() = ToMessages(loot);
    reply.set_trophy(after);
    return reply;
}

// --- rewards for the day's wins

GameProto::Get_plunder_stage_data_response Stages(Call& call) {
    const RaidWins& today = WinsOfToday(call);
    GameProto::Get_plunder_stage_data_response reply;
    reply.set_win_count(today.wins());
    *reply.mutable_received_stage() = today.claimed_stages();
    return reply;
}

/// Marks the reward of a stage as claimed. Returns false if that day's wins don't reach the stage, or if the reward was
/// already claimed.
bool MarkClaimed(RaidWins& day, const Row& stage) {
    if (std::cmp_less(day.wins(), stage.Number("num"))) return false;
    if (std::ranges::count(day.claimed_stages(), stage.Id()) > 0) return false;
    day.add_claimed_stages(stage.Id());
    return true;
}

/// Grants the reward for reaching a number of wins today. The client has picked the reward at random.
void ClaimStage(Call& call, const GameProto::Receive_plunder_stage_reward_event& event) {
    const Row stage = call.tables.Find("PlunderRewardDataTable", event.stage_id());
    if (!stage || !MarkClaimed(WinsOfToday(call), stage)) {
        call.refusal = GameProto::GAME_COMMON_STATUS_NOT_EXIST;
        return;
    }
    Grant(call, ToItems(event.reward_list()));
}

/// Picks a random board object by a loot rule, as the client does: see `OutputData`.
Item DrawObject(Call& call, const Row& rule) {
    constexpr int kLootTable = 2, kAllChances = 10'000;
    Row drawn = rule.Child("defaultLoot");
    for (const Row& entry : rule.Children("rateLootList")) {
        if (call.world.Random(1, kAllChances) > entry.Number("rate")) continue;
        drawn = entry;
        break;
    }
    const auto index = static_cast<unsigned>(drawn.Number("itemIndex"));
    if (drawn.Number("itemType") != kLootTable) return {index};
    return DrawObject(call, call.tables.Find("LootDataTable", index).Child("outputItems"));
}

/// Returns the unclaimed rewards of a day, and marks them as claimed.
Items TakeUnclaimed(Call& call, RaidWins& day) {
    constexpr unsigned kEvolutionMaterial = 9;
    Items rewards;
    for (const Row& stage : call.tables.Rows("PlunderRewardDataTable")) {
        if (!MarkClaimed(day, stage)) continue;
        rewards.push_back({kDiamond, stage.Numbers("gem").at(0)});
        for (int draws = stage.Numbers("itemNum").at(0); draws > 0; --draws)
            rewards.push_back(DrawObject(call, stage.Child("ItemList")));
        rewards.push_back({kEvolutionMaterial, stage.Numbers("evolvingGem").at(0)});
    }
    return rewards;
}

/// Mails the unclaimed rewards of the last day when the date has changed. If the computer's date was wrong, that day
/// continues later, with these rewards marked as claimed.
void MailRewards(Call& call) {
    constexpr int kTodaysWins = 92700001;  // text id
    auto& last = call.Saved<RaidWins>();
    if (last.round() != StartOfDay(call.Now())) SendUnclaimedRewards(call, TakeUnclaimed(call, last), kTodaysWins);
}

/// Moves the wins from saves of older versions to `RaidWins`.
void ReadOlderWins(Call& call) {
    auto& plunder = call.Saved<ServerSave::Plunder>();
    if (plunder.day() == 0) return;
    auto& wins = SavedForRound<RaidWins>(call, plunder.day());
    wins.set_wins(plunder.wins());
    *wins.mutable_claimed_stages() = plunder.claimed_stages();
    plunder.clear_day();
    plunder.clear_wins();
    plunder.clear_claimed_stages();
}

void RegisterResults(Registry& on) {
    on.CatchUp(MailRewards);
    on.EachStart(ReadOlderWins);
    on.Command(CmdProto::PlunderCmdReportPlunderResult, Report);
    on.Command(CmdProto::ActivityCmdGetPlunderStageData, Stages);
    on.Command(CmdProto::ActivityCmdReceivePlunderStageReward, ClaimStage);
    on.Control("wins COUNT", "sets the raids that the player has won today",
               [](Call& call, Words& words) { WinsOfToday(call).set_wins(static_cast<unsigned>(words.Number())); });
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
