/*
 * Shows the merge tasks as rows of a window, where each row works on its own copy of a task.
 * `OnShow` pairs rows with tasks by position. A press on the button goes to the model, whose
 * `Event_RefreshData` leads back through `Redraw` to the row, which takes a fresh copy. The stamp
 * for a finished task is prepared at that point, but pressed only when the reward popup closes.
 */
#include "features/festival/merge_activity/monster_merge_activity_ui.h"

#include <algorithm>
#include <array>
#include <utility>

#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/festival/merge_activity/monster_merge_activity_model.h"
#include "map/creatures/looks/creature_display.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/rewards/item_cell.h"
#include "ui/widgets/progress_bar.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_base.h"

template class RegisterClass<MonsterMergeActivityItem>;
template class RegisterClass<MonsterMergeActivityUI>;

void MonsterMergeActivityItem::Created() {
    recievebutton->clicked.Add(this, &MonsterMergeActivityItem::Claim);
    if (auto* popup = CommonObjectMgr::GetObjectCtrl())
        popup->Event_OnGetObjectUIHide.Add(this, &MonsterMergeActivityItem::Stamp);
}

void MonsterMergeActivityItem::Init(const MonsterMergeData& task) {
    constexpr std::array kDescriptions = {31800003, 31800004, 31800005};
    // This is a copy, so later counts in the model stay unseen until the next `Init` or
    // `ReciveOver`.
    data = task;
    // Drops a stamp still pending from before, since the next line but one already shows the stamp
    // of a finished task without animation.
    showAniamtion = false;
    // `at` throws for a level outside 0 to 2, so a new level needs a text here.
    desText->SetText(L10NMgr::GetText(kDescriptions.at(static_cast<std::size_t>(task.rewardLevel))));
    mindImage->Object().Parent()->SetActive(task.ReceiveBothRewardOver());
    ShowProgress();
}

void MonsterMergeActivityItem::ReciveOver(const MonsterMergeData& task) {
    data = task;
    // Merely arms the animation; `Stamp` plays it. The description is left as `Init` set it.
    showAniamtion = task.ReceiveBothRewardOver();
    ShowProgress();
}

void MonsterMergeActivityItem::ShowProgress() {
    const int target = data.GetProgressCount();
    // A finished task shows a full bar, such as 20/20 even with 35 creatures. Before the claim the
    // count may exceed the goal, as in 12/10.
    const int count = data.ReceiveBothRewardOver() ? target : data.completeCount;
    rewardCell->Show(MonsterMergeActivityModel::mergeActivityRewardId);
    rewardMountText->SetText(Format("x{0}", data.GetRewardCount()));
    progressBar->Show(count, target);
    progressBar->barText->SetText(Format("{0}/{1}", count, target));
    SetGrey(*buttonAnimation, count < target);
    SetShown(*recievebutton, !data.ReceiveBothRewardOver());
    ShowEasterEnterAnimation();
}

void MonsterMergeActivityItem::ShowEasterEnterAnimation() {
    // Old animations are stopped first, so that a task with nothing left to claim doesn't keep
    // moving. The scale is reset because the breathing may stop between two sizes.
    recievebuttonBreath.Kill();
    easterSequence.Kill();
    recievebutton->Object().SetLocalScale({1, 1, 1});
    SetShown(*easterStreamerImage, data.CanReceive());
    if (!data.CanReceive()) return;
    recievebuttonBreath = AnimMgr::PlayTaskStarAnimation(recievebutton->Object(), 1.05f, 1);
    Rectangle& streamer = *easterStreamerImage->Object().GetRectangle();
    streamer.SetAnchoredPosition({-162, 0.5f});
    easterSequence = Sequence::Start();
    // The streamer crosses from -162 to 158 in 0.5, then rests for 2, so a round lasts 2.5.
    easterSequence.Append(TweenAnchored(streamer, Axis::X, 158, 0.5f)).Wait(2).SetLoops(-1);
}

void MonsterMergeActivityItem::Stamp() {
    // The popup also closes after other rewards. Clearing the flag here makes the stamp play once,
    // and only after a claim that finished the task.
    if (!std::exchange(showAniamtion, false)) return;
    SceneObject& stamp = mindImage->Object();
    stamp.Parent()->SetActive(true);
    stamp.SetLocalScale({10, 10, 1});
    mindImage->SetColor({1, 1, 1, 0});
    Sequence press = Sequence::Start();
    press.Append(TweenScale(stamp, 0.9f, 0.15f))
        .Join(TweenAlpha(*mindImage, 1, 0.15f))
        .Append(TweenScale(stamp, 1, 0.075f));
    // The lines start at 0.225, which is 0.15 + 0.075, the moment the stamp has settled. They are
    // emptied now so that they don't show before that.
    for (const auto& line : imageList) {
        line->SetFillAmount(0);
        press.Insert(0.225f, TweenFill(*line, 1, 0.1f));
    }
}

void MonsterMergeActivityItem::Claim() {
    constexpr int kNotDone = 31800007;
    if (data.ReceiveBothRewardOver()) return;
    // This check uses the row's copy and serves the message; the model checks its own data again
    // before sending.
    if (!data.CanReceive()) return ShowToast(kNotDone);
    MonsterMergeActivityModel::ReceiveMergeActivityReward(data.rewardLevel);
}

void MonsterMergeActivityUI::OnCreate() {
    MonsterMergeActivityModel::Event_RefreshData.Add(this, &MonsterMergeActivityUI::Redraw);
}

void MonsterMergeActivityUI::OnShow() {
    UIBase::OnShow();
    const auto& tasks = MonsterMergeActivityModel::monsterMergeDataList();
    for (std::size_t i = 0; i < itemList.size(); ++i) {
        // Rows without a task are hidden, and tasks beyond the last row are not shown.
        SetShown(*itemList[i], i < tasks.size());
        if (i < tasks.size()) itemList[i]->Init(tasks[i]);
    }
}

void MonsterMergeActivityUI::Redraw(int level) {
    const auto& tasks = MonsterMergeActivityModel::monsterMergeDataList();
    // Both lists limit the loop, because the number of tasks can change while the window exists.
    for (std::size_t i = 0; i < std::min(itemList.size(), tasks.size()); ++i) {
        if (tasks[i].rewardLevel == level) itemList[i]->ReciveOver(tasks[i]);
    }
}
