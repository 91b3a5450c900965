#pragma once

class MapObject;

/// What an object does when it is tapped, by its kind.
class Tappable {
public:
    static constexpr int catButlerID = 70056;

    void Tap() {}  ///< the press alone does nothing to any kind
    /// At the end of a short press.
    void ClickInPeriodTimeLiftUp();
    /// Calls a creature to build, attack or harvest it.
    void DoubleClick();

    // --- the festival's cat butler, who merges for the player
    void ClickCatButle();
    void Event_OnCatButlerActivationButtonClickHandler(MapObject& butler);
    /// Shows whether he is at work.
    void CatButlerInit();
};
