#pragma once

class MapObject;

/// Carries out taps on an object, depending on its kind.
class Tappable {
public:
    static constexpr int catButlerID = 70056;

    void Tap() {}  ///< a press alone has no effect on any object
    /// Call this when a short press ends.
    void ClickInPeriodTimeLiftUp();
    /// Calls a creature to build, attack or harvest the object.
    void DoubleClick();

    // --- the festival's cat butler, who merges for the player
    void ClickCatButle();
    void Event_OnCatButlerActivationButtonClickHandler(MapObject& butler);
    /// Plays the butler's animation for working or resting.
    void CatButlerInit();
};
