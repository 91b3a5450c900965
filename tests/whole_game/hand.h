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

/// A simulated player who never stops and was taught nothing: touches whatever `Sight` finds, preferably things that
/// were seldom touched, and suffers mishaps. It checks only what depends on its own moves, such as payments; `Watch`
/// checks the rest. The same seed leads to the same play.
///
///     Game({.isVeteran = true, .logsIn = false}) ...
///     Hand hand(seed);
///     hand.StartGame();
///     while (...) hand.Step();
class Hand {
public:
    explicit Hand(unsigned seed);

    /// Loads the main scene under `Lockstep`, and logs in until `isThere` holds. Returns false if that fails.
    bool StartGame(bool (*isThere)() = &Sight::IsAtHome);
    /// Makes one move and a short wait, after which all messages have arrived. Takes about a second of game time.
    void Step();
    /// Goes home by touches from wherever the player is, even from the login screen. Returns false if `isThere` does
    /// not hold after ten minutes, or the account is gone.
    bool GoHome(bool (*isThere)() = &Sight::IsAtHome);
    /// Goes home and waits until flying rewards have landed, which may open a window.
    bool RestAtHome();
    /// True if the player asked to delete the account, and did not cancel this in time. The window that says so only
    /// leads out of the game.
    static bool HasLostAccount();
    /// Stores the account, so that the next start of the game signs the player in.
    static void Remember(const AccountData& account);
    /// Makes some merges at home without a connection.
    void PlayUnheard();
    /// True if the player is in the game, on whatever map, with a connection.
    static bool IsPlaying();
    /// True if a player would recognise the control as a close or back button.
    static bool LooksLikeWayOut(const Control& control);

    /// How often each move was made, and how often each control was used since it last led to something new.
    std::map<std::string, int> counts;
    /// Called with a description of each move before it is made.
    std::function<void(const std::string&)> tell = [](const std::string&) {};
    /// Called after each step, also after those on the way home.
    std::function<void()> afterStep = [] {};
    bool hasMishaps = true;    ///< if false, the player only touches
    bool trustsServer = true;  ///< if false, the checks expect nothing of the server's replies

private:
    struct Move {
        const char* name;
        float weight;
        bool (Hand::*make)();  ///< returns false if there is no opportunity for the move
    };
    struct BoardMoves : BoardHand {
        explicit BoardMoves(unsigned seed) : BoardHand(seed) {}
        using BoardHand::Dither, BoardHand::DropAnywhere, BoardHand::Gather, BoardHand::LookAround,
            BoardHand::MoveByTwoTaps, BoardHand::UseTwoFingers;
    };
    using Liking = std::function<float(const Control&)>;

    void MakeOneOf(const std::vector<Move>& moves);
    void Touch();
    /// Gets through the login screen. Takes no game time if the player is known.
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
    /// true if the server has booked something that this game shows only later, so that a second game would show more
    static bool WouldLoadSettle();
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
    float loveOfBoard;              ///< some players prefer the maps, others the windows
    std::optional<AccountData> formerPlayer;
};
