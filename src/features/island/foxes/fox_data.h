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

    /// The fox takes new jobs; an extra one whose time is over only finishes the one that it has.
    bool IsLive() const { return foxType == FoxType::Normol || !overTimer.TimeArrive(); }
    /// What it works on; null when it is idle or the object has left the board.
    ::MapObject* MapObject() const;
    void SetMapObject(::MapObject* target);

    /// Pays and reports the start; the callback runs when the time is over.
    void StartWorking(::MapObject& target, FoxActionType action, Callback whenOver);
    /// Goes on with the job that it was bound to by a load.
    void ResumeWorking(Callback whenOver);
    /// The fox is idle afterwards; what the job yields is up to the caller.
    void StopWork();

    const FoxType foxType;
    FoxActionType foxActionType = FoxActionType::Collect;
    TimeFormData timer;      ///< of the job
    TimeFormData overTimer;  ///< until an extra fox leaves
    bool working = false;
    bool bound = false;  ///< the present load has given it a saved job

private:
    void ShowProgress(float seconds);
    void HideProgress();
    void RunTimer(Callback whenOver);
    void WorkTimeOverCallBack();
    void Event_MapObjectMoveEndHandler(::MapObject& moved);

    PooledRef<::MapObject> mapObject;
    Ref<::MapObject> listenedTo;  ///< the same, but also after it has gone to its pool
    Callback callBack = nullptr;
    Ref<FoxWorkingItem> workingItem;
    Ref<MSWorkerAnimation> workerSkeleton;
};
