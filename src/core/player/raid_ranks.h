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
    /// The rank that so many trophies reach; 0 below the first.
    static int GetDuanIndex(int trophyCount);
    static PlunderGrade GetPlunderGrade(int score);
    /// The rank so many steps above the present one. Both numbers stay as they are when not even the first is reached.
    static PlunderGrade GetPlunderNextGrade(int score, int growthInterval, int& currentIndex, int& targetIndex);
    static std::shared_ptr<Picture> GetRankSprite(int level);  ///< for the first three places and the others
    static std::shared_ptr<Picture> GetShieldSprite(int time);

    /// Title and places of a reward band of the arena; empty for a band that is not in the table.
    struct RankingText {
        std::string title, places;
    };
    static RankingText GetRankingString(const std::vector<int>& range);
};
