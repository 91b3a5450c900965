#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Describes a game to the engine.
struct Application {
    std::string title;
    std::vector<std::string> renderLayers;   ///< layers that cameras can show
    std::vector<std::string> sortingLayers;  ///< from back to front
    std::string firstScene;                  ///< name of the first scene's layout
    /// Switches all texts to a language. Called before the first scene if the command line names a language. Throws if
    /// there are no texts in that language.
    void (*useLanguage)(std::string_view name) = nullptr;
};

/// Runs the game until the player quits, the script ends or the requested number of frames is reached. Then tells the
/// components that the program ends. Returns the exit code: 0, 2 for invalid arguments, or 1 if the game could not
/// start, a script failed, an offscreen run logged an error, or another game uses the same saved data.
int RunProgram(int argc, const char* const* argv, const Application& application);
