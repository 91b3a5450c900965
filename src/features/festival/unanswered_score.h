#pragma once

#include "core/basics/point.h"
#include "net/requests/request.h"

class MapObject;
struct TapEventData;

/// A score item on a festival's map, with the cell where it was tapped.
struct FestivalItem {
    int id = 0, x = 0, y = 0, chapter = 0;

    static FestivalItem Of(const MapObject& object);
    /// Returns the item's object, or null if its board is not open. It is a new object if the player has left the board
    /// and come back.
    MapObject* OnBoard() const;
    bool operator==(const FestivalItem&) const = default;
};

/// Handles taps on score items whose answers are lost. The server may have counted the score anyway. In that case the
/// item has to be removed from the saved board, or it would count twice.
class UnansweredScore {
public:
    /// Returns the handler for the request that reports the item. Call this right before sending it.
    static Request<>::Handler Until(const TapEventData& item, Point cell, Request<>::Handler handler);
    /// Removes the items whose score the server has counted. Call this when the score has arrived from the server and
    /// the saved board has been loaded.
    static void Settle();
    /// Hides and locks items that wait for their answer, so that nobody can tap or move them. Call this when the board
    /// appears.
    static void HoldTapped();
};
