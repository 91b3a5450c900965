#pragma once

#include <optional>

/// What the server does wrong on purpose, so that tests can see what clients make of it.
struct Switches {
    std::optional<int> status;  ///< refuses the next report with this status
    bool indexError = false;    ///< says at the next report that one is missing
    bool dropBefore = false;    ///< ends the connection instead of storing the next report
    bool dropAfter = false;     ///< ends it after storing the next report, before the answer
    int swallow = 0;            ///< stores so many reports without an answer
    bool isSilent = false;      ///< does not answer the heartbeat
    bool splits = false;        ///< sends every byte by itself
    int joins = 0;              ///< answers reports in groups of so many
};
