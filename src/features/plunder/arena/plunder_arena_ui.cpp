/*
 * Fills the arena tab, which switches between an entrance with the season's rewards and a ranking
 * with the podium, the user's own row and the list of players. What it draws comes from the week
 * held by `PlunderArenaUIModel` and from the plunder ranking in `LeaderboardModel`. `Created`
 * binds the two lists and subscribes to the model; from then on, a status change redraws the
 * entrance, and new ranking data redraws the ranking. Opening the tab or entering the ranking
 * first shows what is already loaded and then asks for a refresh.
 */
#include "features/plunder/arena/plunder_arena_ui.h"

#include "account/web/text_filter.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/league/league_model.h"
#include "features/player/tier_badge.h"
#include "features/plunder/plunder_arena_ui_model.h"
#include "features/social/show_rand_level_msg.h"
#include "protocol/messages.h"
#include "ui/lists/copies.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/notices/toast.h"
#include "ui/rewards/reward_row.h"
#include "ui/widgets/countdown_label.h"

template class RegisterClass<PlunderArenaRewardItem>;
template class RegisterClass<ArenaPodiumPlace>;
template class RegisterClass<PlunderArenaUI>;

using Arena = PlunderArenaUIModel;

namespace {
constexpr int kPlacesWithMedal = 3;

// Pairs a copy of each entry with its position, read from the size before the entry is added: the
// first gets 0 + 1 = 1. `Row` cannot be deduced, so callers must name it.
template <class Row>
std::vector<std::pair<Row, int>> Numbered(const auto& rows) {
    std::vector<std::pair<Row, int>> numbered;
    for (const Row& row : rows) numbered.emplace_back(row, static_cast<int>(numbered.size()) + 1);
    return numbered;
}

// If there is no plunder ranking yet, this returns an empty one. That one is static because the
// caller receives a reference, which must outlive the call.
const LeaderboardModel::Ranking& RankedPlayers() {
    static const LeaderboardModel::Ranking kNobody;
    const auto found = LeaderboardModel::RankDic().find(GameProto::RANK_TYPE_PLUNDER);
    return found == LeaderboardModel::RankDic().end() ? kNobody : found->second;
}

// Turns the index, which starts at 0, into a place, which starts at 1. Without the check, an
// unranked player's -1 would become place 0.
int OwnPlace() {
    const int ranking = PlunderArenaRandItem::OwnRanking();
    return ranking < 0 ? ShowRandLevelMsg::kNotRanked : ranking + 1;
}
}  // namespace

void PlunderArenaRewardItem::Init(const GameProto::Plunder_rank_reward& rewardData, int number) {
    const auto band = TableDataMgr::GetSingleRankRewardData(static_cast<int>(rewardData.reward_id()));
    const std::vector<int> range = band ? std::vector(band->range.begin(), band->range.end()) : std::vector<int>();
    // A band that begins within the first three ranks shows its first rank; others show their
    // position in the list. A band from rank 11 in fifth position thus shows 5. If the band is
    // missing, `range` is empty and must not be asked for its front.
    const bool hasMedal = !range.empty() && range.front() <= kPlacesWithMedal;
    rankBadge->Init(hasMedal ? range.front() : number);
    bandNameText->SetText(GlobalVariable::GetRankingString(range).title);
    bandRangeText->SetText(band ? L10NMgr::GetText(band->rangeText) : "");
    rewards->Show(rewardData.data_list());
}

void ArenaPodiumPlace::Show(const GameProto::Rank_info& player, int place) {
    nameText->SetText(Format("{0}.{1}", place, TextFilter::FilterBlockWords(player.player_data().name(), true)));
    trophyText->SetText(TextOf(player.score()));
    tierBadge->Show(static_cast<int>(player.score()));
}

void PlunderArenaUI::Created() {
    enterButton->clicked.Add(this, &PlunderArenaUI::OnEnterButtonClick);
    returnButton->clicked.Add({this, [this] { ShowView(false); }});
    // Both lists must be bound before `Init` at the end of this method, which already fills
    // `bands` through `ShowSeason`.
    bands.Bind(*rewardList, [](PlunderArenaRewardItem& row, const auto& band) { row.Init(band.first, band.second); });
    players.Bind(*rankList, [](PlunderArenaRandItem& row, const auto& player) {
        row.data = *player.first;
        row.randIndex = player.second;
        row.Init();
    });
    // Subscribes when a row is created, not when it is filled, so that a row filled again does not
    // get a second handler.
    players.rowCreated.Add([this](PlunderArenaRandItem& row) {
        row.Event_AllianceIconButtonClick.Add(this, &PlunderArenaUI::OnAllianceIconButtonClick);
    });
    countdown->SetWording([](int seconds) { return GlobalVariable::GetTimeStr(static_cast<float>(seconds)); });
    Arena::Event_PlunderStatusChange.Add({this, [this](bool) { ShowSeason(); }});
    Arena::Event_RandDataChange.Add(this, &PlunderArenaUI::ShowRanking);
    Init();  // needed if the window opens with this tab already selected
}

void PlunderArenaUI::Init() {
    ShowView(false);
    ShowSeason();
    // Update the ranking, because a raid may have changed the player's trophies.
    if (Arena::Week()) Arena::RefreshRanking();
}

void PlunderArenaUI::ShowView(bool isRanking) {
    entrance->SetActive(!isRanking);
    ranking->SetActive(isRanking);
    entranceRank->Init(OwnPlace());
}

// --- the entrance

void PlunderArenaUI::ShowSeason() {
    constexpr int kEndsIn = 29500003, kBeginsIn = 29500006;
    const GameProto::Plunder_rank* week = Arena::Week();
    const std::initializer_list<const Component*> parts{&*countdownCaption, &*countdown, &*enterButton, &*rewardList};
    // Without a week, these parts are hidden and the method ends before it reads the rewards.
    for (const Component* part : parts) part->Object().SetActive(week != nullptr);
    if (!week) return;

    SetUsable(*enterButton, Arena::IsWeekOpen());
    countdownCaption->SetText(L10NMgr::GetText(Arena::IsWeekOpen() ? kEndsIn : kBeginsIn));
    // The countdown gets a function instead of a number, so that it can ask for the remaining time
    // again.
    countdown->Follow([] { return static_cast<int>(Arena::WeekTime()); });
    bands.Show(Numbered<GameProto::Plunder_rank_reward>(week->reward_list()));
}

void PlunderArenaUI::OnEnterButtonClick() {
    if (!Arena::Week()) return;
    if (!Arena::IsWeekOpen()) Debug::Log("掠夺还为开启");
    if (RankedPlayers().empty()) return Debug::Log("掠夺数据还未到达");
    ShowView(true);
    ShowRanking();
    Arena::RefreshRanking();
}

// --- the ranking

void PlunderArenaUI::ShowRanking() {
    entranceRank->Init(OwnPlace());
    ownRank->Init(OwnPlace());
    // Until the own entry has loaded, the three widgets keep what they showed before.
    if (const LeaderboardData* own = PlunderArenaRandItem::OwnEntry()) {
        ownChange->Show(own->rankingChange, true);
        ownRankTier->Show(static_cast<int>(own->info->score()));
        ownTrophyText->SetText(TextOf(own->info->score()));
    }
    ShowPodium();
    players.Show(Numbered<std::shared_ptr<LeaderboardData>>(RankedPlayers()));
}

void PlunderArenaUI::ShowPodium() {
    // With only two players in the week's list, two places are shown; without a week, none. This
    // also keeps `index` inside the list.
    const int places = Arena::Week() ? std::min(Arena::Week()->info_list_size(), kPlacesWithMedal) : 0;
    int index = 0;
    for (ArenaPodiumPlace* place : ShowCopies(*podiumPlace, static_cast<std::size_t>(places))) {
        place->Show(Arena::Week()->info_list(index), index + 1);
        ++index;
    }
}

void PlunderArenaUI::OnAllianceIconButtonClick(const LeaderboardData& row) {
    constexpr int kInNoLeague = 30200014;
    const auto league = static_cast<int>(row.info->player_data().alliance_id());
    if (league == 0) return ShowToast(kInNoLeague);
    LeagueModel::ShowLeague(league);
}
