#pragma once

/// Turns the screen into the battle view and back.
class WorldWarMgr {
public:
    /// Null where no battle can take place.
    static WorldWarMgr* Instance();
    /// Ends a battle that lost its connection.
    static void AbnormalDisconnectionInit();
    /// Shows the home map again.
    static void Recovery();
};
