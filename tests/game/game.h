#pragma once

#include <gmock/gmock.h>

#include <chrono>
#include <cstdint>
#include <vector>

#include "account/platform/desktop_platform.h"
#include "game/game_board.h"
#include "game/game_line.h"
#include "game/game_screen.h"
#include "game/game_time.h"

class GameServer;
class Relay;
struct Shown;
enum class TutorialSection : int;

/// The kind of player and the date with which a game starts.
struct GameStart {
    static constexpr std::int64_t kFirstDay = 1'748'750'400'000;  ///< Sunday, 1 June 2025, 04:00 UTC

    bool isVeteran = false;  ///< level 20, with creatures and currencies
    bool hasGuides = false;  ///< true if a newcomer's guides are active; otherwise, all are complete
    std::int64_t date = kFirstDay;
    bool logsIn = true;  ///< if false, the test starts before the main scene and calls `LogIn` itself
    /// If false, the game starts like a store's build: with resource update and platform accounts, without the relay.
    bool isReview = true;
};

/// Runs the whole game against the stand-in server, with a new player on the home map. docs/tests.md shows how to use
/// it.
class Game : public testing::Test, public GameTime, public GameScreen, public GameBoard, public GameLine {
public:
    using GameBoard::Drag, GameScreen::Drag;
    using GameBoard::Tap, GameScreen::Tap;

    /// Starts a second client and server in a process of their own, on copies of everything saved, and compares all
    /// `Kept` facts. This game continues afterwards.
    static void ExpectSameAfterRestart();
    /// Returns what the player would find if the game were killed now: a second game shows it, on copies of everything
    /// saved so far. This game continues afterwards.
    static Shown ShownAfterKill();
    /// Closes the client and the server, lets this time pass, and logs in again. Static state that no login resets
    /// remains.
    static void Restart(std::chrono::seconds away = {});

    /// Ends the game with this frame, without saving anything more. The same test then starts again in a process of its
    /// own, on what client and server have saved so far. There `IsAfterKill()` is true, and the player is logged in.
    /// That run must pass.
    static void Kill(const std::string& note = "");
    static bool IsAfterKill();
    static std::string NoteBeforeKill();

    /// Goes from the first start of the game to the home map, as a guest.
    static void LogIn();
    /// Returns to the login screen.
    static void SignOut();
    static void SignInAgain();
    static void SignInAsNewPlayer();
    static bool IsPlaying();  ///< true on a map or a main screen of the game, with a connection
    /// Waits until a login or a reconnect has led back to the game.
    static void UntilPlaying();

    /// Reopens guides that the player has completed, so that they start again when they are due.
    static void ReopenGuides(const std::vector<TutorialSection>& sections);

    static GameServer& Server();
    static Relay& TheRelay();
    /// Settings of the simulated platform: the store's channel, its account, the result of a payment.
    static DesktopPlatform::Settings& Platform();
    /// Returns the folder that holds the folders "client" and "server".
    static std::string Folder();

protected:
    explicit Game(const GameStart& start = {});
    ~Game() override;
    void SetUp() override;
};

/// A game with a player of level 20.
class VeteranGame : public Game {
protected:
    VeteranGame() : Game({.isVeteran = true}) {}
};
