#pragma once

#include "core/resources/res_mgr.h"
#include "engine/base/fields.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

/// Returns the object below which all unused widgets are kept.
template <class Item>
SceneObject* RestingPlace() {
    return CommonObjectMgr::PoolParent();
}

/// Returns the only pool of a widget class. The pool is made when it is first needed, from the layout with the class's
/// name.
template <class Item>
ComponentPool<Item>& SharedPool() {
    static ComponentPool<Item> pool(ResMgr::Load<Template>(ClassOf<Item>().name), RestingPlace<Item>());
    return pool;
}

/// The widgets that were taken for one purpose, in the order of taking. Returning a widget that is not among them does
/// nothing, so callers need not remember whether they have returned it before.
template <class Item>
class ItemsInUse {
public:
    Ref<Item> Get() { return items.emplace_back(SharedPool<Item>().GetInstance()); }
    bool Contains(const Ref<Item>& item) const { return std::ranges::find(items, item) != items.end(); }
    void RecycleOne(const Ref<Item>& item) {
        if (!Contains(item)) return;
        const Ref<Item> kept = item;  // copied, because `item` may be in this list
        std::erase(items, kept);
        SharedPool<Item>().RecycleInstance(kept);
    }
    /// Stops the widgets that are flying, and returns all widgets to the pool.
    void RecycleAll() {
        for (const Ref<Item>& item : std::exchange(items, {})) {
            if constexpr (requires { item->ClearAnimation(); }) {
                if (item) item->ClearAnimation();
            }
            SharedPool<Item>().RecycleInstance(item);
        }
    }
    const std::vector<Ref<Item>>& All() const { return items; }

private:
    std::vector<Ref<Item>> items;
};
