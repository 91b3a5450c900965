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

/// What is known of the player's alliance and of those that are recommended to him, and how it is loaded.
class LeagueState {
public:
    static constexpr int League_Icon_Count = 15;

    static void LoadGameDataFromServer();
    static void InitializeTableData();
    static void InitializeLocalData();
    /// Leaves nothing of the player.
    static void Forget();

    static void ClientRequest_OwnerLeagueData();
    static void InitializeLeagueData(const GameProto::Alliance_response_data& data, bool displayLevelUp);
    /// Somebody applied, or the player was let in.
    static void ServerPush_LeagueRelated(GameProto::Active_push_type type,
                                         const GameProto::Alliance_response_data& data);
    /// For a player without an alliance: the news may have been lost with the line.
    static void AskWhoHasLetHimIn();

    static void ClientRequest_RecommendList();
    /// The first three; null where there are fewer.
    static std::array<LeaguePtr, 3> GetRecommendList();
    static void ClearRecommendList();  ///< drops those three
    /// Opens its window when the answer comes. One at a time.
    static void ClientRequest_OtherLeagueData(const LeagueBaseData& league);
    static bool RequestingOtherLeagueData();
    static void OnDisconnect();

    static bool LeaguePlayer() { return baseData != nullptr; }
    static LeagueBaseData* BaseData() { return baseData.get(); }  ///< null without an alliance
    static LeaguePlayers& MemberList();
    static LeaguePlayers& ApplyList();
    static std::set<int>& ViceLeaderSet();
    static std::set<int>& AppliedLeagueList();  ///< since the login
    static std::vector<LeagueIconItemData>& IconList();
    static std::vector<LeagueConditionItemData>& ConditionList();

    /// Without a league, of the player's own.
    static bool IsLeader(int userId, const LeagueBaseData* league = nullptr);
    static bool IsViceLeader(int userId);
    /// Only the vice leaders of the player's own alliance are known.
    static bool IsViceLeader(int userId, const LeagueBaseData* league) { return league && IsViceLeader(userId); }
    /// Null for somebody else; good until the list changes.
    static LeaguePlayerData* IsAllianceMember(int userId);

    static constinit inline LeaguePtr CreateLeaguePanelData, EditLeaguePanelData;
    static constinit inline LanguageTypeEnum RecommendLanguage = LanguageTypeEnum::English;
    static constinit inline int CreateExpend = 0;         ///< diamonds
    static constinit inline bool IsJustQuit = false;      ///< answers about the alliance that he left are dropped
    static constinit inline bool DisplayLevelUp = false;  ///< its last rise has not been shown yet
    static constinit inline std::int64_t leagueRegisterTime = 0, joinLeagueTime = 0;

    static constinit inline Event<void()> Event_RefreshRecommendList, Event_RefreshLeague, Event_JoinLeagueSuccess,
        Event_CreateLeagueSuccess, Event_ModifyLeagueSuccess, Event_AgreeApply, Event_RefuseApply,
        Event_RefreshApplyList, Event_LeagueUpgrade, Event_KickoutPlayer;

private:
    friend class LeagueMembership;

    static constinit inline LeaguePtr baseData;
    static constinit inline std::vector<LeaguePtr> recommendList;
};
