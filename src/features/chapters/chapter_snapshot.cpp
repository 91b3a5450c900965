// Copies the board of the current run into the chapter's record, so that the run can be continued later.

#include "config/rows/chapter_rows.h"
#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "features/chapters/board_snapshot.h"
#include "features/chapters/chapter_model.h"
#include "map/board/map_mgr.h"

namespace {

bool IsUnderWay(ChapterState state) {
    using enum ChapterState;
    return state == InChapterScene || state == ChallengeCountDown || state == ChapterStart || state == ChapterRun ||
           state == ChapterPause;
}

}  // namespace

bool ChapterModel::SetLevelInfoForDB() {
    LocalChapterInfo* info = FindChapterInfo(CurrentChapterIndex);
    // After a login, the state is `None` until the run continues. Keep the old snapshot until then.
    if (!info || ChapterStatus() == ChapterState::None || MapMgr::MapGrids().IsEmpty()) return false;
    if (!IsIn(GameState::LevelModel) || !IsUnderWay(ChapterStatus())) {
        info->ClearSnapshot();
        return false;
    }
    Debug::Log("这个是正在游戏的过程中  所以要进行数据存储来着");
    info->has_cache = Cache_Have;
    info->cache_goal = CurrentLevelData()->finishCondition;
    info->cache_time = TimerCount();
    info->cache_score = ChapterScore();
    info->cache_add_time = timeAddCount;
    const BoardSnapshot board = BoardSnapshot::Take(info->index, BoardSnapshot::CreatureNumbers::ForEachKind);
    info->map_data = board.cells;
    info->entity_data = board.objects;
    info->purification_data = board.purification;
    return true;
}
