#pragma once

#include "features/plunder/settlement/plunder_settlement_ui.h"
#include "game/game.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"

/// What every raid and challenge has in common.
namespace RaidSteps {

inline void WaitForOtherGarden() {
    Game::WaitFor("the other garden",
                  [] { return Game::IsOpen("PlunderInProgressUI") && !MapMgr::isMapInitializeLoading; });
    Game::CatchUp();
}

/// Moves the view there, too.
inline Vec2 NearThePlants() {
    const Vec3 plant = MapMgr::monsterHaverstList().front()->Object().Position();
    CameraGestureMgr::Instance()->MoveCameraInstant(plant + Vec3(0, -2));
    return Game::OnScreen(plant + Vec3(0, 1));
}

/// Until it can be left.
inline void WaitForSettlement(double longestFight) {
    Game::WaitFor("the settlement", [] { return Game::IsOpen("PlunderSettlementUI"); }, longestFight);
    Game::Wait(1);
    Game::WaitFor("its buttons", [] { return !PlunderSettlementUI::prohibitTip; });
}

}  // namespace RaidSteps
