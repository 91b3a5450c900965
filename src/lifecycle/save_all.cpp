// The part of `CacheWriters` that saves several features at once, or the whole game.

#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "engine/base/clock.h"
#include "engine/base/debug.h"
#include "engine/base/log.h"
#include "features/anniversary/anniversary_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/island/ms_model.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/reports/guide_log_up_load.h"
#include "map/saves/base_camp_model.h"
#include "storage/local_cache.h"
#include "storage/map_object_timer_control.h"
#include "storage/player_profile.h"
#include "storage/storage_notices.h"

namespace {

/// The order matters: `SaveSceneData` must follow `SaveMapObjectData`, and `SaveTrophyballPosition` must follow
/// `SaveSceneData`.
constexpr void (*kWriters[])() = {
    LocalCache::SaveUserData,
    LocalCache::SaveTutorialData,
    LocalCache::SaveAllShopData,
    LocalCache::SaveWindOutputData,
    LocalCache::SaveMapObjectData,
    LocalCache::SavePlunderCacheData,
    LocalCache::SavePlunderHistoryArmyData,
    LocalCache::SaveTaskData,
    LocalCache::SaveAvatarData,
    LocalCache::SaveAvatarFrameData,
    LocalCache::SaveChapterTrophyball,
    LocalCache::SaveCampTrophyBall,
    LocalCache::SaveHandbookData,
    LocalCache::SaveChatSet,
    LocalCache::SaveChestData,
    [] { LocalCache::SaveChapterData(true); },
    [] {
        // While the activity is closed, its stored data is left as it was.
        if (MajorFestivalsModel::IsActivityOpen()) LocalCache::SaveMajorFestivalsData();
    },
    LocalCache::SaveSettingData,
    LocalCache::SaveBatterballData,
    LocalCache::SaveRankData,
    LocalCache::SaveActivityRedDot,
    LocalCache::SaveLeagueData,
    LocalCache::SaveSceneData,
    LocalCache::SaveTrophyballPosition,
};

// All three conditions must hold. On the login screen the answer is false even if the cache is
// open.
bool HasGame() {
    return LocalCache::IsOpen() && LocalCache::KnowsCountdowns() && !IsIn(GameState::LoginModel);
}

// The loading flag counts only if the current map is the garden; on other kinds of map it doesn't
// hold up saving.
bool IsMapLoading() {
    return MapKind::Current().IsGarden() && MapMgr::isMapInitializeLoading;
}

}  // namespace

// Saves the whole game as one unit. Returns quietly if there is no game to save or the garden is
// still loading, but throws if writing fails, so a caller has to expect both outcomes.
void CacheWriters::SaveAllData() {
    if (!HasGame() || IsMapLoading()) {
        Debug::Log("LocalCache未初始化，不保存任何数据");
        return;
    }
    // These run before the transaction opens, so a later failure of the writers doesn't undo them.
    for (const auto save :
         {MapObjectTimerControl::StopCountingExitTime, GuideLogUpLoad::SaveFile, PlayerProfile::SaveCameraProperty}) {
        Guarded(save);  // if one fails, the rest is still saved
    }
    Stopwatch watch;
    watch.Start();
    try {
        // `Commit` is reached only after each writer has returned. If `SaveMapObjectData` throws,
        // for example, neither `SaveSceneData` nor the commit runs, and control goes to the catch
        // below.
        Transaction all(LocalCache::Connection());
        for (const auto write : kWriters) write();
        all.Commit();
        // A commit without an exception isn't enough: if the connection reports that its data
        // isn't kept, this joins the same failure path.
        if (!LocalCache::Connection().IsKept()) throw std::runtime_error("the disk takes no database");
    } catch (const std::exception& error) {
        // Asks for another save first, then tells the player, and finally passes the original
        // exception on to the caller.
        LocalCache::SaveAllSoon();
        TellSaveFailed(error.what());
        throw;
    }
    Debug::LogFormat("保存数据成功 ，用时:{0}毫秒", watch.Milliseconds());
}

// The game state selects the model that owns the open scene. In a state without such a model, such
// as `LoginModel`, nothing is written.
void CacheWriters::SaveSceneData() {
    switch (GlobalVariable::GetGameState()) {
        case GameState::MainSceneMode:
            return BaseCampModel::SaveSceneData();
        case GameState::AnniversaryScene:
            return AnniversaryModel::SaveSceneData();
        case GameState::MountainsSeas:
            return MSModel::SaveSceneData();
        default:
            return;
    }
}
