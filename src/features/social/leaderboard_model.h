#pragma once

#include "engine/base/event.h"

namespace GameProto {
enum RANK_TYPE : int;
}

/// The rankings of all players.
class LeaderboardModel {
public:
    /// The last known ranks from the device, then the new ones from the server.
    static void InitDataFromServer();

    static void RequestAllRankData() {}                            // STUB
    static int GetCurrentRank(GameProto::RANK_TYPE) { return 0; }  // STUB
    static constinit inline Event<void(GameProto::RANK_TYPE)> Event_RefreshRank;
};
