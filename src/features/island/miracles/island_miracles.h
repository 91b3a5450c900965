#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "config/row.h"
#include "engine/base/event.h"

class MapObject;
struct BuildingData;

/// Miracles grow by what they are fed. Four secondary miracles on a seat become one.
class IslandMiracles {
public:
    static constexpr int kTopMiracleStar = 5, kTopFactoryStar = 3, kSeatPlaces = 4;

    // --- the rows of their stars, which factories have too
    static void InitUpgradeData();
    /// The nearest star that it has; none for an object without stars.
    static RowPtr<BuildingData> GetUpgradeData(int id, int star);
    /// The experience for all stars, and for each.
    static std::pair<std::int64_t, std::vector<std::int64_t>> GetUpGradeProgress(int tagertId);
    static RowPtr<BuildingData> GetNextBuildingData(const RowPtr<BuildingData>& row);  ///< the last follows itself

    // --- feeding
    static bool IsHungry(const MapObject& miracle);  ///< it is built, and not full grown
    /// Whether it eats this, and the experience that it gains.
    static std::pair<bool, int> IsCanFeed(const MapObject& item, const MapObject& miracle);
    /// Why it leaves its food; says nothing about other things.
    static void SayIfFullGrown(const MapObject& item, const MapObject& miracle);
    static MapObject* GetTagertMiracleForDrag(int itemId);  ///< one that eats this, or null
    /// The item has left the board already. The miracle may be replaced by the next of its chain.
    static void AddUpgradeExp(MapObject& miracle, const MapObject& item);
    static void MS_Feed_Miracle_Server(const MapObject& miracle, const MapObject& item, bool upgrade);
    static void CollectMapObjectAddExp(MapObject& miracle, int id, int amount);

    // --- harvest
    static void HarvestMiraclesResources(MapObject& miracle, bool show);
    static void MS_Skip_Miracle_Wait_Time_Server(MapObject& miracle, float timeLeft);

    // --- seats
    static constinit Event<void()> Event_SeatToMiracle;
    static constinit bool startFlyToSeat;  ///< the last of four is in the air, so no other may start
    static bool IsSecondaryMiracle(int id);
    static std::pair<int, int> GetTagertSeatAndMiracle(int secondaryId);  ///< their ids, or 0 and 0
    static MapObject* GetTagertMiracle(int miracleId);                    ///< of any level of its chain, or null
    static int GetSecondaryMiracleCount(int seatId);                      ///< built ones that this seat takes
    static void ClickSecondaryMiracle(MapObject& secondary);
    static void CallbackHandler(MapObject& secondary, MapObject* target);  ///< it has landed
    static void MS_Put_To_Building_Base_Server(const MapObject& seat, const MapObject& secondary);
};
