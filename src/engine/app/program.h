#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Describes a game to the engine.
struct Application {
    std::string title;
    std::string icon;                        ///< name of the picture that the desktop shows for the window
    std::vector<std::string> renderLayers;   ///< layers that cameras can show
    std::vector<std::string> sortingLayers;  ///< from back to front
    std::string firstScene;                  ///< name of the first scene's layout
    /// Switches all texts to a language. Called before the first scene if the command line names a language. Throws if
    /// there are no texts in that language.
    void (*useLanguage)(std::string_view name) = nullptr;
};

/// Runs the game until the player quits, the script ends or the requested number of frames is reached. Returns the exit
/// code: 0 for success, 1 for a failure, more for invalid arguments.
int RunProgram(int argc, const char* const* argv, const Application& application);
