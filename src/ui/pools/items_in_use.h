#pragma once

#include "core/resources/res_mgr.h"
#include "engine/base/fields.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

/// Returns the scene object under which the unused widgets of this class are kept.
template <class Item>
SceneObject* RestingPlace() {
    return CommonObjectMgr::PoolParent();
}

/// Returns the pool for this class of widgets. The widgets are copies of the layout with the class's name.
template <class Item>
ComponentPool<Item>& SharedPool() {
    static ComponentPool<Item> pool(ResMgr::Load<Template>(ClassOf<Item>().name), RestingPlace<Item>());
    return pool;
}

/// Takes widgets from the shared pool, and remembers them so that all can be returned together. Returning a widget
/// twice is harmless.
template <class Item>
class ItemsInUse {
public:
    Ref<Item> Get() { return items.emplace_back(SharedPool<Item>().GetInstance()); }
    bool Contains(const Ref<Item>& item) const { return std::ranges::find(items, item) != items.end(); }
    void RecycleOne(const Ref<Item>& item) {
        if (!Contains(item)) return;
        const Ref<Item> kept = item;  // copied, because `item` may refer to the entry that is erased below
        std::erase(items, kept);
        SharedPool<Item>().RecycleInstance(kept);
    }
    /// Returns all widgets to the pool. Stops their animations first, if the class has `ClearAnimation`.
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
