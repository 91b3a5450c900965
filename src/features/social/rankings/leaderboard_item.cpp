/*
 * Fills one ranking row from a LeaderboardData entry and passes taps on as events. SetData stores
 * the entry and runs RefreshUI, which repaints the rank, its change, the player and the league in
 * turn. These helpers read `data` without a null test, so an entry must be set before RefreshUI is
 * called from outside. IsOwn steers the colours, the source of the avatar and whether a tap on the
 * avatar counts.
 */
#include "features/social/rankings/leaderboard_item.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/basics/saturated.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/assets/style.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/player/avatars/avatar_component.h"
#include "features/social/foreign_numbers.h"
#include "features/social/foreign_text.h"
#include "features/social/leaderboard_model.h"
#include "protocol/messages.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<LeaderboardItem>;

namespace {
constexpr int kNoLeagueText = 30200014;
// Ranks 1 to 3 have a medal. VIP levels 7 to 10, both included, get the large badge.
constexpr int kFirstWithoutMedal = 4, kFirstLargeVip = 7, kLastLargeVip = 10;
constexpr Color kDark = HexColor(0x170611), kLight = HexColor(0xF2F3E4), kBrown = HexColor(0x7D5526);
constexpr Vec2 kVipSize{70, 70}, kLargeVipSize{80, 80};
constexpr float kNameBelowVip = -28, kIconWithoutLeague = -13.4f;

Color InkOf(bool isOwn) {
    return isOwn ? kLight : StyleSheet::GetColor("ink");
}
}  // namespace

void LeaderboardItem::Created() {
    avatarComponent->Event_OnAvatarButtonClick.Add(this, &LeaderboardItem::Response_OnAvatarClick);
    if (alliaceBtn) alliaceBtn->clicked.Add(this, &LeaderboardItem::ShowLeague);
}

// Null is accepted: the row then keeps its old look, but taps do nothing, because both tap
// handlers test `data`.
void LeaderboardItem::SetData(std::shared_ptr<LeaderboardData> entry) {
    data = std::move(entry);
    if (data) RefreshUI();
}

bool LeaderboardItem::IsOwn() const {
    return data && static_cast<int>(data->info->user_id()) == PlayerModel::Data().UserID();
}

void LeaderboardItem::Response_OnAvatarClick() {
    if (data && !IsOwn()) Event_ShowButtonPanel(Index(), *this);
}

void LeaderboardItem::ShowLeague() {
    if (!data) return;
    if (data->info->player_data().alliance_id() == 0) return ShowToast(kNoLeagueText);
    Even_ShowAllianceInfo(*data);
}

void LeaderboardItem::RefreshUI() {
    // The highlight is switched through its alpha, so the object itself stays active in all rows.
    myselfBg->SetColor({1, 1, 1, IsOwn() ? 1.0f : 0.0f});
    score->SetText(
        Format(IsOwn() ? "<color=#f2f3e4ff>{0}</color>" : "<color=#7D5526FF>{0}</color>", data->info->score()));
    RefreshRank();
    RefreshChange();
    RefreshPlayer();
    RefreshLeague();
}

void LeaderboardItem::RefreshRank() {
    const int rank = data->displayRanking;
    const bool isRanked = rank != LeaderboardModel::INIT_RANK;
    // INIT_RANK is ruled out first, so a player without a rank gets no medal, whatever number that
    // constant has.
    const bool hasMedal = isRanked && rank < kFirstWithoutMedal;
    rankText->SetText(isRanked ? TextOf(rank) : "--");
    rankText->SetColor(InkOf(IsOwn()));
    defaultImage->SetActive(!hasMedal);
    defaultImageBg->Object().SetActive(!hasMedal);
    defaultImageBg->SetColor(IsOwn() ? kLight : kDark);
    specialImage->Object().SetActive(hasMedal);
    if (!hasMedal) return;
    specialImage->SetPicture(GlobalVariable::GetRankSprite(rank));
    // Must follow SetPicture, because the native size is that of the picture now set.
    specialImage->SetNativeSize();
}

void LeaderboardItem::RefreshChange() {
    const int change = data->rankingChange;
    rankVarietyBg->SetActive(change != 0);
    equal->Object().SetActive(change == 0);
    // The row may have shown another entry before, so the old number has to be cleared here.
    if (change == 0) {
        rankVarietyText->SetText("");
        rankVarietyText->SetColor(GlobalVariable::normolColor);
        equal->SetPicture(UISpriteAtlasMgr::LoadSprite(IsOwn() ? "rank_self_equal" : "rank_other_equal", ""));
        return;
    }
    const Color color = GlobalVariable::ColorOfChange(change, IsOwn());
    rankVarietyText->SetText(TextOf(std::abs(change)));
    rankVarietyText->SetColor(color);
    rankVarietyImage->SetColor(color);
    // One arrow serves both directions. A change of -3 shows the text "3" and the arrow turned by
    // 180 degrees.
    rankVarietyImage->Object().SetLocalAngles({0, 0, change > 0 ? 0.0f : 180.0f});
}

void LeaderboardItem::RefreshPlayer() {
    const GameProto::Player_data& profile = data->info->player_data();
    // The player's own avatar comes from PlayerModel, not from the ranking entry, and this call
    // also passes the avatar box.
    if (IsOwn()) {
        const PlayerData& player = PlayerModel::Data();
        avatarComponent->ShowAvatar(player.AvatarID(), player.AvatarBoxID(), player.AvatarUrl());
    } else {
        avatarComponent->ShowAvatar(profile.icon(), profile.url_icon());
    }
    const int vip = TameVipLevel(profile.vip_level());
    vipImage->Object().SetActive(vip != 0);
    if (vip != 0) {
        // Level 7 gives 80 x 80, while level 11 is past the range and gives 70 x 70 again.
        const bool isLarge = vip >= kFirstLargeVip && vip <= kLastLargeVip;
        UIUtil::SetSpritePreserveAspectAndSize(*vipImage, GlobalVariable::GetVipSprite(vip),
                                               isLarge ? kLargeVipSize : kVipSize);
    }
    // Set in both cases, or a reused row would keep the offset of the previous player.
    peopleNameText->Object().SetLocalY(vip != 0 ? kNameBelowVip : 0);
    peopleNameText->SetText(TameName(profile.name(), true));
    peopleNameText->SetColor(InkOf(IsOwn()));
}

void LeaderboardItem::RefreshLeague() {
    const bool hasLeague = data->info->player_data().alliance_id() != 0;
    // The index -1 asks for the icon that stands for no league. It also replaces an icon that
    // could not be found, as the next line shows.
    const auto icon = GlobalVariable::GetLeagueIcon(hasLeague ? Saturated(data->info->alliance_icon()) : -1);
    allianceIconImage->SetPicture(icon ? icon : GlobalVariable::GetLeagueIcon(-1));
    allianceIconImage->Object().SetLocalY(hasLeague ? 0 : kIconWithoutLeague);
    allianceText->SetText(hasLeague ? TameName(data->info->alliance_name(), true) : "");
    allianceText->SetColor(IsOwn() ? kLight : kBrown);
}
