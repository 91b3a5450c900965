#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

enum class MapMode : int;

/// Has the player gone on with his garden on another device since this one last had it? Then the reports and records
/// that wait here are of an older garden, and nothing of them may be booked.
///
/// A login tells only that another device has been there, and the counts of reports cannot tell whose they are: one
/// that was booked although its answer was lost counts, too. So who changes a garden for the first time after another
/// device was there leaves a new mark before. It stands among the guides' progress, the only text that the server keeps
/// for the player, where clients ignore what is no guide.
class OtherDevice {
public:
    /// Known from the login until a load has ended, also if the line breaks or the game ends in between.
    static bool HasGoneOn();

    // --- for the login
    static void BeforeLogin();  ///< its answer may be lost, and the next one tells only of itself
    static void AfterLogin(bool wasHereLast);
    static void AfterRegistration();
    /// Asks the server, if that login or an earlier one leaves it open, and drops the reports if he has.
    static void FindOut(std::function<void()> found);
    /// Earlier versions leave no mark. There a map has gone on if the server has counted a number that waits here.
    static void FindOutBy(const std::map<MapMode, int>& counts);

    // --- for the load
    static void BeginLoad(std::string_view guides);
    static void EndLoad();

    // --- for who changes the garden
    /// Another device may have been there since this one last changed it, and this one has changed nothing yet. The
    /// journal holds back what the game reports by itself, so nobody else has to ask.
    static bool IsOnlyLooking();
    /// Before a report or a booking leaves: the mark, unless it is there, and behind it what was held back.
    static void LeaveMark();
    static std::string WithMark(std::string_view guides);  ///< for the journal, when their progress leaves
};
