#pragma once

/// The anniversary map.
class AnniversaryModel {
public:
    /// Player level from which the map is open.
    static int ENTRANCE_UNLOCK_LEVEL();
};
