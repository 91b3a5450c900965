#pragma once

#include <memory>
#include <vector>

#include "core/basics/point.h"
#include "core/player/player_state.h"
#include "core/time/owned_timer.h"
#include "engine/base/event.h"

namespace GameProto {
class Plunder_data;
class Plunder_history;
}  // namespace GameProto

/// Data about raids: the player's shield and free raids, and the attacks on the garden while the player was away.
class PlunderInitialPromptUIModel {
public:
    static constexpr std::size_t kMostShown = 6;

    /// Call this after every login, even after an automatic reconnect.
    static void LoadDataFromServer(const GameProto::Plunder_data& data);
    /// Loads the number of free raids and the darkened cells. Call this only when the server has received all reports,
    /// because they may change this data.
    static void LoadReportedData(const GameProto::Plunder_data& data);

    /// True if "PlunderInitialPromptUI" is to open when the home map has loaded.
    static inline auto& showPlunderInitialPromptUI = PlayerState<bool>();
    /// Up to `kMostShown` attacks on the garden that the player has not been told about.
    static inline auto& bothPlunderDic = PlayerState<std::vector<std::shared_ptr<GameProto::Plunder_history>>>();

    /// Cells of the home map that raids have darkened, so that the player must cure them again.
    static inline auto& pointList = PlayerState<std::vector<Point>>();
    /// Removes the cell from `pointList` and reports this to the server. Returns false if the list does not contain the
    /// cell.
    static bool ClearPlunderMapGrid(Point point);
    static void HearOfCuredCell(Point point);

    static constinit inline Event<void()> Event_FreeTimesChange;
    /// Loads the number of free raids from the server, which renews them daily.
    static void LoadFreeRaids();
    static int PlunderFreeTimes() { return plunderFreeTimes; }  ///< number of raids left that cost no gold
    static void SetPlunderFreeTimes(int count);
    static void DelPlunderFreeTimes();

    static float ShieldTimeLeft();  ///< in seconds
    /// Buys the shield that this row of `ShieldData` describes.
    static void SendToAddShieldTime(int id);
    static void AddShieldBreakTime(int id);
    static void BreakTheShield();

private:
    static void FindUnseenRaids();

    static inline auto& plunderFreeTimes = PlayerState<int>();
    static constinit OwnedTimer shieldBreakTimer;
    static constinit bool buyingShield;
};
