#pragma once

#include <gtest/gtest.h>

#include "engine/scene/frame.h"

inline void RunFrames(int count) {
    while (count-- > 0) RunFrame();
}

/// Until the condition holds; the test fails when that takes longer.
template <class Condition>
void RunUntil(Condition holds, int mostFrames = 600) {
    while (!holds() && mostFrames-- > 0) RunFrame();
    EXPECT_GE(mostFrames, 0) << "waited in vain";
}
