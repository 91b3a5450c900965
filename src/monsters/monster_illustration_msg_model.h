#pragma once

/// The list of the creature handbook.
class MonsterIllustrationMsgModel {
public:
    static void Initialize();

    static int CanMergeMonsterMount() { return 0; }  // STUB
};
