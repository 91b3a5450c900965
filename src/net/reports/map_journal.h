#pragma once

#include <functional>

enum class MapMode : int;

/// Opens the journals of the maps after each connect. Asks the server first how many reports of each map it has.
class MapJournal {
public:
    /// Sends the waiting reports of all maps, in the order in which they were made, and then calls `delivered`. Call
    /// this at each login, before anything that depends on reports is requested or shown. `countOfHome` is the number
    /// of the last home map report that the server has. For another map, asks the server for this number if the map has
    /// waiting reports or is `shown`. If the server does not answer, the login continues, and the remaining reports
    /// wait for the next login.
    static void DeliverAll(int countOfHome, MapMode shown, std::function<void()> delivered);

    /// Opens the journal of a map. Call this before the island or the anniversary map is loaded. `isOpen` is false if
    /// the server did not tell how many reports it has, or if late reports had to be sent first. After late reports,
    /// the game is loaded again.
    static void Open(MapMode map, std::function<void(bool isOpen)> opened);

    static void Step();  ///< call this each frame while connected
    /// ends the delivery; call this when a new connection begins, because it starts another delivery
    static void Abandon();
};
