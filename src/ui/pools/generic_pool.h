#pragma once

#include <algorithm>
#include <deque>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "core/log/debug.h"
#include "engine/base/event.h"

/// Hands out objects that are needed again and again, the one that has rested longest first, and makes a new one only
/// when none rests. It stays as large as it once was. What an object contains is up to those who take it. `Item` is how
/// the pool's users hold a T.
template <class T, class Item = std::shared_ptr<T>>
class GenericPool {
public:
    Event<void(T&)> Event_CreatInstance;  ///< a new one was made
    Event<void(T&)> Event_OutPool, Event_ReturnPool;

    GenericPool() = default;
    GenericPool(const GenericPool&) = delete;
    GenericPool& operator=(const GenericPool&) = delete;
    virtual ~GenericPool() = default;

    virtual Item GetInstance() { return Take(); }
    virtual Item CreateInstance();
    /// A second return of the same object is a mistake of the caller: it is reported and changes nothing.
    virtual void RecycleInstance(const Item& item);
    /// Several or all at once. They stay where and as they are.
    virtual void RecycleInstance(std::span<const Item> items);
    virtual void RecycleAllInstance();
    /// Forgets what rests.
    virtual void Clear() { pool.clear(); }

    /// What is in use, in the order in which it was taken.
    std::vector<Item> GetOutPoolList() const { return outPutList; }
    const std::deque<Item>& GetPoolData() const { return pool; }

protected:
    Item Take();
    /// Prepares a single object for its rest.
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
    while (!item && !pool.empty()) {  // a scene object may have been destroyed while it rested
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
    const Item kept = item;  // the caller's may stand in a list that changes now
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
