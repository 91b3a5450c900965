/*
 * Draws a stage reward and keeps it in step with its record. `SetData` moves the cell's
 * subscription to the new stage, and from then on each status change runs `RefreshUI`. Only the
 * first reward of the stage gets a picture and a count.
 */
#include "features/activities/check_in/check_stage_reward_item.h"

#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/check_in/check_in_records.h"
#include "ui/animations/anim_mgr.h"

template class RegisterClass<CheckStageItem>;
template class RegisterClass<CheckStageRewardItem>;

namespace {
constexpr Vec2 kLightPlace{0, -35};
constexpr Color kLightColor = HexColor(0x914477);
}  // namespace

void CheckStageItem::Created() {
    // Reads `data` at the moment of the click, so one handler serves whatever stage the cell holds
    // by then.
    itemButton->clicked.Add({this, [this] { Event_OnItemButtonClick(data); }});
}

void CheckStageItem::SetData(const std::shared_ptr<CheckStageGameData>& stage) {
    // Without this, the cell would keep redrawing for its former stage, or twice for the same one.
    if (data) data->Event_OnRewardStatusChanged.RemoveOwner(this);
    data = stage;
    data->Event_OnRewardStatusChanged.Add(this, &CheckStageItem::RefreshUI);
    RefreshUI();
}

void CheckStageItem::RefreshUI() {
    needDay->SetText(TextOf(data->Day()));
    const bool isReady = data->Status() == CheckRewardStatus::CanReceive;
    // Skipped if the reward is ready and the animation already runs, so that a redraw does not
    // restart it.
    if (!isReady || !sequeue) {
        sequeue.Kill();
        Rectangle& light = *lightImage->Object().GetRectangle();
        light.SetAnchoredPosition(kLightPlace);
        light.Object().SetLocalScale({1, 1, 1});
        lightImage->SetColor(isReady ? kLightColor : ComUtil::Color_A);
        if (isReady) sequeue = AnimMgr::PlayCanReceiveTipAnimation(light);
    }
    if (data->Reward().empty()) return;
    const CommonRewardData& first = data->Reward().front();
    itemImage->SetPicture(ComUtil::GetSprite(TextOf(first.rewardID)));
    // The null material removes the grey from a cell that showed a received reward before.
    itemImage->SetMaterial(data->Status() == CheckRewardStatus::Received ? GlobalVariable::GetGreyMaterial() : nullptr);
    countText->SetText(Format("x{0}", first.rewardCount));
}

void CheckStageRewardItem::SetData(const CommonRewardData& reward) {
    data = reward;
    itemImage->SetPicture(ComUtil::GetSprite(TextOf(reward.rewardID)));
    itemCount->SetText(TextOf(reward.rewardCount));
}
