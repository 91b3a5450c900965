#pragma once

#include "core/time/time_form_data.h"
#include "engine/scene/pooled_ref.h"
#include "features/island/foxes/island_foxes.h"

class FoxWorkingItem;
class MSWorkerAnimation;

/// One fox and its job.
class FoxData {
public:
    using Callback = void (*)(FoxData&);

    explicit FoxData(FoxType foxType) : foxType(foxType) {}
    FoxData(const FoxData&) = delete;
    FoxData& operator=(const FoxData&) = delete;

    /// True if the fox takes new jobs. An extra fox whose time is over only finishes its current job.
    bool IsLive() const { return foxType == FoxType::Normol || !overTimer.TimeArrive(); }
    /// The object that the fox works on. Null if the fox is idle, or if the object has left the board.
    ::MapObject* MapObject() const;
    void SetMapObject(::MapObject* target);

    /// Starts a job: pays for it and reports it. The callback runs when the job's time is over.
    void StartWorking(::MapObject& target, FoxActionType action, Callback whenOver);
    /// Continues the saved job that `IslandFoxes::BoundFox` has assigned.
    void ResumeWorking(Callback whenOver);
    /// Makes the fox idle. The result of the job is applied separately, by `IslandFoxes::FoxOutPut`.
    void StopWork();

    const FoxType foxType;
    FoxActionType foxActionType = FoxActionType::Collect;
    TimeFormData timer;      ///< runs until the job is done
    TimeFormData overTimer;  ///< runs until an extra fox leaves
    bool working = false;
    /// true if this fox was given a saved job when the island was loaded; each fox gets at most one
    bool bound = false;

private:
    void ShowProgress(float seconds);
    void HideProgress();
    void RunTimer(Callback whenOver);
    void WorkTimeOverCallBack();
    void Event_MapObjectMoveEndHandler(::MapObject& moved);

    PooledRef<::MapObject> mapObject;
    /// The object whose move event this fox listens to. Still set when `mapObject` is null because the object has left
    /// the board.
    Ref<::MapObject> listenedTo;
    Callback callBack = nullptr;
    Ref<FoxWorkingItem> workingItem;
    Ref<MSWorkerAnimation> workerSkeleton;
};
