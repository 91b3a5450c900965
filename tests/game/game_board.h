#pragma once

#include <optional>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/math.h"

class MapObject;

/// The board under the player's fingers. No message travels during a touch: `Wait` or `CatchUp` follow.
class GameBoard {
public:
    /// The first of this id that a finger can get; throws when there is none.
    static MapObject& Usable(int id);
    /// A present, in a ball above the clearing; the server hears of it.
    static MapObject& Receive(std::vector<int> ids);
    /// What all balls of the home map hold.
    static std::vector<int> InBalls();

    // False when it is hidden behind others.
    static bool Tap(const MapObject& object);
    static bool DoubleTap(const MapObject& object);
    static bool Drag(const MapObject& object, Point to);
    /// Picks it up and holds it over that place, until `Release`.
    static bool Hold(const MapObject& object, Vec3 over);
    static void Pinch(Vec2 middle, float fromGap, float toGap);

    static Vec3 MiddleOf(Point cell);
    static Vec2 OnScreen(Vec3 place);
    /// Turns the camera so that both are in view.
    static void LookAt(Vec3 one, Vec3 other);
    /// Where a finger gets this object, which is brought into view.
    static std::optional<Vec2> Aim(const MapObject& object, std::optional<Vec3> alsoInView = {});
    /// The camera glides by frames, not by time, and nobody knows how many frames a login takes.
    static void StopCamera();

    /// No merge, glide, flight of powers or opening of an area is under way.
    static void WaitForRest();
    /// Without any window.
    static void LeaveForChapter(int chapter);
    static void ComeHome();

    /// The client's board, its store and the server's board are the same.
    static void ExpectAgreement();
};
