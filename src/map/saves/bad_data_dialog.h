#pragma once

#include <string_view>

/// Tells the player that the saved map is damaged. The player can write to support or leave the game.
class BadDataDialog {
public:
    static constexpr int kCreatureTwice = 20300020, kUnknownObject = 20300023;  ///< text ids
    static void Show(std::string_view content);
};
