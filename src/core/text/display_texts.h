#pragma once

#include <string>

class MapObject;

/// Times, numbers and names as windows show them.
class DisplayTexts {
public:
    // Countdowns. The first two are "02:05", "01:02:05" or a number of days.
    static std::string GetTimeStr(float seconds);
    static std::string GetBlackTimeStr(int seconds);
    static std::string GetShieldTimeStr(float seconds);   ///< hours go on to 999
    static std::string GetMajorTimeStr(int seconds);      ///< the two largest units, in words
    static std::string GetMSUITimeStr(float seconds);     ///< the same in the island's words
    static std::string GetPlunderTimeStr(float seconds);  ///< how long ago a raid was

    /// 1K, 1.5K, 2M, 3B
    static std::string IntToString(float count);

    static std::string MonsterTypeString(int index);
    static std::string RarityToString(int rarity);
    static std::string GetCurrencyName(int id);  ///< of a `DMDataID`
    static std::string GetCurrencyDesName(int id);
    /// The name that the player gave the creature, else that of its skin or kind.
    static std::string GetMonsterName(const MapObject& monster);
};
