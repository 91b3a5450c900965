#pragma once

#include <functional>

/// One board object as it is saved, cached and exchanged.
struct MapObjectGameData {
    int id = 0;
};

/// By what the board finds such a record while it loads a map.
struct MapObjectGameDataKey {
    int x = 0, y = 0, id = 0, onlyId = 0;
    friend constexpr bool operator==(const MapObjectGameDataKey&, const MapObjectGameDataKey&) = default;
};

template <>
struct std::hash<MapObjectGameDataKey> {
    std::size_t operator()(const MapObjectGameDataKey& key) const {
        return static_cast<std::size_t>(key.x ^ 3 * key.y ^ 7 * key.id ^ 13 * key.onlyId);
    }
};
