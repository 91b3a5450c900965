#pragma once

/// Prepares the readers for JSON. The type decides at compile time which reader is used: config rows have their
/// formats, plain records their field lists (engine/base/json.h), and messages their schemas (protocol/print.h).
class JsonHelper {
public:
    /// Creates the formats of all config rows, so that no table has to do so while it loads.
    static void RuntimeInitialize();
};
