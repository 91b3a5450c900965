/*
 * Handles a board object's creation and its being turned on. Created fills in a missing status
 * first, and stops there if the object has no skeleton to prepare.
 */
#include "map/objects/map_object.h"

#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "map/objects/widgets/survival_slider.h"

template class RegisterClass<MapObject>;

void MapObject::Created() {
    if (!CurrentStatus()) InitializeStatus();
    if (!skeletonAnimation) return;
    skeletonAnimation->SetSortingLayer("Floating");
    AnimationStateListenSpinEvent();
}

void MapObject::TurnedOn() {
    JoinSteps();
    AwaitIdleAnimation();
}
