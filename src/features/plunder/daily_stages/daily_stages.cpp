/*
 * Fills the bar of the day's wins and handles the claims of its stage rewards. The server's stage
 * data becomes one state for each marker, and a tapped marker reports its stage and state back,
 * which decides between showing the reward and claiming it. A successful claim grants the items
 * locally at once, and then the stage data is requested again so that the markers follow the
 * server.
 */
#include "features/plunder/daily_stages/daily_stages.h"

#include "account/analytics/tdga_model.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/window/plunder_ui_ctrl.h"
#include "net/requests/reload_after_reconnect.h"
#include "protocol/messages.h"
#include "ui/notices/toast.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

void DailyStages::InitDailyStages() {
    for (const auto& marker : plunderDailyRewardItemList) {
        marker->InitUI();
        // The marker passes the stage and state that it shows when tapped, so this one handler
        // stays right after each refresh.
        marker->Event_RecieveRewardClick.Add(
            [this](int stage, PlunderRewardState state) { Event_ReceiveRewardClick(stage, state); });
    }
}

void DailyStages::ShowStagesUnknown() {
    int stage = 0;
    // RECEIVE stands in for "unknown" because it is the state in which a marker is grey and cannot
    // be tapped.
    for (const auto& marker : plunderDailyRewardItemList) marker->RefreshUI(PlunderRewardState::RECEIVE, ++stage);
    plunderDailyStageProgress->SetValueWithOutAnimation(0);
}

void DailyStages::RequestPlunderDailyRewardData() {
    // Makes `Ask` send the request again if the connection is lost before the answer.
    const LoadQuestions questions;
    Ask<GameProto::Get_plunder_stage_data_response>(CmdProto::ActivityCmdGetPlunderStageData,
                                                    [this](const auto& answer) {
                                                        if (answer) RefreshedDailyRewardsUI(*answer);
                                                    });
}

void DailyStages::RefreshDailyStages() {
    if (auto* window = UIMgr::GetUI<PlunderUICtrl>("PlunderUI")) window->RequestPlunderDailyRewardData();
}

// Stages are numbered from 1 in the order of the list. If they need 1, 3 and 5 wins, 4 wins pass
// the first two tests and give 2. An empty list gives 0.
int DailyStages::getCurrentStage(std::int64_t wins) {
    int reached = 0, stage = 0;
    for (const int needed : PlunderUIModel::GetPlunderStageCount()) {
        ++stage;
        if (wins >= needed) reached = stage;
    }
    return reached;
}

void DailyStages::RefreshedDailyRewardsUI(const GameProto::Get_plunder_stage_data_response& data) {
    using enum PlunderRewardState;
    const int reached = getCurrentStage(data.win_count());
    int stage = 0;
    for (const auto& marker : plunderDailyRewardItemList) {
        ++stage;
        // Received stages use the same numbering from 1 as the markers. With stage 2 reached and
        // only stage 1 received, stage 1 becomes RECEIVE, stage 2 WAIT_RECEIVE and stage 3 lOCK.
        const bool isClaimed = std::ranges::count(data.received_stage(), static_cast<std::uint32_t>(stage)) > 0;
        const PlunderRewardState onceReached = isClaimed ? RECEIVE : WAIT_RECEIVE;
        marker->RefreshUI(stage > reached ? lOCK : onceReached, stage);
    }
    // The share passes 1 once the wins exceed what the last stage needs, so it is capped to the
    // end of the bar.
    plunderDailyStageProgress->SetValueWithOutAnimation(
        std::min(PlunderDailyRewardItem::ShareOfWins(static_cast<float>(data.win_count())), 1.0f));
}

void DailyStages::Event_ReceiveRewardClick(int stage, PlunderRewardState state) {
    if (!UIMgr::IsOpen("PlunderUI")) return;
    // A locked stage only shows what it would give. RECEIVE matches neither test, so a claimed
    // stage does nothing.
    if (state == PlunderRewardState::lOCK) plunderDailyRewardShowItem->ShowReward(stage);
    if (state == PlunderRewardState::WAIT_RECEIVE) RequestPlunderReceiveDailyRewardData(stage);
}

void DailyStages::RequestPlunderReceiveDailyRewardData(int stage) {
    constexpr int kClaimFailed = 29300034;
    // Only one claim runs at a time; further taps are dropped until its answer is there.
    if (claim.IsWaiting()) return;
    // The lambda below keeps a copy of this map, so the items granted on success are exactly those
    // named in the request.
    const OrderedMap<int, int> reward = PlunderUIModel::GetPlunderStageReward(stage);
    GameProto::Receive_plunder_stage_reward_event event;
    event.set_stage_id(static_cast<std::uint32_t>(stage));
    for (const auto& [id, count] : reward) {
        auto& item = *event.add_reward_list();
        item.set_id(static_cast<std::uint32_t>(id));
        item.set_count(static_cast<std::uint32_t>(count));
    }
    claim.Send(CmdProto::ActivityCmdReceivePlunderStageReward, event, [this, stage, reward](const auto& answer) {
        // After reconnecting, the game loads all its data again, including the reward if it was granted.
        if (answer.IsLost()) return;
        if (answer && answer->status() == GameProto::GAME_COMMON_STATUS_SUCCESS) {
            GrantStageReward(stage, reward);
            // Mark the chest as claimed at once, so that the player does not tap it again before the new data arrives.
            plunderDailyRewardItemList.at(static_cast<std::size_t>(stage - 1))
                ->RefreshUI(PlunderRewardState::RECEIVE, stage);
        } else {
            // Reached both when no usable answer came and when the server answered with another
            // status than success.
            ShowToast(kClaimFailed);
        }
        // Asked after success and failure alike, so a marker that no longer matches the server is
        // corrected either way.
        RequestPlunderDailyRewardData();
    });
}

// The items are added to the player's data on this side, so call it only once the server has
// confirmed the claim.
void DailyStages::GrantStageReward(int stage, const OrderedMap<int, int>& reward) {
    std::vector<CommonRewardData> lines;
    for (const auto& [id, count] : reward) lines.emplace_back(id, count);
    ComUtil::AddPlayerData(lines);
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_STAGE_REWARD, TextOf(stage));
}
