#pragma once

#include "net/requests/request.h"

namespace GameProto {
class Start_level_event;
}

/// The start of a chapter. The server may take the energy although its answer is lost; the next load tells by what is
/// left of it, and then the chapter's next start is free.
class UnansweredStart {
public:
    /// Sends the request, before anything has been taken here.
    static void Send(Request<>& request, const GameProto::Start_level_event& event, Request<>::Handler handler);
    /// From now on the run goes on after whatever ends the game.
    static void BoardIsSaved(int level);
    /// Once the energy has come from the server.
    static void Settle();
    static bool IsPaid(int level);
};
