#pragma once

#include "game/game.h"
#include "game/kept.h"

/// A veteran who travels to the island.
class IslandGame : public VeteranGame {
public:
    static constexpr int kToken = 92101, kIslander = 92701, kBramble = 94501, kSeedling = 95303, kCrop = 95304,
                         kSheaf = 96101, kHut = 93101, kHouse = 93102;

    /// Through the window of side maps, on what the server has now.
    static void Enter();
    static void SetOut();  ///< the same without waiting for the arrival
    static void Leave();
    /// Before `Enter`.
    static void Put(int id, Point cell);
    static MapObject& At(Point cell);
    static int CountOf(int id);
    /// A tap and what follows from it.
    static void Touch(const MapObject& object);
    static void Merge(Point from, Point onto);

    /// Board, balls, foxes and supplies of the island that is being played.
    static Facts IslandFacts();
    static void ExpectIslandAgreement();  ///< with what the server has booked
    /// Closes the game and comes back to an island that is loaded from the server.
    static void ExpectSameIslandAfterRestart();
};
