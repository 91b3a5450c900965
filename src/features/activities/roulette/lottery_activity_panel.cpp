/*
 * Runs a spin of the roulette from the tap to the prize. A tap sends the request and starts a
 * light that hops between the unwon prizes. The reply books the cost and the prize, then lets the
 * hops slow down until the light lands and the reward window opens. `Read` copies the server's
 * record into the fields, and the `RefreshUI` without arguments draws them and makes the panel
 * ready for the next spin. `playing` is set at the tap and cleared by that redraw, while
 * `serverResponse` tells the animation that it may slow down.
 */
#include "features/activities/roulette/lottery_activity_panel.h"

#include <cmath>

#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/row_values.h"
#include "core/app/global_variable.h"
#include "core/app/player_wait.h"
#include "core/player/com_util.h"
#include "core/time/seconds_left.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/qitianle_model.h"
#include "features/player/backpack_model.h"
#include "map/board/board_events.h"
#include "net/requests/overtaken.h"
#include "protocol/messages.h"
#include "ui/dialogs/describe_ui.h"
#include "ui/notices/toast.h"
#include "ui/rewards/common_item_frame.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/rewards/item_cell.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<LotteryActivityPrize>;
template class RegisterClass<LotteryActivityPanel>;

using namespace GameProto;

namespace {

constexpr int kAllWonText = 28700025, kHelpTitle = 28700041, kHelpText = 28700042;
constexpr int kLeastSecondsForASpin = 6;
constexpr int kSlowingHops = 15;
constexpr float kBlinkSeconds = 0.02f;

float HopSeconds(int hopsSinceReply) {
    return 0.05f + std::pow(static_cast<float>(hopsSinceReply), 5.0f) * 1e-6f;
}

}  // namespace

void LotteryActivityPrize::RefreshUI(int id, int count, bool isReceived) {
    received = isReceived;
    cell->Show(id, count);
    cell->cellCount->SetText(Format("x {0}", count));
    cell->SetReceived(received);
    // `SetAnimationStatus` reads `received`, so the field must be set before this call.
    SetAnimationStatus(true);
    animationIcon->SetActive(false);
}

void LotteryActivityPrize::SetAnimationStatus(bool show) {
    cell->cellFrame->SetAnimationStatus(show && !received);
}

// --- showing

void LotteryActivityPanel::Created() {
    currencyButton->clicked.Add(this, &LotteryActivityPanel::OnCurrencyButtonClick);
    lotteryButton->clicked.Add(this, &LotteryActivityPanel::OnLotteryButtonClick);
    helpButton->clicked.Add(this, &LotteryActivityPanel::OnHelpButtonClick);
    BackpackModel::Event_OneBackpackItemChanged.Add({this, [this](int id, int) {
                                                         if (id == currencyData.rewardID) RefreshPrice();
                                                     }});
    UIMgr::Event_UIHide.Add({this, [this](UIBase& window) {
                                 if (window.Name() == "AllActivityUI") SkipAnimation();
                             }});
    ActivityTaskUIModel::Event_ActivitiesReplaced.Add(this, &LotteryActivityPanel::FollowReplacedActivity);
}

void LotteryActivityPanel::FollowReplacedActivity() {
    const auto successor = activityData ? ActivityTaskUIModel::GetOneActivity(activityData->OnlyId()) : nullptr;
    if (!successor) return;
    activityData = successor;
    // During a spin only the pointer changes. Reading the new record now would replace `prizes`,
    // which `ShowResult` indexes with `lotteryResult`, and `spins`, which the reply is checked
    // against.
    if (playing) return;
    Read(activityData->Data());
    RefreshUI();
}

void LotteryActivityPanel::RefreshUI(const std::shared_ptr<ActivityTaskData>& activity) {
    for (const auto& effect : effectArray) effect->SetActive(true);
    activityData = activity;
    Read(activity->Data());
    RefreshUI();
}

void LotteryActivityPanel::Read(const Activity_base_data& record) {
    const auto wheel = PayloadOf<Activity_roulette_data>(record);
    prizes.clear();
    for (const auto& prize : wheel.item_data_list()) prizes.push_back({CommonRewardData(prize.item()), prize.flag()});
    prices = std::vector<CommonRewardData>(wheel.cost_list().begin(), wheel.cost_list().end());
    spins = wheel.roulette_count();
    currencyData = {};
    if (prizes.empty()) return;
    // The number of spins made is also the index of the next price: after 3 spins it is
    // `prices[3]`. Once 8 of 8 prizes are won, the index stays at 7, so the last price is kept.
    const std::size_t next = std::min(spins, prizes.size() - 1);
    if (next >= prices.size()) return Debug::LogErrorFormat("spin {0} of the roulette has no price", next);
    currencyData = prices[next];
}

void LotteryActivityPanel::RefreshUI() {
    InterruptAnimation();
    playing = false;
    shownSeconds = -1;
    animationIcon->SetActive(false);
    countDown_1->SetText(ActivityTaskUIModel::GetString(*activityData)[0]);
    indexList.clear();
    for (std::size_t i = 0; i < prizeArray.size(); ++i) {
        prizeArray[i]->Object().SetActive(i < prizes.size());
        if (i >= prizes.size()) continue;
        prizeArray[i]->RefreshUI(prizes[i].item.rewardID, prizes[i].item.rewardCount, prizes[i].isWon);
        if (!prizes[i].isWon) indexList.push_back(static_cast<int>(i));
    }
    RefreshPrice();
    Step(0);  // show the time left at once: a text that changes a moment later would make the button ignore a tap
}

void LotteryActivityPanel::RefreshPrice() {
    if (!IsDMDataID(currencyData.rewardID)) return;
    const auto currency = static_cast<DMDataID>(currencyData.rewardID);
    for (const auto& icon : {currencyIcon, needIcon})
        icon->SetPicture(ComUtil::GetSprite(TextOf(currencyData.rewardID)));
    currentCount->SetText(TextOf(ComUtil::GetDirectModificationDataCount(currency)));
    needCount->SetText(Format("x {0}", currencyData.rewardCount));
    ComUtil::SetCurrencyCount(currency, currencyData.rewardCount, *needCount);
}

int LotteryActivityPanel::SecondsToRefresh() const {
    return activityData ? SecondsLeftOn(activityData->activtyLifeTimer) : 0;
}

void LotteryActivityPanel::Step(float) {
    const int seconds = SecondsToRefresh();
    // Once all prizes are won, the countdown takes the place of the price. When no time is left,
    // the price returns, because there is nothing to count.
    const bool showsPrice = HasPrizesLeft() || seconds <= 0;
    needCount->Object().SetActive(showsPrice);
    needIcon->Object().SetActive(showsPrice);
    countdown->Object().SetActive(!showsPrice);
    if (seconds <= 0 || std::exchange(shownSeconds, seconds) == seconds) return;
    const std::string timeLeft = GlobalVariable::GetMSUITimeStr(static_cast<float>(seconds));
    countdown->SetText(timeLeft);
    countDown_1->SetText(timeLeft);
}

void LotteryActivityPanel::Hide() {
    for (const auto& effect : effectArray) effect->SetActive(false);
    SkipAnimation();
}

// --- buttons

void LotteryActivityPanel::OnCurrencyButtonClick() {
    UIMgr::ShowUI("PurchaseSpecialItemUI", currencyData.rewardID);
}

void LotteryActivityPanel::OnHelpButtonClick() {
    Explain(kHelpTitle, kHelpText);
}

void LotteryActivityPanel::OnLotteryButtonClick() {
    // Reopening the panel clears `playing` while an earlier request may still be waiting, so both
    // are checked.
    if (playing || spin.IsWaiting() || SecondsToRefresh() < kLeastSecondsForASpin) return;
    if (!HasPrizesLeft()) {
        ShowToast(kAllWonText);
        return;
    }
    if (!IsDMDataID(currencyData.rewardID)) return;
    if (!ComUtil::JugeDirectModificationEnough(currencyData.rewardID, currencyData.rewardCount))
        return OnCurrencyButtonClick();

    playing = true;
    // The light needs somewhere to hop to: with a single prize left, `Hop` would find no candidate
    // after excluding the previous one. The last prize is therefore shown without an animation.
    if (indexList.size() > 1) {
        serverResponse = false;
        animationCount = 0;
        Hop(-1);
        for (const auto& prize : prizeArray) prize->SetAnimationStatus(false);
    }
    // `cost` is copied here because `Read` overwrites `currencyData` with the next price before
    // the cost is deducted. The `Ref` lets the reply notice that the panel is gone. After a
    // failure nothing is deducted here; the redraw stops the light and frees the button.
    const auto drawn = [panel = Ref(this), cost = currencyData](const auto& answer) {
        SayIfOvertaken(answer, &ActivityTaskUIModel::SendServerToGetAllActivityData);
        if (!panel) return;
        if (!answer) return panel->RefreshUI();
        panel->Callback_RequestServerLottery(*answer, cost);
    };
    spin.Send(CmdProto::ActivityCmdDealRoulette, Awaited(drawn));
}

void LotteryActivityPanel::Callback_RequestServerLottery(const Act_activity_data_response& response,
                                                         CommonRewardData cost) {
    BoardEvents::taskDeed(TaskType::LuckyDraw, 0, 1);
    QitianleModel::UpdateTaskProGress(Qitianle_TaskType::LockyDraw, 1, 0);
    serverResponse = true;
    const std::size_t expected = spins + 1;
    Read(response.data());
    // `spins` differs from `expected` only if the server has just replaced the wheel. The price of this spin has then
    // changed too.
    const bool isNewWheel = spins != expected;
    // After the reply, `spins` includes this spin, so its price is one place back: with `spins` at
    // 3 it is `prices[2]`. If the index does not fit, the price noted at the tap is used.
    if (spins >= 1 && spins <= prices.size()) cost = prices[spins - 1];
    ComUtil::ChangeDirectModificationData(cost.rewardID, -cost.rewardCount);
    ActivityTaskUIModel::CheckActivityReplyData(response.data(), false);
    if (response.index() >= prizes.size()) {
        Debug::LogErrorFormat("the roulette has no prize {0}", response.index());
        return RefreshUI();
    }
    lotteryResult = static_cast<int>(response.index());
    // The prize is added before the animation ends, so leaving the roulette does not cost the
    // player the prize; `ShowResult` only displays it.
    ComUtil::AddPlayerData({prizes[response.index()].item}, false, false);
    TDGAModel::UserDefineEvent(SelfEvent::LotteryActivity_Lottery, TextOf(lotteryResult));

    // `indexList` still describes the board from before this spin. The light cannot land if the
    // wheel is new, if only one prize was left and no light runs, or if the board has no slot for
    // the prize.
    if (isNewWheel || indexList.size() <= 1 || response.index() >= prizeArray.size()) return ShowResult();
    if (lotteryAnimation) return;
    // the player has left the roulette
    RefreshUI();
    Event_LatePrize();
}

// --- the light

void LotteryActivityPanel::Light(int index, bool isOn) {
    prizeArray[static_cast<std::size_t>(index)]->animationIcon->SetActive(!isOn);
    animationIcon->SetActive(isOn);
}

void LotteryActivityPanel::MoveLight(int index) {
    for (const auto& prize : prizeArray) prize->animationIcon->SetActive(true);
    animationIcon->SetPosition(prizeArray[static_cast<std::size_t>(index)]->Object().Position());
    Light(index, true);
    SoundMgr::PlayNormalLottery();
}

void LotteryActivityPanel::Hop(int previous) {
    // `animationCount` grows only after the reply, so `lotteryResult` is set by the time the light
    // lands.
    if (animationCount >= kSlowingHops) return Land();
    const float seconds = HopSeconds(animationCount);
    if (serverResponse) ++animationCount;
    std::vector<int> candidates = indexList;
    // Excluding the previous prize makes the light move at each hop. The -1 of the first hop
    // matches no prize.
    std::erase(candidates, previous);
    const int pick = candidates[static_cast<std::size_t>(RandomInt(0, static_cast<int>(candidates.size())))];
    MoveLight(pick);

    Sequence hop = Sequence::Start();
    hop.Wait(seconds).Call([this, pick] { Light(pick, false); });
    hop.Wait(kBlinkSeconds).Call([this, pick] { Light(pick, true); });
    hop.Wait(kBlinkSeconds).Call([this, pick] { Light(pick, false); });
    hop.Wait(kBlinkSeconds);
    lotteryAnimation = hop.SetTarget(*this).OnComplete([this, pick] { Hop(pick); });
}

void LotteryActivityPanel::Land() {
    MoveLight(lotteryResult);
    Sequence landing = Sequence::Start();
    // The light rests for about 0.59 s, as long as the slowest hop. It then goes out and returns
    // twice, and the result follows 0.5 s after it first went out.
    landing.Wait(HopSeconds(kSlowingHops - 1)).Call([this] { Light(lotteryResult, false); });
    for (const bool isOn : {true, false}) {
        landing.Wait(0.1f).Call([this, isOn] {
            Light(lotteryResult, isOn);
            SoundMgr::PlayNormalLottery();
        });
    }
    landing.Wait(0.2f).Call([this] { Light(lotteryResult, true); });
    landing.Wait(0.1f);
    lotteryAnimation = landing.SetTarget(*this).OnComplete([this] { ShowResult(); });
}

void LotteryActivityPanel::SkipAnimation() {
    // If the reply is still awaited, only the light stops. `playing` stays set, and the reply then
    // finds no animation to finish and raises `Event_LatePrize`.
    if (lotteryAnimation && serverResponse) return ShowResult();
    InterruptAnimation();
}

void LotteryActivityPanel::ShowResult() {
    InterruptAnimation();
    const CommonRewardData won = prizes[static_cast<std::size_t>(lotteryResult)].item;
    // The redraw waits until the reward window closes. Until then `playing` holds off another
    // spin.
    const auto closed = [panel = Ref(this)] {
        if (panel) panel->RefreshUI();
    };
    CommonObjectMgr::GetObjectCtrl()->ShowUI({{won.rewardID, won.rewardCount}}, closed, false, GetObjectUIType::None);
}
