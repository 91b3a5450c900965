#pragma once

#include <string>

/// Opens windows for links from outside the game.
class DeepLinks {
public:
    static void GotoActivity(const std::string& activityId);
    static void GotoUI(const std::string& nameAndNumber);  ///< "ShopUI" or "ShopUI,3"

    static constinit bool blockDeepLink;
    /// true if a link to an activity waits for the list of activities
    static constinit bool pendingGotoAcivity;
    static std::string pendingActivityParam;
};
