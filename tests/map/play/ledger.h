#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/scene/object.h"

class MapObject;

/// Counts everything that the player has at home, on cells, in balls or carried by creatures. Works out from the tables
/// alone how each merge, tap, harvest and death must change these counts. Everything else (moves, balls, other maps,
/// lost connections) must leave them unchanged. Create only one per process.
class Ledger {
public:
    /// used like ids: the total of each currency, including its piles on the board
    static constexpr int kGold = -1, kStone = -2;

    Ledger();

    /// Returns the id under which the object counts: its own or, for a bubble that was paid for, the id of its content.
    static int CountedAs(const MapObject& object);

    /// Expects the count of this id to change by at least `least` and at most `most`.
    void Expect(int id, int least, int most);
    /// Fails the test if the counts are not as expected, and continues with the actual ones.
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
    Span changeOfAll;  ///< change of the number of all objects together
    std::string notes;
    std::vector<int> carried;  ///< ids that creatures have carried at any time since the last balance
    bool isOverrunWithBalls = false;
    int dailyChest = 0, dailyChestRipensAt = 0;

    std::set<const MapObject*> outOfPool, listenedTo;
    const MapObject* dying = nullptr;
    int mergingId = 0, mergingCount = 0;
};
