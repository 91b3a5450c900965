#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/basics/point.h"
#include "engine/scene/component.h"

struct MapObjectGameData;

/// The balls that a chain of merges earns. A ball taps itself and is gone; until then it is remembered with its map,
/// so that leaving in between loses nothing.
class BatterballMgr : public Component {
public:
    static constinit Ref<BatterballMgr> Instance;

    /// Reads the ball ids from the tables and the balls from the local store.
    static void InitFromCache();
    static void AddBatterBall(int continuousMergeCount, Point point);
    /// Forgets a ball of the present map.
    static void DeleteBatterBall(int id, int onlyID);
    /// Puts the balls of a map back on the board.
    static void GenerateBatterBall(int chapterIndex);
    static void ClearLevelData(int chapterIndex);
    /// The balls of one map as they are saved; empty without any.
    static std::string Saved(int chapterIndex);
    static void Load(int chapterIndex, const std::string& saved);
    /// By chapter index; 0 is the home map.
    static std::map<int, std::vector<std::shared_ptr<MapObjectGameData>>>& BatterballDic();

    void Created() override;
    void EventMapInitialzeLoadFinish();

    BOOST_DESCRIBE_CLASS(BatterballMgr, (Component), (), (), ())
};
