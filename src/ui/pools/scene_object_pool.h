#pragma once

#include <string_view>

#include "ui/pools/engine_object_pool.h"

/// A pool of whole scene objects, such as effects and projectiles. Objects taken from the pool have a scale of 1.
class SceneObjectPool : public RestingPool<SceneObject> {
public:
    template <class Pattern>
    explicit SceneObjectPool(Pattern pattern, SceneObject* parent = nullptr)
        : RestingPool(std::move(pattern), parent) {}

    Ref<SceneObject> GetInstance() override {
        const Ref<SceneObject> object = GetInstanceActiveFalse();
        object->SetActive(true);
        return object;
    }
    Ref<SceneObject> GetInstanceActiveFalse() {
        const Ref<SceneObject> object = RestingPool::GetInstanceActiveFalse();
        object->SetLocalScale({1, 1, 1});
        return object;
    }
};

class SceneObjectExtend {
public:
    /// Puts an object and everything below it on a render layer.
    static void SetLayerRecursively(SceneObject& object, int layer) { object.SetLayer(layer, true); }
    static void SetLayerRecursively(SceneObject& object, std::string_view layerName) {
        object.SetLayer(layerName, true);
    }
};
