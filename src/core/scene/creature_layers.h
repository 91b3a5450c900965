#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ref.h"

class SceneObject;

/// The sorting layers and orders that the parts of an object had before it was moved to another layer.
struct LayerSaveData {
    explicit LayerSaveData(SceneObject& mapObject);
    Ref<SceneObject> mapObject;
    std::vector<std::string> sortingLayerName;
    std::vector<int> sortingOrder;
};

/// Moves creatures and their effects from the layers of the board to those of the windows, and back.
class CreatureLayers {
public:
    /// Moves all parts to one sorting layer. They keep their sequence, and the lowest one gets the order `targetOrder`.
    static void ChageSkeletonLayer(SceneObject& target, std::string_view layerName, int targetOrder);
    /// Returns the index of a name in the list, or 0 if the name is missing.
    static int GetLayerIndex(std::span<const std::string_view> names, std::string_view name);
    static LayerSaveData GetLayerData(SceneObject& target);
    static const LayerSaveData& SetLayerData(const LayerSaveData& data);
};
