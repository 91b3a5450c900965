#pragma once

#include "net/requests/request.h"

namespace GameProto {
class Start_level_event;
}

/// Starts a chapter, which costs energy. If the reply is lost, the server may have taken the energy nevertheless. The
/// next load finds this out from the energy that is left, and then the next start of the chapter is free.
class UnansweredStart {
public:
    /// Sends the request. Call this before the energy is taken on this device.
    static void Send(Request<>& request, const GameProto::Start_level_event& event, Request<>::Handler handler);
    /// Call this when the chapter's board has been saved. The run can then be continued, so the next start is no longer
    /// free.
    static void BoardIsSaved(int level);
    /// Call this when the player's energy has been loaded from the server.
    static void Settle();
    static bool IsPaid(int level);
};
