/*
 * Writes the festival's board and its tasks to local storage. A static `OwnBoard::Writer` ties the
 * save function to the `EventTemplate` state. The function first rules out moments when the board
 * must not be written, then saves the chapter, its JSON copy and the trophy balls together.
 */
#include "core/app/is_in.h"
#include "engine/base/short_json.h"
#include "engine/device/preferences.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/tasks/task_model.h"
#include "map/board/map_mgr.h"
#include "map/saves/map_data_cache.h"
#include "net/reports/own_board.h"
#include "storage/entity_and_monster_data_cache.h"
#include "storage/local_cache.h"
#include "storage/map_object_game_data.h"

static const OwnBoard::Writer board{GameState::EventTemplate, &CacheWriters::SaveMajorFestivalsData, &MapMgr::IsInPlay};

void CacheWriters::SaveMajorFestivalsData() {
    using Chapters = MajorFestivalsChapterModel;
    if (OwnBoard::IsHeldBack()) return;
    // While a map is still loading, the board does not yet show the player's real progress.
    if (!LocalCache::KnowsCountdowns() || !IsIn(GameState::EventTemplate) || MapMgr::isMapInitializeLoading) return;
    // Do not save an empty board: a rollback may have just cleared it.
    if (MajorFestivalsModel::IsActivityOpen() && Chapters::IsOnBoard() && !MapMgr::MapGrids().IsEmpty()) {
        Chapters::SaveMajorFestivalsChapterInfoForDB();
        Preferences::SetText(Chapters::StorageKey(), ToShortJson(Chapters::CurrentChapterInfo()));
        LocalCache::SaveBallsOfChapters();
    }
    // Stands outside the check above, so tasks are saved even when the board is empty or the
    // festival has closed.
    TaskModel::SaveActivityTaskToPlayerProfile();
}
