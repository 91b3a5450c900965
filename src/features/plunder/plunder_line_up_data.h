#pragma once

#include <memory>

struct MapObjectGameData;

/// One creature of the home map, as line-ups know it.
struct PlunderLineUpData {
    std::shared_ptr<MapObjectGameData> objectData;
};
