#pragma once

/// Lets `TableDataMgr` load the config tables from the game's assets.
class TableDataEventMgr {
public:
    /// Call this before the first use of a table. Further calls change nothing.
    static void BindAllEvent();
};
