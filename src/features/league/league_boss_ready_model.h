#pragma once

#include <array>

struct PlunderLineUpData;

/// The line-up against the boss.
class LeagueBossReadyModel {
public:
    static void LoadPlunderFromLocalCache();

    static void InitData();  ///< after the creatures of the home map have changed

    static constinit inline std::array<PlunderLineUpData*, 5> battleLineUpList{};  ///< null: an empty slot
};
