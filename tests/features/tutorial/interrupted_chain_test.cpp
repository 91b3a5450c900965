// Whatever interrupts the forced lessons, the screen must show a new player how to go on.
//
// By default, one interruption is tried at each `Moment` of a lesson. GUIDES=all tries every interruption each time.
#include "beginner.h"
#include "core/player/account_data.h"
#include "engine/input/simulate.h"
#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "guides/tutorial_progress.h"
#include "lifecycle/login/login_ui_model.h"
#include "lifecycle/version_control.h"
#include "storage/player_profile.h"

namespace {

void SignOutAndReturn() {
    Game::SignOut();
    // ComeTo may have left a finger down for Moment::InHand. The release comes after the sign-out
    // so that the interruption hits while the finger still holds on, and so that the next lesson
    // starts with a free hand.
    Simulated::Release();
    Game::SignInAgain();
}

void LetAnotherPlay() {
    // Copied before the sign-out, because the account is needed again after the other player's
    // session, when it is saved back as the guest account.
    const AccountData account = *LoginState::UserAccount();
    Game::SignOut();
    Simulated::Release();
    Game::SignInAsNewPlayer();
    Game::Press("goButton");
    Game::Wait(1);
    Game::SignOut();
    PlayerProfile::SaveGuestAccountData(account);
    LoginUIModel::SetUserAccount(nullptr);
    VersionControl::RequestGameControl();
    Game::UntilPlaying();
}

void LoseLine() {
    Game::CutConnection();
    // Gives the game one frame without a connection while the finger is still down. The release
    // then happens offline too, before the line returns.
    Game::Frame();
    Simulated::Release();
    Game::Reconnect();
}

void CloseGame() {
    Game::Restart();
    Simulated::Release();
}

void VisitChapter() {
    Game::LeaveForChapter(1);
    Simulated::Release();
    Game::Wait(1);
    Game::ComeHome();
}

struct Interruption {
    const char* name;
    void (*happens)();
};
const Interruption kInterruptions[] = {{"sign-out", SignOutAndReturn},
                                       {"another player", LetAnotherPlay},
                                       {"lost line", LoseLine},
                                       {"restart", CloseGame},
                                       {"chapter", VisitChapter}};

// InHand stops with the finger down at 80% of the way, and JustDone one frame after the release at
// the end of the way.
enum class Moment { AtPage, AtStep, InHand, JustDone };
constexpr Moment kMoments[] = {Moment::AtPage, Moment::AtStep, Moment::InHand, Moment::JustDone};

class InterruptedChain : public Beginner {
protected:
    /// Waits until the lesson's page or step is shown again, or the lesson is over.
    static void FindWayBack(const Lesson& lesson) {
        Wait(2);  // a merge may still be running
        // An interruption right after the last touch may find the lesson already finished, so
        // being done counts as a way back as well.
        WaitFor("the lesson",
                [&] { return IsDone(lesson.section) || IsOpen("NewMandatoryGuideUI") || ShowsStep(lesson.section); });
    }
    /// Leads to the lesson's step. Returns false if the lesson is over.
    static bool GoToStep(const Lesson& lesson) {
        FindWayBack(lesson);
        if (!IsDone(lesson.section) && IsOpen("NewMandatoryGuideUI")) Go(lesson);
        return !IsDone(lesson.section);
    }

    static void ComeTo(Moment moment, const Lesson& lesson) {
        if (moment == Moment::AtPage) return FindWayBack(lesson);
        if (!GoToStep(lesson) || moment == Moment::AtStep) return;
        const auto& window = WaitForPointer(lesson.section);
        Wait(0.7f);
        const Vec2 from = HandOf(window);
        // A lesson of taps has no way to go, so the moves below stay in place. For a drag from
        // (100, 100) to (200, 150) the way is (100, 50), and InHand stops at (180, 140).
        const Vec2 way = lesson.taps > 0 ? Vec2() : PixelsOf(window.movePostion.at(1)) - from;
        Simulated::Press(from);
        Frame();
        Simulated::Move(from + way * 0.8f);
        Frame();
        if (moment == Moment::InHand) return;
        Simulated::Move(from + way);
        Frame();
        Simulated::Release();
        Frame();
    }
};

TEST_F(InterruptedChain, LeadsOnFromEveryMoment) {
    const bool triesAll = std::getenv("GUIDES");
    // Keeps counting across lessons. With one try per moment, the first lesson uses interruptions
    // 0 to 3 and the second starts with 4, so each moment meets a different one from lesson to
    // lesson.
    std::size_t turn = 0;
    for (const Lesson& lesson : kLessons) {
        for (const Moment moment : kMoments) {
            for (std::size_t tries = triesAll ? std::size(kInterruptions) : 1; tries > 0; --tries) {
                const auto& [name, happens] = kInterruptions[turn++ % std::size(kInterruptions)];
                SCOPED_TRACE(Format("{0}, moment {1}, {2}", NameOf(lesson.section), static_cast<int>(moment), name));
                ComeTo(moment, lesson);
                happens();
            }
        }
        // Finishes the lesson after its interruptions, because the next one can only be reached
        // from there. It is skipped if a JustDone round has already ended the lesson.
        if (GoToStep(lesson)) DoAsShown(lesson);
    }
    WaitForRest();
    EXPECT_FALSE(TutorialModel::HasAnyNotCompletedTutorial());
    Press("shopButton");
    WaitForWindow("ShopUI");
}

}  // namespace
