/*
 * Shows how far the score has come and claims all reached stages with one request. `OnShow` and
 * each successful claim redraw the window through `RefreshUI`, while `Step` keeps the countdown
 * going. `Receive` grants the rewards and raises the claimed count only after a good answer, and
 * `Model::Interacting` blocks a second claim until then.
 */
#include "features/festival/exchange/exchange_activity_reward_ui.h"

#include "config/rows/activity_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/time/time_util.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/exchange/exchange_activity_reward_item.h"
#include "features/festival/festival_prizes.h"
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "map/reports/data_convert.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<ExchangeActivityRewardUI>;

using Model = ExchangeActivityModel;

namespace {

constexpr Color kCanClaim = HexColor(0x3B5489), kNothingToClaim = HexColor(0x6A6A6A);

/// Returns the rewards of all stages that are reached but not claimed.
std::vector<CommonRewardData> RewardsDue() {
    const auto& rewards = Model::scoreConfig();
    // The cap keeps the end of the range inside the vector, even if more stages count as reached
    // than have rewards.
    const int end = std::min(Model::CanReceiveID(), static_cast<int>(rewards.size()));
    if (Model::ReceivedID() >= end) return {};
    // The number of claimed stages is also the index of the first unclaimed one: with 2 claimed
    // and 4 reached, this copies indexes 2 and 3.
    return {rewards.begin() + Model::ReceivedID(), rewards.begin() + end};
}

/// Returns the ids of the rewards that are board objects, not currencies or skin pieces.
std::vector<int> BoardObjectsOf(const std::vector<CommonRewardData>& rewards) {
    std::vector<int> objects;
    for (const auto& [id, count] : rewards) {
        if (TableDataMgr::GetSingleMapObjectData(id)) FestivalPrizes::Append(objects, id, count);
    }
    return objects;
}

}  // namespace

void ExchangeActivityRewardUI::OnCreate() {
    receiveButton->clicked.Add(this, &ExchangeActivityRewardUI::Receive);
}

void ExchangeActivityRewardUI::OnShow() {
    UIBase::OnShow();
    RefreshUI();
}

void ExchangeActivityRewardUI::Step(float) {
    const auto festival = MonthlyActivityModel::Find(MonthlyActivityType::Exchange);
    const int left = festival ? festival->GetRemainTime() : 0;
    // `std::exchange` stores the new value and returns the old one, so the text is built only when
    // the second changes. `shownSeconds` starts empty, which differs from 0 too, so the first step
    // gets past this line in any case.
    if (std::exchange(shownSeconds, left) == left) return;
    countdown->SetText(left > 0 ? TimeUtil::ConvertSecondsToDateTimeString(left, false) : "");
}

void ExchangeActivityRewardUI::RefreshUI() {
    const auto& rewards = Model::scoreConfig();
    for (std::size_t i = 0; i < rewardArray.size(); ++i) {
        rewardArray[i]->Object().SetActive(i < rewards.size());
        if (i < rewards.size()) rewardArray[i]->RefreshUI(static_cast<int>(i), rewards[i]);
    }

    const auto target = TableDataMgr::GetSingleExchangeActivityRewardData(Model::NextTargetIndex());
    // At least 1, because the progress is divided by it. The score is then clamped to this range:
    // 130 points for a target of 100 show as 100/100 with a full bar.
    const int need = std::max(target ? target->needScore : 0, 1);
    const int score = std::clamp(Model::CurrentScore(), 0, need);
    currentScore->SetText(Format("<color=#F2F3E4FF>{0}</color>/{1}", score, need));
    scoreProgress->SetValue(static_cast<float>(score) / static_cast<float>(need));

    const int due = Model::CanReceiveID() - Model::ReceivedID();
    canReceiveCount->SetText(TextOf(due));
    receiveIcon->SetColor(due > 0 ? kCanClaim : kNothingToClaim);
    receiveRedPoint->SetActive(due > 0);
}

void ExchangeActivityRewardUI::Receive() {
    if (!MonthlyActivityModel::GetState(MonthlyActivityType::Exchange) || Model::Interacting) return;
    const std::vector<CommonRewardData> rewards = RewardsDue();
    if (rewards.empty()) return;
    const int stages = Model::CanReceiveID();
    GameProto::Exchange_score_reward_event event;
    event.set_score_level(static_cast<unsigned>(stages));
    // Only board objects are listed in the message. Other rewards are covered by the stage number
    // alone.
    if (const auto objects = BoardObjectsOf(rewards); !objects.empty())
        *event.mutable_add_floating() = DataConvert::GetMapObjectData(objects);

    Model::Interacting = true;
    // Use the captured `stages`: the player may have reached another stage before the answer arrives.
    Ask(CmdProto::FestivalGetExchangeReward, event, [this, rewards, stages](const Answer<>& answer) {
        // Reset this before looking at the answer, so that the player can try again after a failed
        // claim.
        Model::Interacting = false;
        if (!answer) return;
        ComUtil::AddPlayerData(rewards);
        Model::ReceiveScoreReward(stages);
        RefreshUI();
    });
}
