#pragma once

#include <cstdint>
#include <span>
#include <vector>

/// Turns the coverage of a shape (0 to 255, rows of `width`) into the signed distance of each pixel to the shape's
/// edge, positive inside and never beyond `reach`. The shape needs an empty margin of that width on all sides. Its
/// corners come out a little rounded.
std::vector<float> DistancesToEdge(std::span<const std::uint8_t> coverage, int width, int reach);
