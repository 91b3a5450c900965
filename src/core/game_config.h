#pragma once

/// What kind of build this is.
class GameConfig {
public:
    static bool IsPublish();  ///< for the stores
};
