/*
 * Turns trophy scores into ranks, and ranks, places and times into pictures and texts. A score is
 * compared with the rank rows in table order, and the id of the last row reached then selects a
 * badge and a level. Counting stops at the first row not reached, so the rows must be sorted by
 * rising needScore.
 */
#include "core/player/raid_ranks.h"

#include <algorithm>
#include <array>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/draw/picture.h"

namespace {
constexpr std::string_view kAtlas = "Inavde";

// Each badge covers five ranks, starting at rank 1. Rank 7 is step 6, which gives tier 1 and level
// index 1: "silver_segment" with "II". Ranks below 1 count as 1. From rank 36 on, the last badge
// stays while the levels start again at "I".
PlunderGrade GradeOf(int rank) {
    constexpr std::array kBadges = {"bronze_segment",  "silver_segment",      "glod_segment", "platinum_segment",
                                    "diamond_segment", "grandmaster_segment", "king_segment"};
    constexpr std::array kLevels = {"I", "II", "III", "IV", "V"};
    const auto step = static_cast<std::size_t>(std::max(rank, 1) - 1);
    const auto tier = std::min(step / kLevels.size(), kBadges.size() - 1);
    return {UISpriteAtlasMgr::LoadSprite(kBadges[tier], kAtlas), kLevels[step % kLevels.size()]};
}

/// Returns how many ranks this score reaches.
std::size_t CountReached(const Rows<RankData>& ranks, int score) {
    std::size_t reached = 0;
    while (reached < ranks.size() && score >= ranks[reached]->needScore) ++reached;
    return reached;
}
}  // namespace

// Returns 0 if not even the first rank is reached; GradeOf draws that like rank 1.
int RaidRanks::GetDuanIndex(int trophyCount) {
    const auto ranks = TableDataMgr::GetAllRankDatas();
    const std::size_t reached = CountReached(ranks, trophyCount);
    return reached == 0 ? 0 : ranks[reached - 1]->id;
}

PlunderGrade RaidRanks::GetPlunderGrade(int score) {
    return GradeOf(GetDuanIndex(score));
}

PlunderGrade RaidRanks::GetPlunderNextGrade(int score, int growthInterval, int& currentIndex, int& targetIndex) {
    const auto ranks = TableDataMgr::GetAllRankDatas();
    const std::size_t reached = CountReached(ranks, score);
    // Leaves both output indexes untouched, so the caller must give them values beforehand.
    if (reached == 0) return GradeOf(0);
    currentIndex = ranks[reached - 1]->id;
    // Limits the target to 1 up to the number of rows, which relies on ids that run from 1 without
    // gaps. With 35 rows, id 34 plus an interval of 3 gives 35.
    targetIndex = std::min(std::max(1, currentIndex + growthInterval), static_cast<int>(ranks.size()));
    return GradeOf(targetIndex);
}

std::shared_ptr<Picture> RaidRanks::GetRankSprite(int level) {
    // Any place outside 1 to 3, also 0 or a negative one, shares the picture "4_place".
    const int place = level >= 1 && level <= 3 ? level : 4;
    return UISpriteAtlasMgr::LoadSprite(Format("{0}_place", place), kAtlas);
}

std::shared_ptr<Picture> RaidRanks::GetShieldSprite(int time) {
    constexpr std::array kShields = {"shield_wood", "shield_sliver", "shield_golden"};
    const auto rows = TableDataMgr::GetAllShieldDatas();
    // The first shield needs no row, so shield n is guarded by row n - 1. With rows at times 10
    // and 20, a time of 15 fails the second row, passes the first and gets "shield_sliver".
    std::size_t shield = std::min(kShields.size() - 1, rows.size());
    while (shield > 0 && time < rows[shield - 1]->time) --shield;
    return UISpriteAtlasMgr::LoadSprite(kShields[shield], kAtlas);
}

RaidRanks::RankingText RaidRanks::GetRankingString(const std::vector<int>& range) {
    constexpr int kArena = 1, kFirstTitle = 29500007, kPlaces = 29500017, kLastPlace = 29500019;
    constexpr int kOpenBand = 5001;  // first place of the last range, which has no upper end
    static std::vector<RowPtr<RankRewardData>> needList;
    // Filled once and kept in table order. The position in this list selects the title below, so
    // the order matters: the third band gets text 29500009.
    if (needList.empty()) {
        for (const auto row : TableDataMgr::GetAllRankRewardDatas()) {
            if (row->rankID == kArena) needList.push_back(row);
        }
    }
    if (range.size() < 2) return {};
    const auto row = std::ranges::find_if(
        needList, [&](const auto& band) { return !band->range.empty() && band->range[0] == range[0]; });
    if (row == needList.end()) return {};
    std::string places = TextOf(range[0]);
    // A range of 4 to 10 becomes "4~10", and one of 1 to 1 just "1".
    if (range[0] != range[1]) places += "~" + (range[0] == kOpenBand ? L10NMgr::GetText(kLastPlace) : TextOf(range[1]));
    return {L10NMgr::GetText(kFirstTitle + static_cast<int>(row - needList.begin())),
            Format(L10NMgr::GetText(kPlaces), places)};
}
