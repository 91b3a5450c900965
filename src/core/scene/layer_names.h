#pragma once

#include <string_view>

/// Render layers by name: what the board's camera draws of the windows, and the windows' own.
struct SceneObjectLayerDef {
    static constexpr std::string_view MAP_EFFECT = "UIInGame";
    static constexpr std::string_view UI = "UI";
    static constexpr std::string_view UI_EFFECT = "UIParticle";
};

struct LayerNameDef {
    static constexpr std::string_view UI_PARTICLE = "UIParticle";
    static constexpr std::string_view AD_GAME = "ADGame";
};
