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

/// What the server's answers change about who belongs to the alliance, and in which role.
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
    static void SendApply(const LeagueBaseData& league);  ///< notes that the player has applied
    static bool HasBeenSent(int leagueId);
    static void JoinLeague(const GameProto::Alliance_response_data& data);
    static void ExitLeague();

    static void AgreeApply(int userId, const GameProto::Alliance_agree_apply_response& reply);
    static void RefuseApply(const GameProto::Alliance_delete_apply_response& reply);
    static void ClientRequest_KickoutPlayer(int userId);  ///< one at a time
    static bool RequestingKickoutPlayer();
    static void ReleaseKick();
    static void UpdateLeagueBaseData(const GameProto::Alliance_base_data& base);
    static void ModifyLeagueInfo(const GameProto::Alliance_base_data& base);

    // The choices of the forms; an index without an entry changes nothing.
    static void SelectIcon(int index, bool selected);
    static void SelectCondition(int index, bool selected);
    static void ModifyCreateLeaguePanelCondition(int index);
    static void ModifyEditLeaguePanelCondition(int index);
    /// 0 for a condition that the forms do not offer.
    static int GetConditionIndex(GameProto::Condition_type type, int value);
    static std::string DescribeCondition(const LeagueBaseData& league);

    static void SortingMemberList(SortTag tag);
    static void SortMembers(LeaguePlayers& members, SortTag tag);
    /// Who is online (0) comes first, then who left last.
    static int CompareTime(int a, int b);
};
