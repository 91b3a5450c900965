#include "engine/base/format.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/chapters/chapter_model.h"
#include "game/kept.h"
#include "map/board/is_in.h"

static void ReadChapters(Facts& facts) {
    for (const auto& [index, info] : ChapterModel::ChapterDBDataDict()) {
        const bool isPlayed = IsIn(GameState::LevelModel) && index == ChapterModel::CurrentChapterIndex;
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
            Format("{0} in state {1} until {2}", chest.id, static_cast<int>(chest.state), chest.timeStamp);
    }
}
static const Kept chapters{Kept::Booked, &ReadChapters};
