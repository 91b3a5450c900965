#pragma once

class MapObject;

namespace GameProto {
class Anniversary_data;
class Anniversary_monster_collect_event;
}  // namespace GameProto

/// Sends the harvests on the anniversary map. A harvest is a request and can get lost, but the yield that the creature
/// places afterwards is a report and always arrives. So a lost harvest is sent again: otherwise, its yield would be
/// free.
class HarvestRequests {
public:
    /// Requests the harvest of an object with this id. If the creature belongs to an outpost, the answer starts its
    /// rest there.
    static void Send(const GameProto::Anniversary_monster_collect_event& event, const MapObject& creature, int targetId,
                     MapObject* outpost);
    static void LaidDown(int creature);
    /// Call this with the map's data from the server. Returns true if harvests were sent again: then the data is
    /// already out of date.
    static bool SendLost(const GameProto::Anniversary_data& data);
};
