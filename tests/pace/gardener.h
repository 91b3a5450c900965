#pragma once

#include <chrono>
#include <map>
#include <string>

/// A new player who plays sensibly and without haste, by touches alone, and spends no money. The code reads the game's
/// state instead of the screen. PACE_TRACE=1 in the environment prints each move.
class Gardener {
public:
    /// A moment, as the time since the start of the game and as the time spent playing until then.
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
    /// Returns the percentage of all experience that came from dew and from merging anything but crystals. The rest
    /// comes from crystals and their light. Tasks and harvests yield no experience, only objects to merge.
    int ExperienceFromGardening() const;

    std::map<int, Moment> levels;
    /// The longest time without a useful move. A chapter counts as one move.
    std::chrono::seconds longestWait{};
    std::map<std::string, int> tally;
    std::map<std::string, int> experience;  ///< by source

private:
    bool MakeMove();
    void NoteLevel();
    void NoteExperience();

    std::chrono::milliseconds start, away{}, lastMove;
    /// earliest time at which a move may be repeated, for moves that need a pause
    std::map<std::string, std::chrono::milliseconds> notBefore;
    bool hasHeading = false;
};
