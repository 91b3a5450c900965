#pragma once

#include "core/basics/point.h"
#include "net/requests/request.h"

class MapObject;
struct TapEventData;

/// A score item where it was tapped.
struct FestivalItem {
    int id = 0, x = 0, y = 0, chapter = 0;

    static FestivalItem Of(const MapObject& object);
    /// Null if the player is elsewhere; he may have left the board and entered it anew.
    MapObject* OnBoard() const;
    bool operator==(const FestivalItem&) const = default;
};

/// A score item of the festival's board that the player has tapped. The server may count its score although the answer
/// is lost. Then the item has to go from the saved board, or it would count twice.
class UnansweredScore {
public:
    /// The handler for the request that leaves next.
    static Request<>::Handler Until(const TapEventData& item, Point cell, Request<>::Handler handler);
    /// Once the score has come from the server and the board from the device.
    static void Settle();
    /// On arrival at the board: nobody taps or moves what waits for its answer.
    static void HoldTapped();
};
