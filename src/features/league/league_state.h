#pragma once

#include <array>
#include <cstdint>
#include <set>
#include <vector>

#include "config/rows/island_rows.h"
#include "core/text/language_type.h"
#include "features/league/league_records.h"
#include "features/league/members/league_membership.h"

namespace GameProto {
class Alliance_response_data;
enum Active_push_type : int;
}  // namespace GameProto

/// Loads and keeps the data of the player's alliance and of the recommended alliances.
class LeagueState {
public:
    static constexpr int League_Icon_Count = 15;

    static void LoadGameDataFromServer();
    static void InitializeTableData();
    static void InitializeLocalData();
    /// Clears all alliance data, for example when the player signs out.
    static void Forget();

    static void ClientRequest_OwnerLeagueData();
    static void InitializeLeagueData(const GameProto::Alliance_response_data& data, bool displayLevelUp);
    /// Handles a push from the server: a player has applied to this alliance, or an alliance has accepted this player.
    static void ServerPush_LeagueRelated(GameProto::Active_push_type type,
                                         const GameProto::Alliance_response_data& data);
    /// Asks the server whether an alliance has accepted the player, and loads that alliance if so. The push about it
    /// may have been lost with the connection.
    static void AskWhoHasLetHimIn();

    static void ClientRequest_RecommendList();
    /// Returns the first three recommended alliances, with null entries if there are fewer.
    static std::array<LeaguePtr, 3> GetRecommendList();
    static void ClearRecommendList();  ///< removes the first three recommended alliances
    /// Requests the data of another alliance, and opens its window when the reply arrives. Does nothing while an
    /// earlier request waits for its answer.
    static void ShowLeague(int id);
    static void ClientRequest_OtherLeagueData(const LeagueBaseData& league) { ShowLeague(league.ID); }

    /// True if the player is in an alliance, even if its data has not arrived yet.
    static bool IsMember();
    static bool LeaguePlayer() { return baseData != nullptr; }
    static LeagueBaseData* BaseData() { return baseData.get(); }  ///< null if the player is in no alliance
    static LeaguePlayers& MemberList();
    static LeaguePlayers& ApplyList();
    static std::set<int>& ViceLeaderSet();
    /// Ids of the alliances to which the player has applied since the login.
    static std::set<int>& AppliedLeagueList();
    static std::vector<LeagueIconItemData>& IconList();
    static std::vector<LeagueConditionItemData>& ConditionList();

    /// If `league` is null, checks the player's own alliance.
    static bool IsLeader(int userId, const LeagueBaseData* league = nullptr);
    static bool IsViceLeader(int userId);
    /// Always checks the player's own alliance. Returns false if `league` is null.
    static bool IsViceLeader(int userId, const LeagueBaseData* league) { return league && IsViceLeader(userId); }
    /// Returns the member's data, or null if the user is not a member. The pointer is valid until the member list
    /// changes.
    static LeaguePlayerData* IsAllianceMember(int userId);

    static constinit inline LeaguePtr CreateLeaguePanelData, EditLeaguePanelData;
    static constinit inline LanguageTypeEnum RecommendLanguage = LanguageTypeEnum::English;
    static constinit inline int CreateExpend = 0;  ///< the price of founding an alliance, in diamonds
    /// True from leaving an alliance until joining or founding the next one, so that late replies about the old one are
    /// ignored.
    static constinit inline bool IsJustQuit = false;
    /// true if the alliance's latest level-up has not been shown yet
    static constinit inline bool DisplayLevelUp = false;
    static constinit inline std::int64_t leagueRegisterTime = 0, joinLeagueTime = 0;

    static constinit inline Event<void()> Event_RefreshRecommendList, Event_RefreshLeague, Event_JoinLeagueSuccess,
        Event_CreateLeagueSuccess, Event_ModifyLeagueSuccess, Event_AgreeApply, Event_RefuseApply,
        Event_RefreshApplyList, Event_LeagueUpgrade, Event_KickoutPlayer;

private:
    friend class LeagueMembership;

    static constinit inline LeaguePtr baseData;
    static constinit inline std::vector<LeaguePtr> recommendList;
};
