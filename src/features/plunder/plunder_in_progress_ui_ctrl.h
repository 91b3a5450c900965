#pragma once

class MapObject;

/// The window of a raid that is going on.
class PlunderInProgressUICtrl {
public:
    /// What a raider has harvested flies in from the board.
    static void PlayFlyInAnimationFromMap(const MapObject& /*from*/, int /*producedId*/, int /*count*/) {}
};
