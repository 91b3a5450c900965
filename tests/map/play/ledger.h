#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/scene/object.h"

class MapObject;

/// Counts all that the player has at home, whether it stands on cells, lies in a ball or is carried, and works out from
/// the tables alone what each merge, tap, harvest and death must do to those counts. Whatever else happens (moving,
/// balls, other maps, lost connections) must leave them as they are. One for each process.
class Ledger {
public:
    static constexpr int kGold = -1, kStone = -2;  ///< counted beside the ids, piles included

    Ledger();

    /// The id under which the object counts; a bubble that is paid for is as good as its content.
    static int CountedAs(const MapObject& object);

    /// The count of that id changes by something from `least` to `most`.
    void Expect(int id, int least, int most);
    /// Fails the test unless the counts are as expected, and goes on from them.
    void Balance();

    std::map<std::string, int> tally;  ///< how often each kind of thing has happened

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
    Span changeOfAll;  ///< of the ids together
    std::string notes;
    std::vector<int> carried;  ///< at some time since the last balance
    bool isOverrunWithBalls = false;
    int dailyChest = 0, dailyChestRipensAt = 0;

    std::set<const MapObject*> outOfPool, listenedTo;
    const MapObject* dying = nullptr;
    int mergingId = 0, mergingCount = 0;
};
