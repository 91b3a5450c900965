#pragma once

#include "core/basics/point.h"

class MapObject;

namespace GameProto {
class Easter_egg_activity_config;
class Easter_egg_response;
}  // namespace GameProto

/// A box on the home map that holds an egg, which talks and then gives a present. If the map is full, a bottle in the
/// sea takes the place of the box.
class EasterEggsModel {
public:
    static constexpr int GroundEasterEggsId = 70030, WaterEasterEggsId = 70031;
    static constexpr int OBJECT_ID_EASTER_EGGS_1_ID = 70032, OBJECT_ID_EASTER_EGGS_2_ID = 70033,
                         OBJECT_ID_EASTER_EGGS_3_ID = 70034;

    static constinit inline bool HaveEaseterEggs = false;
    static constinit inline Point point;  ///< cell of the egg that has finished talking; its present appears there

    static void Initialize();
    static bool IsEasterEggs(int id);
    /// Saves the position of the bottle, which the map's data does not contain.
    static void SaveWaterEasterEggsPoint();
    /// Claims the present.
    static void SendServerClickEgg(MapObject& egg);

private:
    static void Event_Easter_egg_activityOpenHandler(const GameProto::Easter_egg_activity_config& config);
    static void RequestEggAvicityInfo();
    static void RequestEggActivityDataCallback(const GameProto::Easter_egg_response& response);
    static void RequestEggRewardCallback(const GameProto::Easter_egg_response& response);
    static void CreateEasterEggsContainer();
    static void EasterEggsActivityOver();
    static void RemoveActivityEntity();
    static void RemoveEntityById(int id);
};
