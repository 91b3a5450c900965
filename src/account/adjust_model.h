#pragma once

/// Tells the attribution service what players reach.
class AdjustModel {
public:
    static void Adjust_PlayerLevel_Up_Event_Send(int level);
};
