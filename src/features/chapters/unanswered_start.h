#pragma once

#include "net/request.h"

/// The start of a chapter. The server may take the energy although its answer is lost; the next load tells by what is
/// left of it, and then the chapter's next start is free.
class UnansweredStart {
public:
    /// The handler for the request that leaves next, before anything has been taken here.
    static Request<>::Handler Until(int level, Request<>::Handler handler);
    /// From now on the run goes on after whatever ends the game.
    static void BoardIsSaved(int level);
    /// Once the energy has come from the server.
    static void Settle();
    static bool IsPaid(int level);
};
