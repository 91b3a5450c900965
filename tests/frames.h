#pragma once

#include <gtest/gtest.h>

#include "engine/scene/frame.h"

inline void RunFrames(int count) {
    while (count-- > 0) RunFrame();
}

/// Runs frames until the condition holds; fails the test if that takes more than `mostFrames`.
template <class Condition>
void RunUntil(Condition holds, int mostFrames = 600) {
    while (!holds() && mostFrames-- > 0) RunFrame();
    EXPECT_GE(mostFrames, 0) << "the condition never became true";
}
