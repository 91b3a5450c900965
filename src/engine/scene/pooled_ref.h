#pragma once

#include "engine/scene/object.h"

/// Reference to a component of a pooled object. It becomes null when the pool takes the object back. Dereferencing it
/// then throws.
template <class T>
class PooledRef {
public:
    constexpr PooledRef() = default;
    constexpr PooledRef(std::nullptr_t) {}
    PooledRef(T* target) : target(target), use(target ? &target->Object() : nullptr) {}
    PooledRef(const Ref<T>& target) : PooledRef(target.Get()) {}

    T* Get() const { return use ? target.Get() : nullptr; }
    T& operator*() const { return *Ref<T>(Get()); }
    T* operator->() const { return &**this; }
    explicit operator bool() const { return Get() != nullptr; }
    friend bool operator==(const PooledRef& handle, const T* other) { return handle.Get() == other; }

private:
    Ref<T> target;
    UseRef use;
};
template <class T>
PooledRef(T*) -> PooledRef<T>;
