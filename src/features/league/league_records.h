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

/// One alliance: the player's own, one that he looks at, or what a form has made of it.
struct LeagueBaseData {
    LeagueBaseData();
    explicit LeagueBaseData(const GameProto::Alliance_base_data& base);

    /// What a form can change.
    GameProto::Alliance_base_data ConverClientDataToServer() const;
    /// How many members may join; an alliance of level 0 has the ceiling of the first level.
    int MemberCeiling() const;

    int ID = 0;
    int Level = 0;
    int LeaderID = 0;
    int MemberCount = 0;
    GameProto::Condition_type ConditionType{};
    int ConditionValue = 0;  ///< trophies
    int Icon = 0;
    std::string LeagueName;
    LanguageTypeEnum Language{};
    std::string Announcement;
    bool NeedApply = false;
};
using LeaguePtr = std::shared_ptr<LeagueBaseData>;

/// The name by which the server knows a language.
std::string NameOfLanguage(LanguageTypeEnum language);

/// A member or an applicant.
struct LeaguePlayerData : PlayerBaseData {
    explicit LeaguePlayerData(const GameProto::Alliance_user_data& user);
    LeaguePlayerData(const GameProto::Alliance_user_data& user, const GameProto::Alliance_base_data& league);
    LeaguePlayerData(const GameProto::Alliance_user_data& user, const LeagueBaseData& league);

    int leagueIcon = 0;
    int donateValue = 0;        ///< to both technologies
    std::int64_t joinTime = 0;  ///< known only from a full load
};
using LeaguePlayers = std::vector<LeaguePlayerData>;

/// A badge that a form offers.
struct LeagueIconItemData {
    explicit LeagueIconItemData(int index);

    int Index = 0;
    std::shared_ptr<Picture> sprite;
    bool IsSelected = false;
};

/// A condition for joining that a form offers.
struct LeagueConditionItemData {
    GameProto::Condition_type ConditionType{};
    int ConditionValue = 0;
    std::string Describe;
    bool IsSelected = false;
};
