#include "core/app/is_in.h"
#include "engine/base/format.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/chapters/chapter_model.h"
#include "game/kept.h"
#include "map/board/map_index.h"

/// Returns the same text before and after an unlocking chest becomes ready, because this happens by itself. Returns the
/// state's number if the chest is not unlocking, or if it is ready too early or too late.
static std::string StateOf(const ChapterChestData& chest) {
    const auto due = chest.TimeLeft() > 0 ? ChapterChestState::Unlocking : ChapterChestState::Unlock;
    return chest.state == due ? "unlocking" : Format("in state {0}", static_cast<int>(chest.state));
}

static void ReadChapters(Facts& facts) {
    for (const auto& [index, info] : ChapterModel::ChapterDBDataDict()) {
        const bool isPlayed = IsIn(GameState::LevelModel) && index == MapIndex::CurrentChapterIndex;
        if (isPlayed) facts["chapter that is played"] = TextOf(index);
        if (info.pass_count == 0 && info.has_cache == Cache_NO) continue;
        facts[Format("chapter {0}", index)] =
            Format("{0} passes, {1} stars, {2} s, score {3}, chest {4}+{5}", info.pass_count, info.str_count,
                   info.fastest_pass_time, info.maximum_pass_count, info.chest_stage, info.chest_stage_count);
        if (isPlayed) continue;  // leave out the state of a running chapter, because every save changes it
        facts[Format("run of chapter {0}", index)] =
            Format("{0} at {1} s, score {2}, left {3} times", info.has_cache, info.cache_time, info.cache_score,
                   info.continuous_cache_count);
    }
    for (const auto& [pos, chest] : ChapterChestModel::ChapterChestDic()) {
        if (chest.state == ChapterChestState::Empty) continue;
        facts[Format("chapter chest {0}", pos)] =
            Format("{0} {1} until {2}", chest.id, StateOf(chest), chest.timeStamp);
    }
}
static const Kept chapters{Kept::Booked, &ReadChapters};
