#pragma once

#include <random>
#include <vector>

#include "game/board_rules.h"
#include "game/game.h"
#include "game/opened_windows.h"

/// The moves of a random hand that are the same on every board. A move is false when the board offers no chance for it.
class BoardHand {
protected:
    using Objects = std::vector<MapObject*>;

    explicit BoardHand(unsigned seed) : dice(seed) { OpenedWindows::LeaveToChance(); }

    static bool IsMovable(const MapObject& object);
    static bool IsUnsealed(const MapObject& object);
    template <class Test>
    static Objects AllThat(Test test) {
        Objects found = AllObjects();
        std::erase_if(found, [&](const MapObject* object) { return !test(*object); });
        return found;
    }

    // --- chance
    int Below(int bound) { return static_cast<int>(dice() % static_cast<unsigned>(bound)); }
    bool OneIn(int count) { return Below(count) == 0; }
    template <class T>
    T* AnyOf(const std::vector<T*>& all) {
        return all.empty() ? nullptr : all[Below(static_cast<int>(all.size()))];
    }
    template <class Test>
    MapObject* AnyThat(Test test) {
        return AnyOf(AllThat(test));
    }
    Vec3 AnywhereNear(const MapObject& object);
    Vec2 AnywhereOnScreen();

    // --- with a purpose
    bool HoldToEquals(int onlyId = 0);  ///< holds an object over its equals, or beside one
    bool Gather();                      ///< up to the drop that merges

    // --- without one
    bool HoldAnywhere();
    bool DropAnywhere();
    bool MoveByTwoTaps();
    bool TapAnything();
    bool Dither();  ///< meanwhile the board goes on: things are harvested, laid down, and die
    bool LookAround();
    bool UseTwoFingers();

    std::mt19937 dice;

private:
    int gatheredId = 0;
};

/// The seeds that PLAY_SEEDS names, or else these.
std::vector<unsigned> PlaySeeds(const char* usual);
