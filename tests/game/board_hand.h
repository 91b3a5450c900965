#pragma once

#include <random>
#include <vector>

#include "game/board_rules.h"
#include "game/game.h"
#include "game/opened_windows.h"

/// Makes random moves that are possible on every map. A move returns false if it is impossible at the moment.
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

    // --- random numbers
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

    /// Like `Game::Tap`, but also reaches objects whose lower part is hidden by something in front.
    static bool TapVisiblePart(const MapObject& object);

    // --- moves that try to merge
    bool HoldToEquals(int onlyId = 0);  ///< holds an object over a group of equal ones, or beside it
    bool Gather();                      ///< brings equal objects together until they merge, in at most three drops

    // --- moves at random
    bool HoldAnywhere();
    bool DropAnywhere();
    bool MoveByTwoTaps();
    bool TapAnything();
    bool Dither();  ///< holds an object for some seconds, then drops it
    bool LookAround();
    bool UseTwoFingers();

    std::mt19937 dice;

private:
    int gatheredId = 0;
};

/// Returns the seeds in the environment variable PLAY_SEEDS, or `usual` if it is not set.
std::vector<unsigned> PlaySeeds(const char* usual);
