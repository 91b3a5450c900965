#pragma once

#include <string>

#include "features/league/league_records.h"

namespace GameProto {
class Alliance_agree_apply_response;
class Alliance_base_data;
class Alliance_delete_apply_response;
class Alliance_response_data;
class Create_alliance_response;
enum Condition_type : int;
}  // namespace GameProto

/// Updates the client's data when the player joins or leaves an alliance, or when its members change.
class LeagueMembership {
public:
    enum class SortTag : int {
        None,
        LevelUp,
        LevelDown,
        CupUp,
        CupDown,
        ContributionUp,
        ContributionDown,
        TimeUp,
        TimeDown,
    };

    static void CreateLeague(const GameProto::Create_alliance_response& reply);
    static void SendApply(const LeagueBaseData& league);  ///< stores that the player has applied; sends nothing
    static bool HasBeenSent(int leagueId);
    static void JoinLeague(const GameProto::Alliance_response_data& data);
    static void ExitLeague();

    static void AgreeApply(int userId, const GameProto::Alliance_agree_apply_response& reply);
    static void RefuseApply(const GameProto::Alliance_delete_apply_response& reply);
    static void ClientRequest_KickoutPlayer(int userId);  ///< ignored while an earlier request waits for its answer
    static bool RequestingKickoutPlayer();
    static void UpdateLeagueBaseData(const GameProto::Alliance_base_data& base);
    static void ModifyLeagueInfo(const GameProto::Alliance_base_data& base);

    // `SelectIcon` and `SelectCondition` mark entries in the lists from which the player chooses a badge or a
    // condition. `Modify...Condition` copy the chosen condition into the form for founding or editing an alliance.
    // Invalid indexes are ignored.
    static void SelectIcon(int index, bool selected);
    static void SelectCondition(int index, bool selected);
    static void ModifyCreateLeaguePanelCondition(int index);
    static void ModifyEditLeaguePanelCondition(int index);
    /// Returns the condition's index in the forms; 0 if the forms do not offer it.
    static int GetConditionIndex(GameProto::Condition_type type, int value);
    static std::string DescribeCondition(const LeagueBaseData& league);

    static void SortingMemberList(SortTag tag);
    static void SortMembers(LeaguePlayers& members, SortTag tag);
    /// Compares the times when two members were last online. A member who is online now (0) comes first, then the one
    /// who was online most recently.
    static int CompareTime(int a, int b);
};
