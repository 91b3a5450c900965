#pragma once

#include <compare>
#include <string>

/// A tier of the raids: one of seven segments from bronze to king, and one of five levels in it.
struct Tier {
    static constexpr int kSegments = 7, kLevels = 5;

    /// Returns the tier of a row of `RankData`, or the lowest tier if the id is 0.
    static Tier OfRank(int rankId);
    static Tier OfTrophies(int trophies);
    static std::string NumeralOf(int level);
    static std::string NameOfSegment(int segment);

    std::string Numeral() const { return NumeralOf(level); }
    std::string Name() const { return NameOfSegment(segment) + " " + Numeral(); }
    int Points() const { return level + kLevels * segment; }  ///< 1 to 35
    friend auto operator<=>(const Tier&, const Tier&) = default;

    int segment = 0;  ///< starts at 0
    int level = 1;    ///< starts at 1
};

/// Finds the tier for a number of trophies, and tells whether a change of trophies also changes the tier.
class SegmentChangeUIModel {
public:
    /// Returns the level as a Roman numeral, and also stores it in `gradeLevel`.
    static std::string getLevelText(int score, int& segmentIndex, int& level, std::string& gradeLevel);
    static bool CanPlayAnimation(int oldScore, int tagertScore);
};
