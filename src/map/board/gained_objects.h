#pragma once

#include <functional>

class MapObject;

/// Calls the listener for each object that the player gains: floating objects when they are created, also while a map
/// loads, and objects on cells once all of their cells are cured.
void HearOfGainedObjects(const std::function<void(MapObject&)>& listener);
