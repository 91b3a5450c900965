#pragma once

#include "net/requests/request.h"

namespace GameProto {
class Start_level_event;
}

/// Starts a chapter, which costs energy. If the player has paid but the reply is lost, or the game is closed before the
/// board is saved, the next start of this chapter is free.
class UnansweredStart {
public:
    /// Sends the request. Take the energy from the player in `handler`, not before.
    static void Send(Request<>& request, const GameProto::Start_level_event& event, Request<>::Handler handler);
    /// Call this after saving the chapter's board. The next start then costs energy again.
    static void BoardIsSaved(int level);
    /// Finds out which starts with a lost reply were paid for. Call this when the player's energy has been loaded from
    /// the server.
    static void Settle();
    static bool IsPaid(int level);
};
