#pragma once

#include <exception>
#include <string_view>

/// Tells the player that the local database is missing, and how to contact support.
void TellDatabaseMissing();

constexpr int kSaveFailedText = 30790001;  ///< asks the player to free space

/// Logs why something could not be saved, and asks the player to free space, at most once a minute.
void TellSaveFailed(std::string_view reason);
/// True if something could not be saved within the last minute.
bool HasSaveJustFailed();

/// Runs `write`. If it fails, tells the player and does not throw.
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

/// Runs `write`, which writes to the cache database. If it fails, tells the player; during a larger save, throws
/// instead, so that the whole save is undone.
template <class Write>
void WriteToCache(Write write) {
    if (IsSaveRunning()) return write();
    WriteOrTell(write);
}
