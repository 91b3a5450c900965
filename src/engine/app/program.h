#pragma once

#include <string>
#include <string_view>
#include <vector>

/// What a game says about itself before its first frame.
struct Application {
    std::string title;
    std::vector<std::string> renderLayers;   ///< chosen by cameras
    std::vector<std::string> sortingLayers;  ///< back to front
    std::string firstScene;                  ///< name of its layout
    /// Asked before the first scene when the command line names a language. Throws if there are no texts in it.
    void (*useLanguage)(std::string_view name) = nullptr;
};

/// Opens the window, runs frames until somebody quits, a script has ended or the asked number is reached, and tells
/// the components. Returns what main returns: 0, or 1 when a script failed, an offscreen run logged an error or
/// another game runs on the same saved data.
int RunProgram(int argc, const char* const* argv, const Application& application);
