#pragma once

#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "core/player/account_data.h"
#include "dice.h"
#include "game/board_hand.h"
#include "sight.h"

class Recall;

/// A simulated player who makes random touches, mostly of things that were seldom touched before, and suffers mishaps
/// such as lost connections. The same seed leads to the same play. Most checks are in `Watch`.
///
///     Game({.isVeteran = true, .logsIn = false}) ...
///     Hand hand(seed);
///     hand.StartGame();
///     while (...) hand.Step();
class Hand {
public:
    explicit Hand(unsigned seed);

    /// Starts the game. If the automatic login fails, logs in by `GoHome(isThere)`. Returns false if that fails, too.
    bool StartGame(bool (*isThere)() = &Sight::IsAtHome);
    /// Makes one move, and waits until all its messages have arrived. Usually takes about a second of game time.
    void Step();
    /// Touches buttons until `isThere` returns true, including those of the login screen. Returns false after ten
    /// minutes of game time, or if the account was deleted.
    bool GoHome(bool (*isThere)() = &Sight::IsAtHome);
    /// Goes home and waits three seconds, so that flying rewards can land. Repeats this if a window opens meanwhile.
    bool RestAtHome();
    /// True if the player has deleted the account, and can only quit the game.
    static bool HasLostAccount();
    /// Stores the account, so that the next start of the game signs the player in.
    static void Remember(const AccountData& account);
    /// Makes some merges whose reports do not reach the server. The connection stays blocked afterwards.
    void PlayUnheard();
    /// True if the player is logged in and connected, on any map.
    static bool IsPlaying();
    /// True if a player would recognise the control as a close or back button.
    static bool LooksLikeWayOut(const Control& control);

    /// How often each move was made and each control was used. When the player finds a new control, the counts of the
    /// controls used just before are halved, so that they are tried again.
    std::map<std::string, int> counts;
    /// Called with a description of each move before it is made.
    std::function<void(const std::string&)> tell = [](const std::string&) {};
    /// Called after each step, including those of `GoHome`.
    std::function<void()> afterStep = [] {};
    bool hasMishaps = true;    ///< if false, the player makes only touches, without lost connections and the like
    bool trustsServer = true;  ///< if false, skips checks that need correct data from the server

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
    /// Waits for the automatic login, without moving the game's clock. Returns false if the login screen stays open.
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
    /// True if a restart would complete something that is still in progress, such as an exchange.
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
    std::deque<std::string> trail;  ///< the last controls used, except close and back buttons
    float loveOfBoard;              ///< multiplies the weights of moves on the map; random for each player
    std::optional<AccountData> formerPlayer;
};
