#pragma once

class MapObject;

namespace GameProto {
class Anniversary_data;
class Anniversary_monster_collect_event;
}  // namespace GameProto

/// Sends the harvests on the anniversary map to the server. If a request is lost but its yield was placed on the map,
/// it is sent again: otherwise the player would get the yield without paying energy.
class HarvestRequests {
public:
    /// Requests the harvest of the object with the id `targetId`. `outpost` is where the creature rests afterwards, or
    /// null.
    static void Send(const GameProto::Anniversary_monster_collect_event& event, const MapObject& creature, int targetId,
                     MapObject* outpost);
    static void LaidDown(int creature);
    /// Sends lost harvests again where necessary. Returns true if any were sent: then `data` is already out of date.
    static bool SendLost(const GameProto::Anniversary_data& data);
};
