#pragma once

#include <functional>

enum class MapMode : int;

/// The journals of island and anniversary map, which each connection opens anew. That of the home map opens with the
/// login.
class MapJournal {
public:
    using Opened = std::function<void(bool isComplete)>;
    /// Asks how many reports the server has counted, and has the others sent again. Answers when the server has them
    /// all, or with false when it did not tell; if the connection ends in between, the next one's answer counts.
    static void Open(MapMode map, Opened opened);
};
