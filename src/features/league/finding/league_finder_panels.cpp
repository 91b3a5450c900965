/*
 * Runs the two tabs that list alliances. Both pass their rows to `Listen`, so taps on join and
 * apply end up in the shared base class, which checks the condition, sends the request and offers
 * a reload if the server refuses. The base class also owns the rest timer: a search or refresh
 * starts it, the buttons refuse while it runs, and `Step` shows the countdown as the caption. The
 * tabs differ in how they get their lists: one reads the suggestions from `LeagueModel`, the other
 * sends its own search.
 */
#include "features/league/finding/league_finder_panels.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "core/app/player_wait.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/seconds_left.h"
#include "core/time/timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text_input.h"
#include "features/creatures/creature_portrait.h"
#include "features/league/finding/abnormal_info_ui.h"
#include "features/league/finding/league_item.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "features/league/league_timers.h"
#include "features/league/league_view.h"
#include "net/requests/request.h"
#include "net/requests/waiting_requests.h"
#include "protocol/messages.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<LeagueFinderPanel>;
template class RegisterClass<RecommendLeaguePanel>;
template class RegisterClass<SearchLeaguePanel>;

namespace {

/// Returns true if the player may join. Shows a toast if the player has too few trophies.
bool MeetsCondition(const LeagueBaseData& league) {
    constexpr int kTooFewTrophies = 25700006;
    // Without a trophy condition the type alone decides: `CONDITION_TYPE_NIL` lets the player in,
    // and any other type returns false without a toast.
    if (league.ConditionType != GameProto::CONDITION_TYPE_TROPHY)
        return league.ConditionType == GameProto::CONDITION_TYPE_NIL;
    // Having exactly the required number is enough: with a value of 500, 500 trophies pass and 499
    // do not.
    if (PlayerModel::Data().TrophyCount() >= league.ConditionValue) return true;
    ShowToast(kTooFewTrophies);
    return false;
}

}  // namespace

void LeagueFinderPanel::Listen(LeagueItem& row) {
    row.Initialize();
    row.Event_OnAllianceIconClick.Add(&LeagueModel::ClientRequest_OtherLeagueData);
    row.Event_OnJoinButtonClick.Add(this, &LeagueFinderPanel::Response_OnJionButtonClick);
    row.Event_OnApplyButtonClick.Add(this, &LeagueFinderPanel::Response_OnApplyButtonClick);
}

void LeagueFinderPanel::Response_OnJionButtonClick(const LeagueBaseData& league) {
    // The waiting check comes first, so repeated taps during a request neither send another one
    // nor show the toast again.
    if (requestingJoinLeague.IsWaiting() || !MeetsCondition(league)) return;
    TDGAModel::UserDefineEvent(SelfEvent::LEAGUE_APPLY_TOTAL_COUNT, "");
    GameProto::Join_alliance_event event;
    event.set_alliance_id(static_cast<std::uint32_t>(league.ID));
    const auto answered = [this](const auto& answer) {
        if (!answer) return;
        if (answer->status() != GameProto::GAME_COMMON_STATUS_SUCCESS) return TellOfChange();
        LeagueModel::JoinLeague(answer->data());
    };
    requestingJoinLeague.Send(CmdProto::AllianceCmdJoin, event, Awaited(answered));
}

void LeagueFinderPanel::Response_OnApplyButtonClick(const LeagueBaseData& league) {
    constexpr int kAppliedAlready = 26400010;
    // Applications that the model already knows get a toast. Those still on their way are caught
    // by `cacheSendApply` below.
    if (LeagueModel::HasBeenSent(league.ID)) return ShowToast(kAppliedAlready);
    // `insert` both tests and records the id: `second` is false if it was there already, which
    // drops a second tap. The condition has to be checked first, or a refused player would leave
    // an id behind that no answer removes.
    if (!MeetsCondition(league) || !cacheSendApply.insert(league.ID).second) return;
    GameProto::Apply_alliance_event event;
    event.set_alliance_id(static_cast<std::uint32_t>(league.ID));
    // `league` is captured by value because the row may show another alliance by the time the
    // answer comes.
    Ask<GameProto::Game_common_response>(CmdProto::AllianceCmdApply, event, [this, league](const auto& answer) {
        // Erased before the answer is examined, so the player can try again after a failure too.
        cacheSendApply.erase(league.ID);
        if (!answer) return;
        if (answer->status() != GameProto::GAME_COMMON_STATUS_SUCCESS) return TellOfChange();
        LeagueModel::SendApply(league);
        Redraw();
    });
}

void LeagueFinderPanel::TellOfChange() {
    // say nothing if another alliance has accepted the player meanwhile
    if (LeagueModel::IsMember()) return;
    // The list is loaded again once the player has confirmed, not while the notice is still open.
    if (auto* notice = UIMgr::ShowUI<AbnormalInfoUI>("AbnormalInfoUI")) notice->SetCallback([this] { Reload(); });
}

void LeagueFinderPanel::StartRest() {
    constexpr int kSeconds = 3;
    LeagueTimers::Restart(restTimer, kSeconds);
}

bool LeagueFinderPanel::IsResting() const {
    return TimerMgr::IsTimerOpen(restTimer);
}

void LeagueFinderPanel::ShowRest(Label& caption, std::string (*words)()) {
    // -1 stands for "not resting", which keeps it apart from a countdown that has reached 0.
    const int seconds = IsResting() ? SecondsLeftOn(restTimer) : -1;
    // Sets the text only when the value changes. Going from 3 to 2, the exchange returns 3, so
    // "2S" is written; the next calls get 2 back and leave the label alone. `shownRest` starts
    // empty, which differs from any number, so the first call always writes.
    if (std::exchange(shownRest, seconds) != seconds) caption.SetText(seconds < 0 ? words() : Format("{0}S", seconds));
}

// --- suggestions

void RecommendLeaguePanel::Initialize() {
    for (const auto& row : recommendList) Listen(*row);
    refreshButton->clicked.Add(this, &RecommendLeaguePanel::OnRefreshButtonClick);
    LeagueModel::Event_RefreshRecommendList.Add(this, &RecommendLeaguePanel::RefreshRecommendListWithAnimation);
    // Gives the first refresh a language to compare with.
    currentLanguage = LeagueModel::RecommendLanguage;
}

void RecommendLeaguePanel::ShowUI() {
    Redraw();
    ShowPictureIfAny(*languageFlag, L10NMgr::GetCountryIcon(LeagueModel::RecommendLanguage));
    languageText->SetText(L10NMgr::GetCountryName(LeagueModel::RecommendLanguage));
}

void RecommendLeaguePanel::Redraw() {
    // A running animation would go on scaling the rows and filling them with the older list.
    refill.Kill();
    const auto leagues = LeagueModel::GetRecommendList();
    for (std::size_t i = 0; i < leagues.size(); ++i) {
        // A null entry hides its row. `at` throws if the model returns more entries than there are
        // rows.
        recommendList.at(i)->Show(leagues[i]);
        // The killed animation may have left the row folded at a height of 0.
        recommendList.at(i)->rowSheet->SetLocalScale({1, 1, 1});
    }
    const bool isLoading = IsAnyRequestWaiting([](int cmd) { return cmd == CmdProto::AllianceCmdRecommend; });
    // A null first entry means that there are no suggestions. While a request is under way this is
    // not yet known, so the message stays hidden.
    noneRecommended->SetActive(!leagues.front() && !isLoading);
}

void RecommendLeaguePanel::Step(float) {
    ShowRest(*refreshText, [] {
        constexpr int kOthers = 26300008;
        return Format("{0}{1}", ComUtil::Expression_Refresh, L10NMgr::GetText(kOthers));
    });
}

void RecommendLeaguePanel::OnRefreshButtonClick() {
    constexpr int kNotSoFast = 26300005;
    if (IsResting()) return ShowToast(kNotSoFast);
    RefreshRecommendList();
}

// Shows the next suggestions from the model if it still has some for the same language, and asks
// the server otherwise. The new list is then drawn when `Event_RefreshRecommendList` is raised.
void RecommendLeaguePanel::RefreshRecommendList() {
    StartRest();
    LeagueModel::ClearRecommendList();
    // The exchange stores the new language while comparing the old one, so a change of language
    // forces a request once and not at every later refresh.
    const bool isSameLanguage =
        std::exchange(currentLanguage, LeagueModel::RecommendLanguage) == LeagueModel::RecommendLanguage;
    if (isSameLanguage && LeagueModel::GetRecommendList().front()) return RefreshRecommendListWithAnimation();
    LeagueModel::ClientRequest_RecommendList();
}

// Folds the rows one after another, swaps each one's content while it is flat, then unfolds them
// in the same order. Three rows take 3 × 0.15 s to fold, 0.2 s of pause and 3 × 0.15 s to unfold,
// 1.1 s in all.
void RecommendLeaguePanel::RefreshRecommendListWithAnimation() {
    constexpr float kFold = 0.15f, kPause = 0.2f;
    const auto leagues = LeagueModel::GetRecommendList();
    noneRecommended->SetActive(!leagues.front());
    refill.Kill();
    refill = Sequence::Start();
    for (std::size_t i = 0; i < leagues.size(); ++i) {
        const Ref<LeagueItem> row = recommendList.at(i);
        // The row and its league are captured by value, since the call happens after this method
        // has returned.
        refill.Append(TweenScale(*row->rowSheet, Axis::Y, 0, kFold)).Call([row, league = leagues[i]] {
            row->Show(league);
        });
    }
    refill.Wait(kPause);
    for (const auto& row : recommendList) refill.Append(TweenScale(*row->rowSheet, Axis::Y, 1, kFold));
}

// --- the search

void SearchLeaguePanel::Initialize() {
    searchInput->filter = &LeagueView::FilterInput;
    searchButton->clicked.Add(this, &SearchLeaguePanel::OnSearchButtonClick);
    clearButton->clicked.Add({this, [this] { searchInput->SetText(""); }});
    // Added before `Bind`, so that no row can be created without its listeners.
    results.rowCreated.Add([this](LeagueItem& row) { Listen(row); });
    results.Bind(*resultList);
}

void SearchLeaguePanel::ShowUI() {
    searchInput->SetText("");
    results.Show({});
    searchingAnimation->SetActive(false);
}

void SearchLeaguePanel::Step(float) {
    ShowRest(*searchText, [] {
        constexpr int kSearch = 26400002;
        return L10NMgr::GetText(kSearch);
    });
}

// Also serves as `Reload`, so the same checks apply when the player confirms the notice about a
// changed alliance.
void SearchLeaguePanel::OnSearchButtonClick() {
    constexpr int kNotSoFast = 26400009, kNameIsMissing = 26400003;
    if (IsResting()) return ShowToast(kNotSoFast);
    if (searchInput->Text().empty()) return ShowToast(kNameIsMissing);
    // `canSearch` covers the time that `IsWaiting` misses: the answer has arrived, but its results
    // are still being held back.
    if (!search.IsWaiting() && canSearch) ClientRequest_SearchLeague();
}

void SearchLeaguePanel::ClientRequest_SearchLeague() {
    constexpr float kSecondsOfSearching = 2;
    canSearch = false;
    searchingAnimation->SetActive(true);
    // One full turn per second without end, so `EndSearch` has to kill it.
    TweenAngles(*searchWheel, {0, 0, -360}, 1, RotateMode::LocalAxisAdd).SetEase(Ease::Linear).SetLoops(-1);
    results.Show({});
    StartRest();

    GameProto::Search_alliance_event event;
    event.set_name(searchInput->Text());
    search.Send(CmdProto::AllianceCmdSearch, event, [this](const auto& answer) {
        // Without an answer there is nothing to hold back, so the search ends at once.
        if (!answer) return EndSearch();
        std::vector<LeaguePtr> searchList;
        for (const auto& base : answer->base_list()) searchList.push_back(std::make_shared<LeagueBaseData>(base));
        // The delay counts from the arrival of the answer, so the wheel turns for at least 2
        // seconds even if the server is quick.
        Timer::AddDelayFunc(kSecondsOfSearching, {this, [this, searchList] { ShowResults(searchList); }});
    });
}

void SearchLeaguePanel::EndSearch() {
    canSearch = true;
    KillTweens(*searchWheel);
    searchingAnimation->SetActive(false);
}

void SearchLeaguePanel::ShowResults(const std::vector<LeaguePtr>& searchList) {
    constexpr int kNoSuchLeague = 26400004;
    // Comes before the check below, or leaving the tab during a search would keep `canSearch`
    // false and block later searches.
    EndSearch();
    if (!Object().IsActiveInTree()) return;
    if (searchList.empty()) return ShowToast(kNoSuchLeague);
    results.Show(searchList);
}
