#pragma once

#include <string_view>

// What the player has to know about the local storage.

/// Says whom to write to when there is no database.
void TellDatabaseMissing();

/// Logs why something could not be stored and tells the player, who can free space. While it goes on, once a minute.
void TellSaveFailed(std::string_view reason);
