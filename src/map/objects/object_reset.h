#pragma once

#include "engine/base/event.h"

/// Resets an object when it leaves its pool and when it returns there, so that nothing is carried over into its next
/// use.
class ObjectReset {
public:
    static Event<void()> Event_DailyChestBackPool;

    void ResetMemberVariables();  ///< call this after the object has left its pool
    /// Call this before the object returns to its pool. Lets each facet clear its own state with `PutAway`, in the
    /// order that matters.
    void ReturnPoolClearAssociation();
    /// Resets the colours and the role on the board. Terrain pieces need no other reset.
    void ClearObjectAttribute();
    void ReadyMergeClearAssociation();
    void BeingSqueezeAwayClearAssociation();
    void RecycleBatterball() {}
};
