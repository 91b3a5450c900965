/*
 * Fills one row of a member list and runs the column headers above it. The headers know nothing of
 * the list: a tap only raises `Event_Sort` with the wanted order. The handler has to sort and then
 * call `LeagueSortColumns::Show` with that order, since only this moves the arrows and lets the
 * next tap reverse the direction.
 */
#include "features/league/members/league_player_item.h"

#include "account/web/text_filter.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/creature_portrait.h"
#include "features/league/league_records.h"
#include "features/league/league_view.h"
#include "features/league/members/league_membership.h"
#include "features/player/avatars/avatar_component.h"
#include "features/player/tier_badge.h"

template class RegisterClass<LeaguePlayerItem>;
template class RegisterClass<LeagueSortColumns>;

namespace {
using SortTag = LeagueMembership::SortTag;

struct Column {
    SortTag up, down;
};
// The position in this table is also the index into `buttons` and `arrows`, so the order must
// match theirs. Both need at least four entries, because `at` throws for a missing one.
constexpr Column kColumns[] = {{SortTag::LevelUp, SortTag::LevelDown},
                               {SortTag::CupUp, SortTag::CupDown},
                               {SortTag::ContributionUp, SortTag::ContributionDown},
                               {SortTag::TimeUp, SortTag::TimeDown}};
}  // namespace

void LeaguePlayerItem::Show(const LeaguePlayerData& data, const LeagueBaseData* leagueBaseData) {
    constexpr int kOnline = 25100005;
    const bool isOwn = data.UserID() == PlayerModel::Data().UserID();
    ownMark->SetActive(isOwn);
    avatar->ShowAvatar(data.AvatarIcon(), data.AvatarUrl());
    nameText->SetText(TextFilter::FilterBlockWords(data.UserName(), true));
    // A VIP level of 0 passes a null picture.
    ShowPictureIfAny(*vipImage, data.VipLevel() > 0 ? GlobalVariable::GetVipSprite(data.VipLevel()) : nullptr);
    levelText->SetText(Format("Lv.{0}", data.Level()));
    tierBadge->Show(data.TrophyCount());
    trophyText->SetText(TextOf(data.TrophyCount()));
    leagueImage->SetPicture(LeagueView::Badge(data.leagueIcon));
    donateText->SetText(GlobalVariable::IntToString(static_cast<float>(data.donateValue)));
    LeagueView::ShowPost(*postText, data.UserID(), leagueBaseData);

    // The player's own row counts as online whatever offline time is stored for it. Both labels
    // get the same text, and only the one that fits the state is shown.
    const bool isOnline = isOwn || data.OfflineTime() == 0;
    const std::string lastSeen = isOwn ? L10NMgr::GetText(kOnline) : TimerMgr::GetTimeString(data.OfflineTime());
    onlineText->SetText(lastSeen);
    offlineText->SetText(lastSeen);
    onlineText->Object().SetActive(isOnline);
    offlineText->Object().SetActive(!isOnline);
}

void LeagueSortColumns::Initialize() {
    for (std::size_t i = 0; i < std::size(kColumns); ++i) {
        buttons.at(i)->clicked.Add(
            {this, [this, column = kColumns[i]] { Event_Sort(shownTag == column.down ? column.up : column.down); }});
    }
}

void LeagueSortColumns::Show(SortTag tag, Color sortedColor, Color otherColor) {
    shownTag = tag;
    for (std::size_t i = 0; i < std::size(kColumns); ++i) {
        arrows.at(i)->SetColor(tag == kColumns[i].up || tag == kColumns[i].down ? sortedColor : otherColor);
        // The arrow keeps its upright scale only for ascending order. Columns that are not sorted
        // get -1 like descending ones, which matches the order that a first tap on them asks for.
        arrows.at(i)->Object().SetLocalScale({1, tag == kColumns[i].up ? 1.0f : -1.0f, 1});
    }
}
