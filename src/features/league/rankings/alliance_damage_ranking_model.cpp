/*
 * Keeps two kinds of damage ranking: one of players for each boss level, and one of alliances.
 * `Init` builds the reward tables from the configuration, and the request methods ask the server.
 * The read methods then rebuild a ranking from the reply, let `Rank` sort and trim it against the
 * rewards, and raise one shared event that says which ranking changed.
 */
#include "features/league/rankings/alliance_damage_ranking_model.h"

#include "config/rows/league_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/basics/saturated.h"
#include "core/player/common_reward_data.h"
#include "core/player/player_state.h"
#include "core/text/l10n_mgr.h"
#include "core/time/date_timer.h"
#include "core/time/owned_timer.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/rewards/reward_pairs.h"

namespace {

using RewardsByPlace = std::vector<std::vector<CommonRewardData>>;

struct State {
    std::map<int, AllianceDamageRankingModel::Ranking> playerDamageRankDict;
    AllianceDamageRankingModel::Ranking alliaceDamageRankList;
    std::map<int, RewardsByPlace> playerDamageRankRewardList;  ///< by `BossLevelData::rankRewardID`
    RewardsByPlace allianceDamageRankRewardList;
    OwnedTimer allianceRankEndTimer;
};
State& TheState() {
    // The reference is bound on the first call, so all functions here work on the same `State`.
    static auto& state = PlayerState<State>();
    return state;
}

// Adds one copy of the reward for each place, so that place n ends up at index n - 1. The ranges
// {1, 1} and {2, 3} fill indexes 0, 1 and 2. The start of a range affects only the number of
// copies, so rows must come in order of place, without gaps and starting at 1.
void AddPlaces(RewardsByPlace& places, const auto& row) {
    // A row without both ends of its range adds no places.
    if (row.range.size() < 2) return;
    const auto reward = RewardsOfPairs(row.reward1);
    for (int place = row.range[0]; place <= row.range[1]; ++place) places.push_back(reward);
}

/// Sorts and numbers the entries, and removes those whose place has no reward.
void Rank(AllianceDamageRankingModel::Ranking& ranking, const RewardsByPlace& rewards) {
    // Largest damage first; entries with equal damage keep the order in which the server sent
    // them.
    std::ranges::stable_sort(ranking, std::greater(), &AllianceDamageRankingItemData::hurtValue);
    // Ten entries with rewards for three places leave three. An empty reward table empties the
    // ranking.
    ranking.resize(std::min(ranking.size(), rewards.size()));
    for (std::size_t place = 0; place < ranking.size(); ++place) {
        ranking[place].index = static_cast<int>(place) + 1;
        ranking[place].rewardList = rewards[place];
    }
}

// The reply gives only an id and the damage, so name and avatar come from the member list. Someone
// who is not in that list is shown as a former member with the default avatar and frame, so the
// list should be loaded before the reply is read.
AllianceDamageRankingItemData EntryOf(const GameProto::Attack_boss_data& attack) {
    constexpr int kFormerMember = 25500076;
    constexpr int kDefaultLook = GlobalVariable::SerializeAvatarAndAvatarFrame(
        GlobalVariable::AVATAR_DEFAULT_VALUE, GlobalVariable::AVATAR_FRAME_DEFAULT_VALUE);
    AllianceDamageRankingItemData entry;
    entry.type = AllianceDamageRankingType::Boss;
    entry.userId = static_cast<int>(attack.user_id());
    entry.hurtValue = static_cast<std::int64_t>(attack.attack_value());
    const LeaguePlayerData* member = LeagueModel::IsAllianceMember(entry.userId);
    entry.name = member ? member->UserName() : L10NMgr::GetText(kFormerMember);
    entry.avatarAndFrame = member ? member->AvatarIcon() : kDefaultLook;
    if (member) entry.avatarUrl = member->AvatarUrl();
    return entry;
}

}  // namespace

std::string AllianceDamageRankingItemData::Hurt() const {
    return GlobalVariable::IntToString(static_cast<float>(hurtValue));
}

void AllianceDamageRankingModel::Init() {
    State& state = TheState();
    // Filled player rewards mean that the tables have been read already, which makes repeated
    // calls cheap.
    if (!state.playerDamageRankRewardList.empty()) return;
    // If the player rewards stayed empty, `Init` runs in full again, and `AddPlaces` would append
    // the alliance rewards a second time.
    state.allianceDamageRankRewardList.clear();
    for (const auto& row : TableDataMgr::GetAllLeagueBossRankDatas())
        AddPlaces(state.playerDamageRankRewardList[row->rankID], *row);
    for (const auto& row : TableDataMgr::GetAllLeagueRankDatas()) AddPlaces(state.allianceDamageRankRewardList, *row);
}

void AllianceDamageRankingModel::RequestPlayerDamageRankData(int bossLevelId) {
    const LoadQuestions questions;
    GameProto::Alliance_boss_level_event event;
    event.set_type(GameProto::ACT_BOSS_LEVEL_TYPE_RANK);
    event.set_attack_level(static_cast<std::uint32_t>(bossLevelId));
    Ask<GameProto::Alliance_boss_level_response>(CmdProto::AllianceCmdActLevelBoss, event,
                                                 [bossLevelId](const auto& answer) {
                                                     if (answer) ReadPlayerDamage(bossLevelId, *answer);
                                                 });
}

void AllianceDamageRankingModel::RequestAllianceDamageRankData() {
    const LoadQuestions questions;
    Ask<GameProto::Alliance_rank_response>(CmdProto::RankSerCmdAllianceRank, [](const auto& answer) {
        if (answer) ReadAllianceDamage(*answer);
    });
}

void AllianceDamageRankingModel::ReadPlayerDamage(int bossLevelId,
                                                  const GameProto::Alliance_boss_level_response& reply) {
    // The rewards must be there before `Rank` runs, because it would otherwise cut the ranking
    // down to nothing.
    Init();
    const auto level = TableDataMgr::GetSingleBossLevelData(bossLevelId);
    // Leaves before the lookup below, which would create an empty ranking for a level that the
    // configuration does not know.
    if (!level) return;
    Ranking& ranking = TheState().playerDamageRankDict[bossLevelId];
    ranking.clear();
    for (const auto& attack : reply.attack_list()) ranking.push_back(EntryOf(attack));
    // A reward id without rows creates an empty table here, which leaves the ranking empty; the
    // event is still raised.
    Rank(ranking, TheState().playerDamageRankRewardList[level->rankRewardID]);
    Event_AllianceDamageRankRefresh(bossLevelId);
}

void AllianceDamageRankingModel::ReadAllianceDamage(const GameProto::Alliance_rank_response& reply) {
    Init();
    State& state = TheState();
    state.allianceRankEndTimer = OpenOneTimerUntil(Saturated(reply.settlement_time()));
    state.alliaceDamageRankList.clear();
    for (const auto& item : reply.data()) {
        // The reference is used only within this pass, since the next `emplace_back` may move the
        // entries.
        AllianceDamageRankingItemData& entry = state.alliaceDamageRankList.emplace_back();
        entry.type = AllianceDamageRankingType::Alliance;
        entry.hurtValue = static_cast<std::int64_t>(item.score());
        entry.allncId = static_cast<int>(item.alliance_id());
        entry.allncIcon = Saturated(item.alliance_icon());
        entry.allncName = item.alliance_name();
    }
    Rank(state.alliaceDamageRankList, state.allianceDamageRankRewardList);
    // `kOfAlliances` takes the place of a boss level's id, so that listeners can tell the two
    // kinds of ranking apart.
    Event_AllianceDamageRankRefresh(kOfAlliances);
}

// Gives access to the live data, which the next reply changes. A level whose ranking has not been
// read has no entry, so look it up with `find`.
const std::map<int, AllianceDamageRankingModel::Ranking>& AllianceDamageRankingModel::PlayerDamageRankDict() {
    return TheState().playerDamageRankDict;
}

const AllianceDamageRankingModel::Ranking& AllianceDamageRankingModel::AlliaceDamageRankList() {
    return TheState().alliaceDamageRankList;
}

// Returns the timer's value as a plain number, while the state keeps the `OwnedTimer` itself.
int AllianceDamageRankingModel::AllianceRankEndTimer() {
    return TheState().allianceRankEndTimer;
}
