#pragma once

class MapObject;

/// Updates the board's objects in each frame. Skips those that have nothing to do. Pauses while the game is offline,
/// and while a map is being loaded or cleared.
class ObjectSteps {
public:
    /// Updates the object in every frame from now on, for as long as it has work.
    static void Join(MapObject& object);
    /// Starts the object's idle movement after this time. A second call replaces the first.
    static void AwaitIdleAnimation(MapObject& object, float seconds);

    static void Run(float seconds);
    static int CountStepped();

private:
    static void StepWorkers(float seconds);
    static void StartIdleAnimations();
};
