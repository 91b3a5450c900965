#pragma once

/// The player's creatures.
class MonsterMgr {
public:
    /// Once, when the application starts.
    static void Init();
    static int AllMonsterCount();  ///< on the home map
    /// Forgets all line-ups.
    static void ClearMonsterLineUpData();
};
