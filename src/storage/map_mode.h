#pragma once

/// The maps whose changes are kept in a journal until the server has them.
enum class MapMode : int { Normol = 0, Anniversary = 1, MountainsSeas = 2 };
