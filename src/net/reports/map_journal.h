#pragma once

#include <functional>

enum class MapMode : int;

/// Opens the journals of the maps, which each connection does anew: only the server knows how many reports it has.
class MapJournal {
public:
    /// For each login, before anything is asked or shown that builds on the reports: the server gets those that wait,
    /// of all maps and in the order in which they were made. The login has told the count of the home map; those of the
    /// others are asked for if they have reports, or are shown. If the server does not tell, or stops answering, the
    /// player gets on all the same, and what is left waits for the next login.
    static void DeliverAll(int countOfHome, MapMode shown, std::function<void()> delivered);

    /// Island and anniversary map, before they are loaded. False when the server did not tell its count.
    static void Open(MapMode map, std::function<void(bool isOpen)> opened);

    static void Step();     ///< each frame while there is a connection
    static void Abandon();  ///< another connection begins, which delivers anew
};
