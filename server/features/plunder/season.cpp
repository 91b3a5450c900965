// The arena's weekly season: the ranking by trophies, and the rewards at its end.

#include <algorithm>
#include <map>

#include "server/features/plunder/plunder.h"
#include "server/features/plunder/plunder.pb.h"
#include "server/frame/save.pb.h"
#include "server/world/leagues.h"
#include "server/world/leagues.pb.h"

namespace Server {
namespace {

constexpr int kArenaBands = 1, kPodium = 3;
/// The losses at the ends of so many seasons are saved. After so many, nobody has trophies left to lose.
constexpr int kSeasonsKept = 60;
constexpr int kFarAhead = 10;  // seasons
// when a season ends, all players lose a quarter of the trophies that they have above this number
constexpr int kTrophiesThatStay = 600;

/// Returns the ranking of these players, the best first.
std::vector<GameProto::Rank_info> Standings(World& world, const std::vector<Player*>& players) {
    std::vector<GameProto::Rank_info> entries;
    for (const Player* player : players) {
        entries.push_back(RankEntry(world, *player, player->View().essential_data().trophy()));
    }
    std::ranges::stable_sort(entries, std::greater(), &GameProto::Rank_info::score);
    return entries;
}

/// Returns the player's index in the ranking.
int PlaceIn(const std::vector<GameProto::Rank_info>& standings, const Player& player) {
    return static_cast<int>(std::ranges::find(standings, player.Id(), &GameProto::Rank_info::user_id) -
                            standings.begin());
}

/// Returns the three best players of the last season.
const ServerSave::ArenaPodium& Podium(World& world) {
    auto& podium = world.Saved<ServerSave::ArenaPodium>();
    const int season = PeriodOf(world, "arena").round;
    if (podium.season() == season && !podium.best().empty()) return podium;
    const auto standings = Standings(world, world.Everybody());
    podium.set_season(season);
    podium.mutable_best()->Assign(standings.begin(), standings.begin() + kPodium);
    return podium;
}

void Ranking(Call& call, const GameProto::Rank_event& event, GameProto::Rank_response& reply) {
    if (event.type() != GameProto::RANK_TYPE_PLUNDER) return;
    const auto standings = Standings(call.world, call.world.Everybody());
    reply.mutable_data()->mutable_info()->Assign(standings.begin(), standings.end());
    const auto place = static_cast<std::size_t>(PlaceIn(standings, call.player));
    if (place == standings.size()) return;  // the account was deleted while the player was connected
    reply.set_my_rank(static_cast<int>(place));
    *reply.mutable_my_info() = standings[place];
}

Items RewardOf(const Row& band) {
    Items reward;
    for (const char* column : {"reward1", "reward2", "reward3"}) {
        for (const Item& item : band.Goods(column)) reward.push_back(item);
    }
    return reward;
}

GameProto::Plunder_rank_response Season(Call& call) {
    const Period period = PeriodOf(call.world, "arena");
    GameProto::Plunder_rank_response reply;
    GameProto::Plunder_rank& week = *reply.mutable_week();
    week.set_status(period.isOpen ? GameProto::PLUNDER_RANK_STATUS_OPEN : GameProto::PLUNDER_RANK_STATUS_CLOSE);
    week.set_rank_time(static_cast<std::uint64_t>(period.isOpen ? period.end : StartOfDay(call.Now()) + kDay));
    for (const Row& band : call.tables.Rows("RankRewardDataTable")) {
        if (band.Number("rankID") != kArenaBands) continue;
        GameProto::Plunder_rank_reward& reward = *week.add_reward_list();
        reward.set_reward_id(band.Id());
        *reward.mutable_data_list() = ToMessages(RewardOf(band));
    }
    *week.mutable_info_list() = Podium(call.world).best();
    EraseIf(*week.mutable_info_list(), [&](const auto& best) {
        const Player* player = call.world.Find(best.user_id());
        return player && player->Record().is_deleted();
    });
    return reply;
}

void SendReward(Call& call) {
    const int place = PlaceIn(Standings(call.world, call.world.Everybody()), call.player) + 1;
    const std::string number = std::to_string(place);
    for (const Row& band : call.tables.Rows("RankRewardDataTable")) {
        const std::vector<int> range = band.Numbers("range");
        if (band.Number("rankID") != kArenaBands || place < range.front() || place > range.back()) continue;
        SendMail(call, {"竞技场赛季奖励", "Arena season reward", "你在上个赛季获得了第" + number + "名。",
                        "You finished last season at rank " + number + ".", RewardOf(band)});
    }
}

/// Returns how many of these trophies a player loses at the end of a season.
int LossOf(int trophies) {
    return std::max(trophies - kTrophiesThatStay, 0) / 4;
}

/// Adds the losses that an older version has saved, and forgets that version's list.
void ReadOlderLosses(ServerSave::Plunder& plunder, std::map<int, int>& losses) {
    for (const ServerSave::SeasonEnd& end : plunder.season_ends()) {
        if (losses.empty()) losses[end.round() - 1] = 0;
        int trophies = end.trophies();
        for (int season = end.round(); season < std::min(end.next(), end.round() + kSeasonsKept); ++season) {
            losses[season] = LossOf(trophies);
            trophies -= losses[season];
        }
    }
    plunder.clear_season_ends();
}

/// Takes a quarter of the trophies above `kTrophiesThatStay` at the end of each season from `last` to the one before
/// `current`. If the computer's date was wrong for a while, gives back what was taken too early. A season that ends
/// again takes no more than before, because the player may have won trophies since.
void TakeTrophies(Call& call, int last, int current) {
    auto& plunder = call.Saved<ServerSave::Plunder>();
    auto& saved = *plunder.mutable_season_losses();
    std::map<int, int> losses(saved.begin(), saved.end());
    ReadOlderLosses(plunder, losses);
    if (losses.empty()) losses[last - 1] = 0;  // the seasons before `last` have already taken their trophies
    const int first = losses.begin()->first;

    int trophies = static_cast<int>(call.player.Essential().trophy());
    for (const auto& [season, loss] : losses) trophies += season >= current && season < last ? loss : 0;
    // Seasons that lie far ahead have ended under a wrong date. Forget them, so that they take trophies as usual. But
    // if the present date lies before all saved seasons, it is the wrong one.
    if (first <= last && last < current && losses.rbegin()->first > current + kFarAhead)
        losses.erase(losses.lower_bound(last), losses.end());
    const int begin = std::max(last, first);
    for (int season = begin; season < std::min(current, begin + kSeasonsKept); ++season) {
        const int due = LossOf(trophies);
        int& loss = losses.try_emplace(season, due).first->second;
        loss = std::min(loss, due);
        trophies -= loss;
    }
    while (losses.size() > kSeasonsKept) losses.erase(losses.begin());
    saved = {losses.begin(), losses.end()};
    call.player.Essential().set_trophy(static_cast<unsigned>(trophies));
}

/// Lets the client show the loss, if it has lowered the player's rank. `before` is the number of trophies before it.
void ShowLoss(Call& call, unsigned before) {
    const unsigned trophies = call.player.Essential().trophy();
    auto& plunder = call.Saved<ServerSave::Plunder>();
    // if the player has not seen yet how the season before ended, show both losses as one
    if (!plunder.shows_last_week()) plunder.set_last_week_trophy(before);
    const unsigned shown = plunder.last_week_trophy();
    plunder.set_shows_last_week(trophies <= before &&
                                RankOf(call.tables, shown).Id() != RankOf(call.tables, trophies).Id());
}

/// Ends the season for the player who logs in, and for those who have been away for an hour, so that they don't stay at
/// the top of the ranking.
void EndSeasonAtLogin(Call& call, GameProto::Login_response&) {
    EndSeason(call);
    for (Player* other : call.world.People()) {
        Call theirs{call.world, *other};
        if (theirs.Saved<ServerSave::Plunder>().last_seen() < call.Now() - kHour) EndSeason(theirs);
    }
}

void RegisterSeason(Registry& on) {
    on.Command(CmdProto::PlunderCmdRankEvent, Season);
    on.After(CmdProto::RankSerCmdRank, Ranking);
    on.Greeting(EndSeasonAtLogin);
}
const Feature seasonPart("plunder", RegisterSeason);

}  // namespace

void EndSeason(Call& call) {
    auto& plunder = call.Saved<ServerSave::Plunder>();
    auto& season = call.Saved<ServerSave::ArenaSeason>();
    if (season.round() == 0) season.set_round(plunder.season() + 1);
    const int round = PeriodOf(call.world, "arena").round + 1;
    const bool isFighting = plunder.opponent() != 0 && MayStillFight(call, plunder.found_at());
    if (season.round() == round || isFighting) return;
    // save the best three before any player loses trophies
    Podium(call.world);
    season.set_has_fought(plunder.has_fought());
    if (season.round() < round && season.has_fought() && !season.is_rewarded()) {
        SendReward(call);
        season.set_is_rewarded(true);
    }
    const unsigned before = call.player.Essential().trophy();
    TakeTrophies(call, season.round(), round);
    ShowLoss(call, before);
    SavedForRound<ServerSave::ArenaSeason>(call, round);
    plunder.set_has_fought(season.has_fought());
}

}  // namespace Server
