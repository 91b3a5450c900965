/*
 * Keeps the player's choice of creatures and puts them on the opponent's map at the next touch.
 * Choosing a creature registers `Event_FingerDown`, which turns the touch into a place and leads
 * through `DragEndPutDownMonster` to `PutDown` for each chosen slot. From then on the creature's
 * own events report harvests and its death. `goToBattleData` and `readyEnterSence` have to change
 * together, and `AllMonsterEnterPool` undoes the whole deployment.
 */
#include "features/plunder/raid/raid_deployment.h"

#include "engine/base/debug.h"
#include "engine/draw/camera.h"
#include "engine/input/gestures.h"
#include "features/plunder/plunder_fighting_mgr.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "map/touch/finger_mgr.h"

using Raid = PlunderInProgressModel;

constinit Event<void(Vec2, PlunderLineUpData&)> RaidDeployment::Event_OneMonsterEnter;
constinit PlunderLineUp RaidDeployment::MonsterList{};
constinit std::vector<PlunderLineUpData*> RaidDeployment::goToBattleData;
constinit bool RaidDeployment::readyEnterSence = false;

static void StopListeningTo(MapObject& creature) {
    creature.Event_SelfDeadBeforAnimation.Remove(&Raid::Event_OneMonsterDie);
    creature.Event_CollectSuccess.Remove(&Raid::Event_CollectSuccess);
}

// --- choosing creatures

void RaidDeployment::AddChoiceMonster(PlunderLineUpData& creature) {
    // Removing the handler first keeps it registered once, however many creatures are chosen.
    // Otherwise one touch would call it several times.
    FingerMgr::Event_FingerDown.Remove(&Event_FingerDown);
    FingerMgr::Event_FingerDown.Add(&Event_FingerDown);
    if (creature.GoToBattle()) {
        Debug::Log("该生物已经上场");
    } else if (std::ranges::find(goToBattleData, &creature) == goToBattleData.end()) {
        goToBattleData.push_back(&creature);
    }
    readyEnterSence = !goToBattleData.empty();
}

void RaidDeployment::RemoveChoiceMonster(PlunderLineUpData& creature) {
    // A creature that is already on the map is not erased, because the first condition ends the
    // test.
    if (creature.GoToBattle() || std::erase(goToBattleData, &creature) == 0) Debug::Log("该生物已经上场");
    readyEnterSence = !goToBattleData.empty();
}

void RaidDeployment::RemoveAllChoiceMonster() {
    FingerMgr::Event_FingerDown.Remove(&Event_FingerDown);
    goToBattleData.clear();
    readyEnterSence = false;
}

// --- putting creatures down

void RaidDeployment::Event_FingerDown(FingerMgrOperation, const Gesture& gesture) {
    DragEndPutDownMonster(CameraGestureMgr::Instance()->gameCamera->ScreenToWorld(gesture.position).XY());
}

void RaidDeployment::DragEndPutDownMonster(Vec3 place) {
    if (!readyEnterSence || PlunderMgr::plunderTimingPause) return;
    // The first creatures put down end the observation early and restart the clock.
    if (Raid::PlunderProgressState == PlunderInProgressUIState::ObservationPeriod) Raid::EnterSafetyPeriod();
    // A copy is needed, because `RemoveAllChoiceMonster` clears the list before the loop runs.
    const std::vector<PlunderLineUpData*> chosen = goToBattleData;
    RemoveAllChoiceMonster();
    for (std::size_t i = 0; i < chosen.size(); ++i) {
        PlunderLineUpData& slot = *chosen[i];
        // The index selects the offset: with a touch at (10, 10), the third creature lands at (8,
        // 12). `at` throws for a sixth creature.
        if (slot.monsterObject && Event_OneMonsterEnter.HasHandlers()) PutDown(slot, place.XY() + enterPostion.at(i));
        slot.SetGoToBattle(true);
    }
    Event_PutDown();
}

void RaidDeployment::PutDown(PlunderLineUpData& slot, Vec2 place) {
    MapObject& creature = *slot.monsterObject;
    StopListeningTo(creature);
    creature.Event_SelfDeadBeforAnimation.Add(&Event_OneMonsterDie);
    creature.Event_CollectSuccess.Add(&Raid::Event_CollectSuccess);
    // Handlers get the position the creature had before it is moved in the next line.
    Event_OneMonsterEnter(creature.Object().Position().XY(), slot);
    creature.Object().SetPosition(place);
    PlunderFightingMgr::SummonMonsterToAttack(place, slot);
    Debug::Log("怪物下场,生成一个怪物入场");
}

// --- the death of creatures

void RaidDeployment::Event_OneMonsterDie(MapObject& creature) {
    StopListeningTo(creature);
    for (PlunderLineUpData* slot : MonsterList) {
        if (!slot || slot->monsterObject != &creature) continue;
        slot->SetIsDie(true);
        PlunderMonsterDie(*slot);
        // Cleared last, so that `AllMonsterEnterPool` does not touch the dead creature again.
        slot->monsterObject = nullptr;
    }
}

void RaidDeployment::PlunderMonsterDie(PlunderLineUpData&) {
    // `ScoreFormula` reads this number, so each death lowers the score for survivors after a won
    // battle.
    --Raid::LiveNumber;
}

void RaidDeployment::AllMonsterEnterPool() {
    // Also removes the touch handler, so a later touch puts nothing down.
    RemoveAllChoiceMonster();
    PlunderFightingMgr::ClearCombatUnit();
    PlunderMgr::ClearMonsterInstance();
    for (PlunderLineUpData* slot : MonsterList) {
        if (slot && slot->monsterObject) StopListeningTo(*std::exchange(slot->monsterObject, nullptr));
    }
}
