#pragma once

#include "protocol/forward.h"

/// The island.
class MSModel {
public:
    static constinit bool Initializing, Initialized;  ///< its data is on the way, is there

    /// The server closes or opens an island.
    static void MS_NotifyIslandClose_CallBack(const GameProto::Island_status_config& island);

    static constinit int strengthCount;  ///< stamina

    static void ChangeStrength(int count, bool limit);
};
