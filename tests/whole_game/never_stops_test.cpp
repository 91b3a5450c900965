// Random play through the whole game, with kills and restarts. Odd seeds play a veteran, even ones a newcomer with
// guides. HAND_SEEDS="4 5" and HAND_MINUTES=60 change the play; docs/tests.md explains how to investigate a fault.

#include <iostream>
#include <sstream>

#include "core/app/login_state.h"
#include "engine/base/json.h"
#include "engine/input/devices.h"
#include "engine/scene/life.h"
#include "game/game.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "hand.h"
#include "lockstep.h"
#include "net/reports/other_device.h"
#include "run.h"
#include "server/feature.h"
#include "server/game_server.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_mgr.h"
#include "watch.h"

namespace {

/// Control commands for things that may have happened on the server while the game was closed.
constexpr const char* kWhileAway[] = {
    "league vice",    "festival 1",  "festival 2",     "festival 3",     "festival 5",      "raided 2",
    "wins 3",         "announce 1",  "open hit_brick", "open evolution", "open skin_wheel", "open easter_eggs",
    "open fireworks", "give 1 5000", "give 3 2000",    "give 1 -45000",  "give 2 -45000",   "give 3 -4500",
    "give 8 30",      "give 9 500",  "give 13 2000",   "give 16 2000",   "give 22 30",      "give 24 30"};

struct Stopped {};  ///< thrown to end the play at the first fault

double SecondsToPlay() {
    const char* minutes = std::getenv("HAND_MINUTES");
    return 60 * (minutes ? std::stod(minutes) : 4);
}

class NeverStops : public Game, public testing::WithParamInterface<unsigned> {
protected:
    NeverStops() : NeverStops(GameRun::Current()) {}

    void Play() {
        Begin();
        if (run.isOnTablet) PutTabletAway();
        const double end = std::min(SecondsToPlay(), Played() + SecondsToPlay() / 6 + 100 + dice.Below(60));
        for (double nextLook = Played() + 200; Played() < end && !SystemEvents::WantsToQuit();) {
            hand.Step();
            if (Played() < nextLook) continue;
            LookAtHome();
            nextLook = Played() + 200 + dice.Below(200);
        }
        if (Played() < SecondsToPlay()) EndRun();
        LookAtHome();
    }

    void Report() const {
        std::cout << "played: " << std::lround(Played()) << " s in " << run.number + 1 << " runs, "
                  << run.openedWindows.size() << " windows, " << hand.counts.size() << " controls and moves\nopened:";
        for (const auto& [window, count] : run.openedWindows) std::cout << " " << window;
        std::cout << std::endl;
    }

private:
    explicit NeverStops(GameRun current)
        : Game({.isVeteran = IsVeteran(), .hasGuides = !IsVeteran(), .date = current.date, .logsIn = false}),
          run(std::move(current)) {
        GameRun::RemoveWhatWasLeft();
        if (run.number > 0) OpenScreenForPictures();
        UIMgr::Event_UIShow.Add([this](UIBase& window) { ++run.openedWindows[window.Name()]; });
        hand.counts = run.counts;
        hand.tell = [this](const std::string& move) { Tell(move); };
        hand.afterStep = [this] { Check(); };
    }

    static bool IsVeteran() { return GetParam() % 2 == 1; }
    double Played() const { return run.secondsPlayed + playedNow; }

    void Tell(const std::string& move) const { std::cerr << Format("hand {0:F1} {1}: {2}\n", Played(), Top(), move); }

    /// True if the next run can raise the player's level by a control command. The server applies the command to the
    /// newest account, so this must be the player's.
    static bool MayRiseInLevel() {
        bool isYoungest = false;
        Server().Visit([&](Server::Call& call) { isYoungest = call.player.Id() == call.world.People().back()->Id(); });
        return !IsVeteran() && isYoungest && !IsOpen("LoginUI") &&
               GuideProgress::IsTutorialComplete(TutorialSection::NewMandatory_FiveNerge);
    }

    void Begin() {
        Tell(Format("run {0}", run.number));
        if (run.number > 0 && run.lastShown.map.empty()) {
            for (int count = 0; count < 6; ++count) Server().Control(dice.AnyOf(kWhileAway));
            // raises the level, so that the later guides begin
            if (run.mayRiseInLevel) Server().Control(Format("level {0}", 5 + 3 * run.number));
        }
        if (run.isOnTablet) Hand::Remember(FromJson<AccountData>(run.account));
        // On the tablet, it is enough to be logged in. Following guides to get home would count as playing there.
        const bool isIn = hand.StartGame(run.isOnTablet ? &Game::IsPlaying : &Sight::IsAtHome);
        if (Hand::HasLostAccount()) return InstallAnew();
        EXPECT_TRUE(isIn) << "the player does not get in: " << Sight::Describe();
        if (run.isOnTablet) return;
        if (!run.lastShown.map.empty()) Watch::ExpectKept(run.lastShown, "restart");
        run.lastShown = {};
        if (OtherDevice::IsOnlyLooking() && dice.OneIn(2)) Lockstep::Play(dice.Below(100));
        Check();
        if (Sight::IsAtHome()) CheckHome();
        StopAtFault();
    }

    /// Deletes the stored account, so that the next run starts as after a new installation.
    void InstallAnew() {
        Tell("install anew");
        PlayerProfile::ClearAccountData();
        run.lastShown = {};
    }

    void Check() {
        if (!run.isOnTablet && OtherDevice::IsOnlyLooking() && Game::IsPlaying()) {
            // After a login, the game may hold back its reports until the player changes something. Send them now.
            OtherDevice::LeaveMark();
            Lockstep::Settle();
        }
        Watch::ExpectTouchesWork();
        Watch::ExpectNoErrors();
        if (tracesServer && !IsOpen("LoginUI") && std::exchange(gap, Watch::GapToServer()) != gap)
            Tell("the server is ahead by " + gap);
        // Skipped days do not count as play.
        const double now = Lockstep::Now(), passed = now - std::exchange(lastStepAt, now);
        playedNow += passed < 100 ? passed : 1;
        StopAtFault();
    }

    static void StopAtFault() {
        if (HasFailure()) throw Stopped();
    }

    /// Goes home and checks everything there. Returns false if the player has deleted the account.
    bool LookAtHome() {
        const bool isHome = hand.RestAtHome();
        if (Hand::HasLostAccount()) return false;
        EXPECT_TRUE(isHome) << "no way leads home: " << Sight::Describe();
        StopAtFault();
        CheckHome();
        Check();
        return true;
    }

    void CheckHome() const {
        Watch::ExpectSoundHome();
        Watch::ExpectServerAgrees();
    }

    /// Ends a run on the tablet, where the player has only looked at the garden. Afterwards the server must still
    /// accept the phone's unsent reports.
    [[noreturn]] void PutTabletAway() {
        if (dice.OneIn(2)) {
            Lockstep::Play(60 + dice.Below(200));
            // not compared, because creatures may have woken up during this time
            run.lastShown.kinds[Kept::OnMap].clear();
            run.lastShown.kinds[Kept::Energy].clear();
        }
        EXPECT_TRUE(OtherDevice::IsOnlyLooking()) << "merely looking has claimed the garden for this device";
        StopAtFault();
        Tell("put the tablet away");
        Life::AppQuits();
        run.ChangeDevice();
        StartNextRun(0min);
    }

    [[noreturn]] void StartNextRun(std::chrono::milliseconds away) {
        run.date = WallClock::Utc() + away.count();
        run.secondsPlayed = Played();
        run.counts = hand.counts;
        run.KillAndStartNext();
    }

    /// Ends the run in the middle of the play, or at home after all rewards have landed. In the second case, the next
    /// run usually checks that nothing was lost.
    [[noreturn]] void EndRun() {
        bool opensTablet = false;
        if (!SystemEvents::WantsToQuit() && dice.OneIn(2) && LookAtHome()) {
            opensTablet = dice.OneIn(3);
            if (opensTablet) hand.PlayUnheard();
            run.lastShown = Watch::WhatMustBeKept();
            // not compared: these counts change only with replies, and the last moves got none
            if (opensTablet) run.lastShown.kinds[Kept::Counted].clear();
            // Half of the time, open the tablet only hours later: `StartNextRun` below does so if `lastShown` is empty.
            // Too much has changed then for a comparison.
            if (opensTablet && dice.OneIn(2)) run.lastShown = {};
            run.account = ToJson(*LoginState::UserAccount());
        }
        const bool isKilled = !SystemEvents::WantsToQuit() && dice.OneIn(2);
        Tell(Format("{0}{1}", isKilled ? "killed" : "closed", run.lastShown.map.empty() ? "" : " at rest"));
        if (!isKilled) Life::AppQuits();
        Watch::ExpectNoErrors();
        EXPECT_EQ(Server().Control("unknown"), "") << "commands that no feature of the server handles";
        StopAtFault();
        run.mayRiseInLevel = MayRiseInLevel();
        if (opensTablet) run.ChangeDevice();
        StartNextRun(run.lastShown.map.empty() ? 1min * dice.Below(2000) : 0min);
    }

    GameRun run;
    Dice dice{GetParam() * 1000 + run.number};
    Hand hand{dice.Next()};
    double playedNow = 0;
    double lastStepAt = Lockstep::Now();
    const bool tracesServer = std::getenv("HAND_GAPS");
    std::string gap;
};

TEST_P(NeverStops, FindsNoFault) {
    try {
        Play();
    } catch (const Stopped&) {
        Picture(Format("hand_{0}", GetParam()));
    }
    Report();
}

std::vector<unsigned> Seeds() {
    const char* chosen = std::getenv("HAND_SEEDS");
    std::istringstream words(chosen ? chosen : "1 2");
    return {std::istream_iterator<unsigned>(words), {}};
}

INSTANTIATE_TEST_SUITE_P(Seed, NeverStops, testing::ValuesIn(Seeds()), testing::PrintToStringParamName());

}  // namespace
