#pragma once

#include <cstdint>
#include <span>
#include <vector>

/// Converts the coverage of a shape (0 to 255, in rows of `width`) into each pixel's signed distance to the shape's
/// edge: positive inside, and at most `reach`. The shape needs an empty margin of `reach` pixels on all sides. Its
/// corners become slightly round.
std::vector<float> DistancesToEdge(std::span<const std::uint8_t> coverage, int width, int reach);
