#pragma once

#include <cstdint>

/// The collection handbook.
class HandbookModel {
public:
    /// The bonus of all collected creatures, as the server counts it.
    static std::uint32_t SeverBonus();
};
