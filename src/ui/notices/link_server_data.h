#pragma once

#include <functional>

/// What the game is waiting for while the window "LinkServerUI" covers the screen.
enum class LinkServerEnum : int {
    Plunder_Revenge = 0,
    Plunder_FindePlayer = 1,
    Shop_BuyObject = 2,
    Shop_Restore = 3,
    Wait_Thirdparty = 4,
    Wait_QQiuOrder = 5,
    LeagueTask = 6,
    Wait_Booking = 7,
};

/// Parameter of the window "LinkServerUI".
struct LinkServerData {
    LinkServerEnum type{};
    /// Runs each time the animated text is complete: first after 3 seconds, never if the window closes earlier.
    std::function<void()> action;
};
