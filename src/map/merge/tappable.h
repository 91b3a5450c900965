#pragma once

class MapObject;

/// Handles taps on an object, depending on the object's kind.
class Tappable {
public:
    static constexpr int catButlerID = 70056;

    void Tap() {}  ///< does nothing, because objects react when the finger lifts
    /// Handles a tap. Call this when a short press ends.
    void ClickInPeriodTimeLiftUp();
    /// Calls a creature to build, attack or harvest the object.
    void DoubleClick();

    // --- the festival's cat butler, who merges for the player
    void ClickCatButle();
    void Event_OnCatButlerActivationButtonClickHandler(MapObject& butler);
    /// Plays the butler's working animation if the butler is switched on, or else the resting animation.
    void CatButlerInit();
};
