#pragma once

#include <cstdint>

struct MapObjectData;

/// The collection handbook.
class HandbookModel {
public:
    /// The bonus of all collected creatures, as the server counts it.
    static std::uint32_t SeverBonus();

    static float HandbookBonus();  ///< the share by which collected creatures strengthen the player's own
    static void UnlockOneHandBook(const MapObjectData& data);
};
