#pragma once

#include <string_view>

/// The brick-breaker activity.
class HitBrickActivityUIModel {
public:
    static void LoadDataForServer(std::string_view token);
};
