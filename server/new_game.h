#pragma once

#include <string>

namespace ServerSave {
class Player;
}

/// The game as a new player finds it: the home map of the layout "Map_BaseCamp", the first tasks, and a little money.
void StartNewGame(ServerSave::Player& player, const std::string& content);
