/*
 * Declares the tab that lists an alliance's members and the popup that asks before the player
 * leaves. Both pass the player's decision on through an event and hold no request for leaving. The
 * tab itself keeps the sort order in use and the requests for changing the leader, while its
 * popups are separate components that it only refers to.
 */
#pragma once

#include "engine/scene/component.h"
#include "features/league/league_popup.h"
#include "features/league/league_records.h"
#include "features/league/members/league_membership.h"
#include "features/league/members/league_player_item.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/lists/list_of.h"

class Button;
class EditLeaguePanel;
class LeagueApplyListPanel;
class PlayerShortcutPanel;
class QelWrapContent;
class RedDotComponent;

/// Asks whether the player really wants to leave.
class ExitLeaguePanel : public LeaguePopup {
public:
    void Initialize();
    void ShowUI() { Appear(); }

    Event<void()> Event_OnConfirmButtonClick;
    Ref<Button> confirmButton;

    BOOST_DESCRIBE_CLASS(ExitLeaguePanel, (LeaguePopup), (confirmButton), (), ())
};

/// Lists the members of the player's alliance, and lets its leaders manage them.
class LeagueMemberPanel : public Component {
public:
    void Initialize();
    void ShowUI();
    /// Refreshes the tab after the alliance's data has changed. Closes `shortcutPanel`, and also closes the other
    /// popups if the player no longer has the right to use them.
    void FollowModel();
    void ClosePopups();

    Event<void()> Event_OnQuitButtonClick;
    Ref<LeagueSortColumns> sortColumns;
    Ref<QelWrapContent> memberList;
    Ref<Button> quitButton, editButton, applyListButton;
    Ref<RedDotComponent> applyDot;
    Ref<PlayerShortcutPanel> shortcutPanel;
    Ref<EditLeaguePanel> editPanel;
    Ref<LeagueApplyListPanel> applyListPanel;

private:
    void RefreshMemberList();
    void RefreshApplyButton();
    void HintAtInactiveLeader();
    void Sort(LeagueMembership::SortTag tag);
    void OnAvatarClick(const LeaguePlayerItem& row);
    void OnEditButtonClick();
    void OnApplyListButtonClick();
    // These four handlers take a member's id, the same argument that the four role events of
    // `PlayerShortcutPanel` are raised with.
    void Response_OnInheritLeaderButtonClick(int userId);
    void Response_OnAppointLeaderButtonClick(int userId);
    void Response_OnAppointViceLeaderButtonClick(int userId);
    void Response_OnRemoveViceLeaderButtonClick(int userId);
    void TakeOver();
    void HandOver(int userId);
    void ChangeLeader(const GameProto::Alliance_base_data& base, int tipId);
    void ChangeViceLeaders(const google::protobuf::RepeatedField<std::uint32_t>& ids, int tipId);

    ListOf<LeaguePlayerItem, LeaguePlayerData> members;
    // With `None`, the comparison in `LeagueMembership::SortMembers` finds no member smaller than
    // another, so the stable sort leaves the list in its existing order.
    LeagueMembership::SortTag currentTag = LeagueMembership::SortTag::None;
    Request<GameProto::Alliance_appoint_leader_response> appointing;
    Request<GameProto::Alliance_take_over_leader_response> takingOver;

    // Describes the public references for Boost.Describe. A reference added to the class has to be
    // added here too, or code that walks the described members will not see it.
    BOOST_DESCRIBE_CLASS(LeagueMemberPanel, (Component),
                         (sortColumns, memberList, quitButton, editButton, applyListButton, applyDot, shortcutPanel,
                          editPanel, applyListPanel),
                         (), ())
};
