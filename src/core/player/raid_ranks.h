#pragma once

#include <memory>
#include <string>
#include <vector>

class Picture;

/// The badge of a raid rank and its step within the tier: "I" to "V".
struct PlunderGrade {
    std::shared_ptr<Picture> sprite;
    std::string level;
};

/// Raid ranks, their badges and rewards.
class RaidRanks {
public:
    /// Returns the highest rank for this number of trophies, and 0 below the first rank.
    static int GetDuanIndex(int trophyCount);
    static PlunderGrade GetPlunderGrade(int score);
    /// Returns the rank that is `growthInterval` steps above the rank for this score, and sets the indexes to the ids
    /// of both ranks. If the score does not reach the first rank, the indexes stay unchanged.
    static PlunderGrade GetPlunderNextGrade(int score, int growthInterval, int& currentIndex, int& targetIndex);
    /// Returns the medal for a place in a ranking. The first three places have their own, all others share one.
    static std::shared_ptr<Picture> GetRankSprite(int level);
    static std::shared_ptr<Picture> GetShieldSprite(int time);

    /// The texts for a range of places that get the same reward in the arena: its title and its places. Both are empty
    /// if the table has no such range.
    struct RankingText {
        std::string title, places;
    };
    static RankingText GetRankingString(const std::vector<int>& range);
};
