/*
 * Plays the game as a random player: looks at what is on the screen, draws a move by weight and
 * makes it with simulated touches and keys. `Step` chooses between a mishap and `Touch`, which
 * follows a guide or draws a move through `MakeOneOf`. Moves on controls go through `UseOneOf` to
 * `Use`. The map `counts` links the steps: it holds uses of controls, moves made and steps per
 * window, and later weights depend on it. Choices are drawn from `dice`, so adding or reordering
 * draws changes what a given seed plays.
 */
#include "hand.h"

#include "core/app/global_variable.h"
#include "engine/base/regex.h"
#include "engine/draw/window.h"
#include "engine/input/devices.h"
#include "engine/input/simulate.h"
#include "engine/scene/scene.h"
#include "engine/ui/text_input.h"
#include "game/game.h"
#include "game/opened_windows.h"
#include "lockstep.h"

namespace {

constexpr float kLongestWayHome = 600;  ///< seconds; the player may have to wait for the end of a raid

// Includes input that is hard to handle: twenty nines exceed even an unsigned 64-bit integer, and
// other entries hold placeholders, markup, quotes or characters of several bytes.
constexpr const char* kTexts[] = {"Ann",
                                  "花园的朋友",
                                  "WELCOME",
                                  "5001",
                                  "0",
                                  "-1",
                                  "99999999999999999999",
                                  "   ",
                                  "{0} %s {",
                                  "<color=red><b>loud",
                                  "'; \"quoted\" \\ ../",
                                  "🌱🌱 é",
                                  "A text that goes on and on, far longer than any field was made for, and on and on."};

// Leaves out `QuitGameUI`, because `GoHome` strongly prefers these controls and would otherwise
// confirm leaving the game.
bool LooksLikeWayOn(const Control& control) {
    static const TextPattern wayOn("(?i)/(ok|go|.*(guest|start|confirm|yes))");
    return !control.name.starts_with("QuitGameUI/") && wayOn.IsIn(control.name);
}

}  // namespace

// `loveOfBoard` lies between 0.3 and 1.8 and differs from seed to seed. It draws from `dice`, so
// `dice` must be declared before it in the class.
Hand::Hand(unsigned seed) : dice(seed), loveOfBoard(0.3f + 1.5f * dice.Part()) {
    OpenedWindows::LeaveToChance();
}

bool Hand::StartGame(bool (*isThere)()) {
    Lockstep::Begin();
    // The game gets its seed from the dice before the scene loads, so that one number determines
    // both the player and the game.
    Game::Seed(dice.Next());
    Scene::Load("Main");
    return ComeIn() || GoHome(isThere);
}

// Waits at most 100 frames. The result tells only whether the login window is gone, so it can be
// true even if the board never came into reach.
bool Hand::ComeIn() {
    const auto isIn = [] { return Game::Top() != "none" && !Game::IsOpen("LoginUI") && Sight::IsBoardInReach(); };
    for (int frames = 0; frames < 100 && !isIn(); ++frames) {
        Game::Frame(0);
        Lockstep::Settle();
    }
    return !Game::IsOpen("LoginUI");
}

void Hand::Step() {
    const bool isAway = GlobalVariable::GetGameState() != GameState::MainSceneMode;
    // A weight of 0 rules a move out, because `ByWeight` steps past it. This does not hold for the
    // last entry, which is chosen when nothing else is, so a move that can have weight 0 should
    // not stand there alone.
    const std::vector<Move> mishaps = {
        {"leave in the background", 6, &Hand::LeaveInBackground},
        {"let days pass", 5, &Hand::LetDaysPass},
        {"hear news", 10, &Hand::HearNews},
        {"change the player", 1, &Hand::ChangePlayer},
        {"sign out and return", 3, &Hand::SignOutAndReturn},
        {"meet a refusal", 6, &Hand::MeetRefusal},
        {"buy away from home", isAway ? 40.0f : 0, &Hand::BuyAwayFromHome},
        {"resize the window", 8, &Hand::ResizeWindow},
        {"play on a slow device", 2, &Hand::PlayOnSlowDevice},
    };
    // The odds apply one after another: a slow line is drawn only if the rarer cases failed, so
    // its share is slightly below a quarter. Without `hasMishaps`, none of these dice are rolled.
    if (hasMishaps && ArePowersInTheAir() && dice.OneIn(20)) {
        LeaveWhilePowersFly();
    } else if (hasMishaps && dice.OneIn(600)) {
        CloseAfterTap();
    } else if (hasMishaps && dice.OneIn(25)) {
        MakeOneOf(mishaps);
    } else if (hasMishaps && dice.OneIn(4)) {
        TouchOnSlowLine();
    } else {
        Touch();
    }
    Lockstep::Play(dice.OneIn(4) ? 0.1 : 0.6);  // sometimes only briefly, so that things still move at the next touch
    afterStep();
}

void Hand::Touch() {
    if (Sight::Guide() && !dice.OneIn(3) && FollowGuide()) return;
    // Scales the six moves that need the board, whose weights sum to 258, against 111.5 for the
    // others. At 0.3, a control is used in about 53% of draws; near 1.8, in about 17%. With the
    // board out of reach, the six get weight 0.
    const float onMap = Sight::IsBoardInReach() ? loveOfBoard : 0;
    MakeOneOf({
        {"use a control", 100, &Hand::UseControl},
        {"tap anywhere", 4, &Hand::TapAnywhere},
        {"swipe anywhere", 4, &Hand::SwipeAnywhere},
        {"press back", 0.5f, &Hand::PressBack},
        {"idle", 3, &Hand::Idle},
        {"bring to equals", 110 * onMap, &Hand::BringToEquals},
        {"tap a producer", 60 * onMap, &Hand::TapProducer},
        {"tap an object", 50 * onMap, &Hand::TapObject},
        {"fumble", 20 * onMap, &Hand::Fumble},
        {"press a sign", 15 * onMap, &Hand::PressSign},
        {"look around", 3 * onMap, &Hand::LookAround},
    });
}

void Hand::MakeOneOf(const std::vector<Move>& moves) {
    std::vector<float> weights;
    for (const Move& move : moves) weights.push_back(move.weight);
    const Move& move = moves[dice.ByWeight(weights)];
    // `UseControl` is not announced here, because `Use` tells which control it presses or drags.
    if (move.make != &Hand::UseControl) tell(move.name);
    if ((this->*move.make)()) ++counts[move.name];
}

bool Hand::GoHome(bool (*isThere)()) {
    tell("go home");
    // A snapshot, so that only uses on this way home make a control less attractive. A close
    // button used 7 times before and 9 times now has 2 tries and weighs 200 / 3, about 67. This
    // leads the player out of circles.
    std::map<std::string, int> before = counts;
    const auto liking = [&](const Control& control) {
        const auto used = counts.find(control.name);
        // The difference can be negative, because `Remember` may halve a count during the trip.
        // Without the limit, 1 + tries could reach zero.
        const int tries = used == counts.end() ? 0 : std::max(0, used->second - before[control.name]);
        return (LooksLikeWayOut(control) || LooksLikeWayOn(control) ? 200.0f : 1.0f) / static_cast<float>(1 + tries);
    };
    for (const double end = Lockstep::Now() + kLongestWayHome; !isThere(); afterStep()) {
        if (Lockstep::Now() > end || HasLostAccount()) return false;
        const bool isLed = Sight::Guide() && !dice.OneIn(5) && FollowGuide();
        // Swiping is the last resort, when no guide was followed and no control could be reached.
        if (!isLed && !UseOneOf(liking, false) && dice.OneIn(2)) SwipeAnywhere();
        Lockstep::Play(0.9);
    }
    return true;
}

// Arriving is not enough: something may still open or move, so it checks again after a pause and
// starts over if the player is no longer at home.
bool Hand::RestAtHome() {
    do {
        if (!GoHome()) return false;
        Lockstep::Play(3);
    } while (!Sight::IsAtHome());
    return true;
}

bool Hand::HasLostAccount() {
    return Game::IsOpen("DeleteAccountUI") && SystemEvents::WantsToQuit();
}

bool Hand::LooksLikeWayOut(const Control& control) {
    static const TextPattern wayOut("(?i)/.*(close|backB|exit|return|leave|retreat|giveUp)");
    return wayOut.IsIn(control.name);
}

// --- windows

/// Uses a random control, preferably one that was seldom used. Close buttons are unlikely while the board is in reach;
/// otherwise they become more likely with each step ever made in the same window.
bool Hand::UseControl() {
    constexpr float kStepsToTire = 25;
    const float steps = static_cast<float>(++counts["in " + Game::Top()]);
    // Away from the board, the wish is 2 after 25 steps in a window and 5 after 50.
    const float wishToLeave = Sight::IsBoardInReach() ? 0.1f : 1 + std::pow(steps / kStepsToTire, 2.0f);
    const auto liking = [&](const Control& control) {
        const auto used = counts.find(control.name);
        const float uses = used == counts.end() ? 0 : static_cast<float>(used->second);
        // controls that send bookings are tried more often, to test lost bookings thoroughly
        const bool pays = counts.contains("booked by " + control.name);
        // An unused control weighs 1. After one use it weighs about 0.25, or 0.53 if it sends
        // bookings.
        const float novelty = uses == 0 ? 1 : std::pow(1.5f + uses, pays ? -0.7f : -1.5f);
        return LooksLikeWayOut(control) ? novelty * wishToLeave : novelty;
    };
    return UseOneOf(liking, true);
}

/// Uses a random control that a finger can reach. Checks this only for the chosen control, because the check is slow.
bool Hand::UseOneOf(const Liking& liking, bool isPlayful) {
    std::vector<Control> controls = Sight::Controls();
    std::map<std::string, int> namesakes;
    for (const Control& control : controls) ++namesakes[control.name];
    std::vector<float> weights;
    // Dividing by the root keeps long lists from crowding out single buttons: nine controls of one
    // name weigh a third each, together 3 instead of 9.
    for (const Control& control : controls) weights.push_back(liking(control) / std::sqrt(namesakes[control.name]));
    while (!controls.empty()) {
        const std::size_t chosen = dice.ByWeight(weights);
        if (const auto point = Sight::Reach(controls[chosen])) {
            Use(controls[chosen], *point, isPlayful);
            return true;
        }
        // Both lists must shrink together, because the index drawn from `weights` is used in
        // `controls`. Each failed try removes an entry, so the loop ends.
        controls.erase(controls.begin() + chosen);
        weights.erase(weights.begin() + chosen);
    }
    return false;
}

/// Counts a use of the control. At its first use, makes the controls that led to it more likely to be used again.
void Hand::Remember(const Control& control) {
    constexpr std::size_t kTrail = 8;
    if (!counts.contains(control.name)) {
        // Rounds up, so 7 becomes 4 and 1 stays 1: a used control never counts as unused again. A
        // name that is in the trail twice is halved twice.
        for (const std::string& earlier : trail) counts[earlier] = (counts[earlier] + 1) / 2;
    }
    ++counts[control.name];
    // Ways out are counted but kept off the trail, so they gain nothing from a later discovery.
    if (LooksLikeWayOut(control)) return;
    trail.push_back(control.name);
    if (trail.size() > kTrail) trail.pop_front();
}

void Hand::Use(const Control& control, Vec2 point, bool isPlayful) {
    Remember(control);
    // A control that takes both is dragged half the time; one that takes only drags is always
    // dragged.
    const bool isDragged = (control.uses & TakesDrag) && (!(control.uses & TakesClick) || dice.OneIn(2));
    if (isDragged) {
        tell("drag " + control.name);
        return Game::Pan(point, Anywhere());
    }
    if (isPlayful && dice.OneIn(6)) {
        tell("press twice " + control.name);
        TapTwice(point);
    } else {
        tell("press " + control.name);
        Game::Tap(point);
    }
    // The tap may have focused a text field. On the way home `isPlayful` is false, so nothing is
    // typed there.
    if (isPlayful && TextInput::Focused()) TypeSomething();
}

void Hand::TypeSomething() {
    if (!dice.OneIn(4)) TextInput::Focused()->SetText("");
    const std::string text = dice.AnyOf(kTexts);
    tell("type " + text);
    Simulated::Type(text);
    if (dice.OneIn(3)) {
        const Key key = dice.OneIn(2) ? Key::Enter : Key::Backspace;
        Simulated::PressKey(key);
        Simulated::ReleaseKey(key);
    }
    Game::Frame();
}

bool Hand::FollowGuide() {
    const auto pointer = Sight::Guide();
    if (!pointer) return false;
    tell("follow the guide");
    if (pointer->dragsTo) {
        Game::Pan(pointer->from, *pointer->dragsTo);
    } else if (dice.OneIn(10)) {
        Game::Pan(pointer->from, Anywhere());  // drags away a ball that may float over the target
    } else {
        // sometimes taps higher, because a creature may stand in front of the target
        const Vec2 above(0, dice.OneIn(3) ? 60 * dice.Part() : 0);
        for (int taps = 1 + dice.Below(2); taps > 0; --taps) Game::Tap(pointer->from + above);
    }
    return true;
}

Vec2 Hand::Anywhere() {
    // Drawn in two statements, because C++ does not fix the order in which arguments are
    // evaluated. Two draws inside the call could swap x and y between compilers.
    const float x = dice.Part(), y = dice.Part();
    return GameWindow::Size() * Vec2(x, y);
}

bool Hand::TapAnywhere() {
    Game::Tap(Anywhere());
    return true;
}

bool Hand::SwipeAnywhere() {
    const Vec2 from = Anywhere();
    Game::Pan(from, Anywhere());
    return true;
}

bool Hand::PressBack() {
    Simulated::PressKey(Key::Back);
    // A frame runs while the key is down and another after its release, so the game meets both
    // states.
    Game::Frame();
    Simulated::ReleaseKey(Key::Back);
    Game::Frame();
    return true;
}

bool Hand::Idle() {
    // `Below(20)` gives 0 to 19, so the pause ranges from 2 to 21.
    Lockstep::Play(2 + dice.Below(20));
    return true;
}
