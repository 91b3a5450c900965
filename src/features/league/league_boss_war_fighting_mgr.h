#pragma once

/// The fight against the boss.
class LeagueBossWarFightingMgr {
public:
    static bool IsFighting();
};
