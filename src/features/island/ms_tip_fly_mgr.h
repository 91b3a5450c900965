#pragma once

#include <functional>
#include <string_view>

#include "engine/base/math.h"

struct MSTipFlyMessage;

/// Where an icon of the island starts and ends.
enum class MSTipFlyType : int { MapToMap, MapToUI, UIToMap, UIToUI };

/// Icons that fly on the island.
class MSTipFlyMgr {
public:
    /// As many icons as suit the count; the action runs for each.
    static void PlayFlyAnimations(std::string_view iconName, int count, Vec3 start, Vec3 end, MSTipFlyType type,
                                  std::function<void(MSTipFlyMessage&)> callback);
    /// One icon for each point, 20 at most.
    static void PlayRealFlyAnimations(std::string_view iconName, int count, Vec3 start, Vec3 end, MSTipFlyType type,
                                      std::function<void(MSTipFlyMessage&)> callback);
    /// One icon for each point, 25 at most.
    static void HappyPlayFlyAnimations(std::string_view iconName, int count, Vec3 start, Vec3 end, MSTipFlyType type,
                                       std::function<void(MSTipFlyMessage&)> callback);
};
