#pragma once

#include <cstddef>

class MSGuideArrowTip;

/// The arrows of the island's guides, and what decides where they point. A base class of `TutorialMgr`.
class IslandArrows {
public:
    // The arrow over the current target, and the arrow at the shop button. Each getter creates its arrow when needed;
    // setting null removes the arrow.
    static MSGuideArrowTip& MSGuideArrow();
    static void SetMSGuideArrow(std::nullptr_t);
    static MSGuideArrowTip& MSShopUnLockGuideArrow();
    static void SetMSShopUnLockGuideArrow(std::nullptr_t);

    static int GetMSMapUnlockSliderMinIndex();  ///< the lowest id of a locked area, or 9999 if all are open
    /// True while arrows point at all ruins.
    static bool PointsAtRuins();
};
