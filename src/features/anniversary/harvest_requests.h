#pragma once

class MapObject;

namespace GameProto {
class Anniversary_data;
class Anniversary_monster_collect_event;
}  // namespace GameProto

/// Harvests on the anniversary map are requests, but what the creature then lays down is a report and always arrives.
/// So a harvest that the server has not heard is sent again, or its yield would have cost nothing.
class HarvestRequests {
public:
    /// Asks for the harvest of an object with this id. The answer begins the rest in the creature's outpost, if it has
    /// one.
    static void Send(const GameProto::Anniversary_monster_collect_event& event, const MapObject& creature, int targetId,
                     MapObject* outpost);
    static void LaidDown(int creature);
    /// Once the server has told of the map. True if some were sent again: then the data is older than they are.
    static bool SendLost(const GameProto::Anniversary_data& data);
};
