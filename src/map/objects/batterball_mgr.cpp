/*
 * Keeps the balls in one map, created on first use and shared by all callers.
 */
#include "map/objects/batterball_mgr.h"

std::map<int, std::vector<std::shared_ptr<MapObjectGameData>>>& BatterballMgr::BatterballDic() {
    static auto* balls = new std::map<int, std::vector<std::shared_ptr<MapObjectGameData>>>;
    return *balls;
}
