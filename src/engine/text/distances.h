#pragma once

#include <cstdint>
#include <span>
#include <vector>

/// Returns each pixel's signed distance to the edge of a shape, from -`reach` outside to `reach` inside. `coverage`
/// tells how much of each pixel the shape covers, from 0 to 255. The shape needs an empty margin of `reach` pixels on
/// all sides.
std::vector<float> DistancesToEdge(std::span<const std::uint8_t> coverage, int width, int reach);
