#pragma once

#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "account/login/account_data.h"
#include "dice.h"
#include "game/board_hand.h"
#include "sight.h"

class Recall;

/// A player who never stops and was taught nothing: he touches whatever `Sight` shows him, rather what he has seldom
/// touched, and meets with mishaps. He checks only what he alone knows, such as what he has paid for; `Watch` does the
/// rest. The same seed gives the same play.
///
///     Game({.isVeteran = true, .logsIn = false}) ...
///     Hand hand(seed);
///     hand.StartGame();
///     while (...) hand.Step();
class Hand {
public:
    explicit Hand(unsigned seed);

    /// Loads the main scene under `Lockstep`, and gets in, or there if it takes touches. False when he does not.
    bool StartGame(bool (*isThere)() = &Sight::IsAtHome);
    /// One move and a short wait, after which all messages have arrived. About a second of game time.
    void Step();
    /// By touches, from wherever he is, also from the login screen. False when he is not there after ten minutes, or
    /// his account is gone.
    bool GoHome(bool (*isThere)() = &Sight::IsAtHome);
    /// Goes home and waits until rewards that fly have landed, which may open a window.
    bool RestAtHome();
    /// He had it deleted and did not take it back in time; the window that tells him so leads only out of the game.
    static bool HasLostAccount();
    /// The next start of the game finds him signed in on this device.
    static void Remember(const AccountData& account);
    /// Some merges at home, on a dead line.
    void PlayUnheard();
    /// The player is in his game, on whatever map, with a connection.
    static bool IsPlaying();
    /// As a player knows a cross or an arrow when he sees one.
    static bool LooksLikeWayOut(const Control& control);

    /// How often each move was made, and each control used since it last led to something new.
    std::map<std::string, int> counts;
    /// Hears what he is about to do.
    std::function<void(const std::string&)> tell = [](const std::string&) {};
    /// Runs after each step, also after those on the way home.
    std::function<void()> afterStep = [] {};
    bool hasMishaps = true;    ///< else he only touches
    bool trustsServer = true;  ///< else he expects nothing of what he asks it for

private:
    struct Move {
        const char* name;
        float weight;
        bool (Hand::*make)();  ///< false when there is no chance for it
    };
    struct BoardMoves : BoardHand {
        explicit BoardMoves(unsigned seed) : BoardHand(seed) {}
        using BoardHand::Dither, BoardHand::DropAnywhere, BoardHand::Gather, BoardHand::LookAround,
            BoardHand::MoveByTwoTaps, BoardHand::UseTwoFingers;
    };
    using Liking = std::function<float(const Control&)>;

    void MakeOneOf(const std::vector<Move>& moves);
    void Touch();
    /// No time passes for a player who is known.
    static bool ComeIn();
    Vec2 Anywhere();

    // --- windows: hand.cpp
    bool UseControl();
    bool UseOneOf(const Liking& liking, bool isPlayful);
    void Use(const Control& control, Vec2 point, bool isPlayful);
    void Remember(const Control& control);
    void TypeSomething();
    bool FollowGuide();
    bool TapAnywhere();
    bool SwipeAnywhere();
    bool PressBack();
    bool Idle();

    // --- maps: hand_on_board.cpp
    bool BringToEquals();
    bool TapProducer();
    bool TapObject();
    bool Fumble();
    bool PressSign();
    bool LookAround();

    // --- hand_mishaps.cpp
    void TouchOnSlowLine();
    void BuyOn(Recall& recall);
    void LoseConnection(Recall& recall, int heard);
    static bool ComeBackAtOnce(Recall& recall);
    void LookAfterKill(const Recall& recall, int heard);
    static bool WouldLoadSettle();  ///< what is under way here, so that a second game would show more
    bool LeaveInBackground();
    bool LetDaysPass();
    bool HearNews();
    bool ChangePlayer();

    // --- hand_in_haste.cpp
    bool LeaveWhilePowersFly();
    bool CloseAfterTap();
    void TapTwice(Vec2 point);

    // --- hand_habits.cpp
    bool SignOutAndReturn();
    bool MeetRefusal();
    bool BuyAwayFromHome();
    bool ResizeWindow();
    bool PlayOnSlowDevice();

    Dice dice;
    BoardMoves board{dice.Next()};
    std::deque<std::string> trail;  ///< the controls that were used last
    float loveOfBoard;              ///< one hand lives on the maps, another in the windows
    std::optional<AccountData> formerPlayer;
};
