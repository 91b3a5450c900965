#pragma once

/// The number of the map on the board, under which its balls and its weather are saved.
class MapIndex {
public:
    /// The chapter that was chosen or is being played. Other maps have an index too, such as 0 (home), 900 (test), 4000
    /// (anniversary) and 5000 (island).
    static constinit inline int CurrentChapterIndex = 0;
};
