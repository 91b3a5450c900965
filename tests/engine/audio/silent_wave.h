/*
 * Builds an uncompressed mono WAVE file of 8-bit samples in memory.
 */
#pragma once

#include <cstdint>
#include <string>
#include <utility>

/// Returns a silent sound file of this length.
inline std::string SilentWave(float seconds) {
    constexpr std::uint32_t kRate = 8000;
    const auto size = static_cast<std::uint32_t>(seconds * kRate);
    std::string file = "RIFF";
    const auto number = [&](std::uint32_t value, int bytes) {
        for (int i = 0; i < bytes; ++i) file += static_cast<char>(value >> 8 * i);
    };
    // After this number come 36 bytes of headers and then the samples.
    number(36 + size, 4);
    file += "WAVEfmt ";
    for (const auto& [value, bytes] : {std::pair{16u, 4}, {1u, 2}, {1u, 2}, {kRate, 4}, {kRate, 4}, {1u, 2}, {8u, 2}}) {
        number(value, bytes);
    }
    file += "data";
    number(size, 4);
    // Samples of 8 bits are unsigned, so silence is 128.
    return file + std::string(size, '\x80');
}
