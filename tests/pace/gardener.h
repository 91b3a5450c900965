#pragma once

#include <chrono>
#include <map>
#include <string>

/// Plays like a sensible new player who spends no money. Reads the game's state instead of the screen. Plays by
/// touches, but moves the camera in code. PACE_TRACE=1 in the environment prints each move.
class Gardener {
public:
    /// A moment: the time since the first start of the game, and how much of it was spent playing.
    struct Moment {
        std::chrono::seconds sinceStart, played;
    };

    Gardener();

    void FollowFirstLessons();
    /// Plays until the total playing time is reached.
    void PlayUntil(std::chrono::seconds total);
    /// Closes the game, and continues after this time.
    void StayAway(std::chrono::seconds time);

    Moment Now() const;
    /// Prints one line of the progress table; the first call also prints its heading.
    void PrintState();
    void PrintSummary() const;
    /// Returns the percentage of all experience that came from dew and from merging anything but crystals.
    int ExperienceFromGardening() const;

    std::map<int, Moment> levels;
    /// The longest time between two moves. The duration of a move, such as a whole chapter, does not count.
    std::chrono::seconds longestWait{};
    std::map<std::string, int> tally;
    std::map<std::string, int> experience;  ///< by source

private:
    bool MakeMove();
    void NoteLevel();
    void NoteExperience();

    std::chrono::milliseconds start, away{}, lastMove;
    /// earliest time at which each move may be repeated, by the move's name
    std::map<std::string, std::chrono::milliseconds> notBefore;
    bool hasHeading = false;
};
