#pragma once

class MapObject;

enum class LeagueWarProgressState : int { Null, Wait, Start, Over };
enum class BattleType : int { None, LegueBoss, PlunderBattle };

/// The league's war against a boss.
class LeagueWarModel {
public:
    /// Null while there is none.
    static LeagueWarModel* Instance();
    /// Ends a fight that lost its connection.
    static void AbnormalDisconnectionInit(bool exit);

    static constinit LeagueWarProgressState state;
    static constinit BattleType type;
    static bool IsLeagueFightingCombat(const MapObject& target);  ///< it stands in one of the two line-ups
    static bool IsLeagueBoss(const MapObject& target);
};
