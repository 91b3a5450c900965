#pragma once

#include <string_view>

/// What the game reports about its use.
enum class SelfEvent : int {
    VIP_LEVEL = 0,
    MODIFY_NAME = 3,
    Avatar_Modify = 227,
};

/// Reports about the use of the game.
class TDGAModel {
public:
    static void UserDefineEvent(SelfEvent event, std::string_view info);
};
