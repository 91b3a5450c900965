#pragma once

#include "features/plunder/settlement/plunder_settlement_ui.h"
#include "game/game.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "server/feature.h"

/// Steps that the tests of raids and challenges share.
namespace RaidSteps {

/// Replaces both line-ups with the same `size` new creatures, strong enough for rivals of level 20.
inline void GiveTeam(Server::Call& call, std::size_t size = 5) {
    constexpr std::array<unsigned, 5> kTeam{50104, 50204, 50304, 50404, 50504};
    GameProto::Plunder_army_data& army = call.player.Army();
    army.clear_attack_army();
    for (const unsigned id : kTeam | std::views::take(size)) *army.add_attack_army() = Server::AddNewMonster(call, id);
    *army.mutable_defense_army() = army.attack_army();
}

inline void WaitForOtherGarden() {
    Game::WaitFor("the other garden",
                  [] { return Game::IsOpen("PlunderInProgressUI") && !MapMgr::isMapInitializeLoading; });
    Game::CatchUp();
}

/// Moves the view to the plants, and returns a point on the screen near them.
inline Vec2 NearThePlants() {
    const Vec3 plant = MapMgr::monsterHaverstList().front()->Object().Position();
    CameraGestureMgr::Instance()->MoveCameraInstant(plant + Vec3(0, -2));
    return Game::OnScreen(plant + Vec3(0, 1));
}

/// Waits until the settlement is shown and can be left.
inline void WaitForSettlement(double longestFight) {
    Game::WaitFor("the settlement", [] { return Game::IsOpen("PlunderSettlementUI"); }, longestFight);
    Game::Wait(1);
    Game::WaitFor("its buttons", [] { return !PlunderSettlementUI::prohibitTip; });
}

}  // namespace RaidSteps
