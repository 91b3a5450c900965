#pragma once

#include <atomic>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <type_traits>

#include "engine/base/log.h"

/// Thrown when code dereferences a `Ref` that is empty or whose target was destroyed.
class EmptyRefError : public std::logic_error {
public:
    EmptyRefError();
    const CallStack stack;  ///< where the reference was used
};

/// Base of everything that a `Ref` can point to: scene objects and components.
class RefTarget {
public:
    RefTarget(const RefTarget&) = delete;
    RefTarget& operator=(const RefTarget&) = delete;
    virtual std::string NameInLog() const { return ""; }

protected:
    RefTarget();
    virtual ~RefTarget();
    /// Empties all references to this object. Call it when the object is destroyed, because its memory is freed only at
    /// the end of the frame.
    void EndRefs();

private:
    friend class RefId;
    friend class Cloner;
    std::uint32_t slot;
    std::uint32_t generation;
    mutable RefTarget* copy = nullptr;  ///< the clone of this object; set only while its tree is being cloned
};

/// The untyped part of a `Ref`: the number of a slot, which points to the target. Slots are reused, so `generation`
/// tells whether the slot still holds the same target.
class RefId {
public:
    constexpr RefId() = default;
    explicit RefId(const RefTarget* target) {
        if (target) slot = target->slot, generation = target->generation;
    }
    /// Returns the target; null if there is none or it was destroyed.
    RefTarget* Target() const;
    friend constexpr auto operator<=>(const RefId&, const RefId&) = default;
    std::size_t Hash() const { return slot * 0x9E3779B97F4A7C15ull ^ generation; }

private:
    std::uint32_t slot = 0;
    std::uint32_t generation = 0;
};

/// A weak reference to a scene object or component. Once the target is destroyed, the reference is empty, and
/// dereferencing it throws. It can still be used as a key in a map.
template <class T>
class Ref {
public:
    constexpr Ref() = default;
    constexpr Ref(std::nullptr_t) {}
    Ref(T* target) : id(target) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other) : id(other.Id()) {}
    explicit Ref(RefId id) : id(id) {}

    /// Returns the target, or null if the reference is empty. Unlike `*` and `->`, it never throws.
    T* Get() const { return static_cast<T*>(id.Target()); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (RefTarget* target = id.Target()) return *static_cast<T*>(target);
        throw EmptyRefError();
    }
    explicit operator bool() const { return id.Target() != nullptr; }
    RefId Id() const { return id; }

    friend bool operator==(const Ref& a, const Ref& b) { return a.id == b.id; }
    friend auto operator<=>(const Ref& a, const Ref& b) { return a.id <=> b.id; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }
    friend bool operator==(const Ref& a, const T* b) { return a.id.Target() == static_cast<const RefTarget*>(b); }

private:
    RefId id;
};
template <class T>
Ref(T*) -> Ref<T>;

template <class T>
struct std::hash<Ref<T>> {
    std::size_t operator()(const Ref<T>& ref) const { return ref.Id().Hash(); }
};

namespace ref_detail {
struct Slot {
    std::atomic<RefTarget*> target{nullptr};
    std::atomic<std::uint32_t> generation{0};
};
inline constexpr std::uint32_t kChunkBits = 12;
inline constexpr std::uint32_t kChunks = 1 << 14;
extern std::atomic<Slot*> chunks[kChunks];
}  // namespace ref_detail

inline RefTarget* RefId::Target() const {
    if (generation == 0) return nullptr;
    using namespace ref_detail;
    const Slot& entry = chunks[slot >> kChunkBits].load(std::memory_order_acquire)[slot & ((1u << kChunkBits) - 1)];
    return entry.generation.load(std::memory_order_acquire) == generation ? entry.target.load(std::memory_order_relaxed)
                                                                          : nullptr;
}
