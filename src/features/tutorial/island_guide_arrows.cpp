// The two arrows that the island's guides share with its windows.

#include "features/island/guide/ms_guide_arrow_tip.h"
#include "features/tutorial/tutorial_mgr.h"
#include "map/board/map_mgr.h"
#include "ui/pools/pool_mgr.h"

namespace {
constinit Ref<MSGuideArrowTip> mSGuideArrow, mSShopUnLockGuideArrow;

// Gets an arrow from the pool on first use and returns that same arrow until the matching setter
// gives it back.
MSGuideArrowTip& Take(Ref<MSGuideArrowTip>& arrow) {
    if (!arrow) arrow = PoolMgr_MSGuideArrowTip::GetMSGuideArrowTip();
    return *arrow;
}
}  // namespace

MSGuideArrowTip& TutorialMgr::MSGuideArrow() {
    return Take(mSGuideArrow);
}
void TutorialMgr::SetMSGuideArrow(std::nullptr_t) {
    // `std::exchange` clears the reference while handing the arrow over, so the next MSGuideArrow
    // call fetches one from the pool instead of using a recycled one.
    PoolMgr_MSGuideArrowTip::RecycleOneMSGuideArrowTip(std::exchange(mSGuideArrow, nullptr));
}

MSGuideArrowTip& TutorialMgr::MSShopUnLockGuideArrow() {
    return Take(mSShopUnLockGuideArrow);
}
void TutorialMgr::SetMSShopUnLockGuideArrow(std::nullptr_t) {
    PoolMgr_MSGuideArrowTip::RecycleOneMSGuideArrowTip(std::exchange(mSShopUnLockGuideArrow, nullptr));
}

int TutorialMgr::GetMSMapUnlockSliderMinIndex() {
    // Also the result for an empty dictionary. Ids 12 and 7 give 7.
    int lowest = 9999;
    for (const auto& [id, area] : MapMgr::msmapUnlockCacheDict()) lowest = std::min(lowest, id);
    return lowest;
}
