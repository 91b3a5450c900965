#pragma once

/// The anniversary map.
class AnniversaryModel {
public:
    static constinit bool Initializing, Initialized;  ///< its data is on the way, is there

    /// Player level from which the map is open.
    static int ENTRANCE_UNLOCK_LEVEL();
};
