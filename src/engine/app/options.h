#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

/// What the program can be told on its command line.
struct Options {
    bool offscreen = false;  ///< no window, drawing in software, no sound hardware
    int width = 1334, height = 750;
    std::string script;  ///< file with input, waits, clock jumps and pictures
    std::string shot;    ///< picture of the last frame
    std::optional<std::uint64_t> seed;
    std::int64_t frames = 0;  ///< ends after so many; 0: runs until quit
    std::string data;         ///< folder of everything that outlives the run
    std::string content;      ///< folder of the built-in resources
    std::string scene;        ///< a template to start with in place of the game
    std::string language;     ///< of all texts; empty: the game's own
    bool help = false;
    std::string error;  ///< what was wrong with the arguments; empty when nothing was

    static Options Parse(std::span<const char* const> arguments);
    static std::string_view Help();
};
