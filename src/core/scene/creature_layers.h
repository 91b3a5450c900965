#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ref.h"

class SceneObject;

/// Remembers the sorting layers and orders of an object's parts, to restore them later.
struct LayerSaveData {
    explicit LayerSaveData(SceneObject& mapObject);
    Ref<SceneObject> mapObject;
    std::vector<std::string> sortingLayerName;
    std::vector<int> sortingOrder;
};

/// Moves creatures and their effects from the layers of the board to those of the windows, and back.
class CreatureLayers {
public:
    /// Moves all parts of an object to one sorting layer, and keeps their order. Their new sorting orders begin at
    /// about `targetOrder`.
    static void ChageSkeletonLayer(SceneObject& target, std::string_view layerName, int targetOrder);
    /// Returns the index of a name in the list, or 0 if the name is missing.
    static int GetLayerIndex(std::span<const std::string_view> names, std::string_view name);
    static LayerSaveData GetLayerData(SceneObject& target);
    static const LayerSaveData& SetLayerData(const LayerSaveData& data);
};
