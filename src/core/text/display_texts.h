#pragma once

#include <string>

class MapObject;

/// Formats times, numbers and names for windows.
class DisplayTexts {
public:
    // Countdowns. `GetTimeStr` and `GetBlackTimeStr` return "02:05", "01:02:05" or, from one day on, "3d".
    static std::string GetTimeStr(float seconds);
    static std::string GetBlackTimeStr(int seconds);
    static std::string GetShieldTimeStr(float seconds);   ///< in hours, not days: "75:02:05"; at most "999:00:00"
    static std::string GetMajorTimeStr(int seconds);      ///< the two largest units, such as "2d 5h"
    static std::string GetMSUITimeStr(float seconds);     ///< like `GetMajorTimeStr`, but with text ids of its own
    static std::string GetPlunderTimeStr(float seconds);  ///< how long ago a raid was

    /// Shortens large numbers: returns "950", "1.5K", "2M" or "3B", for example.
    static std::string IntToString(float count);

    static std::string MonsterTypeString(int index);
    static std::string RarityToString(int rarity);
    static std::string GetCurrencyName(int id);  ///< `id` is a `DMDataID`
    static std::string GetCurrencyDesName(int id);
    /// Returns the name that the player gave the creature, else the name of its skin or kind.
    static std::string GetMonsterName(const MapObject& monster);
};
