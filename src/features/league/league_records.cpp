/*
 * Converts alliance and member data between the server's messages and the client's records. Texts
 * written by players are filtered on the way in, and numbers are narrowed to `int`. On the way
 * out, only the fields of the form are sent.
 */
#include "features/league/league_records.h"

#include <boost/describe/enum_from_string.hpp>
#include <boost/describe/enum_to_string.hpp>

#include "account/web/text_filter.h"
#include "core/app/global_variable.h"
#include "core/basics/saturated.h"
#include "core/player/player_base_data.h"
#include "core/text/l10n_mgr.h"
#include "core/text/language_type.h"
#include "features/league/technology/league_technology.h"
#include "protocol/messages.h"

std::string NameOfLanguage(LanguageTypeEnum language) {
    // A value without a described name is sent as "English".
    return boost::describe::enum_to_string(language, "English");
}

// A new form starts with the language of the game.
LeagueBaseData::LeagueBaseData() : Language(L10NMgr::GetGameLanguageType()) {}

// `Language` first gets the game's language, which serves as the fallback for the lookup in the
// body.
LeagueBaseData::LeagueBaseData(const GameProto::Alliance_base_data& base)
    : ID(static_cast<int>(base.alliance_id())),
      Level(Saturated(base.level())),
      LeaderID(static_cast<int>(base.leader_id())),
      MemberCount(Saturated(base.member_count())),
      ConditionType(base.condition().type()),
      ConditionValue(Saturated(base.condition().value())),
      Icon(Saturated(base.alliance_icon())),
      LeagueName(TextFilter::FilterBlockWords(base.alliance_name(), true)),
      Language(L10NMgr::GetGameLanguageType()),
      Announcement(TextFilter::FilterBlockWords(base.notice(), true)),
      NeedApply(base.need_apply()) {
    boost::describe::enum_from_string(base.language().c_str(), Language);  // keeps `Language` if the name is unknown
}

// The id, level, leader and member count are left out, so the caller can't change them through
// this message.
GameProto::Alliance_base_data LeagueBaseData::ConverClientDataToServer() const {
    GameProto::Alliance_base_data base;
    base.set_alliance_name(LeagueName);
    base.set_language(NameOfLanguage(Language));
    base.set_alliance_icon(static_cast<std::uint32_t>(Icon));
    base.mutable_condition()->set_type(ConditionType);
    base.mutable_condition()->set_value(static_cast<std::uint32_t>(ConditionValue));
    base.set_need_apply(NeedApply);
    base.set_notice(Announcement);
    return base;
}

int LeagueBaseData::MemberCeiling() const {
    return LeagueTechnology::LimitsOf(Level).memberCeiling;
}

// The player part of the message is optional, so the base class gets a null pointer if it is
// absent.
LeaguePlayerData::LeaguePlayerData(const GameProto::Alliance_user_data& user)
    : PlayerBaseData(static_cast<int>(user.user_id()), user.has_player() ? &user.player() : nullptr, user.essential()) {
    // The sum has 64 bits, so that many donations can't wrap around before the total is narrowed.
    std::uint64_t sum = 0;
    for (const auto& donation : user.donate_list().list()) sum += donation.count();
    donateValue = Saturated(sum);
}

// Used where the alliance comes as a message. Unlike the overload for `LeagueBaseData`, it also
// fills `joinTime`.
LeaguePlayerData::LeaguePlayerData(const GameProto::Alliance_user_data& user,
                                   const GameProto::Alliance_base_data& league)
    : LeaguePlayerData(user) {
    leagueIcon = Saturated(league.alliance_icon());
    joinTime = user.join_time();
}

LeaguePlayerData::LeaguePlayerData(const GameProto::Alliance_user_data& user, const LeagueBaseData& league)
    : LeaguePlayerData(user) {
    leagueIcon = league.Icon;
}

LeagueIconItemData::LeagueIconItemData(int index) : Index(index), sprite(GlobalVariable::GetLeagueIcon(index)) {}
