#pragma once

class MapObject;

/// Updates the board's objects in each frame: those that have work, and those whose idle movement is due. The thousands
/// of others cost nothing. Pauses while the game is offline, and while a map is being loaded or cleared.
class ObjectSteps {
public:
    /// Updates the object from the next frame on, for as long as it has work.
    static void Join(MapObject& object);
    /// Starts the object's idle movement after this time, and cancels an earlier call.
    static void AwaitIdleAnimation(MapObject& object, float seconds);

    static void Run(float seconds);
    static int CountStepped();

private:
    static void StepWorkers(float seconds);
    static void StartIdleAnimations();
};
