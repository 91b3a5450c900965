#include "map/saves/unfinished.h"

#include "core/app/game_state.h"
#include "core/app/is_in.h"
#include "core/player/unanswered/own_deed.h"
#include "engine/base/log.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/land/released_powers.h"
#include "map/objects/anim_mgr_class.h"
#include "storage/local_cache.h"
#include "ui/animations/anim_mgr.h"

void Unfinished::Add(Tween motion) {
    if (const MapMgr* board = MapMgr::Instance()) motion.SetTarget(*board);
}

void Unfinished::Finish() {
    if (!IsIn(GameState::MainSceneMode, GameState::AnniversaryScene, GameState::MountainsSeas)) return;
    if (!MapMgr::IsInPlay() || !LocalCache::KnowsCountdowns()) return;
    const NoDeedOfTap leaving;
    // Keep this order. The camera's movement may open an area, a merge may release powers, and these powers may cure
    // the area.
    Guarded([] {
        if (const auto* camera = CameraGestureMgr::Instance()) CompleteTweens(*camera);
    });
    Guarded([] {
        const MapMgr& board = *MapMgr::Instance();
        while (IsTweening(board)) CompleteTweens(board);  // a merge may trigger another one
    });
    for (const auto& flight : std::vector(AnimMgr::animMgrList())) Guarded([&] { flight->Land(); });
    Guarded(&ReleasedPowers::Book);
}
