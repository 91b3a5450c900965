#pragma once

class MapObject;

/// Handles taps on an object.
class Tappable {
public:
    static constexpr int catButlerID = 70056;

    void Tap() {}  ///< does nothing, because objects react when the finger lifts
    /// Handles a tap. Call this when a short press ends.
    void ClickInPeriodTimeLiftUp();
    void Bounce();  ///< plays the movement of a tapped object
    void Knock();   ///< the same, with the sound of a solid object
    /// Calls a creature to build, attack or harvest the object.
    void DoubleClick();

    // --- the festival's cat butler, who merges for the player
    void ClickCatButle();
    void Event_OnCatButlerActivationButtonClickHandler(MapObject& butler);
    /// Plays the butler's working animation if the butler is switched on, or else the resting animation.
    void CatButlerInit();
};
