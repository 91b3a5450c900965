// `TrophyBallPlaces`, the part of `TrophyBallMgr` that knows the positions of the balls.

#include <cmath>
#include <limits>
#include <numbers>
#include <span>

#include "core/app/is_in.h"
#include "engine/base/random.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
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

/// Returns the open land nearest to the middle of the view that none of the balls covers. If there is none near the
/// middle, returns a place on sealed land or in the air, and if the balls cover the whole view, the least covered one.
Vec3 NearestPlace(std::span<MapObject* const> balls) {
    const CameraGestureMgr* camera = CameraGestureMgr::Instance();
    if (!camera) return {};
    const auto behindBattle = BoardEvents::viewBehindBattle().value_or(std::nullopt);
    const Vec2 middle = behindBattle.value_or(camera->CameraPosition()).XY();
    const float toEdge = camera->CameraOrthoHalfHeight();
    const int reach = static_cast<int>(toEdge);  // in cells, which are wider and higher than 1
    const Point start = MapMgr::GetPointByWorldPos(Vec3(middle));
    Vec2 best = middle;
    float lowestCost = std::numeric_limits<float>::max();
    for (int x = start.x - reach; x <= start.x + reach; ++x) {
        for (int y = start.y - reach; y <= start.y + reach; ++y) {
            const Vec2 place = MapMgr::GetWorldPosByPointCenter({x, y}).XY();
            const MapGrid* cell = MapMgr::GetMapGridData(Point(x, y));
            const bool isOpen = cell && cell->Vegetation() && cell->Status() != MapGridState::Locked;
            // Open land in the outer half of the view may lie behind buttons.
            float cost = Distance(place, middle) + (isOpen ? 0 : toEdge / 2);
            for (const MapObject* ball : balls) {
                if (cost >= lowestCost) break;
                if (Distance(ball->Object().Position().XY(), place) < RadiusOfRing(1)) cost += toEdge;
            }
            if (cost < lowestCost) best = place, lowestCost = cost;
        }
    }
    return Vec3(best);
}
}  // namespace

Vec3 TrophyBallPlaces::MiddleOfView() {
    return NearestPlace(TrophyBallMgr::allTrophyBallList());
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
    const CameraGestureMgr* camera = CameraGestureMgr::Instance();
    if (!isChapter || !camera) return MiddleOfView();
    int rings = 0;
    for (; count > 0; ++rings) count -= BallsInRing(rings);
    return camera->ViewRange().Center() + RandomInDisc() * RadiusOfRing(rings);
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
    const Vec3 middle = NearestPlace({});
    int ring = 0, place = 0;
    for (MapObject* ball : TrophyBallMgr::allTrophyBallList()) {
        const int places = std::max(BallsInRing(ring), 1);
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(place) / static_cast<float>(places);
        ball->Object().SetPosition(middle + Vec3(std::cos(angle), std::sin(angle), 0) * RadiusOfRing(ring));
        if (++place == places) place = 0, ++ring;
    }
}
