#pragma once

#include <memory>
#include <string>
#include <vector>

class Picture;

/// The badge of a raid rank's tier, and the level within this tier: "I" to "V".
struct PlunderGrade {
    std::shared_ptr<Picture> sprite;
    std::string level;
};

/// Raid ranks, and the pictures and texts for ranks, rankings and shields.
class RaidRanks {
public:
    /// Returns the id of the highest rank that this number of trophies reaches, or 0 if it reaches none.
    static int GetDuanIndex(int trophyCount);
    static PlunderGrade GetPlunderGrade(int score);
    /// Returns the badge of the rank that is `growthInterval` steps above the rank for this score, but not above the
    /// highest rank. Sets the indexes to the ids of both ranks. If the score is below the first rank, returns the first
    /// badge and leaves the indexes unchanged.
    static PlunderGrade GetPlunderNextGrade(int score, int growthInterval, int& currentIndex, int& targetIndex);
    /// Returns the medal for the place `level` in a ranking. The first three places have their own, all others share
    /// one.
    static std::shared_ptr<Picture> GetRankSprite(int level);
    static std::shared_ptr<Picture> GetShieldSprite(int time);

    /// The title of a range of places in the arena's ranking, and the range as text. Both are empty if the table has no
    /// such range.
    struct RankingText {
        std::string title, places;
    };
    static RankingText GetRankingString(const std::vector<int>& range);
};
