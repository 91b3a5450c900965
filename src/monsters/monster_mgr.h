#pragma once

/// The player's creatures.
class MonsterMgr {
public:
    /// Once, when the application starts.
    static void Init();
    /// Forgets all line-ups.
    static void ClearMonsterLineUpData();
};
