/*
 * Keeps the client's copy of the player's own alliance and of the recommended ones.
 * `LoadGameDataFromServer` clears everything, fills the lists that need no server, and then
 * requests either the player's alliance or recommendations, depending on the stored alliance id.
 * Replies arrive later, when the player may have left or joined, so the handlers compare the
 * current state with what was asked before they change it. `InitializeLeagueData` writes a
 * received alliance into the shared state, and events then tell the windows to redraw.
 */
#include "features/league/league_state.h"

#include "config/rows/island_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/app/player_wait.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/base/listener.h"
#include "features/league/league_boss_ready_model.h"
#include "features/league/league_boss_ui_model.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "features/league/league_ui_ctrl.h"
#include "features/league/league_view.h"
#include "features/social/chat_ui_model.h"
#include "features/social/rankings/leaderboard_ui.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

namespace {

// These lists share one struct so that `Forget` can empty them with a single assignment.
struct Lists {
    LeaguePlayers members, applicants;
    std::set<int> viceLeaders, appliedTo;
    std::vector<LeagueIconItemData> icons;
    std::vector<LeagueConditionItemData> conditions;
};
// The lists are built on the first call, so they exist even if another file's static initializer
// asks for them.
Lists& TheLists() {
    static Lists lists;
    return lists;
}

// Lives outside `ShowLeague`, so the request outlasts the call and each call uses the same one.
constinit Request<GameProto::Alliance_data_response> otherLeague;

GameProto::Alliance_data_event QuestionAbout(int leagueId) {
    GameProto::Alliance_data_event event;
    event.set_alliance_id(static_cast<std::uint32_t>(leagueId));
    return event;
}

// Replaces the whole list, so applicants missing from the message disappear. Pointers to the old
// entries become invalid.
void ReadApplicants(const GameProto::Alliance_response_data& data) {
    LeagueState::ApplyList() = LeaguePlayers(data.apply_list().begin(), data.apply_list().end());
}

// `std::cmp_equal` compares the numeric values even if one id is signed and the other unsigned, so
// a negative id can't match a large unsigned one.
bool IsAmong(const GameProto::Alliance_response_data& league, int userId) {
    return std::ranges::any_of(league.user_list(),
                               [userId](const auto& user) { return std::cmp_equal(user.user_id(), userId); });
}

/// Call this when the player has been removed from the alliance, or the alliance no longer exists.
void LoseLeague() {
    LeagueModel::ExitLeague();
    // With the id at 0, `IsMember` returns false, and a late reply about the old alliance no
    // longer matches the id it was asked for.
    PlayerModel::Data().SetLeagueId(0);
    LeagueState::ClientRequest_RecommendList();
    // Another alliance may have accepted the player in the meantime. If so, this loads it.
    LeagueState::AskWhoHasLetHimIn();
}

}  // namespace

LeaguePlayers& LeagueState::MemberList() {
    return TheLists().members;
}
LeaguePlayers& LeagueState::ApplyList() {
    return TheLists().applicants;
}
std::set<int>& LeagueState::ViceLeaderSet() {
    return TheLists().viceLeaders;
}
std::set<int>& LeagueState::AppliedLeagueList() {
    return TheLists().appliedTo;
}
std::vector<LeagueIconItemData>& LeagueState::IconList() {
    return TheLists().icons;
}
std::vector<LeagueConditionItemData>& LeagueState::ConditionList() {
    return TheLists().conditions;
}

// --- the login

void LeagueState::Forget() {
    // The struct itself stays in place, so references to the lists remain valid, but pointers to
    // their elements do not.
    TheLists() = {};
    recommendList.clear();
    baseData = CreateLeaguePanelData = EditLeaguePanelData = nullptr;
    IsJustQuit = DisplayLevelUp = LeagueUICtrl::delayPlayJoinAnimation = false;
    leagueRegisterTime = joinLeagueTime = 0;
    LeagueModel::ResetTechnology();
    LeagueModel::ResetActivityTasks();
}

void LeagueState::LoadGameDataFromServer() {
    // Must come first, because it also clears the condition and icon lists that the next two calls
    // fill.
    Forget();
    InitializeTableData();
    InitializeLocalData();
    // The id comes with the player's data, before the alliance's data. Until the reply arrives,
    // `IsMember` is true while `LeaguePlayer` is false.
    if (PlayerModel::Data().LeagueId() != 0) {
        ClientRequest_OwnerLeagueData();
        LeagueModel::ReqeustLeagueActivityTaskData();
    } else {
        LeagueModel::DropDeeds();
        ChatUIModel::ForgetChannel(ChatUIType::Alliance);
        ClientRequest_RecommendList();
        // Only this branch creates the object. For a member it stays null, as `Forget` left it.
        CreateLeaguePanelData = std::make_shared<LeagueBaseData>();
    }
    LeagueBossReadyModel::LoadSortData();
}

void LeagueState::InitializeTableData() {
    constexpr int kOpenToAll = 25800001, kClosed = 25800002;
    constexpr std::size_t kTiersBetweenConditions = 5;
    CreateExpend = ConstValueMgr::ValueOf(ConstValues::CreateAllianceDiamondCount);

    ConditionList() = {{GameProto::CONDITION_TYPE_NIL, 0, L10NMgr::GetText(kOpenToAll)},
                       {GameProto::CONDITION_TYPE_FORBID, 0, L10NMgr::GetText(kClosed)}};
    // Adds one trophy condition for every fifth tier. With 12 tiers, `i` takes the values 0, 5 and
    // 10, and the conditions use tiers 1, 5 and 10. With fewer than two tiers nothing is added,
    // because index 1 would not exist.
    const auto tiers = TableDataMgr::GetAllRankDatas();
    for (std::size_t i = 0; tiers.size() > 1 && i < tiers.size(); i += kTiersBetweenConditions) {
        // the first tier needs 0 trophies, so use the second tier instead
        const int trophies = tiers[std::max<std::size_t>(i, 1)]->needScore;
        ConditionList().push_back({GameProto::CONDITION_TYPE_TROPHY, trophies, Format(">{0}", trophies)});
    }
}

void LeagueState::InitializeLocalData() {
    IconList().clear();
    for (int index = 0; index < League_Icon_Count; ++index) IconList().emplace_back(index);
    // Must be set before `ClientRequest_RecommendList`, which sends this language to the server.
    RecommendLanguage = L10NMgr::GetGameLanguageType();
}

// --- the player's own alliance

static const Listener chat{ChatUIModel::Event_HasAlliance, &LeagueState::IsMember};

// `IsJustQuit` overrides the id, so an id left over from the old alliance does not count as
// membership.
bool LeagueState::IsMember() {
    return PlayerModel::Data().LeagueId() != 0 && !IsJustQuit;
}

void LeagueState::ClientRequest_OwnerLeagueData() {
    // Remember the id, so that the reply is dropped if the player has changed alliances while it
    // was on its way.
    const int asked = PlayerModel::Data().LeagueId();
    const auto apply = [asked](const Answer<GameProto::Alliance_data_response>& answer) {
        if (!answer || IsJustQuit || PlayerModel::Data().LeagueId() != asked) return;
        const auto& league = answer->data();
        // Being absent from the member list counts as removal only if the message has base data. A
        // reply without it proves nothing.
        const bool isOut = league.has_base_data() && !IsAmong(league, PlayerModel::Data().UserID());
        if (isOut || answer->status() == GameProto::GAME_COMMON_STATUS_NOT_EXIST) {
            LoseLeague();
        } else {
            InitializeLeagueData(league, answer->display_level_up());
        }
        Event_RefreshLeague();
    };
    Ask<GameProto::Alliance_data_response>(CmdProto::AllianceCmdGetData, QuestionAbout(asked), apply);
}

// Replaces the data of the player's alliance. A message without base data changes nothing, so the
// earlier data stays.
void LeagueState::InitializeLeagueData(const GameProto::Alliance_response_data& data, bool displayLevelUp) {
    if (!data.has_base_data()) return;
    baseData = std::make_shared<LeagueBaseData>(data.base_data());
    // Keep the stored id equal to the loaded alliance, because `IsMember` and later requests read
    // the id, not `baseData`.
    PlayerModel::Data().SetLeagueId(baseData->ID);
    AppliedLeagueList().clear();  // joining ends all applications; after leaving, the player may apply again
    // This is a copy, not a second pointer to the same object, so changing it leaves `baseData` as
    // the server sent it.
    EditLeaguePanelData = std::make_shared<LeagueBaseData>(*baseData);
    leagueRegisterTime = data.base_data().register_time();
    ReadApplicants(data);
    MemberList().clear();
    for (const auto& user : data.user_list()) MemberList().emplace_back(user, data.base_data());
    // If the list lacks the player, `joinLeagueTime` keeps its earlier value.
    if (const LeaguePlayerData* own = IsAllianceMember(PlayerModel::Data().UserID())) joinLeagueTime = own->joinTime;

    LeagueBossUIModel::LoadServerData();
    LeagueModel::ResetTechnology();
    LeagueModel::InitializeTechnologyData(data.black_tech());
    DisplayLevelUp = displayLevelUp;
    ViceLeaderSet() = {data.vice_leader_list().begin(), data.vice_leader_list().end()};
}

// An accepted application brings the whole alliance, while an application list replaces only the
// applicants. Other push types are ignored.
void LeagueState::ServerPush_LeagueRelated(GameProto::Active_push_type type,
                                           const GameProto::Alliance_response_data& data) {
    if (type == GameProto::ACTIVE_PUSH_TYPE_AGREE_APPLY) {
        LeagueModel::JoinLeague(data);
    } else if (type == GameProto::ACTIVE_PUSH_TYPE_APPLY_LIST) {
        ReadApplicants(data);
        Event_RefreshApplyList();
    }
}

// Works in two steps: the player's own profile gives the alliance's id, and a second request loads
// that alliance. Both replies check `LeaguePlayer` again, because the player may have joined
// through a push while they were on their way.
void LeagueState::AskWhoHasLetHimIn() {
    GameProto::Get_more_info_event himself;
    himself.set_dst_user_id(static_cast<std::uint32_t>(PlayerModel::Data().UserID()));
    const auto join = [](const Answer<GameProto::Alliance_data_response>& answer) {
        // The profile only tells which alliance to ask about. The member list decides whether the
        // player is in it.
        const bool isIn = answer && IsAmong(answer->data(), PlayerModel::Data().UserID());
        if (isIn && !LeaguePlayer()) LeagueModel::JoinLeague(answer->data());
    };
    Ask<GameProto::Get_more_info_response>(CmdProto::FriendCmdGetUserMoreInfo, himself, [join](const auto& answer) {
        if (!answer || !answer->has_alliance_base() || LeaguePlayer()) return;
        const int leagueId = static_cast<int>(answer->alliance_base().alliance_id());
        Ask<GameProto::Alliance_data_response>(CmdProto::AllianceCmdGetData, QuestionAbout(leagueId), join);
    });
}

// --- other alliances

void LeagueState::ClientRequest_RecommendList() {
    GameProto::Recommend_alliance_event event;
    event.set_language(NameOfLanguage(RecommendLanguage));
    Ask<GameProto::Recommend_alliance_response>(CmdProto::AllianceCmdRecommend, event, [](const auto& answer) {
        // A failed request keeps the old recommendations.
        if (!answer) return;
        recommendList.clear();
        for (const auto& base : answer->base_list()) recommendList.push_back(std::make_shared<LeagueBaseData>(base));
        Event_RefreshRecommendList();
    });
}

std::array<LeaguePtr, 3> LeagueState::GetRecommendList() {
    std::array<LeaguePtr, 3> shown;
    // Copies no more than the list holds. With two recommendations, two pointers are copied and
    // the third stays null.
    std::copy_n(recommendList.begin(), std::min(recommendList.size(), shown.size()), shown.begin());
    return shown;
}

void LeagueState::ClearRecommendList() {
    // `GetRecommendList` is called only for the size of its array, so both methods agree on the
    // number. Of five entries, three are removed and two remain.
    const auto shown = std::min(std::ssize(recommendList), std::ssize(GetRecommendList()));
    recommendList.erase(recommendList.begin(), recommendList.begin() + shown);
}

static const Listener rankings{LeaderboardUI::Event_ShowAlliance, &LeagueState::ShowLeague};

void LeagueState::ShowLeague(int id) {
    otherLeague.Send(CmdProto::AllianceCmdGetData, QuestionAbout(id),
                     Awaited([](const auto& answer) { LeagueView::ShowDetail(answer.Message()); }));
}

// --- leaders and members

bool LeagueState::IsLeader(int userId, const LeagueBaseData* league) {
    // Without an own alliance `league` is still null here, and the result is false.
    if (!league) league = BaseData();
    return league && league->LeaderID == userId;
}

bool LeagueState::IsViceLeader(int userId) {
    return ViceLeaderSet().contains(userId);
}

LeaguePlayerData* LeagueState::IsAllianceMember(int userId) {
    const auto found = std::ranges::find(MemberList(), userId, &LeaguePlayerData::UserID);
    return found == MemberList().end() ? nullptr : &*found;
}
