#include "features/festival/festival_prizes.h"

#include "engine/draw/camera.h"
#include "map/board/is_in.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/merge/trophy_ball_mgr.h"

void FestivalPrizes::Append(std::vector<int>& objects, int id, long long count) {
    constexpr long long kMost = 9999;
    objects.insert(objects.end(), static_cast<std::size_t>(std::clamp(count, 0LL, kMost)), id);
}

void FestivalPrizes::SendHome(std::vector<int> objects) {
    if (objects.empty()) return;
    if (IsIn(GameState::MainSceneMode)) {
        TrophyBallMgr::AddTrophyBall(CameraGestureMgr::Instance()->gameCamera->Object().Position(), objects);
    } else {
        TrophyBallMgr::AddTrophyBallDataToBasecamp(objects);
    }
}
