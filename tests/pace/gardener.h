#pragma once

#include <chrono>
#include <map>
#include <string>

/// A new player who plays sensibly and without haste, by touches alone, and pays no money. He reads the game's state
/// as a player reads the screen. With PACE_TRACE=1 in the environment he tells each move.
class Gardener {
public:
    /// When something was first true: by the clock, and in time spent playing.
    struct Moment {
        std::chrono::seconds sinceStart, played;
    };

    Gardener();

    void FollowFirstLessons();
    /// Until he has played that long in all.
    void PlayUntil(std::chrono::seconds total);
    /// Closes the game, and comes back.
    void StayAway(std::chrono::seconds time);

    Moment Now() const;
    /// One line of the curve; the first comes with the heading.
    void PrintState();
    void PrintSummary() const;
    /// Percent of all experience: from merging anything but crystals, and from dew. Crystals and their light bring the
    /// rest. Tasks and harvests bring none, but things to merge.
    int ExperienceFromGardening() const;

    std::map<int, Moment> levels;
    /// The longest time in which he found nothing useful to do. A chapter counts as one move.
    std::chrono::seconds longestWait{};
    std::map<std::string, int> tally;
    std::map<std::string, int> experience;  ///< by what has brought it

private:
    bool MakeMove();
    void NoteLevel();
    void NoteExperience();

    std::chrono::milliseconds start, away{}, lastMove;
    std::map<std::string, std::chrono::milliseconds> notBefore;  ///< of the moves that he does not repeat at once
    bool hasHeading = false;
};
