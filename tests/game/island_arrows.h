#pragma once

#include <vector>

#include "engine/scene/scene.h"
#include "map/touch/ms_guide_arrow_tip.h"

/// Returns the bouncing arrows with which the island's guides point at objects, signs and buttons.
inline std::vector<MSGuideArrowTip*> IslandArrows() {
    std::vector<MSGuideArrowTip*> arrows;
    for (const SceneObject* root : Scene::Roots()) {
        std::ranges::copy(root->GetAllBelow<MSGuideArrowTip>(), std::back_inserter(arrows));
    }
    return arrows;
}
