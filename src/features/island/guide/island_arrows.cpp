/*
 * Holds the two guide arrows as shared state and helps decide when arrows point at ruins. A getter
 * takes its arrow from the pool on first use and returns the same one until the setter gets null.
 * The setter empties the reference and hands the arrow back, so the next getter call takes one
 * from the pool again.
 */
#include "features/island/guide/island_arrows.h"

#include <algorithm>

#include "features/island/ms_glory_model.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/touch/ms_guide_arrow_tip.h"
#include "ui/pools/pool_mgr.h"

using Arrows = PoolMgr_MSGuideArrowTip;

namespace {
constinit Ref<MSGuideArrowTip> mSGuideArrow, mSShopUnLockGuideArrow;

MSGuideArrowTip& Take(Ref<MSGuideArrowTip>& arrow) {
    if (!arrow) arrow = Arrows::GetMSGuideArrowTip();
    return *arrow;
}
}  // namespace

MSGuideArrowTip& IslandArrows::MSGuideArrow() {
    return Take(mSGuideArrow);
}
void IslandArrows::SetMSGuideArrow(std::nullptr_t) {
    if (mSGuideArrow) Arrows::RecycleOneMSGuideArrowTip(std::exchange(mSGuideArrow, nullptr));
}
MSGuideArrowTip& IslandArrows::MSShopUnLockGuideArrow() {
    return Take(mSShopUnLockGuideArrow);
}
void IslandArrows::SetMSShopUnLockGuideArrow(std::nullptr_t) {
    if (mSShopUnLockGuideArrow) Arrows::RecycleOneMSGuideArrowTip(std::exchange(mSShopUnLockGuideArrow, nullptr));
}

// With areas 103 and 105 locked the result is 103. With no locked area it is 9999, which fails the
// comparison in `PointsAtRuins`.
int IslandArrows::GetMSMapUnlockSliderMinIndex() {
    constexpr int kNoArea = 9999;
    int lowest = kNoArea;
    for (const auto& [id, area] : MapMgr::msmapUnlockCacheDict()) lowest = std::min(lowest, id);
    return lowest;
}

bool IslandArrows::PointsAtRuins() {
    constexpr int kFourthArea = 103, kLastGuidedGlory = 2;
    return IsDone(TutorialSection::MSCollectTipGuide) && GetMSMapUnlockSliderMinIndex() == kFourthArea &&
           MSGloryModel::GloryLevel() <= kLastGuidedGlory;
}
