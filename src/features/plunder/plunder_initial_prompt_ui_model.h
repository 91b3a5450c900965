#pragma once

#include <memory>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/event.h"

namespace GameProto {
class Plunder_data;
class Plunder_history;
}  // namespace GameProto

/// The player's defence: the shield, the free raids, and the raids on the garden while the player was away.
class PlunderInitialPromptUIModel {
public:
    static constexpr std::size_t kMostShown = 6;

    /// Call this at every login, silent ones included.
    static void LoadDataFromServer(const GameProto::Plunder_data& data);
    /// Takes the number of free raids and the darkened cells. Call this only when the server has all of the player's
    /// reports: otherwise it would bring back free raids and cells that are already used up.
    static void LoadReportedData(const GameProto::Plunder_data& data);
    static void Forget();

    /// True if "PlunderInitialPromptUI" is to open when the home map has loaded.
    static constinit bool showPlunderInitialPromptUI;
    /// The raids that the player has not been told about, newest first.
    static constinit std::vector<std::shared_ptr<GameProto::Plunder_history>> bothPlunderDic;
    /// The number of raids that the player has not been told about, including those that are not shown.
    static constinit int showMount;
    static constinit int trophyChangeBothMount;

    static constinit std::vector<Point> pointList;  ///< cells that raiders have darkened
    static bool ClearPlunderMapGrid(Point point);   ///< returns true if the cell was darkened

    static constinit inline Event<void()> Event_FreeTimesChange;
    static void LoadFreeRaids();  ///< asks for the number of free raids, which is renewed daily
    static int PlunderFreeTimes() { return plunderFreeTimes; }  ///< raids that cost no gold
    static void SetPlunderFreeTimes(int count);
    static void DelPlunderFreeTimes();

    static float ShieldTimeLeft();  ///< in seconds
    /// Buys the shield that this row of `ShieldData` describes.
    static void SendToAddShieldTime(int id);
    static void AddShieldBreakTime(int id);
    static void BreakTheShield();

private:
    static void FindUnseenRaids();

    static constinit int plunderFreeTimes;
    static constinit int shieldBreakTimer;
    static constinit bool buyingShield;
};
