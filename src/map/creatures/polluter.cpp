/*
 * Plays both sides of pollution: an enemy uses the status methods, and the turf under attack uses
 * the lists and the progress bar. The enemy's `pollutedTurf` and the turf's lists must agree, so
 * entering a status adds the enemy to a list and quitting removes it. The turf derives its item
 * status from the two lists after each change. When an enemy's timer runs out, the turf lets go of
 * its polluters and its cell becomes dead land.
 */
#include "map/creatures/polluter.h"

#include "engine/base/debug.h"
#include "engine/scene/frame.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/pollute_slider.h"
#include "map/touch/drag_object_mgr.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/pools/component_pool.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/common_object_mgr.h"

// --- the enemy

void Polluter::MoveToPolluteStatusEnter() {
    pollutedTurf = &Self(this).Target();
    pollutedTurf->IncreasePolluter(Self(this));
}

void Polluter::MoveToPolluteStatusUpdate() {
    MapObject& self = Self(this);
    if (self.CalculateDistance() > MapObject::Pollute_Distance) return self.Move();
    self.SwitchStatus(StatusName::Polluting);
}

void Polluter::MoveToPolluteStatusQuit() {
    // The pointer is cleared before the call, so a second quit does nothing.
    if (pollutedTurf) std::exchange(pollutedTurf, nullptr)->RemovePolluter(Self(this));
}

void Polluter::PolluteStatusEnter() {
    MapObject& self = Self(this);
    polluteTimer = 0;
    // Set again here, because `MoveToPolluteStatusQuit` clears it when the approach ends.
    pollutedTurf = &self.Target();
    pollutedTurf->BePollute(self);
    VFXMgr::PlayPollutionVFX(*pollutedTurf);
    self.PlayCollectAnimation();
}

void Polluter::PolluteStatusUpdate() {
    const MapObject& self = Self(this);
    polluteTimer += FrameClock::Seconds();
    // Each enemy counts its own time. With a `PolluteTime` of 5, the cell turns in the first frame
    // in which the timer is above 5.
    if (polluteTimer <= static_cast<float>(self.PolluteTime())) return;
    polluteTimer = 0;
    pollutedTurf->BecomesDeathTrap(self.DeadLevel());
}

void Polluter::PolluteStatusQuit() {
    // The effect must go first, because the next call clears `pollutedTurf`.
    if (pollutedTurf) VFXMgr::RemovePollutionVFX(*pollutedTurf);
    MoveToPolluteStatusQuit();
}

// --- the turf

void Polluter::IncreasePolluter(MapObject& zombie) {
    moveToPolluteList.push_back(&zombie);
    CalculateBePolluteStatus();
}

void Polluter::BePollute(MapObject& zombie) {
    polluterList.push_back(&zombie);
    // The bar runs with the time of the first polluter, since a bar that is already shown is kept.
    BindPolluteSlider(zombie.PolluteTime());
    CalculateBePolluteStatus();
}

void Polluter::RemovePolluter(MapObject& zombie) {
    // An enemy is looked for among those approaching, then among those polluting. The status is
    // worked out again even if it is in neither list.
    if (!Unlist(moveToPolluteList, zombie) && !Unlist(polluterList, zombie)) {
        Debug::LogErrorFormat("Enemy {0} is not listed at the turf that it leaves", zombie.Id());
    }
    CalculateBePolluteStatus();
    if (Self(this).CurrentItemStatus() == ItemStatus::None) RecyclePolluteSlider();
}

void Polluter::ClearAllPolluter() {
    SendAllToIdle(moveToPolluteList);
    SendAllToIdle(polluterList);
    CalculateBePolluteStatus();
    RecyclePolluteSlider();
}

void Polluter::CalculateBePolluteStatus() {
    // Polluting outranks approaching: with one enemy at work and two on their way, the status is
    // `BePollute`.
    Self(this).SwitchItemStatus(!polluterList.empty()        ? ItemStatus::BePollute
                                : !moveToPolluteList.empty() ? ItemStatus::PolluteTarget
                                                             : ItemStatus::None);
}

void Polluter::BecomesDeathTrap(int deadLevel) {
    MapObject& self = Self(this);
    const Point cell = self.StaticPos();
    // The polluters are released and a drag is ended before the cell turns dead. Listeners hear of
    // it last, when the change is done.
    ClearAllPolluter();
    const MapGrid* grid = MapMgr::GetMapGridData(cell);
    if (DragObjectMgr* hand = DragObjectMgr::Instance(); hand && grid) hand->BecomesDeathTrapCauseDragEnd(*grid);
    MapMgr::ChangeMapGridStatusToDead(cell, deadLevel);
    Event_SelfBecomeDeathTrap(self);
}

// --- the progress bar

void Polluter::BindPolluteSlider(int totalTime) {
    if (polluteSlider) return;
    polluteSlider = MapMgr::polluteSliderPool().GetInstance();
    PlaceWidget(polluteSlider->Object(), CommonObjectMgr::PolluteSliderParent(), Self(this).Object().Position());
    polluteSlider->InitializeSlider(totalTime);
}

void Polluter::RecyclePolluteSlider() {
    if (polluteSlider) MapMgr::polluteSliderPool().RecycleInstance(std::exchange(polluteSlider, nullptr));
}
void Polluter::StopPolluteSlider() {
    if (polluteSlider) polluteSlider->slider->Pause();
}
void Polluter::StartPolluteSlider() {
    if (polluteSlider) polluteSlider->slider->Play();
}
