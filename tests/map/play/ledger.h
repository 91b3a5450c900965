#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/scene/object.h"

class MapObject;

/// Counts the objects, coins and stone that the player has at home. Checks that they change only as the tables say, for
/// example by merges, taps and harvests, or as the test announces with `Expect`. Create only one per process.
class Ledger {
public:
    /// Ids that stand for all coins and all stone of the player, including the piles on the board.
    static constexpr int kGold = -1, kStone = -2;

    Ledger();

    /// Returns the object's id or, for a bubble that was paid for, the id of its content.
    static int CountedAs(const MapObject& object);

    /// Expects the count of this id to change by at least `least` and at most `most`. Several calls add up.
    void Expect(int id, int least, int most);
    /// Fails the test if the counts have not changed as expected. The next check starts from the current counts.
    void Balance();

    std::map<std::string, int> tally;  ///< how often each kind of event has happened

private:
    struct Span {
        int least = 0, most = 0;
    };

    void Reopen();
    void ExpectAnyOf(const std::set<int>& ids, int least, int most);
    void Came(MapObject& object);
    void Went(MapObject& object);
    void Tapped(MapObject& object);
    void Harvested(int targetId, int producedId);
    void Died(MapObject& object);
    void Broke(const MapObject& object);
    void ExpectSpawns();
    void CloseMerge();
    void Note(const std::string& kind, int id);

    struct Spawner {
        UseRef use;
        int id, spawnsLeft, timer;
    };

    std::map<int, int> counts;
    std::vector<Spawner> spawners;
    std::map<int, Span> changes;
    Span changeOfAll;  ///< expected change of the total number of objects
    std::string notes;
    std::vector<int> carried;  ///< ids of objects that creatures have carried since the last `Balance`
    bool isOverrunWithBalls = false;
    int dailyChest = 0, dailyChestRipensAt = 0;

    std::set<const MapObject*> outOfPool, listenedTo;
    const MapObject* dying = nullptr;
    int mergingId = 0, mergingCount = 0;
};
