#pragma once

#include <string>

/// Tells the config tables where their texts come from.
class TableDataEventMgr {
public:
    /// Binds the loader; further calls change nothing.
    static void BindAllEvent();

    /// Text of a table by its asset name; throws when there is none. Reads content/tables unless told otherwise.
    static std::string (*LoadText)(const std::string& assetName);
};
