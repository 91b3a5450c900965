#pragma once

#include <map>
#include <memory>
#include <vector>

struct MapObjectGameData;

/// The balls that a row of quick merges earns.
class BatterballMgr {
public:
    /// By chapter index.
    static std::map<int, std::vector<std::shared_ptr<MapObjectGameData>>>& BatterballDic();
};
