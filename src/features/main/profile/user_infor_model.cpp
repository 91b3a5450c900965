/*
 * Holds the player's avatars and frames, tracks the progress of the locked ones and reports it to
 * the server. A load rebuilds the entries from the tables, puts the saved progress on them, and
 * then FinishLoad sets up the checkers, runs them and marks the pair in use. From then on, the
 * game events bound in BindEvent rerun the checkers of a single kind. Their results go through
 * RequestServerRecord, which sends them and queues new unlocks until the profile's rows have
 * revealed them. Lists, maps and checkers share the same entry objects, so a change through one is
 * seen by the others.
 */
#include "features/main/profile/user_infor_model.h"

#include "account/platform/native_messages.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/login_state.h"
#include "core/player/account_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "engine/base/debug.h"
#include "features/handbook/handbook_model.h"
#include "features/main/profile/avatar_data.h"
#include "features/social/leaderboard_model.h"
#include "features/tutorial/tutorial_mgr.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/result_table.h"

constinit Event<void()> UserInforModel::Event_RefreshAvatarList;

namespace {

using Entry = UserInforModel::Entry;
using UnlockType = UserInforModel::UnlockType;
using enum UserInforModel::UnlockType;

/// Either all avatars or all frames.
struct Collection {
    // In table order, for display. FilterThirdPartAvatar removes entries from this list but not
    // from byId, so an id can be known without being listed.
    std::vector<Entry> list;
    UserInforModel::Entries byId, toReveal;

    template <class Rows>
    void Fill(const Rows& rows) {
        // One object goes into both containers. If an id occurred twice, the list would keep both
        // entries and byId only the later one.
        for (const auto& row : rows) byId[row->id] = list.emplace_back(std::make_shared<AvatarData>(*row));
    }
    void Restore(int id, int count, bool isUnlocked) {
        // Saved ids that the tables no longer have are skipped; entries without a saved record
        // keep the state they were created with.
        if (!byId.contains(id)) return;
        byId[id]->InitializeCurrentCount(count);
        byId[id]->InitializeUnlockTag(isUnlocked);
    }
    void Restore(const google::protobuf::RepeatedPtrField<GameProto::Icon_data>& saved) {
        for (const auto& icon : saved) {
            Restore(static_cast<int>(icon.id()), static_cast<int>(icon.count()), icon.finish_flag());
        }
    }
    void Restore(const ResultTable& saved) {
        for (std::size_t row = 0; row < saved.RowCount(); ++row) {
            Restore(static_cast<int>(saved.Integer(row, "avatarID")),
                    static_cast<int>(saved.Integer(row, "currentCount")), saved.Integer(row, "isUnlocked") == 1);
        }
    }
    // Returns null and logs the complaint for an unknown id, so callers must test the result.
    Entry Find(int id, std::string_view complaint) const {
        if (byId.contains(id)) return byId.at(id);
        Debug::LogErrorFormat("{0}{1}", complaint, id);
        return nullptr;
    }
    void QueueReveal(int id, std::string_view news) {
        // Emplace does not replace an existing key, so an id that is already waiting is neither
        // queued nor logged a second time.
        if (byId.contains(id) && toReveal.emplace(id, byId[id]).second) {
            Debug::Log("", "Avatar", Format("{0}{1}", news, id));
        }
    }
};

struct Wardrobe {
    Collection avatars, frames;
    // Grouped by condition, so an event has to look only at the entries it can affect. Entries
    // leave their group once they are unlocked.
    std::map<UnlockType, std::vector<UnlockAvatar>> checkers;
};

// The reference is bound on first use and then kept. A load therefore assigns new contents to this
// object instead of creating another.
Wardrobe& All() {
    static auto& wardrobe = PlayerState<Wardrobe>();
    return wardrobe;
}

// Kept outside Wardrobe on purpose of order: a load clears Wardrobe first and reads this flag only
// at its end.
constinit bool isThirdPartyRegister = false;

constexpr std::string_view kUnknownAvatar = "头像列表中未包含此ID:", kUnknownFrame = "头像框列表中未包含此ID:";
// The conditions that the client evaluates. JoinUnlockingDevice ignores entries of other kinds, so
// a new kind has no effect until it is added here. Unlock_ThirdParty is absent because those
// entries are filed under Unlock_Default.
constexpr UnlockType kCheckedKinds[] = {Unlock_Default,      Unlock_CompleteGuide,  Unlock_JoinLeague,
                                        Unlock_Level,        Unlock_Handbook,       Unlock_VIP,
                                        Unlock_FightingRank, Unlock_TaskRank,       Unlock_HandbookRank,
                                        Unlock_LevelRank,    Unlock_TaskStartCount, Unlock_TrophyCount,
                                        Unlock_MonsterSkin};
// Links each leaderboard to the condition that depends on it. A refresh of RANK_TYPE_TASK, for
// example, checks only Unlock_TaskRank, and a ranking without a row here checks nothing.
constexpr std::pair<GameProto::RANK_TYPE, UnlockType> kRankings[] = {
    {GameProto::RANK_TYPE_MONSTER, Unlock_FightingRank},
    {GameProto::RANK_TYPE_TASK, Unlock_TaskRank},
    {GameProto::RANK_TYPE_SIGN, Unlock_HandbookRank},
    {GameProto::RANK_TYPE_LEVEL, Unlock_LevelRank}};

void CheckAndReport(UnlockType kind) {
    UserInforModel::RequestServerRecord(UserInforModel::CheckUnlock(kind));
}

template <class... Args>
void CheckOn(Event<void(Args...)>& event, UnlockType kind) {
    // The event's arguments are ignored, as the checkers read the current state themselves. The
    // lambda holds only the kind and no entry, so it stays valid when a load replaces the entries.
    event.Add([kind](Args...) { CheckAndReport(kind); });
}

void Response_TitorialIndexChanged() {
    if (GuideProgress::IsTutorialComplete(TutorialSection::UnlockingPlunder)) CheckAndReport(Unlock_CompleteGuide);
}

void Response_RefreshRank(GameProto::RANK_TYPE refreshed) {
    for (const auto& [ranking, kind] : kRankings) {
        if (ranking == refreshed) CheckAndReport(kind);
    }
}

void Response_BindThirdPartySucceed(GameProto::Platform_type type) {
    UserInforModel::FilterThirdPartAvatar(type);
    UserInforModel::Event_RefreshAvatarList();
}

// The order matters. The checkers must exist before they can run, and the entries must already
// carry their saved state, because only locked ones get a checker. The selection marks come last,
// since ModifyThirdPartyAvatar may still change the avatar in use.
void FinishLoad() {
    UserInforModel::BuildUnlockingDevice();
    UserInforModel::CheckUnlock();
    UserInforModel::FilterThirdPartAvatar(UserInforModel::AccountType());
    UserInforModel::ModifyThirdPartyAvatar();
    UserInforModel::InitializeSelectedTag();
}

}  // namespace

// These handlers stay registered across loads, so the load functions do not bind them again.
void UserInforModel::BindEvent() {
    PlayerData& player = PlayerModel::Data();
    TutorialMgr::Event_TutorialLoadOver.Add(Response_TitorialIndexChanged);
    CheckOn(player.Event_LeagueIDChenged, Unlock_JoinLeague);
    CheckOn(player.Event_LevelChanged, Unlock_Level);
    CheckOn(HandbookModel::Event_UnlockOneHandbook, Unlock_Handbook);
    CheckOn(player.Event_VIPLevelChange, Unlock_VIP);
    LeaderboardModel::Event_RefreshRank.Add(Response_RefreshRank);
    CheckOn(player.Event_TaskStarCountChanged, Unlock_TaskStartCount);
    CheckOn(player.Event_TrophyCountChanged, Unlock_TrophyCount);
    CheckOn(MonsterSkinModel::Event_GetNewSkin, Unlock_MonsterSkin);
    LoginState::Event_BindThirdpartySucceed.Add(Response_BindThirdPartySucceed);
}

// --- loading

void UserInforModel::InitializeTableData() {
    // Clears the checkers and reveal queues too. Otherwise they would still point to the entries
    // of the previous load, and BuildUnlockingDevice would add to the old checkers.
    All() = {};
    All().avatars.Fill(TableDataMgr::GetAllHeadIconDatas());
    All().frames.Fill(TableDataMgr::GetAllHeadBoxDatas());
}

void UserInforModel::LoadGameDataFromServer(const GameProto::Avatar_data& serverData) {
    InitializeTableData();
    All().avatars.Restore(serverData.index_data());
    All().frames.Restore(serverData.frame_data());
    FinishLoad();
}

void UserInforModel::LoadGameDataFromCache() {
    InitializeTableData();
    All().avatars.Restore(LocalCache::LoadTable("avatar_data"));
    All().frames.Restore(LocalCache::LoadTable("avatarFrame_data"));
    FinishLoad();
}

// --- entries

const UserInforModel::Entries& UserInforModel::HeadDic() {
    return All().avatars.byId;
}
const UserInforModel::Entries& UserInforModel::FrameDic() {
    return All().frames.byId;
}
const std::vector<Entry>& UserInforModel::headList() {
    return All().avatars.list;
}
const std::vector<Entry>& UserInforModel::frameList() {
    return All().frames.list;
}
const UserInforModel::Entries& UserInforModel::avatarAnimationDic() {
    return All().avatars.toReveal;
}
const UserInforModel::Entries& UserInforModel::frameAnimationDic() {
    return All().frames.toReveal;
}
void UserInforModel::RemoveAvatarAniamation(int index) {
    All().avatars.toReveal.erase(index);
}
void UserInforModel::RemoveFrameAnimation(int index) {
    All().frames.toReveal.erase(index);
}

Entry UserInforModel::GetOneAvatarData(int avatarID) {
    return All().avatars.Find(avatarID, kUnknownAvatar);
}

// Falls back to the default frame, and the unknown id is still logged. The result is null only if
// the default frame is missing from the table as well.
Entry UserInforModel::GetOneFrameData(int frameID) {
    if (Entry frame = All().frames.Find(frameID, kUnknownFrame)) return frame;
    return All().frames.Find(GlobalVariable::AVATAR_FRAME_DEFAULT_VALUE, kUnknownFrame);
}

// Only sets marks and clears none, which suits entries freshly built by a load. Later changes must
// unmark the old entry themselves.
void UserInforModel::InitializeSelectedTag() {
    SelecteAvatar(PlayerModel::Data().AvatarID(), true);
    SelecteFrame(PlayerModel::Data().AvatarBoxID(), true);
}

void UserInforModel::SelecteAvatar(int id, bool isSelected) {
    if (const Entry avatar = All().avatars.Find(id, kUnknownAvatar)) avatar->SetIsSelected(isSelected);
}

void UserInforModel::SelecteFrame(int id, bool isSelected) {
    if (const Entry frame = All().frames.Find(id, kUnknownFrame)) frame->SetIsSelected(isSelected);
}

// --- platform accounts

GameProto::Platform_type UserInforModel::AccountType() {
    const auto& account = LoginState::UserAccount();
    // Without a logged-in account, this is the enum's zero value.
    return account ? account->type : GameProto::Platform_type{};
}

bool UserInforModel::IsPlatformAccount() {
    // Relies on the numeric order of Platform_type: every type above PLATFORM_TYPE_GUEST_IPAD
    // counts as a platform account.
    return AccountType() > GameProto::PLATFORM_TYPE_GUEST_IPAD;
}

// Keeps the WeChat avatar for a WeChat account and removes the other platform avatars; for any
// other type, all platform avatars go. Ordinary avatars are untouched. Since byId is left alone,
// GetOneAvatarData still finds the removed ones.
void UserInforModel::FilterThirdPartAvatar(GameProto::Platform_type type) {
    std::erase_if(All().avatars.list, [type](const Entry& avatar) {
        const bool isOwn = type == GameProto::PLATFORM_TYPE_WECHAT && avatar->ID() == WeChat_AvatarID;
        return avatar->IsThirdParty() && !isOwn;
    });
}

void UserInforModel::RecordThirdPartyAccountRegister() {
    isThirdPartyRegister = true;
}

void UserInforModel::ModifyThirdPartyAvatar() {
    // The exchange reads and clears the flag in one step, so a registration changes the avatar at
    // the first load after it and not at later ones.
    if (!std::exchange(isThirdPartyRegister, false)) return;
    if (AccountType() == GameProto::PLATFORM_TYPE_WECHAT) {
        PlayerModel::ChangeAvatarOrAvatarFrame(WeChat_AvatarID, PlayerModel::Data().AvatarBoxID());
    }
    ReportWornAvatar();
}

void UserInforModel::ReportWornAvatar() {
    GameProto::Modify_base_info_event event;
    // One number carries both the avatar and the frame, so a change to either one sends the pair.
    event.set_icon(static_cast<std::uint32_t>(PlayerModel::Data().AvatarAndAvatarBox()));
    NetMgr::CacheSend(CmdProto::UpdateBaseInfo, event, MapMode::Normol);
}

void UserInforModel::ProcessThirdPartyAvatarSuccess(GameProto::Platform_type,
                                                    const ThirdpartyAuthorizeData& thirdPartyInfo) {
    GameProto::Update_third_party_avatar event;
    event.set_url(thirdPartyInfo.url);
    NetMgr::CacheSend(CmdProto::SetIconUrl, event, MapMode::Normol);
    Debug::Log("", "ThirdPartyAvatar", "更新第三方头像成功，头像链接:" + thirdPartyInfo.url);
    PlayerModel::ModifyAvatarUrl(thirdPartyInfo.url);
    // Raised after the new URL is stored, because the rows read it from PlayerModel when they are
    // redrawn.
    Event_RefreshAvatarList();
}

// --- unlocking

void UserInforModel::BuildUnlockingDevice() {
    // Meant to run once per load: a second run on the same entries would give each locked one
    // another checker and so duplicate requests.
    for (const Entries* entries : {&HeadDic(), &FrameDic()}) {
        for (const auto& [id, entry] : *entries) {
            if (!entry->IsUnlocked()) JoinUnlockingDevice(entry);
        }
    }
}

void UserInforModel::JoinUnlockingDevice(const Entry& data) {
    // Platform avatars have no progress to wait for, so they are handled like default ones, which
    // CheckUnlock refreshes without a condition.
    const UnlockType kind = data->IsThirdParty() ? Unlock_Default : data->UnlockType();
    if (std::ranges::count(kCheckedKinds, kind) > 0) All().checkers[kind].emplace_back(data);
}

void UserInforModel::CheckUnlock() {
    Requests all;
    // Collects the requests of all kinds first, so that a load sends at most one message.
    for (const UnlockType kind : kCheckedKinds) std::ranges::move(CheckUnlock(kind), std::back_inserter(all));
    RequestServerRecord(all);
}

// Progress from 3 to 4 out of 5 gives a request with count 4 and a false finish flag, and the
// checker stays. Once the entry counts as unlocked, its request has the flag set and the checker
// is removed, so later events do not report it again.
UserInforModel::Requests UserInforModel::CheckUnlock(UnlockType kind) {
    Requests changed;
    auto& checkers = All().checkers[kind];
    for (const UnlockAvatar& checker : checkers) {
        if (kind != Unlock_Default && !checker.CanRefreshCurrentCount()) continue;
        checker.RefreshCurrentCount();
        changed.push_back(BuildRequestData(*checker.avatarData));
    }
    // Removal waits until the loop is over, because erasing inside it would invalidate the
    // iteration.
    std::erase_if(checkers, [](const UnlockAvatar& checker) { return checker.avatarData->IsUnlocked(); });
    return changed;
}

// Sends nothing for an empty list, which is the usual result of an event that changes no progress.
void UserInforModel::RequestServerRecord(const Requests& requestList) {
    if (requestList.empty()) return;
    GameProto::Avatar_event event;
    for (const GameProto::Avatar_request& request : requestList) {
        *event.add_list() = request;
        // Unfinished entries are already in the message at this point; the flag only decides
        // whether a reveal is queued.
        if (!request.data().finish_flag()) continue;
        const auto id = static_cast<int>(request.data().id());
        if (request.type() == GameProto::ICON_TYPE_ICON) All().avatars.QueueReveal(id, "解锁头像动画加入头像：");
        if (request.type() == GameProto::ICON_TYPE_FRAME) All().frames.QueueReveal(id, "解锁头像框动画加入头像框：");
    }
    NetMgr::CacheSend(CmdProto::UpdateAvatar, event, MapMode::Normol);
}

// Copies the entry's state at the time of the call, so it must run after RefreshCurrentCount. Ids
// and counts must not be negative, as the cast would turn -1 into 4294967295.
GameProto::Avatar_request UserInforModel::BuildRequestData(const AvatarData& data) {
    GameProto::Avatar_request request;
    request.set_type(data.IsAvatar() ? GameProto::ICON_TYPE_ICON : GameProto::ICON_TYPE_FRAME);
    request.mutable_data()->set_id(static_cast<std::uint32_t>(data.ID()));
    request.mutable_data()->set_count(static_cast<std::uint32_t>(data.CurrentCount()));
    request.mutable_data()->set_finish_flag(data.IsUnlocked());
    return request;
}
