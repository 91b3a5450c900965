#pragma once

/// The line-up against the boss.
class LeagueBossReadyModel {
public:
    static void LoadPlunderFromLocalCache();

    static void InitData();  ///< after the creatures of the home map have changed
};
