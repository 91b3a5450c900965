#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "config/row.h"
#include "engine/base/event.h"

class MapObject;
struct BuildingData;

/// Miracles grow when they are fed. Four secondary miracles on a seat become a miracle.
class IslandMiracles {
public:
    static constexpr int kTopMiracleStar = 5, kTopFactoryStar = 3, kSeatPlaces = 4;

    // --- the table rows for the stars of miracles and factories
    static void InitUpgradeData();
    /// Returns the row of this star, or of the nearest star that exists. Returns null for an object without stars.
    static RowPtr<BuildingData> GetUpgradeData(int id, int star);
    /// Returns the experience needed for all stars together, and for each star.
    static std::pair<std::int64_t, std::vector<std::int64_t>> GetUpGradeProgress(int tagertId);
    /// Returns the row of the next star, or the same row for the last star.
    static RowPtr<BuildingData> GetNextBuildingData(const RowPtr<BuildingData>& row);

    // --- feeding
    static bool IsHungry(const MapObject& miracle);  ///< true if built but not fully grown
    /// Returns whether the miracle eats the item, and how much experience it would gain.
    static std::pair<bool, int> IsCanFeed(const MapObject& item, const MapObject& miracle);
    /// Tells the player that the miracle is fully grown, if this is why the miracle does not eat the item.
    static void SayIfFullGrown(const MapObject& item, const MapObject& miracle);
    static MapObject* GetTagertMiracleForDrag(int itemId);  ///< a miracle that eats the item, or null
    /// Feeds the item to the miracle. The item must already have left the board. The miracle may be replaced by the
    /// next one in its chain.
    static void AddUpgradeExp(MapObject& miracle, const MapObject& item);
    static void MS_Feed_Miracle_Server(const MapObject& miracle, const MapObject& item, bool upgrade);
    static void CollectMapObjectAddExp(MapObject& miracle, int id, int amount);

    // --- harvest
    static void HarvestMiraclesResources(MapObject& miracle, bool show);
    static void MS_Skip_Miracle_Wait_Time_Server(MapObject& miracle, float timeLeft);

    // --- seats
    static constinit Event<void()> Event_SeatToMiracle;
    /// True while the fourth and last secondary miracle flies to a seat. No other one can start to fly then.
    static constinit bool startFlyToSeat;
    /// Returns the id of the seat on which this secondary miracle fits, and the id of the miracle that the seat
    /// becomes, even if it has already become one. Both ids are 0 if the object fits on no seat.
    static std::pair<int, int> GetTagertSeatAndMiracle(int secondaryId);
    /// Returns the miracle on the board, at any level of its chain, or null if there is none.
    static MapObject* GetTagertMiracle(int miracleId);
    static int GetSecondaryMiracleCount(int seatId);  ///< counts the built secondary miracles that fit this seat
    static void ClickSecondaryMiracle(MapObject& secondary);
    /// Called when the secondary miracle has landed.
    static void CallbackHandler(MapObject& secondary, MapObject* target);
    static void MS_Put_To_Building_Base_Server(const MapObject& seat, const MapObject& secondary);
};
