#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/basics/point.h"
#include "engine/scene/component.h"

struct MapObjectGameData;

/// Creates combo balls, the reward for a chain of merges. A ball opens by itself. Until then it is saved with its map.
class BatterballMgr : public Component {
public:
    static constinit Ref<BatterballMgr> Instance;

    /// Loads the ids of all combo balls from the tables, and the saved balls from the local cache.
    static void InitFromCache();
    static void AddBatterBall(int continuousMergeCount, Point point);
    /// Removes the record of a ball on the current map.
    static void DeleteBatterBall(int id, int onlyID);
    /// Puts the saved balls of a map back on the board.
    static void GenerateBatterBall(int chapterIndex);
    static void ClearLevelData(int chapterIndex);
    /// Returns the balls of one map as JSON for the local cache, or an empty string if there are none.
    static std::string Saved(int chapterIndex);
    static void Load(int chapterIndex, const std::string& saved);
    /// The saved balls by chapter index; 0 is the home map.
    static std::map<int, std::vector<std::shared_ptr<MapObjectGameData>>>& BatterballDic();

    void Created() override;
    void EventMapInitialzeLoadFinish();

    BOOST_DESCRIBE_CLASS(BatterballMgr, (Component), (), (), ())
};
