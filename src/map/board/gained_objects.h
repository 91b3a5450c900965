#pragma once

#include <functional>

class MapObject;

/// The listener hears of each object that becomes the player's own: of what drifts when it comes, and of what stands on
/// cells once these are all cured. What is only prepared or shown counts for nothing.
void HearOfGainedObjects(const std::function<void(MapObject&)>& listener);
