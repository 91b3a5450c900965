/*
 * Draws one score stage: its reward, the score it needs, and whether it is claimed, claimable or
 * still ahead. `Created` connects the button once, and each later `RefreshUI` sets the widgets
 * anew from its arguments and the model's stage counters.
 */
#include "features/festival/exchange/exchange_activity_reward_item.h"

#include "config/rows/activity_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "ui/rewards/common_item_frame.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<ExchangeActivityRewardItem>;

namespace {
constexpr Vec2 kIconSize{90, 90};
constexpr Color kNextTarget{1, 1, 1, 1}, kFaded{0.894f, 0.827f, 0.722f, 0.2f};
}  // namespace

void ExchangeActivityRewardItem::Created() {
    // The handler reads `reward` when the click comes, so this one registration also serves later
    // refreshes.
    itemButton->clicked.Add({this, [this] { UIMgr::ShowUI("MapObjectMsgUI", reward.rewardID); }});
}

void ExchangeActivityRewardItem::RefreshUI(int index, const CommonRewardData& stageReward) {
    using Model = ExchangeActivityModel;
    reward = stageReward;
    itemFrame->RefreshUI(reward.rewardID, false, true);
    for (const auto& icon : itemIcon)
        UIUtil::SetSpritePreserveAspectAndSize(*icon, ComUtil::GetSprite(TextOf(reward.rewardID)), kIconSize);
    itemCount->SetText(Format("x{0}", reward.rewardCount));

    const auto tableData = TableDataMgr::GetSingleExchangeActivityRewardData(index);
    const std::string needScore = tableData ? Format("x{0}", tableData->needScore) : "";
    score_Current->SetText(needScore);
    score_Other->SetText(needScore);

    // Stages count from 1, `index` from 0. With 2 stages claimed and 4 reached, indexes 0 and 1
    // show as received, 2 and 3 as claimable, and index 4 (stage 5) is the next target.
    const int stage = index + 1;
    const bool isNext = stage == Model::NextTargetID();
    received->SetActive(stage <= Model::ReceivedID());
    canReceived->SetActive(stage > Model::ReceivedID() && stage <= Model::CanReceiveID());
    score_Current->Object().SetActive(isNext);
    score_Other->Object().SetActive(!isNext);
    scoreIcon->SetColor(isNext ? kNextTarget : kFaded);
}
