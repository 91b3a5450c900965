/*
 * Draws the check-in page and sends its claims. Each refresh asks the model whether to show the
 * new player's days or the calendar. A click on check or make-up first passes the model's tests,
 * then goes out as a request. The model changes only after a good answer. The buttons are redrawn
 * then, while the stamp and the progress bar wait for the popup's callback. The length of the bar
 * stands for the day of the last loaded stage, so loading new stages means drawing the calendar
 * again.
 */
#include "features/activities/check_in/check_activity_panel.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "core/scene/show_object_data.h"
#include "core/text/l10n_mgr.h"
#include "core/time/seconds_left.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/check_activity_model.h"
#include "features/activities/check_in/check_stage_reward_item.h"
#include "features/activities/check_in/novice_welfare_ui.h"
#include "features/player/monthly_card_model.h"
#include "net/requests/overtaken.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/notices/toast.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<CheckActivityPanel>;

using namespace GameProto;
using Model = CheckActivityModel;

namespace {

constexpr int kSupplementText = 29000001, kCheckedTip = 29000012, kNoMissedDayTip = 29000013,
              kNoSupplementTip = 29000014, kCumulativeText = 93200002;
constexpr Color kBarFlash = HexColor(0xffff93), kBarColor = HexColor(0xEFC442);
constexpr float kBarSeconds = 0.25f, kBarReturnSeconds = 0.6f, kOvershoot = 0.15f;

// `closed` may be null, as it is for stage rewards, which have nothing to play afterwards.
void ShowPopup(const Model::Rewards& rewards, std::function<void()> closed) {
    CommonObjectMgr::GetObjectCtrl()->ShowUI(ShowObjectData::ConverFromCommonRewardData(rewards), std::move(closed),
                                             false, GetObjectUIType::None);
}

// Takes the last list entry as the highest day, so the stages must be sorted by day. Without
// stages the result is 0.
int LastStageDay() {
    return CheckActivityModel::CheckStageList.empty() ? 0 : Model::CheckStageList.back()->Day();
}

/// Returns the part of the progress bar, from 0 to 1, that this number of check-ins fills.
float ShareOf(int checkIns) {
    // The test keeps an empty stage list from dividing by zero. With a last stage on day 28, 7
    // check-ins give 0.25, and 30 are clamped to 1.
    return LastStageDay() > 0 ? Clamp01(static_cast<float>(checkIns) / static_cast<float>(LastStageDay())) : 0;
}

// The trophy ball is built from `rewards`, so the caller must pass the final amounts, with any
// doubling already applied.
Receive_check_reward_event ClaimOf(CHECK_REWARD_TYPE type, int index, const Model::Rewards& rewards) {
    Receive_check_reward_event event;
    event.set_type(type);
    event.add_id_list(index);
    *event.mutable_add_floating() = Model::BuildMapObjectData(rewards);
    return event;
}

// Takes the index that the server confirmed, not the one that was sent. An answer without an index
// gives -1, which matches no day or stage.
int IndexIn(const Response_check_reward& reply) {
    return reply.index_size() > 0 ? static_cast<int>(reply.index(0)) : -1;
}

}  // namespace

void CheckActivityPanel::Created() {
    Model::Event_LoadGameDataOver.Add(this, &CheckActivityPanel::Initialize);
    checkButton->clicked.Add(this, &CheckActivityPanel::OnCheckButtonClick);
    supplementButton->clicked.Add(this, &CheckActivityPanel::OnSupplementButtonClick);
    days.Bind(*checkWrapContent, [](DailyCheckItem& cell, const auto& day) { cell.SetData(day); });
    // Subscribed once when the row is created. An `Add` in the bind callback above would pile up
    // handlers each time a cell is filled, and one click would open several windows.
    days.rowCreated.Add([](DailyCheckItem& cell) {
        cell.Event_OnItemButtonClick.Add([](int id) { UIMgr::ShowUI("MapObjectMsgUI", id); });
    });
    for (const auto& cell : checkStageList) cell->Event_OnItemButtonClick.Add(this, &CheckActivityPanel::OnStageClick);
    // The data may have been loaded before this page existed, in which case the event above has
    // already fired.
    Initialize();
}

// Runs on creation and again after every load, so the old tween is killed and the angle reset
// before the icon starts turning anew.
void CheckActivityPanel::Initialize() {
    KillTweens(*refreshIcon);
    refreshIcon->SetLocalAngles({});
    AnimMgr::PlayRefreshIconAnimation(*refreshIcon);
    refreshTime->Follow([] { return SecondsLeftOn(Model::RefreshTimer); });
    // An inactive page is not drawn here, because `Init` draws it through `ShowUI`.
    if (Object().IsActiveInTree()) ShowUI();
}

bool CheckActivityPanel::HasRedDot() const {
    return Model::CheckableRewardCount() > 0;
}

void CheckActivityPanel::ShowUI() {
    RefreshUI(Model::IsNovice() ? ContentType::NoviceWelfare : ContentType::DailyCheck);
}

void CheckActivityPanel::RefreshUI(ContentType page) {
    type = page;
    noviceContent->Object().SetActive(type == ContentType::NoviceWelfare);
    checkContent->SetActive(type == ContentType::DailyCheck);
    if (type == ContentType::NoviceWelfare) return noviceContent->Refresh();
    RefreshDailyCheck();
}

// --- the calendar

void CheckActivityPanel::RefreshDailyCheck() {
    checkAnimationIcon->Object().SetActive(false);
    // Jumps to the value at once. After a claim, `PlayProgressAnimation` moves the bar on from
    // where it stands.
    checkStageProgress->SetValueWithOutAnimation(ShareOf(Model::CumulativeCheckDays()));
    days.Show(Model::DailyCheckList);
    // This is a position in the list, null cells included. In a month that begins on a Wednesday
    // two nulls come first, so the day with index 0 is at position 2.
    checkWrapContent->MoveTargetToCenter(Model::GetCurrentCheckItemIndex());
    RefreshStages();
    RefreshButtons();
}

void CheckActivityPanel::RefreshStages() {
    for (std::size_t i = 0; i < checkStageList.size(); ++i) {
        SceneObject& cell = checkStageList[i]->Object();
        // Cells beyond the number of stages are hidden, and the line below skips them so that no
        // missing stage is read.
        cell.SetActive(i < Model::CheckStageList.size());
        if (!cell.IsActive()) continue;
        checkStageList[i]->SetData(Model::CheckStageList[i]);
        // Uses the same scale as the bar, so a cell sits where the bar ends on its day. Day 7 of
        // 28 on a parent 400 wide gives x = 100.
        cell.GetRectangle()->SetAnchoredX(ShareOf(Model::CheckStageList[i]->Day()) *
                                          cell.Parent()->GetRectangle()->Width());
    }
}

// Only the colors change. The buttons stay clickable so that the click handlers can tell the
// player why nothing can be claimed.
void CheckActivityPanel::RefreshButtons() {
    supplementCount->SetText(Format(L10NMgr::GetText(kSupplementText), Model::SupplementCount()));
    cumulativeText->SetText(Format(L10NMgr::GetText(kCumulativeText), Model::CumulativeCheckDays()));
    checkImage->SetColor(Model::JudgeCanCheck() ? Button_CanClick_Color_2 : Button_NotClick_Color);
    supplementImage->SetColor(Model::JudgeCanSupplement() ? Button_CanClick_Color_1 : Button_NotClick_Color);
}

// --- claims

void CheckActivityPanel::OnCheckButtonClick() {
    // Check and make-up share this request, so while one waits for its answer the other is blocked
    // too.
    if (receivingCheck.IsWaiting()) return;
    if (!Model::JudgeCanCheck()) return ShowToast(kCheckedTip);
    ClaimDay(Model::CurrentCheckIndex(), false);
}

void CheckActivityPanel::OnSupplementButtonClick() {
    if (receivingCheck.IsWaiting()) return;
    // Tested before the missed days, so a player who has neither is told about the used-up
    // make-ups.
    if (!Model::JudgeCanSupplement()) return ShowToast(kNoSupplementTip);
    if (!Model::JudgeHaveSupplementDay()) return ShowToast(kNoMissedDayTip);
    ClaimDay(Model::GetSupplementDay(), true);
}

// `index` must belong to an existing calendar day, since the record is dereferenced straight away.
void CheckActivityPanel::ClaimDay(int index, bool isSupplement) {
    const DailyCheckGameData& day = *Model::CalendarDay(index);
    // A copy, so that doubling leaves the calendar's record alone. A weekend reward of 50 becomes
    // 100 here, and the same list then serves the claim, the model and the popup.
    Rewards rewards = day.rewardList;
    if (day.isWeekendDay && MonthlyCardModel::CheckDouble()) {
        for (CommonRewardData& line : rewards) line.rewardCount *= 2;
    }
    const auto kind = isSupplement ? CHECK_REWARD_TYPE_SUPPLEMENT_CHECK : CHECK_REWARD_TYPE_DAILY_CHECK;
    receivingCheck.Send(CmdProto::ActivityCmdActSigInData, ClaimOf(kind, index, rewards),
                        [panel = Ref(this), rewards, isSupplement](const auto& answer) {
                            if (!answer) return SayIfOvertaken(answer, &Model::Requset_CheckActivityData);
                            panel->ReceiveDay(rewards, IndexIn(*answer), isSupplement);
                        });
}

// The model is updated first because `RefreshButtons` reads its new counts. The cell keeps its old
// look until the popup's callback stamps it.
void CheckActivityPanel::ReceiveDay(const Rewards& rewards, int index, bool isSupplement) {
    if (!Model::CalendarDay(index)) return Debug::LogErrorFormat("the calendar has no day {0}", index);
    Model::DailyCheck(rewards, index, isSupplement);
    RefreshButtons();
    ShowPopup(rewards, [panel = Ref(this), index] {
        panel->StampDay(index);
        panel->PlayProgressAnimation();
    });
    RequestNextStages();
}

void CheckActivityPanel::RequestNextStages() {
    // With a last stage on day 7, the 7th check-in asks for nothing and the 8th fetches new
    // stages. If that fails, the old ones stay.
    if (Model::CumulativeCheckDays() <= LastStageDay()) return;
    Ask<Response_get_check_activity>(CmdProto::ActivityCmdGetSigInData, [panel = Ref(this)](const auto& answer) {
        if (!answer) return;
        Model::RefreshCheckStageData(*answer);
        panel->RefreshDailyCheck();
    });
}

void CheckActivityPanel::OnStageClick(const std::shared_ptr<CheckStageGameData>& stage) {
    if (stage->Status() == CheckRewardStatus::CannotReceive) return AnimMgr::PlayThirdLevelTip("签到次数不足");
    // A reward in `Countdown` or already `Received` ignores the click without a message.
    if (stage->Status() != CheckRewardStatus::CanReceive) return;
    receivingStage.Send(CmdProto::ActivityCmdActSigInData,
                        ClaimOf(CHECK_REWARD_TYPE_COUNT_STAGE_REWARD, stage->Index(), stage->Reward()),
                        [panel = Ref(this), rewards = stage->Reward()](const auto& answer) {
                            if (!answer) return SayIfOvertaken(answer, &Model::Requset_CheckActivityData);
                            Model::ReceiveCheckStageReward(rewards, IndexIn(*answer));
                            ShowPopup(rewards, nullptr);
                            panel->RequestNextStages();
                        });
}

// --- animations after the popup

void CheckActivityPanel::StampDay(int index) {
    // Searches by the day's index, as the null cells shift positions. If no cell shows the day,
    // the list is refreshed without a stamp. Otherwise the refresh waits for the animation's
    // callback.
    for (DailyCheckItem* cell : checkWrapContent->Object().GetAllBelow<DailyCheckItem>()) {
        if (!cell->Data() || cell->Data()->index != index) continue;
        AnimMgr::PlayDailyCheckAnimation(*cell, *checkAnimationIcon, [panel = Ref(this)] { panel->days.Refresh(); });
        SoundMgr::PlayCheck();
        return;
    }
    days.Refresh();
}

void CheckActivityPanel::PlayProgressAnimation() {
    QelSlider& bar = *checkStageProgress;
    // Set again on each call, because an earlier overshoot may have left the longer return time on
    // the bar.
    bar.SetTotalTime(kBarSeconds);
    if (bar.GetCurrentValue() >= 1) return bar.SetValue(1);
    const int checkIns = Model::CumulativeCheckDays();
    const float target = ShareOf(checkIns);
    // Reaching one of the first two stages exactly makes the bar overshoot. With a last stage on
    // day 28, the 7th check-in aims at 0.25, runs to 0.4 and then returns within 0.6 seconds.
    const bool overshoots = std::ranges::any_of(Model::CheckStageList | std::views::take(2),
                                                [checkIns](const auto& stage) { return stage->Day() == checkIns; });
    bar.SetValue(overshoots ? Clamp01(target + kOvershoot) : target);
    TweenColor(*bar.foreground, kBarFlash, bar.AnimationTime())
        .OnComplete([slider = checkStageProgress, overshoots, target] {
            if (overshoots) {
                slider->SetTotalTime(kBarReturnSeconds);
                slider->SetValue(target);
            }
            TweenColor(*slider->foreground, kBarColor, slider->AnimationTime());
        });
}
