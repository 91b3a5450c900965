#pragma once

#include <map>
#include <string>
#include <string_view>

enum class MapMode : int;

/// Finds out whether the player has changed the garden on another device. If so, this device's unsent reports are out
/// of date and must not be sent.
///
/// The server keeps a mark, a text that identifies the device which changed the garden last. A device that logs in
/// after another one saves a new mark before its first change. So if the server has a mark that this device does not
/// know, another device has changed the garden. The mark is stored with the tutorials' progress, the only free text
/// that the server keeps for a player. The tutorials ignore it.
class OtherDevice {
public:
    /// True if another device has changed the garden, and this device has not loaded the changes yet.
    static bool HasGoneOn();

    // --- for the login
    /// Call this before sending a login request. The server's answer tells whether another device has logged in since
    /// this one last did. If the answer is lost, the next login assumes that this may have happened.
    static void BeforeLogin();
    static void AfterLogin(bool wasHereLast);
    static void AfterRegistration();
    /// True if the login must fetch the game's data and pass the tutorials' progress to `FindOutBy`.
    static bool IsInDoubt();
    /// Finds out whether another device has changed the garden. If so, drops this device's unsent reports.
    static void FindOutBy(std::string_view guides);
    /// If the server has no mark, for example after an old version of the game has saved the garden, the function above
    /// decides nothing. This one then decides by `counts`, the number of reports that the server has received for each
    /// map.
    static void FindOutBy(const std::map<MapMode, int>& counts);

    // --- for loading the game
    static void BeginLoad(std::string_view guides);
    static void EndLoad();

    // --- for code that changes the garden
    /// True if another device may have logged in, and the player has changed nothing on this device since then. During
    /// this time, reports that the game makes by itself are held back.
    static bool IsOnlyLooking();
    /// Saves a new mark on the server if one is needed, then sends the reports that were held back. Call this before
    /// sending a report or a booking.
    static void LeaveMark();
    /// Returns `guides`, the tutorials' progress, with the mark added. Call this only when sending the progress,
    /// because it may create a new mark.
    static std::string WithMark(std::string_view guides);
};
