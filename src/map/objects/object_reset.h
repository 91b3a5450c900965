#pragma once

#include "engine/base/event.h"

/// Resets an object when it leaves its pool and when it returns there, so that nothing is carried over into its next
/// use.
class ObjectReset {
public:
    static Event<void()> Event_DailyChestBackPool;

    void ResetMemberVariables();        ///< call this after the object has left its pool
    void ReturnPoolClearAssociation();  ///< call this before the object returns to its pool
    /// Resets the colours, the flags, and parts that were hidden or moved. Terrain pieces need no other reset.
    void ClearObjectAttribute();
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
