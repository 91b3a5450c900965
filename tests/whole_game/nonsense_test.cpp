// Random play against a server that spoils its messages. The game may log errors and show nonsense, but it must not
// crash, hang or use more and more memory. Once the server sends correct messages again, the player must be able to get
// home.
//
// NONSENSE_SEEDS="4 5" and NONSENSE_MESSAGES=200 change the play; scripts/soak --nonsense tries many seeds. In the log,
// lines with "hand" show the moves, and lines with "info: spoiled" the spoiled messages.

#include <iostream>
#include <sstream>

#include "core/app/game_state.h"
#include "core/app/global_variable.h"
#include "core/app/login_state.h"
#include "engine/input/devices.h"
#include "game/game.h"
#include "hand.h"
#include "lockstep.h"
#include "net/net_mgr.h"
#include "run.h"
#include "server/game_server.h"
#include "watchdog.h"

namespace {

/// Control commands that fill later replies with data, or make the server send pushes.
constexpr const char* kNews[] = {"festival 1",  "festival 2",       "festival 3",      "festival 5",
                                 "raided 2",    "give 3 2000",      "open hit_brick",  "open evolution",
                                 "banner News", "open skin_wheel",  "say world Hello", "say league Hello",
                                 "ban 60",      "league applicant", "mail 1 500",      "mail 10103 3 50101 3"};

constexpr int kStepsOfRound = 40, kStepsOfLongRound = 300, kStepsAfterKill = 10;
constexpr const char* kSpoiled = "spoiled messages";  ///< key in `GameRun::counts`

/// Thrown to end the play early without a fault.
struct Ended {
    const char* why;
};
/// Thrown when a spoiled message has ended the connection.
struct LostConnection {};

const bool isSoak = std::getenv("NONSENSE_MESSAGES");

int MessagesToSpoil() {
    return isSoak ? std::stoi(std::getenv("NONSENSE_MESSAGES")) : 120;
}

/// True if the player is at home, even if a guide is active: spoiled messages may have restarted guides.
bool IsIn() {
    return Game::Top() == "MainUI" && GlobalVariable::GetGameState() == GameState::MainSceneMode &&
           NetMgr::GetClientState() == SocketState::Connected && Sight::IsBoardInReach();
}

class Nonsense : public Game, public testing::WithParamInterface<unsigned> {
protected:
    Nonsense() : Nonsense(GameRun::Current()) {}

    /// Plays until enough messages were spoiled, or the connection is lost. In either case, the player must get home.
    void Play() {
        try {
            PlayRounds();
        } catch (const LostConnection&) {
            Tell("a refusal has ended the connection");
            hand.afterStep = [this] { watchdog.Feed(); };
            ExpectWayHome();
        }
    }

    int Spoiled() { return hand.counts[kSpoiled]; }

private:
    explicit Nonsense(GameRun current)
        : Game({.isVeteran = IsVeteran(), .hasGuides = !IsVeteran(), .date = current.date, .logsIn = false}),
          run(std::move(current)) {
        GameRun::RemoveWhatWasLeft();
        hand.counts = run.counts;
        hand.hasMishaps = isSoak;
        hand.trustsServer = false;
        if (!isSoak) Server().Control("spare-line");
        hand.tell = &Tell;
        hand.afterStep = [this] { AfterStep(); };
        NetMgr::OnDisconnected.Add(
            [this] { hasLostLine |= LoginState::StatusWhenDisconnected != DisconnectStatus::AccountAlreadyInGame; });
    }

    void PlayRounds() {
        Begin();
        if (!IsFirstRun() && Spoiled() >= MessagesToSpoil()) return;
        while (!HasFailure() && Spoiled() < MessagesToSpoil() && !SystemEvents::WantsToQuit()) PlayRound();
        if (!HasFailure()) Kill();
    }

    /// Logs in. Fails the test if spoiled data on the device keeps the player out.
    void Begin() {
        if (IsFirstRun() && GetParam() % 2 == 0) {  // with even seeds, the player's first login is spoiled, too
            BeginNonsense();
            hand.StartGame();
            return PlayUntilSane();
        }
        hand.StartGame();
        if (IsOpen("DeleteAccountUI")) throw Ended{"the player has had his account deleted"};
        ASSERT_TRUE(hand.GoHome(&IsIn)) << "the player does not get in: " << Sight::Describe();
        for (int steps = IsFirstRun() ? 0 : kStepsAfterKill; steps > 0; --steps) hand.Step();
    }

    /// Makes the game log in again while the server spoils its replies, and plays on with the wrong data.
    void PlayRound() {
        for (int count = 0; count < 3; ++count) Cause(dice.AnyOf(kNews));
        BeginNonsense();
        Cause("elsewhere");
        PlayUntilSane();
    }

    [[noreturn]] void Kill() {
        Tell("killed");
        run.date = WallClock::Utc();
        run.counts = hand.counts;
        run.KillAndStartNext();
    }

    bool IsFirstRun() const { return run.number == 0; }

    static bool IsVeteran() { return GetParam() % 5 != 0; }

    /// Runs a control command of the server. Commands that make no sense at the moment have no effect.
    static void Cause(const std::string& line) {
        Server().Control(line);
        Lockstep::Settle();
    }

    void AfterStep() {
        watchdog.Feed();
        TakeLoggedFailures();
        // A short run must be repeatable, so end it when the connection is lost.
        if (hasLostLine && !isSoak) throw LostConnection();
    }

    void BeginNonsense() {
        // Often spoil up to 20 fields of a message at once, because testing them one by one would take a thousand
        // logins.
        const int mostFields = dice.OneIn(2) ? 1 : 20;
        Server().Control(Format("nonsense {0} {1}", 1 + dice.Below(1'000'000), mostFields));
    }

    void PlayUntilSane() {
        const int steps = dice.OneIn(3) ? kStepsOfLongRound : kStepsOfRound;
        for (int step = 0; step < steps && !SystemEvents::WantsToQuit(); ++step) {
            if (dice.OneIn(20)) Cause(dice.AnyOf(kNews));
            hand.Step();
        }
        ExpectWayHome();
    }

    void ExpectWayHome() {
        Server().Control("nonsense 0");
        hand.counts[kSpoiled] += static_cast<int>(std::ranges::count(Server().Control("spoiled"), '\n'));
        Tell("the server is sane");
        if (SystemEvents::WantsToQuit()) return;
        EXPECT_TRUE(hand.GoHome(&IsIn) || SystemEvents::WantsToQuit()) << "no way leads home: " << Sight::Describe();
    }

    static void Tell(const std::string& move) { std::cerr << Format("hand {0}: {1}\n", Top(), move); }

    GameRun run;
    Dice dice{GetParam() * 1000 + run.number};
    Hand hand{dice.Next()};
    Watchdog watchdog;
    bool hasLostLine = false;  ///< true if the connection was lost, but not by the test's own commands
};

TEST_P(Nonsense, NeverKeepsThePlayerOut) {
    try {
        Play();
    } catch (const Ended& ended) {
        std::cout << ended.why << std::endl;
    }
    if (HasFailure()) Picture(Format("nonsense_{0}", GetParam()));
    std::cout << "played against " << Spoiled() << " spoiled messages" << std::endl;
    TakeLoggedFailures();
    Server().Control("unknown");
}

std::vector<unsigned> Seeds() {
    const char* chosen = std::getenv("NONSENSE_SEEDS");
    std::istringstream words(chosen ? chosen : "1 2 3");
    return {std::istream_iterator<unsigned>(words), {}};
}

INSTANTIATE_TEST_SUITE_P(Seed, Nonsense, testing::ValuesIn(Seeds()), testing::PrintToStringParamName());

}  // namespace
