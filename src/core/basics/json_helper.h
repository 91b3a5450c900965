#pragma once

class JsonHelper {
public:
    /// Creates the `RecordFormat` of every config row type in advance, so that tables load faster.
    static void RuntimeInitialize();
};
