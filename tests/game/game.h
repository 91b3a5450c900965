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

/// Who plays, and when.
struct GameStart {
    static constexpr std::int64_t kFirstDay = 1'748'750'400'000;  ///< Sunday, 1 June 2025, 04:00 UTC

    bool isVeteran = false;  ///< level 20, with creatures and currencies
    bool hasGuides = false;  ///< else all guides are complete
    std::int64_t date = kFirstDay;
    bool logsIn = true;  ///< else the test begins before the main scene, and can give orders before `LogIn`
    bool isReview =
        true;  ///< else the way of a store's build: resource update and platform accounts, without the relay
};

/// The whole game against the stand-in server, with a new player at home. docs/tests.md shows how it is used.
class Game : public testing::Test, public GameTime, public GameScreen, public GameBoard, public GameLine {
public:
    using GameBoard::Drag, GameScreen::Drag;
    using GameBoard::Tap, GameScreen::Tap;

    /// Starts a second client and server, in a process of their own, on copies of what these two have saved, and
    /// compares all that is `Kept`. This game goes on afterwards.
    static void ExpectSameAfterRestart();
    /// What a second game shows on what these two have saved so far, as if this one was killed now. It goes on
    /// afterwards.
    static Shown ShownAfterKill();
    /// Closes game and server, stays away that long, and plays on. Static state that no login resets stays as it is.
    static void Restart(std::chrono::seconds away = {});

    /// The game ends with this frame, and nothing more is saved. The same test begins anew, in a process of its own, on
    /// what client and server have saved by now; there `IsAfterKill`, and the player is back. It has to pass.
    static void Kill(const std::string& note = "");
    static bool IsAfterKill();
    static std::string NoteBeforeKill();

    /// From the first start of the game to the home map, as a guest.
    static void LogIn();
    /// To the login screen.
    static void SignOut();
    static void SignInAgain();
    static void SignInAsNewPlayer();
    static bool IsPlaying();  ///< on a map or a screen of the game, with a connection
    /// Until a login or a new connection has led to the game.
    static void UntilPlaying();

    /// For a player whose guides are complete: these begin again as soon as they are due.
    static void ReopenGuides(const std::vector<TutorialSection>& sections);

    static GameServer& Server();
    static Relay& TheRelay();
    /// What the platform answers: the store's channel, its account, how a payment ends.
    static DesktopPlatform::Settings& Platform();
    /// Holds the folders "client" and "server".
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
