#pragma once

#include <malloc.h>

#include <cstdint>
#include <cstdlib>
#include <new>

// Counts the memory allocations of each thread. Include this file in only one source file of a program.

inline thread_local std::int64_t allocations = 0, bytesHeld = 0;

void* operator new(std::size_t size) {
    void* memory = std::malloc(size);
    if (!memory) throw std::bad_alloc();
    ++allocations;
    bytesHeld += static_cast<std::int64_t>(malloc_usable_size(memory));
    return memory;
}

void operator delete(void* memory) noexcept {
    bytesHeld -= static_cast<std::int64_t>(malloc_usable_size(memory));
    std::free(memory);
}

void operator delete(void* memory, std::size_t) noexcept {
    operator delete(memory);
}
