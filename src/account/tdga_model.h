#pragma once

#include <string_view>

/// What the game reports about its use.
enum class SelfEvent : int {
    VIP_LEVEL = 0,
    MODIFY_NAME = 3,
    GAME_ERROR_UI_SHOW = 184,
    GAME_SERVER_CLOSE_INFO = 185,
    GAME_CLICENT_RUN_EX = 186,
    Avatar_Modify = 227,
};

/// Reports about the use of the game.
class TDGAModel {
public:
    static void UserDefineEvent(SelfEvent event, std::string_view info);
    static void UserErrorEvent(SelfEvent event, std::string_view info);
};
