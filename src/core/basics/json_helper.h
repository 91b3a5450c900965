#pragma once

/// Prepares the reading of JSON. The type of a value decides at compile time how it is read: config rows by their
/// formats, plain records by their field lists (engine/base/json.h), and messages by their schemas (protocol/print.h).
class JsonHelper {
public:
    /// Creates the formats of all config rows, so that no table has to do so while it loads.
    static void RuntimeInitialize();
};
