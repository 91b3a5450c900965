/*
 * Remembers which tips the player has seen, and runs the sight marker, the camera move to the
 * portal and the mirror's animation. The seen tips sit in a dictionary of `MapMgr`:
 * `InitClickToCollectDic` fills it from the profile, and `AddClickTip` changes it and writes the
 * whole of it back. The mirror runs on a chain of timers: some rounds of "idle", one of "idle2",
 * then `PlaySkinPiecesAnimation` again. `skinPiecesTimer` holds the one pending step of that
 * chain, so replacing it ends the chain.
 */
#include "map/board/board_tips.h"

#include <boost/json.hpp>

#include "assets/scenery/skeleton_animation_time.h"
#include "config/rows/const_values.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/json.h"
#include "engine/base/random.h"
#include "engine/motion/skeleton.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "storage/player_profile.h"
#include "ui/pools/engine_object_pool.h"
#include "ui/pools/pool_mgr.h"
#include "ui/windows/ui_mgr.h"

constinit OwnedTimer BoardTips::skinPiecesTimer;

// Loads which tips the player has seen. The saved text holds two lists: the ids, and a flag for each id.
void BoardTips::InitClickToCollectDic() {
    const std::string text = PlayerProfile::LoadKeyClickToCollect();
    if (text.empty()) return;
    auto& tips = MapMgr::clickToCollectTipDic();
    // Cleared before parsing, so damaged text leaves no tips instead of a mix of old and new ones.
    tips.clear();
    try {
        const boost::json::object stored = ParseJson(text).as_object();
        if (!stored.contains("key")) return;
        // Each list is itself JSON text inside the outer object, for example
        // {"key":"[5,9]","value":"[1,1]"}, and so needs a second parse.
        const auto numbers = [&](std::string_view name) {
            return boost::json::value_to<std::vector<int>>(ParseJson(stored.at(name).as_string()));
        };
        // Both lists are parsed before the first entry is stored, so an error in either one adds
        // nothing.
        const std::vector<int> ids = numbers("key"), flags = numbers("value");
        // Stops at the shorter list: with three ids and two flags, the third id is ignored.
        for (std::size_t i = 0; i < std::min(ids.size(), flags.size()); ++i) tips[ids[i]] = flags[i];
    } catch (const std::exception& error) {
        Debug::LogWarning(Format("The list of seen tips is damaged, they will show again: {0}", error.what()));
    }
}

bool BoardTips::AlreadyClickTip(int id) {
    const auto& tips = MapMgr::clickToCollectTipDic();
    // `at` throws for an unknown id, so `contains` must be asked first. A stored flag of 0 counts
    // as not seen.
    return tips.contains(id) && tips.at(id) > 0;
}

void BoardTips::AddClickTip(int id) {
    MapMgr::clickToCollectTipDic()[id] = 1;
    boost::json::array ids, flags;
    for (const auto& [seen, flag] : MapMgr::clickToCollectTipDic()) {
        ids.emplace_back(seen);
        flags.emplace_back(flag);
    }
    // The arrays go in as text, not as JSON arrays, because `InitClickToCollectDic` reads them
    // with `as_string`.
    PlayerProfile::SaveKeyClickToCollect(
        serialize(boost::json::object{{"key", serialize(ids)}, {"value", serialize(flags)}}));
}

SceneObject* BoardTips::ShowAttackSight(MapObject& obj) {
    const Ref<SceneObject> sight = MapMgr::DoubleClickSightTipPool().GetInstance();
    sight->SetActive(true);
    // Prefers the entity node's position to that of the object itself, and takes only x and y from
    // it.
    sight->SetPosition((obj.entityNode ? *obj.entityNode : obj.Object()).Position().XY());
    return sight.Get();
}

void BoardTips::CameraMoveToPortal(std::function<void()> callback) {
    const auto& cells = MapMgr::MapGrids();
    for (int x = 0; x < cells.Width(); ++x) {
        for (int y = 0; y < cells.Height(); ++y) {
            const MapObject* entity = cells[Point(x, y)]->Entity();
            if (!entity || entity->Id() != MapObject::MAJOR_FESTIVALS_PORTAL) continue;
            // The callback is moved away here, so the search has to end at the first portal.
            // Without a portal it is never called.
            CameraGestureMgr::Instance()->MoveCamera(entity->Object().Position(), 0.2f, std::move(callback));
            return;
        }
    }
}

void BoardTips::ShowDragonPowerTip(const RowPtr<MapUnlockData>& mapUnlockData) {
    UIMgr::ShowUI("MonsterPowerUnlockTipUI", mapUnlockData);
}

// --- the mirror, which is the entrance to the skin pieces

static constexpr float kPale = 0.6f;

// Null while there is no board or no mirror on it, so callers must check the result.
static Skeleton* SkinPiecesFigure() {
    return MapMgr::Instance() ? MapMgr::Instance()->skinPiecesSkeleton.Get() : nullptr;
}

// Loops the animation and calls `next` after the given number of rounds: at 1.5 seconds a round,
// two rounds set a timer of 3 seconds. If the mirror, its times or the animation is missing,
// `next` is not scheduled and the chain rests until `PlaySkinPiecesAnimation` is called again.
static void PlayRounds(std::string_view animation, int rounds, void (*next)()) {
    // Dropped before the checks, so that an early return leaves no earlier step pending.
    BoardTips::skinPiecesTimer = {};
    Skeleton* figure = SkinPiecesFigure();
    const auto times = figure ? PoolMgr_SkeletonAnimationTime::GetSkeletonAnimationTime(figure->Plan()) : nullptr;
    if (!times || !times->timeDic.contains(animation)) return;
    figure->Play(0, animation, true);
    const float seconds = times->timeDic.find(animation)->second.time * static_cast<float>(rounds);
    BoardTips::skinPiecesTimer = TimerMgr::OpenOneTimerWithSecond(seconds, next);
}

void BoardTips::PlaySkinPiecesAnimation() {
    const auto level = TableDataMgr::GetSingleConstValue(ConstValues::SkinPieceUnlockUserLevel);
    // If the constant is missing, the entrance counts as locked.
    if (!level || PlayerModel::Data().Level() < level->value) {
        skinPiecesTimer = {};  // the timer may still run for the player who was signed in before
        if (Skeleton* figure = SkinPiecesFigure()) figure->ClearTracks();
        return SetSkinPiecesEntranceAlpaValue(kPale);
    }
    PlayRounds("idle", RandomInt(1, 3), &SkinPiecesIdleTimeCallBack);
    SetSkinPiecesEntranceAlpaValue(1);
}

void BoardTips::SkinPiecesIdleTimeCallBack() {
    PlayRounds("idle2", 1, &SkinPiecesIdle2TimeCallBack);
}

void BoardTips::SkinPiecesIdle2TimeCallBack() {
    // Goes through the level check again, so each cycle follows the current level.
    PlaySkinPiecesAnimation();
}

// Despite the parameter's name, this changes no opacity: the value picks one of three fixed colour
// settings.
void BoardTips::SetSkinPiecesEntranceAlpaValue(float alpa) {
    const Skeleton* figure = SkinPiecesFigure();
    if (!figure) return;
    // 1 gives the plain colours, `kPale` gives -90 and 15, and any other value gives -60 and 50.
    // The comparison is exact, so a caller who wants the pale look must pass precisely 0.6f.
    const auto [saturation, lightness] = alpa == 1 ? Vec2{0, 0} : alpa == kPale ? Vec2{-90, 15} : Vec2{-60, 50};
    for (Drawable* part : figure->Object().GetAllBelow<Drawable>(true)) {
        part->SetValue("_Hue", 0);
        part->SetValue("_Saturation", saturation);
        part->SetValue("_Lightness", lightness);
    }
}
