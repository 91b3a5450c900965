// `TrophyBallPlaces`, the part of `TrophyBallMgr` that knows the positions of the balls.

#include <cmath>
#include <numbers>

#include "core/app/is_in.h"
#include "core/player/com_util.h"
#include "engine/base/random.h"
#include "map/board/board_events.h"
#include "map/board/map_index.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"

namespace {
constexpr int BallsInRing(int ring) {
    return 6 * ring + ring / 4;
}
constexpr float RadiusOfRing(int ring) {
    return 2 * TrophyBallPlaces::TROPHY_BALL_RADIUS * static_cast<float>(ring);
}

/// True if the player looks at another part of the garden than after a start.
bool IsAwayFromStart() {
    const CameraGestureMgr* camera = CameraGestureMgr::Instance();
    return camera && Distance(camera->CameraPosition().XY(), ComUtil::BaseCampCameraInitPos) > 1;
}
}  // namespace

Vec3 TrophyBallPlaces::MiddleOfView() {
    if (const auto hidden = BoardEvents::viewBehindBattle().value_or(std::nullopt)) return *hidden;
    const CameraGestureMgr* camera = CameraGestureMgr::Instance();
    return camera ? Vec3(camera->CameraPosition().XY()) : Vec3();
}

std::map<int, std::vector<Vec3>>& TrophyBallPlaces::BallPos() {
    static auto* places = new std::map<int, std::vector<Vec3>>;
    return *places;
}

Vec3 TrophyBallPlaces::GetCachePos(int level, int index, bool& found) {
    const auto places = BallPos().find(level);
    found = places != BallPos().end() && index >= 0 && index < std::ssize(places->second);
    return found ? places->second[static_cast<std::size_t>(index)] : Vec3();
}

Vec3 TrophyBallPlaces::GetRandomInitPos(int count, bool isChapter) {
    int rings = 0;
    for (; count > 0; ++rings) count -= BallsInRing(rings);
    const CameraGestureMgr* camera = CameraGestureMgr::Instance();
    Vec2 centre = BASECAMP_INIT_POS.XY();
    if (camera && isChapter) centre = camera->ViewRange().Center();
    // The player may return to another part of the garden, and must see what has come.
    if (!isChapter && IsAwayFromStart()) centre = MiddleOfView().XY();
    return centre + RandomInDisc() * RadiusOfRing(rings);
}

void TrophyBallPlaces::RecordBallPos() {
    // Keep the stored positions while a map is being loaded or cleared, because the balls are then missing or belong to
    // another map. Also keep them during a raid, which has no balls but uses the home map's index.
    if (!MapMgr::IsInPlay() || IsIn(GameState::PlunderMode)) return;
    std::vector<Vec3>& places = BallPos()[MapIndex::CurrentChapterIndex];
    places.clear();
    for (const MapObject* ball : TrophyBallMgr::allTrophyBallList()) {
        if (ball->IsTrophyBallPurified()) places.push_back(ball->Object().Position());
    }
}

void TrophyBallPlaces::ResetAllBallPos() {
    int ring = 0, place = 0;
    for (MapObject* ball : TrophyBallMgr::allTrophyBallList()) {
        const int places = std::max(BallsInRing(ring), 1);
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(place) / static_cast<float>(places);
        ball->Object().SetPosition(BASECAMP_INIT_POS + Vec3(std::cos(angle), std::sin(angle), 0) * RadiusOfRing(ring));
        if (++place == places) place = 0, ++ring;
    }
}
