#pragma once

#include <array>
#include <boost/describe/class.hpp>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "config/rows/loot_rows.h"
#include "config/rows/monster_rows.h"

/// The saved state of one board object. Times are the remaining whole seconds, unless noted otherwise. The device saves
/// the members by their names, which must not change.
struct MapObjectGameData {
    int id = 0;
    int x = 0, y = 0;  ///< anchor cell; for a floating object, its world position times 1000
    int current_HP = 0;
    int status = 0;         ///< a `GameProto::MAP_OBJECT_STATUS`; on the island, an `Object_state`
    int only_id = 0;        ///< unique id of a creature, or of a floating object whose position is saved
    std::string name;       ///< of a creature
    int actionPoints = 0;   ///< of a creature
    int placement = 0;      ///< where a creature is, as bits such as `MapObject::PLACEMENT_ANNIVERSARY`
    int remain_amount = 0;  ///< amount in a pile of stones or coins
    int left_tap_count = 0, tap_max_mount = 0, tap_recharge_time = 0;
    int left_spawn_count = 0, spawn_max_mount = 0, spawn_recharge_time = 0;
    int dead_time = 0;    ///< seconds left of a limited life; 0 if the object's life is not limited
    int delete_time = 0;  ///< when the object disappears, in seconds of the server's clock; meaningless if it stays
    int left_collect_count = 0, current_max_collect_mount = 0, collect_recharge_time = 0;
    /// For a building site, the id of its row in the building shop. For a special bubble, the id of the object on
    /// offer.
    int shop_id = 0;
    float foundation_progress = 0;  ///< of a building site, 0 to 1
    /// For a house or outpost: when the next creature inside wakes up, in milliseconds of the server's clock. -1 if
    /// none is resting; an outpost may have 0 instead.
    std::int64_t sleep_TimeStamp = 0;
    std::vector<MonsterIDData> sleeper_List;
    int level_id = 0;
    /// Contents of a trophy ball, or what a creature carries.
    std::vector<std::shared_ptr<MapObjectGameData>> object_list;
    int taskID = 0;     ///< for an object of the exchange activity, the id of its task
    int signState = 0;  ///< `MapObjectSignStateEnum` bits: which timers the object has
    int anniversaryAP = 0;
    int anniversaryMountId = 0;
    std::array<int, 5> stationed_List{};  ///< `only_id` of the creature in each slot of an outpost; 0 if empty
    std::array<bool, 5> slotUnlockList{};
    // The fields below are for the island. Their times are end times, in milliseconds of the server's clock.
    int MSStarLevel = 0, MSExp = 0;
    std::int64_t MSMiracleHarvestOverTimeStamp = 0, MSPlantOverTimeStamp = 0;
    int MSFoxType = 0;
    std::int64_t MSBuildingTimeStamp = 0, MSRuinRepairTimeStamp = 0, MSRuinMiracleTimeStamp = 0;
    std::vector<Article> msStoreDataList;
    int MSAvailableCollected = 0;
    int MSSeatCount = 0;
    std::int64_t MSSpecialTime = 0;

    bool IsInAnniversary() const { return (placement & 1) != 0; }
};
BOOST_DESCRIBE_STRUCT(MonsterIDData, (), (id, only_id))
BOOST_DESCRIBE_STRUCT(Article, (), (id, count))
BOOST_DESCRIBE_STRUCT(MapObjectGameData, (),
                      (id, x, y, current_HP, status, only_id, name, actionPoints, placement, remain_amount,
                       left_tap_count, tap_max_mount, tap_recharge_time, left_spawn_count, spawn_max_mount,
                       spawn_recharge_time, dead_time, delete_time, left_collect_count, current_max_collect_mount,
                       collect_recharge_time, shop_id, foundation_progress, sleep_TimeStamp, sleeper_List, level_id,
                       object_list, taskID, signState, anniversaryAP, anniversaryMountId, stationed_List,
                       slotUnlockList, MSStarLevel, MSExp, MSMiracleHarvestOverTimeStamp, MSPlantOverTimeStamp,
                       MSFoxType, MSBuildingTimeStamp, MSRuinRepairTimeStamp, MSRuinMiracleTimeStamp, msStoreDataList,
                       MSAvailableCollected, MSSeatCount, MSSpecialTime))

/// The key by which the board finds a saved object while it loads a map.
struct MapObjectGameDataKey {
    int x = 0, y = 0, id = 0, onlyId = 0;

    bool Equals(const MapObjectGameDataKey& other) const { return *this == other; }
    int GetHashCode() const { return x ^ 3 * y ^ 7 * id ^ 13 * onlyId; }
    friend constexpr bool operator==(const MapObjectGameDataKey&, const MapObjectGameDataKey&) = default;
};

template <>
struct std::hash<MapObjectGameDataKey> {
    std::size_t operator()(const MapObjectGameDataKey& key) const { return static_cast<unsigned>(key.GetHashCode()); }
};
