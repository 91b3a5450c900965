#pragma once

#include <memory>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/event.h"

namespace GameProto {
class Plunder_data;
class Plunder_history;
}  // namespace GameProto

/// The player's defence: his shield, his free raids, and the raids on his garden while he was away.
class PlunderInitialPromptUIModel {
public:
    static constexpr std::size_t kMostShown = 6;

    /// At every login, also a silent one.
    static void LoadDataFromServer(const GameProto::Plunder_data& data);
    /// The free raids and the darkened cells, which the player's reports change: a server that still lacks some of them
    /// would bring back what is gone.
    static void LoadReportedData(const GameProto::Plunder_data& data);
    static void Forget();

    static constinit bool showPlunderInitialPromptUI;  ///< as soon as the home map stands
    /// The raids that he has not been told of, the newest first.
    static constinit std::vector<std::shared_ptr<GameProto::Plunder_history>> bothPlunderDic;
    static constinit int showMount;  ///< all of them, also beyond those that are shown
    static constinit int trophyChangeBothMount;

    static constinit std::vector<Point> pointList;  ///< cells that raiders have darkened
    static bool ClearPlunderMapGrid(Point point);   ///< true when it was one of them

    static constinit inline Event<void()> Event_FreeTimesChange;
    static void LoadFreeRaids();                                ///< there are new ones each day
    static int PlunderFreeTimes() { return plunderFreeTimes; }  ///< raids that cost no gold
    static void SetPlunderFreeTimes(int count);
    static void DelPlunderFreeTimes();

    static float ShieldTimeLeft();  ///< seconds
    /// Buys the shield of this row of `ShieldData`.
    static void SendToAddShieldTime(int id);
    static void AddShieldBreakTime(int id);
    static void BreakTheShield();

private:
    static void FindUnseenRaids();

    static constinit int plunderFreeTimes;
    static constinit int shieldBreakTimer;
    static constinit bool buyingShield;
};
