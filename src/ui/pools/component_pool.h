#pragma once

#include "ui/pools/engine_object_pool.h"

/// A pool of widgets. Widgets that are taken from the pool are active. Returned widgets are inactive children of the
/// pool's own scene object.
template <class T>
class ComponentPool : public RestingPool<T> {
public:
    std::function<void(T&)> Event_GetInstance;

    /// `pattern` is a loaded layout or a component on a template. The widgets are copies of it.
    template <class Pattern>
    explicit ComponentPool(Pattern pattern, SceneObject* parent = nullptr)
        : RestingPool<T>(std::move(pattern), parent) {
        if (parent) this->home->SetLocalScale({1, 1, 1});
    }

    Ref<T> GetInstance() override {
        const Ref<T> item = this->GetInstanceActiveFalse();
        item->Object().SetActive(true);
        if (Event_GetInstance) Event_GetInstance(*item);
        return item;
    }
    void RecycleAllInstance() override {
        for (const Ref<T>& item : this->GetOutPoolList()) {
            if (item) this->Park(*item);
        }
        RestingPool<T>::RecycleAllInstance();
    }
};
