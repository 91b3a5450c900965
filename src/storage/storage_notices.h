#pragma once

#include <exception>
#include <string_view>

// What the player has to know about the local storage.

/// Says whom to write to when there is no database.
void TellDatabaseMissing();

/// Logs why something could not be stored and tells the player, who can free space. While it goes on, once a minute.
void TellSaveFailed(std::string_view reason);

/// For what can also be written later: a failure is told to the player and goes no further.
template <class Write>
void WriteOrTell(Write write) {
    try {
        write();
    } catch (const std::exception& error) {
        TellSaveFailed(error.what());
    }
}

/// Whether the player's cache database is in the middle of a save.
bool IsSaveRunning();

/// Writes to the cache database, where a failure inside a larger save has to undo all of it.
template <class Write>
void WriteToCache(Write write) {
    if (IsSaveRunning()) return write();
    WriteOrTell(write);
}
