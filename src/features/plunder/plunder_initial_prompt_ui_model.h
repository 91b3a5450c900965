#pragma once

#include <vector>

#include "core/basics/point.h"
#include "engine/base/event.h"
#include "protocol/forward.h"

/// Tells the player of raids that happened while the game was closed.
class PlunderInitialPromptUIModel {
public:
    static void LoadDataFromServer(const GameProto::Plunder_data& data);

    static constinit bool showPlunderInitialPromptUI;  ///< as soon as the home map stands
    static constinit std::vector<Point> pointList;     ///< cells that raiders have darkened
    static bool ClearPlunderMapGrid(Point point);      ///< true when it was one of them

    static constinit inline Event<void()> Event_FreeTimesChange;

    static int PlunderFreeTimes();  ///< raids that cost no gold
    static void DelPlunderFreeTimes();
    static float ShieldTimeLeft();  ///< seconds
    static void BreakTheShield();
};
