/*
 * Runs one fox's job from start to end: it holds the target, the timer, the worker figure and the
 * progress display. `StartWorking` pays through `fox_jobs::Begin`, while `ResumeWorking` only
 * restores the display and the timer. When the time is over, the fox keeps its target and calls
 * back, so that `IslandFoxes::FoxOutPut` can still find the object. `StopWork` clears the target,
 * so the result has to be applied before it.
 */
#include "features/island/foxes/fox_data.h"

#include "core/player/com_util.h"
#include "features/island/foxes/fox_jobs.h"
#include "features/island/foxes/fox_working_item.h"
#include "features/island/foxes/ms_worker_animation.h"
#include "features/island/pieces/island_piece.h"
#include "ui/pools/pool_mgr.h"

namespace {
Ref<MSWorkerAnimation> PlaceFigure(MapObject& target) {
    const auto figure = PoolMgr_MSWorkerAnimation::GetMSWorkerAnimation();
    figure->Init(target);
    return figure;
}
}  // namespace

MapObject* FoxData::MapObject() const {
    return mapObject.Get();
}

void FoxData::SetMapObject(::MapObject* target) {
    // `mapObject` may already read null because the object has left the board, so the handler is
    // removed through `listenedTo`.
    if (listenedTo) listenedTo->Event_MoveEnd.Remove(this, &FoxData::Event_MapObjectMoveEndHandler);
    mapObject = target;
    listenedTo = target;
    if (target) target->Event_MoveEnd.Add(this, &FoxData::Event_MapObjectMoveEndHandler);
}

void FoxData::StartWorking(::MapObject& target, FoxActionType action, Callback whenOver) {
    foxActionType = action;
    SetMapObject(&target);
    const float seconds = fox_jobs::Duration(target, action);
    timer.Init(seconds);
    fox_jobs::Begin(target, action, foxType);

    const IslandPiece& piece = IslandPiece::Of(target);
    if (action == FoxActionType::Collect && (piece.IsMiracle() || piece.IsRuinedFactory())) {
        // This figure is not kept in `workerSkeleton`, so `StopWork` doesn't end its animation and
        // later moves don't change its layer.
        PlaceFigure(target)->PlayCollectAnimationNoTime();
        HideProgress();
    } else {
        workerSkeleton = PlaceFigure(target);
        workerSkeleton->PlayCollectAnimation();
        ShowProgress(seconds);
    }
    RunTimer(whenOver);
    IslandFoxes::Event_FoxCountChange();
}

void FoxData::ResumeWorking(Callback whenOver) {
    // `mapObject` must be set already, as it is dereferenced here. `Begin` is not called, so the
    // job isn't paid for twice.
    ShowProgress(fox_jobs::Duration(*mapObject, foxActionType));
    workerSkeleton = PlaceFigure(*mapObject);
    workerSkeleton->PlayCollectAnimationNoIn();
    RunTimer(whenOver);
}

void FoxData::RunTimer(Callback whenOver) {
    // No move has been reported yet, so set the layers of the figure and the progress display once
    // by hand.
    Event_MapObjectMoveEndHandler(*mapObject);
    callBack = whenOver;
    working = true;
    timer.StartTiming({this, &FoxData::WorkTimeOverCallBack});
}

void FoxData::WorkTimeOverCallBack() {
    working = false;
    if (callBack) callBack(*this);
    IslandFoxes::Event_FoxCountChange();
}

void FoxData::StopWork() {
    timer.StopTiming();
    HideProgress();
    if (const auto figure = std::exchange(workerSkeleton, nullptr)) figure->PlayCollectEndAnimation();
    callBack = nullptr;
    SetMapObject(nullptr);
    working = false;
    IslandFoxes::Event_FoxCountChange();
}

void FoxData::ShowProgress(float seconds) {
    if (!workingItem) workingItem = PoolMgr_FoxWorkingItem::GetFoxWorkingItem();
    SceneObject& node = workingItem->Object();
    node.SetParent(mapObject->tipMountPosition.Get(), Keep::Local);
    node.SetLocalScale({0.01f, 0.01f, 0.01f});
    node.SetPosition(mapObject->Object().Position());
    // Must be set before `Init`, whose first refresh divides by it.
    workingItem->maxTime = seconds;
    workingItem->Init(*this);
}

void FoxData::HideProgress() {
    PoolMgr_FoxWorkingItem::RecycleOneFoxWorkingItem(std::exchange(workingItem, nullptr));
}

void FoxData::Event_MapObjectMoveEndHandler(::MapObject& moved) {
    const int order = moved.GetLayer().second;
    if (workingItem) workingItem->SetLayer(ComUtil::SortingLayerObjectEffect, order);
    if (workerSkeleton) workerSkeleton->SetLayer(ComUtil::SortingLayerObjectEffect, order);
}
