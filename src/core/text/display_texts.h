#pragma once

#include <string>

class MapObject;

/// Formats times, numbers and names for windows.
class DisplayTexts {
public:
    // Countdowns. The first two return "02:05", "01:02:05" or a number of days.
    static std::string GetTimeStr(float seconds);
    static std::string GetBlackTimeStr(int seconds);
    static std::string GetShieldTimeStr(float seconds);   ///< never in days, and at most 999 hours
    static std::string GetMajorTimeStr(int seconds);      ///< the two largest units, in words
    static std::string GetMSUITimeStr(float seconds);     ///< like `GetMajorTimeStr`, with the island's texts
    static std::string GetPlunderTimeStr(float seconds);  ///< how long ago a raid was

    /// Shortens large numbers, as in 1K, 1.5K, 2M and 3B.
    static std::string IntToString(float count);

    static std::string MonsterTypeString(int index);
    static std::string RarityToString(int rarity);
    static std::string GetCurrencyName(int id);  ///< `id` is a `DMDataID`
    static std::string GetCurrencyDesName(int id);
    /// Returns the name that the player gave the creature, else the name of its skin or kind.
    static std::string GetMonsterName(const MapObject& monster);
};
