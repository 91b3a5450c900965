#pragma once

#include <algorithm>
#include <deque>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/base/debug.h"
#include "engine/base/event.h"

/// Reuses objects instead of creating new ones. Callers must reset the objects that they take. Unused objects stay in
/// the pool until `Clear`. `Item` is the type of pointer that callers get.
template <class T, class Item = std::shared_ptr<T>>
class GenericPool {
public:
    Event<void(T&)> Event_CreatInstance;  ///< raised when the pool has made a new object
    Event<void(T&)> Event_OutPool, Event_ReturnPool;

    GenericPool() = default;
    GenericPool(const GenericPool&) = delete;
    GenericPool& operator=(const GenericPool&) = delete;
    virtual ~GenericPool() = default;

    virtual Item GetInstance() { return Take(); }
    virtual Item CreateInstance();
    /// Takes an object back. Returning it twice only logs an error.
    virtual void RecycleInstance(const Item& item);
    /// The next two functions take back several objects, but leave them visible. Only
    /// `ComponentPool::RecycleAllInstance` hides them.
    virtual void RecycleInstance(std::span<const Item> items);
    virtual void RecycleAllInstance();
    /// Forgets the unused objects.
    virtual void Clear() { pool.clear(); }

    /// The objects in use, in the order in which they were taken.
    std::vector<Item> GetOutPoolList() const { return outPutList; }
    const std::deque<Item>& GetPoolData() const { return pool; }

protected:
    Item Take();
    /// Called when `RecycleInstance` takes back a single object. Override this to hide the object.
    virtual void Park(T&) {}
    virtual void EndUse(T&) {}
    virtual std::string NameOf(T&) const { return {}; }

private:
    bool CanReturn(const Item& item) const;
    void TakeBack(const Item& item);

    std::deque<Item> pool;
    std::vector<Item> outPutList;
};

template <class T, class Item>
Item GenericPool<T, Item>::CreateInstance() {
    if constexpr (std::is_same_v<Item, std::shared_ptr<T>>) {
        return std::make_shared<T>();
    } else {
        return {};
    }
}

template <class T, class Item>
Item GenericPool<T, Item>::Take() {
    Item item{};
    while (!item && !pool.empty()) {  // skip scene objects that were destroyed while they were unused
        item = std::move(pool.front());
        pool.pop_front();
    }
    if (!item) {
        item = CreateInstance();
        Event_CreatInstance(*item);
    }
    Event_OutPool(*item);
    outPutList.push_back(item);
    return item;
}

template <class T, class Item>
bool GenericPool<T, Item>::CanReturn(const Item& item) const {
    if (!item) return false;
    if (std::ranges::find(pool, item) == pool.end()) return true;
    Debug::LogError("对象已经在对象池中，被重复回收：" + NameOf(*item));
    return false;
}

template <class T, class Item>
void GenericPool<T, Item>::TakeBack(const Item& item) {
    EndUse(*item);
    Event_ReturnPool(*item);
    std::erase(outPutList, item);
    pool.push_back(item);
}

template <class T, class Item>
void GenericPool<T, Item>::RecycleInstance(const Item& item) {
    if (!CanReturn(item)) return;
    const Item kept = item;  // copied, because `item` may be an element of a list that changes below
    Park(*kept);
    TakeBack(kept);
}

template <class T, class Item>
void GenericPool<T, Item>::RecycleInstance(std::span<const Item> items) {
    for (const Item& item : std::vector<Item>(items.begin(), items.end())) {
        if (CanReturn(item)) TakeBack(item);
    }
}

template <class T, class Item>
void GenericPool<T, Item>::RecycleAllInstance() {
    for (const Item& item : std::exchange(outPutList, {})) {
        if (item) TakeBack(item);
    }
}
