/*
 * Maps a trophy count to a rank id and that id to a segment and level, turns these into display
 * text, and decides whether two trophy counts differ in tier.
 */
#include "features/plunder/arena/segment_change_ui_model.h"

#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"

// Ids run through the five levels of one segment before the next begins: 12 gives step 11, so
// segment 2 and level 2. Ids below 1 count as 1.
Tier Tier::OfRank(int rankId) {
    const int step = std::max(rankId, 1) - 1;
    return {std::min(step / kLevels, kSegments - 1), step % kLevels + 1};
}

Tier Tier::OfTrophies(int trophies) {
    return OfRank(GlobalVariable::GetDuanIndex(trophies));
}

// Expects 1 to 5; `at` throws for other levels.
std::string Tier::NumeralOf(int level) {
    constexpr std::array kNumerals{"I", "II", "III", "IV", "V"};
    return kNumerals.at(static_cast<std::size_t>(level - 1));
}

std::string Tier::NameOfSegment(int segment) {
    constexpr std::array kNames{30400004, 30400005, 30400006, 30400007, 30400008, 30400009, 30400010};
    return L10NMgr::GetText(kNames.at(static_cast<std::size_t>(segment)));
}

std::string SegmentChangeUIModel::getLevelText(int score, int& segmentIndex, int& level, std::string& gradeLevel) {
    const Tier tier = Tier::OfTrophies(score);
    segmentIndex = tier.segment;
    level = tier.level;
    return gradeLevel = tier.Numeral();
}

bool SegmentChangeUIModel::CanPlayAnimation(int oldScore, int tagertScore) {
    if (Tier::OfTrophies(oldScore) != Tier::OfTrophies(tagertScore)) return true;
    Debug::Log("段位没变化，无需播放动画");
    return false;
}
