#pragma once

#include "core/basics/point.h"
#include "net/request.h"

struct TapEventData;

/// A score item of the festival's board that the player has tapped. The server may count its score although the answer
/// is lost. Then the item has to go from the saved board, or it would count twice.
class UnansweredScore {
public:
    /// The handler for the request that leaves next.
    static Request<>::Handler Until(const TapEventData& item, Point cell, Request<>::Handler handler);
    /// Once the score has come from the server and the board from the device.
    static void Settle();
};
