#pragma once

#include <string_view>

/// Windows that `UIDef` names and that this version of the game has no layout for. `UIMgr` turns the player away from
/// them; only those who must give something up before they show a window need to ask here first.
class ClosedWindows {
public:
    /// True for such a window. A player who asked for it is told that it is not open yet.
    static bool TurnAway(std::string_view uiName);
};
