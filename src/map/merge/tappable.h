#pragma once

class MapObject;

/// Handles taps on an object.
class Tappable {
public:
    void Tap() {}  ///< does nothing, because objects react when the finger lifts
    /// Handles a tap. Call this when a short press ends.
    void ClickInPeriodTimeLiftUp();
    void Bounce();  ///< plays the movement of a tapped object
    void Knock();   ///< the same, with the sound of a solid object
    /// Calls a creature to build, attack or harvest the object.
    void DoubleClick();
};
