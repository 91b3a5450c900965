#pragma once

/// The maps whose changes are reported to the server. The reports are kept until the server has received them.
enum class MapMode : int { Normol = 0, Anniversary = 1, MountainsSeas = 2 };
