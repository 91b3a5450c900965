#pragma once

#include <string_view>

/// Sorting layers of windows and effects.
struct SortingLayerDef {
    static constexpr std::string_view UI = "UI", UI_EFFECT = "UIEffect", MAP_EFFECT = "MapEffect", Object = "Object";
};
