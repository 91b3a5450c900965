/*
 * Declares the window for one alliance and its member list. The private fields carry the state
 * between calls: `OnShow` replaces the records, while the sort column outlives a showing and is
 * used again at the next one.
 */
#pragma once

#include <any>

#include "core/text/hex_color.h"
#include "engine/base/math.h"
#include "features/league/league_records.h"
#include "features/league/members/league_membership.h"
#include "features/league/members/league_player_item.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class Image;
class Label;
class QelWrapContent;

/// Shows any alliance and its members. `OnShow` expects an `Alliance_data_response`.
class LeagueDetailUICtrl : public UIBase {
public:
    static constexpr Color chooseColor = HexColor(0x914477), normalColor = HexColor(0x86A15C);

    void OnCreate() override;
    void OnShow(const std::any& param) override;

    Ref<Image> headerBadge;
    Ref<Label> headerName, headerMembers, conditionDescribe, conditionText, announcementText;
    Ref<SceneObject> trophyIcon;
    Ref<LeagueSortColumns> sortColumns;
    Ref<QelWrapContent> memberList;

private:
    void RefreshHeader();
    // Remembers the column, reorders `leagueMembers` in place and shows the rows again.
    void Sort(LeagueMembership::SortTag tag);

    // Each row is handed a pointer to this field, so assign to it rather than moving it elsewhere.
    LeagueBaseData leagueData;
    LeaguePlayers leagueMembers;
    ListOf<LeaguePlayerItem, LeaguePlayerData> rows;
    LeagueMembership::SortTag currentTag = LeagueMembership::SortTag::None;

    BOOST_DESCRIBE_CLASS(LeagueDetailUICtrl, (UIBase),
                         (headerBadge, headerName, headerMembers, conditionDescribe, conditionText, announcementText,
                          trophyIcon, sortColumns, memberList),
                         (), ())
};
