#pragma once

#include <functional>

enum class MapMode : int;

/// Sends the saved reports of the maps after each connect, and waits until the server has received them.
class MapJournal {
public:
    /// Sends the saved reports of all maps. Calls `delivered` when the server has received them, or when it stops
    /// answering. Call this at each login, before you request data that depends on reports. `countOfHome` is the number
    /// of the last home map report that the server has. `shown` is the map that the player will see.
    static void DeliverAll(int countOfHome, MapMode shown, std::function<void()> delivered);

    /// Opens the journal of a map, which sends its saved reports. Call this before you load the island or the
    /// anniversary map, and load the map only if `isOpen` is true.
    static void Open(MapMode map, std::function<void(bool isOpen)> opened);

    static void Step();  ///< call this each frame while connected
    /// call this when a new connection begins: stops waiting for the server, and does not call `delivered`
    static void Abandon();
};
