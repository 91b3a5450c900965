#pragma once

/// The player's alliance.
class LeagueModel {
public:
    static int HPLevel();
    static int AttackLevel();
    /// What a level of a technology adds: 1 attack, 2 hit points.
    static int GetTechnologyAddOn(int type, int level);
};
