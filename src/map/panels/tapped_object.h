#pragma once

#include <functional>

class MapObject;

/// Passes a pressed object on to `show`, as soon as the finger lifts or has rested for a moment. Until then, the press
/// may begin a drag, and a panel that described the object would only flash. Null is passed on at once. Each call
/// replaces the one that still waits.
void ShowWhenTapped(MapObject* pressed, std::function<void(MapObject*)> show);
