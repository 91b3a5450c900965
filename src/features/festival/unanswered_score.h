#pragma once

#include "core/basics/point.h"
#include "net/requests/request.h"

class MapObject;
struct TapEventData;

/// An object on a festival's map that gives score when tapped, identified by its id, cell and chapter.
struct FestivalItem {
    int id = 0, x = 0, y = 0, chapter = 0;

    static FestivalItem Of(const MapObject& object);
    /// Returns the item's object, or null if it is not on the open board.
    MapObject* OnBoard() const;
    bool operator==(const FestivalItem&) const = default;
};

/// Prevents the score of a tapped item from being counted twice. If the server has counted the score but its answer was
/// lost, the item is removed from the saved board.
class UnansweredScore {
public:
    /// Call this right before the request that reports a tapped item, and pass the returned handler to the request.
    /// `handler` is called when the answer arrives.
    static Request<>::Handler Until(const TapEventData& item, Point cell, Request<>::Handler handler);
    /// Call this after loading the festival's score and the saved board. Removes items from the saved board if the
    /// server has counted their score but its answer was lost.
    static void Settle();
    /// Call this when the board appears. Removes items whose score has already been counted, and hides items whose taps
    /// the server has not answered yet.
    static void HoldTapped();
};
