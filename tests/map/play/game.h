#pragma once

#include <optional>

#include "account/road.h"
#include "core/basics/point.h"

class MapObject;

/// A new player at home, logged in to a real server, and the fingers that play. The game's time and the network take
/// turns: messages wait while time passes, and time waits while they travel (`CatchUp`, `WaitFor`, a login). So the
/// same touches give the same game on every machine.
class Game : public Road {
protected:
    static constexpr double kFrameSeconds = 0.1, kIdleFrameSeconds = 0.5;

    void SetUp() override;
    void TearDown() override;
    /// Of all that the game draws from now on.
    static void Seed(unsigned seed);

    // --- time
    static void Frame(double seconds = kFrameSeconds);
    static void Wait(double seconds, double frameSeconds = kFrameSeconds);
    /// Throws when it does not come true in that much of the game's time.
    static void WaitFor(const std::string& what, const std::function<bool()>& holds, double seconds = 60);
    /// No merge, glide, flight of powers or opening of an area is under way.
    static void WaitForRest();

    // --- fingers; their touches take the way of real ones
    static Vec3 MiddleOf(Point cell);
    static Vec2 OnScreen(Vec3 place);
    /// Turns the camera so that both are in view.
    static void LookAt(Vec3 one, Vec3 other);
    /// Where a finger gets this object, which is brought into view; none when it is hidden behind others.
    static std::optional<Vec2> Aim(const MapObject& object, std::optional<Vec3> alsoInView = {});
    static void Tap(Vec2 point);
    static bool Tap(const MapObject& object);
    static bool DoubleTap(const MapObject& object);
    static void Click(const Button& button);
    /// Picks it up and holds it over that place.
    static bool Hold(const MapObject& object, Vec3 over);
    static bool Drag(const MapObject& object, Point to);
    static void Release();
    static void Pan(Vec2 from, Vec2 to);
    static void Pinch(Vec2 middle, float fromGap, float toGap);

    // --- maps and runs
    static void LeaveForChapter(int chapter);
    static void ComeHome();
    /// As after closing the game: the map comes from the server, its countdowns from the device.
    static void Restart();
    /// The game notices it in its next frame.
    void CutConnection();
    /// After the connection has ended. True when the map had to be fetched anew.
    static bool Reconnect();

    // --- the server
    /// Returns when it has heard all that was sent, and the client all its answers.
    static void CatchUp();
    /// The client's board, its store and the server's board are the same.
    static void ExpectAgreement();
};
