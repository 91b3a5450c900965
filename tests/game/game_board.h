#pragma once

#include <optional>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/math.h"

class MapObject;

/// Touches the board like a player. No messages are exchanged during a touch: call `Wait` or `CatchUp` afterwards.
class GameBoard {
public:
    /// Returns the first unlocked object with this id that a finger can reach; throws if there is none.
    static MapObject& Usable(int id);
    /// Adds a floating ball that contains these objects to the home map, and reports it to the server.
    static MapObject& Receive(std::vector<int> ids);
    /// Returns the ids of all objects inside the home map's balls.
    static std::vector<int> InBalls();

    // These return false if something covers the object.
    static bool Tap(const MapObject& object);
    static bool DoubleTap(const MapObject& object);
    static bool Drag(const MapObject& object, Point to);
    /// Picks the object up and holds it over this place until `Release`.
    static bool Hold(const MapObject& object, Vec3 over);
    static void Pinch(Vec2 middle, float fromGap, float toGap);

    static Vec3 MiddleOf(Point cell);
    static Vec2 OnScreen(Vec3 place);
    /// Moves the camera so that both places are in view.
    static void LookAt(Vec3 one, Vec3 other);
    /// Brings the object into view and returns the screen point at which a finger reaches it, if there is one.
    static std::optional<Vec2> Aim(const MapObject& object, std::optional<Vec3> alsoInView = {});
    /// Stops the camera's glide. Call before a login, or the camera could end up in a different place in each run.
    static void StopCamera();

    /// Waits until no object merges or slides, no purifying power is in flight and no area is opening. Creatures may
    /// still move.
    static void WaitForRest();
    /// Starts the chapter directly, without the windows in which a player chooses it.
    static void LeaveForChapter(int chapter);
    static void ComeHome();

    /// Checks that the client's board, its local database and the server's board agree.
    static void ExpectAgreement();
};
