#pragma once

/// The rankings of all players.
class LeaderboardModel {
public:
    /// The last known ranks from the device, then the new ones from the server.
    static void InitDataFromServer();
};
