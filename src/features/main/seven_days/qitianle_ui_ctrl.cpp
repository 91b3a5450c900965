/*
 * Runs the window of the seven-day event on top of `QitianleModel`, which holds the days, tasks,
 * score and selected day. `OnCreate` subscribes to the model's events and binds both lists;
 * `OnShow` then fills the window, starting at the current day. Changes of the day pass through
 * `ShowDay`, which stores the selection in the model before it draws the lists and stages. A
 * task's button either claims points, which fly to the stage icon before the day is drawn again,
 * or closes this window and opens the one where the task is done.
 */
#include "features/main/seven_days/qitianle_ui_ctrl.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/device/preferences.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/all_activity_ui_ctrl.h"
#include "features/activities/qitianle_model.h"
#include "features/league/league_model.h"
#include "features/league/league_ui_ctrl.h"
#include "features/player/door_levels.h"
#include "features/shop/shop_ui_ctrl.h"
#include "ui/animations/anim_mgr.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/notices/tip_fly_message.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<QitianleUICtrl>;

using Model = QitianleModel;

namespace {

constexpr int kClaimText = 32300002, kClaimedText = 32300005;
constexpr int kOpensAtLevel = 22900015;
constexpr int kTechnologyPanel = 1, kBossPanel = 3;

/// Marks this day as the only selected one. 0 selects none.
void MarkSelected(int selected) {
    for (QitianleUI_DailyItemData& day : QitianleModel::DailyItemList()) {
        // A locked day keeps its state even if its id is passed in. The others are all rewritten,
        // which drops the earlier selection.
        if (day.state == Qitianle_DailyItemState::Lock) continue;
        day.state = day.id == selected ? Qitianle_DailyItemState::BeSelect : Qitianle_DailyItemState::Unlock;
    }
}

void OpenLeague(int panel) {
    auto* league = UIMgr::ShowUI<LeagueUICtrl>("LeagueUI");
    // Without a league player the window still opens, but no panel is chosen.
    if (league && LeagueModel::LeaguePlayer()) league->ShowPanel(panel);
}

void ReportOpening() {
    // The key contains the user's id, so joining is reported once per account on this device,
    // while the opening is reported on each call.
    const std::string key = ComUtil::GetStringAdd(Model::kJoinedKey, PlayerModel::Data().UserID());
    if (Preferences::GetInt(key) == 0) {
        TDGAModel::UserDefineEvent(SelfEvent::Qitianle_JoinTask, "");
        Preferences::SetInt(key, 1);
    }
    TDGAModel::UserDefineEvent(SelfEvent::Qitianle_OpenTaskUI, "");
}

}  // namespace

void QitianleUICtrl::OnCreate() {
    recieveRewardButton->clicked.Add(this, &QitianleUICtrl::OnRecieveRewardButtonClick);
    rewardIconButton->clicked.Add([] { UIMgr::ShowUI("MapObjectMsgUI", Model::finalReward.rewardID); });
    Model::Event_ScoreChange.Add(this, &QitianleUICtrl::RefreshUI);
    Model::Event_FinalRewardRecieve.Add(this, &QitianleUICtrl::RefreshUI);
    Model::Event_DailyItemStateUnlock.Add(this, &QitianleUICtrl::EventDailyItemStateUnlock);
    Model::Event_UpdateTaskProgress.Add(this, &QitianleUICtrl::EventUpdateTaskProgress);
    // `ShowEvent` does not check whether the window is open, because `OnShow` also calls it, so
    // the check is made here.
    Model::Event_EnteranceCanShow.Add({this, [this] {
                                           if (UIMgr::IsOpen(Name())) ShowEvent();
                                       }});
    Model::Event_EnteranceCanShow.Add(this, &QitianleUICtrl::EventDailyItemStateUnlock);
    days.Bind(*dailyContent, [](QitianleUI_DailyItem& tab, const auto& day) { tab.RefreshItem(day); });
    days.OnClick(&QitianleUI_DailyItem::itemButton, [this](const auto& day) { EventItemBeSelect(day); });
    tasks.Bind(*taskContent, [](QitianleUI_TaskItem& row, const auto& task) { row.RefreshItem(task); });
    // The click handler is attached once, when the list creates a row. Attaching it in the binding
    // above would add another handler with each refresh.
    tasks.rowCreated.Add([this](QitianleUI_TaskItem& made) {
        made.revieveButton->clicked.Add([this, row = Ref(&made)] { EevntTaskRewardRevieve(*row); });
    });
    stageRewardCompent->Create();
}

void QitianleUICtrl::OnShow() {
    UIBase::OnShow();
    ReportOpening();
    ShowEvent();
    // Each opening starts at the current day, whatever `selectDay` still holds from the last time.
    ShowDay(Model::curDay);
    dailyContent->MoveTargetToCenter(0);
    taskContent->MoveTargetToCenter(0);
}

void QitianleUICtrl::OnHide() {
    UIBase::OnHide();
    // Clears the marks in the day list, but leaves `Model::selectDay` unchanged.
    MarkSelected(0);
    Model::CheckRewardRecieve();
}

/// Shows the title and the final reward of the event.
void QitianleUICtrl::ShowEvent() {
    // Without a config the title and reward keep their earlier content, but the state of the final
    // reward is still refreshed below.
    if (const auto& config = Model::qitianleConfig) {
        const bool isChinese = L10NMgr::GetGameLanguageType() == LanguageTypeEnum::Chinese;
        titleText->SetText(isChinese ? config->title_cn : config->title_en);
        desText->SetText(isChinese ? config->desc_cn : config->desc_en);
        rewardIconImage->SetPicture(ComUtil::GetSprite(TextOf(Model::finalReward.rewardID)));
        rewardIconText->SetText(Format("x{0}", Model::finalReward.rewardCount));
    }
    RefreshUI();
}

// --- the days

void QitianleUICtrl::ShowDay(int day) {
    // The selection has to be stored and marked first: the tabs draw the marked states, and the
    // task list is requested without naming a day.
    Model::selectDay = day;
    MarkSelected(day);
    days.Show(Model::DailyItemList());
    tasks.Show(Model::TaskItemList());
    stageRewardCompent->Show();
}

void QitianleUICtrl::EventItemBeSelect(const QitianleUI_DailyItemData& day) {
    if (day.state == Qitianle_DailyItemState::Lock) return;
    ShowDay(day.id);
    // Only a click on a tab scrolls back to the first task. `ShowDay` also serves refreshes and
    // does not scroll.
    tasks.ScrollTo(0);
}

// Keeps the selection, but not beyond the current day: with day 5 selected and day 2 current, day
// 2 is shown; with day 1 selected and day 4 current, day 1 stays. If nothing has been selected
// yet, the current day is taken.
void QitianleUICtrl::EventDailyItemStateUnlock() {
    if (!UIMgr::IsOpen(Name())) return;
    // If another event has begun meanwhile, the selected day may still be locked in it.
    ShowDay(Model::selectDay == 0 ? Model::curDay : std::min(Model::selectDay, Model::curDay));
}

void QitianleUICtrl::EventUpdateTaskProgress() {
    if (UIMgr::IsOpen(Name())) tasks.Show(Model::TaskItemList());
}

// --- a task's button

void QitianleUICtrl::EevntTaskRewardRevieve(const QitianleUI_TaskItem& row) {
    // The record in the row may be outdated, so the task is looked up again in the model and its
    // present state decides. If either lookup fails, the click does nothing.
    const QitianleUI_TaskItemData* shown = tasks.DataOf(row);
    const QitianleUI_TaskItemData* task = shown ? Model::FindTask(shown->day, shown->taskId) : nullptr;
    if (!task) return;
    // `GoTo` gets a copy because it still reads the task after `Hide`, and hiding calls into the
    // model, which may change its records.
    if (task->GetStateIndex() == Qitianle_TaskItemState::SkipUI) return GoTo(QitianleUI_TaskItemData(*task));
    if (task->GetStateIndex() != Qitianle_TaskItemState::UnRecieve) return;
    // Position and number are remembered before the request, because the row may show another task
    // when the answer arrives.
    flyStartPos = row.rewardIcon->Object().Position();
    count = task->activeReward;
    Model::RequestFinishTask(*task, [this](bool isClaimed) { EevntTaskRewardRevieveCallback(isClaimed); });
}

// A failed claim leaves the window as it is. After a successful one, drawing the day again is left
// to the animation's callback.
void QitianleUICtrl::EevntTaskRewardRevieveCallback(bool isClaimed) {
    if (!isClaimed) return;
    AnimMgr::PlayTipFlyQitianleTaskAnimation({.startPos = flyStartPos,
                                              .iconName = TextOf(static_cast<int>(DMDataID::QitianleActivePoint)),
                                              .endPos = stageRewardCompent->icon->Position(),
                                              .callback = [this](TipFly&) { TipFlyCallback(); },
                                              .count = count});
}

void QitianleUICtrl::TipFlyCallback() {
    // The window may have been closed during the flight. The next `OnShow` fills it anyway.
    if (!UIMgr::IsOpen(Name())) return;
    ShowDay(Model::selectDay);
    taskContent->MoveTargetToCenter(0);
}

void QitianleUICtrl::GoTo(const QitianleUI_TaskItemData& task) {
    const std::string_view window = task.GetSkipUIName();
    // A task without a target window leaves this one open.
    if (window.empty()) return;
    constexpr int kOpensAt = DoorLevels::OpenLeftButtonLevel;
    // Checked before `Hide`, so that a player below the required level sees the message and stays
    // in this window.
    if ((window == "PlunderUI" || window == "LeagueUI") && PlayerModel::Data().Level() < kOpensAt)
        return ShowToast(kOpensAtLevel, kOpensAt);
    Hide();
    // The types listed here need more than a window's name, such as a panel or a shop tag. The
    // others open the window that the task names.
    switch (task.type) {
        case Qitianle_TaskType::AttackAllianceBoss:
            return OpenLeague(kBossPanel);
        case Qitianle_TaskType::AllianceDonate:
            return OpenLeague(kTechnologyPanel);
        case Qitianle_TaskType::BuyEggs:
            return ShopUICtrl::ShowTag(ShopTag::EggShop);
        case Qitianle_TaskType::LockyDraw:
            if (auto* hub = UIMgr::ShowUI<AllActivityUICtrl>("AllActivityUI")) {
                hub->ShowUIByType(AllActivityUICtrl::ContentType::ConsumptionActivity);
            }
            return;
        // Closes the main window, then continues into the default case to open the target.
        case Qitianle_TaskType::LevelFinish:
            UIMgr::HideUI("MainUI");
            [[fallthrough]];
        default:
            UIMgr::ShowUI(window);
    }
}

// --- the final reward

void QitianleUICtrl::RefreshUI() {
    SceneObject& button = recieveRewardButton->Object();
    // Ends the endless pulse of an earlier refresh and restores the size. Otherwise tweens would
    // pile up, and a button stopped halfway would stay enlarged.
    KillTweens(button);
    button.SetLocalScale({1, 1, 1});
    const bool isClaimed = Model::finalRewardRecieve;
    const bool isReady = Model::IsFinalRewardDue();
    // Until the reward is due, the points are shown in place of the button. After the claim the
    // button stays visible with a different text.
    button.SetActive(isClaimed || isReady);
    recieveRewardButton->SetInteractable(isReady);
    recieveRewardButtonImage->Object().SetActive(isClaimed);
    recieveRewardButtonText->SetText(L10NMgr::GetText(isClaimed ? kClaimedText : kClaimText));
    activePointSceneObject->SetActive(!button.IsActive());
    EventScoreChange();
    if (isReady) TweenScale(button, 1.05f, 0.5f).SetLoops(-1, LoopType::Yoyo);
}

void QitianleUICtrl::EventScoreChange() {
    activePointText->SetText(
        Format("<color=#FBC727FF>{0}</color>/{1}", Model::CurScore(), Model::finalRewardNeedPoint));
}

void QitianleUICtrl::OnRecieveRewardButtonClick() {
    // Blocks a second request while the first is running. `RefreshUI` sets the button again from
    // the model's state.
    recieveRewardButton->SetInteractable(false);
    Model::RequestRecieveFinalReward();
}
