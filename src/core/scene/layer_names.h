#pragma once

#include <string_view>

/// Names of render layers. The board's camera draws `MAP_EFFECT`; the windows' camera draws the other two.
struct SceneObjectLayerDef {
    static constexpr std::string_view MAP_EFFECT = "UIInGame";
    static constexpr std::string_view UI = "UI";
    static constexpr std::string_view UI_EFFECT = "UIParticle";
};

struct LayerNameDef {
    static constexpr std::string_view UI_PARTICLE = "UIParticle";
    static constexpr std::string_view AD_GAME = "ADGame";
};
