#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/player/player_base_data.h"
#include "core/text/language_type.h"

class Picture;

namespace GameProto {
class Alliance_base_data;
class Alliance_user_data;
enum Condition_type : int;
}  // namespace GameProto

/// Data of an alliance, or the player's entries in the form for creating or editing one.
struct LeagueBaseData {
    LeagueBaseData();
    explicit LeagueBaseData(const GameProto::Alliance_base_data& base);

    /// Returns a message with the fields that the player can edit in a form.
    GameProto::Alliance_base_data ConverClientDataToServer() const;
    /// Returns the maximum number of members. An alliance of level 0 has the same limit as one of level 1.
    int MemberCeiling() const;

    int ID = 0;
    int Level = 0;
    int LeaderID = 0;
    int MemberCount = 0;
    GameProto::Condition_type ConditionType{};
    int ConditionValue = 0;  ///< required trophies
    int Icon = 0;
    std::string LeagueName;
    LanguageTypeEnum Language{};
    std::string Announcement;
    bool NeedApply = false;
};
using LeaguePtr = std::shared_ptr<LeagueBaseData>;

/// Returns the name that the server uses for the language.
std::string NameOfLanguage(LanguageTypeEnum language);

/// A member or an applicant.
struct LeaguePlayerData : PlayerBaseData {
    explicit LeaguePlayerData(const GameProto::Alliance_user_data& user);
    LeaguePlayerData(const GameProto::Alliance_user_data& user, const GameProto::Alliance_base_data& league);
    LeaguePlayerData(const GameProto::Alliance_user_data& user, const LeagueBaseData& league);

    int leagueIcon = 0;
    int donateValue = 0;        ///< sum of the member's donations to the alliance's technologies
    std::int64_t joinTime = 0;  ///< 0 for applicants, and if the server sent only the member list
};
using LeaguePlayers = std::vector<LeaguePlayerData>;

/// An alliance icon, offered as a choice in a form.
struct LeagueIconItemData {
    explicit LeagueIconItemData(int index);

    int Index = 0;
    std::shared_ptr<Picture> sprite;
    bool IsSelected = false;
};

/// A condition for joining the alliance, offered as a choice in a form.
struct LeagueConditionItemData {
    GameProto::Condition_type ConditionType{};
    int ConditionValue = 0;
    std::string Describe;
    bool IsSelected = false;
};
