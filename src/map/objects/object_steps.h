#pragma once

class MapObject;

/// The frame of the board's objects. It visits those that have work, and those whose idle movement is due; the
/// thousands that only stand there cost nothing. It rests while the game is offline and while a map comes or goes.
class ObjectSteps {
public:
    /// From the next frame on, for as long as it has work.
    static void Join(MapObject& object);
    /// Starts the object's idle movement after so many seconds, in place of an earlier date.
    static void AwaitIdleAnimation(MapObject& object, float seconds);

    static void Run(float seconds);
    static int CountStepped();

private:
    static void StepWorkers(float seconds);
    static void StartIdleAnimations();
};
