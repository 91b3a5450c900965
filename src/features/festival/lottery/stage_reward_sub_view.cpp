/*
 * Places stage rewards along a bar and fills the bar by the lottery count. Initialize must come
 * first, because it builds the stage list that both refresh methods read. After that, a change of
 * the received count refreshes the marks, and PlayProgressAnimation moves the bar after a draw.
 * While the activity is closed, both counts are taken as 0.
 */
#include "features/festival/lottery/stage_reward_sub_view.h"

#include <algorithm>

#include "core/time/timer.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/rectangle.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "features/festival/major_festivals_model.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<StageRewardSubView>;

namespace {
constexpr float kLowestItem = 32;  ///< height of each reward above its position on the bar
/// The bar is always filled at least this far, because an empty bar would look broken.
constexpr float kLeastFill = 0.04f;
// Both delays are in seconds from the same start, so the flash appears 0.7 seconds before the bar
// moves.
constexpr float kFlashDelay = 0.3f, kMoveDelay = 1;
}  // namespace

void StageRewardSubView::Created() {
    // An event that arrives before Initialize finds no stages and just hides the items.
    MajorFestivalsLotteryModel::Event_StageRewardReciveCountChange.Add(this,
                                                                       &StageRewardSubView::RefreshStageRewardValue);
}

void StageRewardSubView::Initialize(std::span<const int> stages) {
    rewardDataList.clear();
    // An incomplete group at the end is dropped, so seven numbers give two stages.
    for (std::size_t i = 0; i + 2 < stages.size(); i += 3) {
        const int index = static_cast<int>(i / 3) + 1;
        rewardDataList.push_back({index, stages[i], stages[i + 1], stages[i + 2]});
    }
    const float length = fillArea->Width();
    for (std::size_t i = 0; i < std::min(rewardItemList.size(), rewardDataList.size()); ++i) {
        // The last stage marks the full length. With 50 of 200 and a length of 400, the share is
        // 0.25 and the item sits at -100 + 32 = -68. The lower bound of 1 prevents a division by
        // zero.
        const auto share = static_cast<float>(rewardDataList[i].NeedCount) /
                           static_cast<float>(std::max(rewardDataList.back().NeedCount, 1));
        rewardItemList[i]->Object().GetRectangle()->SetAnchoredY((share - 0.5f) * length + kLowestItem);
    }
    RefreshStageRewardValue();
    RefreshLotteryProgress(false);
}

void StageRewardSubView::RefreshStageRewardValue() {
    const int received = MajorFestivalsModel::IsActivityOpen() ? MajorFestivalsLotteryModel::StageReceivedCount() : 0;
    for (std::size_t i = 0; i < rewardItemList.size(); ++i) {
        StageRewardItem& item = *rewardItemList[i];
        item.Object().SetActive(i < rewardDataList.size());
        if (i >= rewardDataList.size()) continue;
        item.SetData(rewardDataList[i]);
        // Stages are received in order, so a count of 2 marks items 0 and 1.
        item.SetReceived(received > static_cast<int>(i));
    }
}

void StageRewardSubView::RefreshLotteryProgress(bool isAnimation) {
    const int value = MajorFestivalsModel::IsActivityOpen() ? MajorFestivalsLotteryModel::LotteryCount() : 0;
    currentProgressText->SetText(TextOf(value));
    const int last = rewardDataList.empty() ? 0 : rewardDataList.back().NeedCount;
    const float share = last > 0 ? static_cast<float>(value) / static_cast<float>(last) : 0;
    // A count of 250 with a last stage of 200 gives 1.25 and is shown as a full bar, while the
    // text still says 250.
    const float shown = Clamp(share, kLeastFill, 1);
    if (isAnimation) {
        currentProgress->SetValue(shown);
    } else {
        currentProgress->SetValueWithOutAnimation(shown);
    }
}

void StageRewardSubView::PlayProgressAnimation() {
    const auto later = [this](float seconds, auto action) {
        Timer::AddDelayFunc(seconds, Delegate<void()>(this, action));
    };
    later(kFlashDelay, [this] { VFXMgr::PlayLotteryProgressVFX(vfxPosition->Position()); });
    // The lottery count is read when the delay ends, not when the animation is requested.
    later(kMoveDelay, [this] { RefreshLotteryProgress(true); });
}

void StageRewardSubView::Step(float) {
    currentProgressText->Object().SetPosition(textPosition->Position());
}
