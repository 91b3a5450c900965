/*
 * Hands out the numbered slots through which a RefId finds its target. The slots live in chunks of
 * 4096 that are allocated on first need and kept, so an old RefId can still look up its slot after
 * the target is gone.
 */
#include "engine/base/ref.h"

#include <mutex>
#include <vector>

namespace ref_detail {
constinit std::atomic<Slot*> chunks[kChunks];

namespace {
std::mutex mutex;

struct FreeSlots {
    std::vector<std::uint32_t> numbers;
    std::uint32_t used = 0;
};
FreeSlots& Free() {
    static auto* slots = new FreeSlots;  // never destroyed: destructors of static objects may still free slots
    return *slots;
}

std::uint32_t Take() {
    std::lock_guard lock(mutex);
    FreeSlots& free = Free();
    if (!free.numbers.empty()) {
        const std::uint32_t number = free.numbers.back();
        free.numbers.pop_back();
        return number;
    }
    const std::uint32_t number = free.used++;
    auto& chunk = chunks[number >> kChunkBits];
    // The release store pairs with the acquire loads of readers, which take no lock: whoever sees
    // the chunk also sees its constructed slots.
    if (!chunk.load(std::memory_order_relaxed)) chunk.store(new Slot[1u << kChunkBits], std::memory_order_release);
    return number;
}

Slot& At(std::uint32_t number) {
    return chunks[number >> kChunkBits].load(std::memory_order_acquire)[number & ((1u << kChunkBits) - 1)];
}
}  // namespace
}  // namespace ref_detail

EmptyRefError::EmptyRefError() : std::logic_error("use of an empty reference"), stack(CallStack::Here()) {}

RefTarget::RefTarget() : slot(ref_detail::Take()) {
    auto& entry = ref_detail::At(slot);
    entry.target.store(this, std::memory_order_relaxed);
    generation = entry.generation.load(std::memory_order_relaxed) + 1;
    // Generation 0 marks an empty RefId, so a counter that wraps around skips it.
    if (generation == 0) generation = 1;
    entry.generation.store(generation, std::memory_order_release);
}

void RefTarget::EndRefs() {
    ref_detail::At(slot).target.store(nullptr, std::memory_order_relaxed);
}

RefTarget::~RefTarget() {
    // Must come before the slot is given back, or it could clear the target of the slot's next
    // owner.
    EndRefs();
    std::lock_guard lock(ref_detail::mutex);
    ref_detail::Free().numbers.push_back(slot);
}
