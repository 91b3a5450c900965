#pragma once

/// The league's war against a boss.
class LeagueWarModel {
public:
    /// Null while there is none.
    static LeagueWarModel* Instance();
    /// Ends a fight that lost its connection.
    static void AbnormalDisconnectionInit(bool exit);
};
