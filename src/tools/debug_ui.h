#pragma once

/// The developers' console.
class DebugUI {
public:
    static constinit inline bool MSReplace = false;  ///< the island's buttons show their other look
};
