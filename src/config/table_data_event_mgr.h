#pragma once

/// Loads the texts of the config tables from the game's assets.
class TableDataEventMgr {
public:
    /// Binds the loader; further calls change nothing.
    static void BindAllEvent();
};
