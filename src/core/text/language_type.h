#pragma once

#include <boost/describe/enum.hpp>

/// The game's languages. Each value is the id of the text that names the language. Each enumerator's name is also the
/// name of the flag's picture.
enum class LanguageTypeEnum : int {
    Chinese = 27800023,
    America = 25900008,
    English = 27800024,
    Australia = 25900010,
    HongKong = 27800029,
    Japan = 27800030,
    Spanish = 27800031,
    French = 27800033,
    German = 27800034,
    Russia = 27800035,
    Portugal = 27800037,
    Italiano = 27800038,
    Korea = 27800039,
    Turkey = 27800040,
    Dutch = 27800041,
    Arabic = 27800042,
    Thailand = 27800043,
    Svenska = 27800044,
    Dansk = 27800045,
    Vietnamese = 27800046,
    Norwegian = 27800047,
    Polski = 27800048,
    Finnish = 27800049,
    Indonesia = 27800050,
    Abrit = 27800051,
    Greek = 27800052,
    Romanian = 27800053,
    Hungarian = 27800054,
    Czech = 27800055,
    Catalan = 27800056,
    Slovencina = 27800057,
    Ukrainian = 27800058,
    Croatian = 27800059,
    Malay = 27800060,
    Hindi = 27800061,
    Philippines = 27800074,
};
BOOST_DESCRIBE_ENUM(LanguageTypeEnum, Chinese, America, English, Australia, HongKong, Japan, Spanish, French, German,
                    Russia, Portugal, Italiano, Korea, Turkey, Dutch, Arabic, Thailand, Svenska, Dansk, Vietnamese,
                    Norwegian, Polski, Finnish, Indonesia, Abrit, Greek, Romanian, Hungarian, Czech, Catalan,
                    Slovencina, Ukrainian, Croatian, Malay, Hindi, Philippines)

/// The purpose for which the player chooses a language.
enum class LanguageChoose : int { Game = 0, RecommandLeague = 1, CreateLeague = 2, ModifyLeague = 3 };
