#pragma once

#include <string>
#include <string_view>

/// Calls into the platform that the game runs on.
class ZorvGameCallNative {
public:
    /// True when the platform asks whether to quit by itself.
    static bool ShowNativeQuitDialog();
    /// The device shows the text after this many seconds, whether the game runs or not.
    static void AddLocalNotication(std::string_view content, int time);
    /// "CN", "US"
    static std::string GetCountryShortName();
    static void EventPurchase(std::string_view itemName, std::string_view itemType, std::string_view itemId,
                              float price, bool isSuccess);
};
