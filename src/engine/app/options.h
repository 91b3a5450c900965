#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

/// The options of the command line.
struct Options {
    bool offscreen = false;  ///< runs without a window and sound, and draws in software
    int width = 1334, height = 750;
    std::string script;  ///< file with simulated input and other commands
    std::string shot;    ///< file for a picture of the last frame
    std::optional<unsigned> seed;
    std::int64_t frames = 0;  ///< number of frames to run; 0: no limit
    std::string data;         ///< folder for saved data
    std::string content;      ///< folder of the built-in resources
    std::string scene;        ///< name of the scene to load instead of the game's first one
    std::string language;     ///< language of all texts; empty: the game's default
    bool help = false;
    std::string error;  ///< what is wrong with the arguments; empty if they are valid

    static Options Parse(std::span<const char* const> arguments);
    static std::string_view Help();
};
