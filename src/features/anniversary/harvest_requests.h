#pragma once

class MapObject;

namespace GameProto {
class Anniversary_data;
class Anniversary_monster_collect_event;
}  // namespace GameProto

/// Sends the harvests on the anniversary map to the server. A lost request is sent again. Otherwise the player would
/// get a yield that was already placed without paying energy, and lose one that is still carried, though the plant has
/// given it.
class HarvestRequests {
public:
    /// Requests the harvest of the object with the id `targetId`. `outpost` is where the creature rests afterwards, or
    /// null.
    static void Send(const GameProto::Anniversary_monster_collect_event& event, const MapObject& creature, int targetId,
                     MapObject* outpost);
    static void LaidDown(int creature);
    /// Sends the harvests again that the server lacks. Returns true if any were sent: then `data` is already out of
    /// date.
    static bool SendLost(const GameProto::Anniversary_data& data);
    /// Call if the player has continued on another device, where the lost harvests never happened.
    static void DropLost();
};
