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

/// How a test's game starts.
struct GameStart {
    static constexpr std::int64_t kFirstDay = 1'748'750'400'000;  ///< Sunday, 1 June 2025, 04:00 UTC

    bool isVeteran = false;  ///< starts at level 20, with creatures and currencies
    bool hasGuides = false;  ///< if false, all guides are already complete
    std::int64_t date = kFirstDay;
    bool logsIn = true;  ///< if false, the test itself loads the main scene, for example by `LogIn`
    /// True to start as in an app store's review. If false, the game starts like the released version: it checks for
    /// new resources, uses platform accounts, and connects to the server directly instead of through the `Relay`.
    bool isReview = true;
};

/// Runs the whole game against a local server, by default with a new player on the home map. docs/tests.md shows how to
/// use it.
class Game : public testing::Test, public GameTime, public GameScreen, public GameBoard, public GameLine {
public:
    using GameBoard::Drag, GameScreen::Drag;
    using GameBoard::Tap, GameScreen::Tap;

    /// Restarts the game in a second process, and expects the same `Kept` facts there. This game continues afterwards.
    static void ExpectSameAfterRestart();
    /// Returns what the player would see if the game were killed now and started again. This game continues afterwards.
    static Shown ShownAfterKill();
    /// Simulates a restart of client and server after the time `away`. The process stays the same, so static variables
    /// keep their values unless a login resets them.
    static void Restart(std::chrono::seconds away = {});

    /// Simulates a kill: runs this test again in a second process, which has only the data saved so far. There, the
    /// player is logged in, `IsAfterKill()` is true, and `NoteBeforeKill()` returns `note`. Fails if the second run
    /// fails. This game continues afterwards.
    static void Kill(const std::string& note = "");
    static bool IsAfterKill();
    static std::string NoteBeforeKill();

    /// Starts the game, logs in as a guest and waits for the home map.
    static void LogIn();
    /// Returns to the login screen.
    static void SignOut();
    static void SignInAgain();
    static void SignInAsNewPlayer();
    static bool IsPlaying();  ///< true if the player is connected and on a map or a main screen
    /// Waits until a login or reconnect is complete and the player can play.
    static void UntilPlaying();

    /// Reopens guides that the player has completed, so that they start again when they are due.
    static void ReopenGuides(const std::vector<TutorialSection>& sections);

    static GameServer& Server();
    static Relay& TheRelay();
    /// Settings of the simulated platform, such as the app store, the player's account and the result of a payment.
    static DesktopPlatform::Settings& Platform();
    /// Returns the test's temporary folder, where client and server save their data.
    static std::string Folder();

protected:
    explicit Game(const GameStart& start = {});
    ~Game() override;
    void SetUp() override;
    void TearDown() override;
};

/// A game with a player of level 20.
class VeteranGame : public Game {
protected:
    VeteranGame() : Game({.isVeteran = true}) {}
};
