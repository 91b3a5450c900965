#pragma once

#include <compare>
#include <string>

/// A place on the ladder of the arena: seven segments from bronze to king, with five levels in each.
struct Tier {
    static constexpr int kSegments = 7, kLevels = 5;

    /// The tier of a row of `RankData`; 0, for less than the first row needs, counts as the first.
    static Tier OfRank(int rankId);
    static Tier OfTrophies(int trophies);
    static std::string NumeralOf(int level);
    static std::string NameOfSegment(int segment);

    std::string Numeral() const { return NumeralOf(level); }
    std::string Name() const { return NameOfSegment(segment) + " " + Numeral(); }
    int Points() const { return level + kLevels * segment; }  ///< 1 to 35
    friend auto operator<=>(const Tier&, const Tier&) = default;

    int segment = 0;  ///< from 0
    int level = 1;    ///< from 1
};

/// Whether a change of trophies is worth a celebration.
class SegmentChangeUIModel {
public:
    /// Gives the numeral, which is also `gradeLevel`.
    static std::string getLevelText(int score, int& segmentIndex, int& level, std::string& gradeLevel);
    static bool CanPlayAnimation(int oldScore, int tagertScore);
};
