#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

enum class MapMode : int;

/// Finds out whether the player has continued the garden on another device since this device was last used. If so, the
/// reports and records that this device has not sent yet are out of date, and must not be booked.
///
/// The answer to a login only says whether another device was there. The counts of reports do not tell which device
/// sent them: a report also counts if it was booked but its answer was lost. So after another device was there, each
/// device leaves a new mark before its first change to the garden. The mark is saved as part of the guides' progress.
/// That is the only text that the server keeps for a player, and clients ignore everything in it that is not a guide.
class OtherDevice {
public:
    /// True if the player has continued on another device. This is known from the login until a load is completed, even
    /// if the connection breaks or the game ends in between.
    static bool HasGoneOn();

    // --- for the login
    /// Notes that a login is waiting for its answer. Only this answer tells whether another device was there. If the
    /// answer is lost, the next login has to assume that one was.
    static void BeforeLogin();
    static void AfterLogin(bool wasHereLast);
    static void AfterRegistration();
    /// If the logins leave open whether the player has continued elsewhere, asks the server for the mark. If the player
    /// has, drops the waiting reports. Then calls `found`.
    static void FindOut(std::function<void()> found);
    /// Call this if the garden has no mark, because an earlier version of the game has saved it. Finds out from the
    /// counts of reports whether the player has continued elsewhere: if the server's count has reached the number of a
    /// report that still waits on this device, another device has changed the map.
    static void FindOutBy(const std::map<MapMode, int>& counts);

    // --- for the load
    static void BeginLoad(std::string_view guides);
    static void EndLoad();

    // --- for code that changes the garden
    /// True if another device may have changed the garden, and this one has changed nothing since. The journal then
    /// holds back the reports that the game makes by itself, so no other code needs to ask.
    static bool IsOnlyLooking();
    /// Sends the mark, unless the server has it, and then the reports that were held back. Call this before sending a
    /// report or a booking.
    static void LeaveMark();
    /// Returns the guides' progress with the mark added. The journal calls this when it sends the progress.
    static std::string WithMark(std::string_view guides);
};
