#pragma once

#include "features/island/pieces/island_piece.h"
#include "game/game.h"
#include "game/kept.h"

/// A veteran's game, with functions that play on the island.
class IslandGame : public VeteranGame {
public:
    static constexpr int kToken = 92101, kIslander = 92701, kBramble = 94501, kSeedling = 95303, kCrop = 95304,
                         kSheaf = 96101, kHut = 93101, kHouse = 93102;

    /// Opens the island from the home map and waits for the arrival. The island is loaded from the server.
    static void Enter();
    static void SetOut();  ///< like `Enter`, but does not wait for the arrival
    static void Leave();
    static void WaitForHome();  ///< waits until the player has arrived on the home map
    /// Places an object on the server's island. Call this before `Enter`.
    static void Put(int id, Point cell);
    static MapObject& At(Point cell);
    static IslandPiece& PieceAt(Point cell) { return IslandPiece::Of(At(cell)); }
    static int CountOf(int id);
    /// Taps the object and waits for the effects.
    static void Touch(const MapObject& object);
    static void Merge(Point from, Point onto);
    /// Presses the button, pays with real money, and waits for the goods.
    static void PayWith(const std::string& button);

    /// Returns what the client knows of the island, such as its board, orders and supplies.
    static Facts IslandFacts();
    static void ExpectIslandAgreement();  ///< compares the client's island with the server's
    /// Restarts the game, and expects the same island when it is loaded from the server.
    static void ExpectSameIslandAfterRestart();
};
