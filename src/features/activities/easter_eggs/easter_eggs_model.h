#pragma once

#include "core/basics/point.h"
#include "core/player/player_state.h"

class MapObject;

namespace GameProto {
class Easter_egg_activity_config;
class Easter_egg_response;
}  // namespace GameProto

/// The easter egg activity. An egg with a present is hidden in a box on the home map, or in a bottle in the sea if the
/// map is full.
class EasterEggsModel {
public:
    static constexpr int GroundEasterEggsId = 70030, WaterEasterEggsId = 70031;
    static constexpr int OBJECT_ID_EASTER_EGGS_1_ID = 70032, OBJECT_ID_EASTER_EGGS_2_ID = 70033,
                         OBJECT_ID_EASTER_EGGS_3_ID = 70034;

    static inline auto& HaveEaseterEggs = PlayerState<bool>();
    static constinit inline Point point;  ///< cell where the present will appear

    static void Initialize();
    static bool IsEasterEggs(int id);
    /// Saves the position of the bottle separately, because the bottle is not saved with the map.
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
