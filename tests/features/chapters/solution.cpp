/*
 * Plays the written solution of a chapter with simulated touches. PlaySolution reads the script
 * line by line and passes the words of each "solve" line to one Player, which waits until the
 * object can be touched, makes the gesture and lets the board settle. Every wait also ends when
 * the chapter is won, so the remaining steps are skipped. A step that fails leaves a picture and
 * an error that quotes its line.
 */
#include "features/chapters/solution.h"

#include <set>
#include <sstream>

#include "config/rows/map_rows.h"
#include "engine/base/files.h"
#include "features/chapters/chapter_model.h"
#include "game/game.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

namespace {

constexpr double kSecondsOfAMove = 1.5, kLongestWait = 180;

// The goal can be met before the status changes, since a win may be held back. Counting both stops
// further moves in between.
bool IsWon() {
    return ChapterModel::IsGoalMet() || ChapterModel::ChapterStatus() == ChapterState::ChapterSuccess;
}

bool IsCell(const std::string& word) {
    return word.find(',') != word.npos;
}

Point CellOf(const std::string& word) {
    // stoi stops at the comma, so "12,3" gives 12 and then 3.
    return {std::stoi(word), std::stoi(word.substr(word.find(',') + 1))};
}

/// True if the cell holds something that only a creature can clear away. Creatures also do so unasked.
bool IsObstructed(Point cell) {
    const MapObject* object = MapMgr::GetMapGridData(cell)->entity;
    return object && !object->BasicData()->canDrag;
}

class Player {
public:
    void Play(const std::string& verb, const std::string& thing, const std::string& place) {
        if (verb == "wait") return WaitAtMost(std::stod(thing));
        if (verb == "cured") return WaitUntil([&] { return MapMgr::GetMapGridData(CellOf(thing))->IsCured(); });
        // A creature may have cleared the cell unasked; waiting for the object would then last
        // until the time limit.
        if (verb == "send" && IsCell(thing) && !IsObstructed(CellOf(thing))) return;
        WaitUntil([&] { return Find(thing, verb == "fetch") != nullptr; });
        // The wait also ends on a win, when Find may return null, so this must come before the
        // dereference.
        if (IsWon()) return;
        MapObject& object = *Find(thing, verb == "fetch");
        if (verb == "tap") {
            Game::Tap(object);
        } else if (verb == "send") {
            Game::DoubleTap(object);
            // Only the address is compared, because the object may no longer exist by then.
            if (IsCell(thing)) WaitUntil([&] { return MapMgr::GetMapGridData(CellOf(thing))->entity != &object; });
        } else {
            Game::Drag(object, CellOf(place));
            if (verb == "bring") brought.insert(&object);
        }
        WaitAtMost(kSecondsOfAMove);
    }

private:
    static void WaitUntil(const std::function<bool()>& holds) {
        Game::WaitFor("the board", [&] { return IsWon() || holds(); }, kLongestWait);
    }
    static void WaitAtMost(double seconds) {
        // Rounds up to half seconds: 1.2 takes three waits, or 1.5 seconds.
        for (; seconds > 0 && !IsWon(); seconds -= 0.5) Game::Wait(0.5);
    }

    /// Returns the object that a step refers to, or null while the player cannot touch the object.
    MapObject* Find(const std::string& thing, bool takesNewest) const {
        if (IsCell(thing)) {
            MapObject* object = MapMgr::GetMapGridData(CellOf(thing))->entity;
            return object && Game::Aim(*object) ? object : nullptr;
        }
        const int id = std::stoi(thing);
        // A copy, so that reversing it leaves the game's own list alone.
        auto objects = MapMgr::entityMapObjectDic()[id];
        if (objects.empty()) objects = MapMgr::noSaveEntityMapObjectDic()[id];
        if (takesNewest) std::ranges::reverse(objects);
        for (MapObject* object : objects) {
            // A floating object has no cell that could be cured, so it only has to be inside the
            // board.
            const bool isThere =
                object->IsFloatingObject() ? MapMgr::IsInBouds(object->InstantPos()) : object->IsPurified();
            if (isThere && !brought.contains(object) && Game::Aim(*object)) return object;
        }
        return nullptr;
    }

    std::set<const MapObject*> brought;
};

}  // namespace

void PlaySolution(int chapter) {
    std::istringstream drawing(ReadFile(Format("{0}/scripts/maps/{1}.txt", SOURCE_DIR, chapter)));
    Player player;
    for (std::string line; !IsWon() && std::getline(drawing, line);) {
        std::string start, verb, thing, place;
        std::istringstream(line) >> start >> verb >> thing >> place;
        if (start != "solve") continue;
        try {
            player.Play(verb, thing, place);
        } catch (const std::runtime_error& error) {
            Game::Picture(Format("chapter-{0}-stuck", chapter));
            throw std::runtime_error(Format("chapter {0}, \"{1}\": {2}", chapter, line, error.what()));
        }
    }
    Game::Picture(Format("chapter-{0}-solved", chapter));
    // The loop may end when the goal is met, so the status gets 5 more seconds to follow.
    Game::WaitFor(
        Format("the win of chapter {0}", chapter),
        [] { return ChapterModel::ChapterStatus() == ChapterState::ChapterSuccess; }, 5);
}
