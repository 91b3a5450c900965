/*
 * Draws one row of the arena ranking and handles its taps. Init redraws the whole row from data
 * and randIndex, which must be set first, so the same row can show another player later. The
 * player's own ranking, read from LeaderboardModel, decides which rows can be challenged. A
 * challenge passes the checks here and the question of ChosenOpponent, then asks the server for
 * the opponent's details, and a successful answer opens the profile window.
 */
#include "features/plunder/arena/plunder_arena_rand_item.h"

#include "account/analytics/tdga_model.h"
#include "account/web/text_filter.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/player_wait.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/resources/atlas_def.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/creatures/creature_portrait.h"
#include "features/player/avatars/avatar_component.h"
#include "features/player/tier_badge.h"
#include "features/plunder/chosen_opponent.h"
#include "features/plunder/plunder_arena_ui_model.h"
#include "features/social/player_detailed_infor_ui_ctrl.h"
#include "features/social/player_msg_data.h"
#include "features/social/show_rand_level_msg.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<RankChangeMarker>;
template class RegisterClass<PlunderArenaRandItem>;

// Changes the texts along with the button, so both must go through here to stay in step. The
// material flag is the inverse of `usable`.
void SetUsable(Button& button, bool usable) {
    button.SetInteractable(usable);
    GlobalVariable::ChangeALLTextMaterial(button.Object(), !usable);
}

void RankChangeMarker::Show(int change, bool isOwn) {
    const Color color = GlobalVariable::ColorOfChange(change, isOwn);
    changeImage->SetPicture(UISpriteAtlasMgr::LoadSprite(change == 0 ? "equal" : "filter_arrow", AtlasDef::Invade));
    changeImage->SetColor(color);
    changeImage->Object().GetRectangle()->SetAnchoredPosition(change == 0 ? equalPlace : arrowPlace);
    // One arrow picture serves both directions: a change of -3 flips it vertically and shows "3".
    // The scale is written for each change, as a reused marker may still be flipped.
    changeImage->Object().SetLocalScale({1, change < 0 ? -1.0f : 1.0f, 1});
    changeText->Object().SetActive(change != 0);
    changeText->SetText(TextOf(std::abs(change)));
    changeText->SetColor(color);
}

// Returns null if there is no entry for this kind of ranking. The caller doesn't own the entry.
const LeaderboardData* PlunderArenaRandItem::OwnEntry() {
    const auto& own = LeaderboardModel::MyRankData();
    const auto found = own.find(GameProto::RANK_TYPE_PLUNDER);
    return found == own.end() ? nullptr : found->second.get();
}

// Reduces a missing entry and any negative ranking to -1, so callers need only test for a value
// below 0.
int PlunderArenaRandItem::OwnRanking() {
    return OwnEntry() ? std::max(OwnEntry()->actualRanking, -1) : -1;
}

bool PlunderArenaRandItem::IsOwn() const {
    return static_cast<int>(data.info->user_id()) == PlayerModel::Data().UserID();
}

// The handlers read `data` at the moment of the tap, so a reused row acts for the player it shows
// then.
void PlunderArenaRandItem::Created() {
    avatarComponent->Event_OnAvatarButtonClick.Add(this, &PlunderArenaRandItem::OnAvatarButtonClick);
    leagueButton->clicked.Add({this, [this] { Event_AllianceIconButtonClick(data); }});
    challengeButton->clicked.Add(this, &PlunderArenaRandItem::OnChallengeButtonClick);
}

// --- drawing

void PlunderArenaRandItem::Init() {
    const bool isOwn = IsOwn();
    highlight->SetActive(isOwn);
    rankBadge->Init(randIndex);
    rankBadge->defaultImage->SetColor(isOwn ? WHITE_COLOR : Color{0, 0, 0, 1});
    rankChange->Show(data.rankingChange, isOwn);
    ShowPlayer();
    ShowLeague();
    tierBadge->Show(static_cast<int>(data.info->score()));
    trophyText->SetText(TextOf(data.info->score()));
    trophyText->SetColor(isOwn ? WHITE_COLOR : BROWN_COLOR);
    // A smaller number is a better ranking. With an own ranking of 50, the row of 20 can be
    // challenged and the row of 80 can't. A player without a ranking can challenge every row but
    // their own.
    SetUsable(*challengeButton, !isOwn && (OwnRanking() < 0 || data.actualRanking < OwnRanking()));
}

void PlunderArenaRandItem::ShowPlayer() {
    const GameProto::Player_data& player = data.info->player_data();
    const int vipLevel = static_cast<int>(player.vip_level());
    avatarComponent->ShowAvatar(player.icon(), player.url_icon());
    // Level 0 means no VIP picture, so null is passed instead of asking for a sprite. The name's
    // height below depends on the same test.
    ShowPictureIfAny(*vipImage, vipLevel == 0 ? nullptr : GlobalVariable::GetVipSprite(vipLevel));
    nameText->SetText(TextFilter::FilterBlockWords(player.name(), true));
    nameText->SetColor(IsOwn() ? WHITE_COLOR : PURPLE_COLOR);
    nameText->Object().GetRectangle()->SetAnchoredY(vipLevel == 0 ? -3 : -34);
}

void PlunderArenaRandItem::ShowLeague() {
    const bool hasLeague = data.info->player_data().alliance_id() != 0;
    // Without a league, -1 replaces the icon number from the message, and the name is emptied as
    // well, so a reused row keeps nothing of the previous league.
    const int icon = hasLeague ? static_cast<int>(data.info->alliance_icon()) : -1;
    ShowPictureIfAny(*leagueImage, GlobalVariable::GetLeagueIcon(icon));
    leagueNameText->SetText(hasLeague ? TextFilter::FilterBlockWords(data.info->alliance_name(), true) : "");
    leagueNameText->SetColor(IsOwn() ? WHITE_COLOR : BROWN_COLOR);
    leagueButton->Object().GetRectangle()->SetAnchoredPosition({96, hasLeague ? 18.75f : 0});
}

// --- taps

void PlunderArenaRandItem::OnAvatarButtonClick() {
    if (IsOwn()) return;
    PlayerMsgData player;
    player.userId = static_cast<int>(data.info->user_id());
    player.userName = TextFilter::FilterBlockWords(data.info->player_data().name(), true);
    // Taken from the avatar of this row, so the window can open just beside it.
    player.postion = avatarComponent->Object().Position() + Vec3(0.6f, 0);
    UIMgr::ShowUI("PlayerMsgUI", player);
}

void PlunderArenaRandItem::OnChallengeButtonClick() {
    constexpr int kOnlyThoseAbove = 29500036, kNeedsVipOrTrophies = 29500037;
    constexpr int kVipLevelNeeded = 3, kTrophiesNeeded = 2500;
    // Reads the own ranking again, so a ranking that has changed since Init counts here.
    if (IsOwn() || (OwnRanking() >= 0 && data.actualRanking > OwnRanking())) {
        return ShowToast(kOnlyThoseAbove);
    }
    const PlayerData& player = PlayerModel::Data();
    // Either condition is enough: VIP level 3 passes with no trophies, and 2500 trophies pass at
    // VIP level 0. Level 2 with 2499 trophies is turned away.
    if (player.VipLevel() < kVipLevelNeeded && player.TrophyCount() < kTrophiesNeeded) {
        return ShowToast(kNeedsVipOrTrophies);
    }
    // Copies the values, because the row may show another player by the time the question is answered.
    ChosenOpponent::AfterTrophyBallQuestion(
        [userId = data.info->user_id(), rank = randIndex] { RequestDetails(userId, rank); });
}

// Works only with its arguments and touches no row, because it runs after the question has been
// answered.
void PlunderArenaRandItem::RequestDetails(std::uint32_t userId, int rank) {
    // Shared by all rows, so while one answer is pending, a challenge from any other row is
    // dropped too.
    static constinit Request<GameProto::Get_more_info_response> details;
    if (details.IsWaiting()) return;
    GameProto::Get_more_info_event event;
    event.set_dst_user_id(userId);
    TDGAModel::UserDefineEvent(SelfEvent::Plunder_Active_Challenge_Player, "");
    const auto answered = [rank](const auto& answer) {
        // Without an answer, or with any status but success, no profile opens.
        if (!answer || answer->status() != GameProto::GAME_COMMON_STATUS_SUCCESS) return;
        auto* profile = UIMgr::ShowUI<PlayerDetailedInforUICtrl>("PlayerDetailedInforUI");
        if (!profile) return;
        profile->ShowUI(*answer);
        PlayerDetailedInforUICtrl::rankIndex = rank;
        // Must come before RefreshButtonShow, which is given the cost that this call updates.
        PlunderArenaUIModel::ReadPrice();
        profile->RefreshButtonShow(false, true, PlunderArenaUIModel::PLUNDER_COST_COUNT);
    };
    details.Send(CmdProto::FriendCmdGetUserMoreInfo, event, Awaited(answered));
}
