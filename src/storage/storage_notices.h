#pragma once

#include <exception>
#include <string_view>

// What the player has to know about the local storage.

/// Tells the player that the local database is missing, and how to contact support.
void TellDatabaseMissing();

/// Logs why something could not be saved, and asks the player to free space, at most once a minute.
void TellSaveFailed(std::string_view reason);

/// Runs a write that can be repeated later. If it fails, the player is told, and nothing is thrown.
template <class Write>
void WriteOrTell(Write write) {
    try {
        write();
    } catch (const std::exception& error) {
        TellSaveFailed(error.what());
    }
}

/// True while the player's cache database is in the middle of a save.
bool IsSaveRunning();

/// Writes to the cache database. Inside a larger save, a failure is thrown, because it has to undo the whole save.
template <class Write>
void WriteToCache(Write write) {
    if (IsSaveRunning()) return write();
    WriteOrTell(write);
}
