#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ref.h"

class SceneObject;

/// Where the parts of an object stood in the drawing order before it was moved.
struct LayerSaveData {
    explicit LayerSaveData(SceneObject& mapObject);
    Ref<SceneObject> mapObject;
    std::vector<std::string> sortingLayerName;
    std::vector<int> sortingOrder;
};

/// Lifts creatures with their effects from the board into windows, and back.
class CreatureLayers {
public:
    /// All parts go to one sorting layer and keep their order among each other, from the given one on.
    static void ChageSkeletonLayer(SceneObject& target, std::string_view layerName, int targetOrder);
    /// Place of a name in the list; 0 also when it is not there.
    static int GetLayerIndex(std::span<const std::string_view> names, std::string_view name);
    static LayerSaveData GetLayerData(SceneObject& target);
    static const LayerSaveData& SetLayerData(const LayerSaveData& data);
};
