#pragma once

#include "engine/base/event.h"

/// The way out of the pool and back into it: nothing of one life on the board may reach into the next.
class ObjectReset {
public:
    static Event<void()> Event_DailyChestBackPool;

    void ResetMemberVariables();        ///< it has just left its pool
    void ReturnPoolClearAssociation();  ///< it is about to go back
    void ClearObjectAttribute();        ///< colours and cell roles; all that land and turf need
    void ReadyMergeClearAssociation();
    void BeingSqueezeAwayClearAssociation();

    void StopEntityIdleAnimation();
    void ClearPurifier();
    void RecycleBatterball() {}
    void ClearOutpost();
    void HideTip();

private:
    void ReleaseOthers();
    void RecycleCarriedArticle();
    void RecycleSights();
};
