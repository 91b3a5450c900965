#pragma once

/// Which reader serves which type is settled when the program is built: config rows have their formats, plain records
/// their field lists (engine/base/json.h), messages their schemas (protocol/print.h).
class JsonHelper {
public:
    /// Makes the formats of all config rows, so that no table waits for its own.
    static void RuntimeInitialize();
};
