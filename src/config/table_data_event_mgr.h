#pragma once

/// Gives the config tables their texts from the game's assets.
class TableDataEventMgr {
public:
    /// Binds the loader; further calls change nothing.
    static void BindAllEvent();
};
