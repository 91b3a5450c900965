/*
 * Runs the festival's hub window: it opens the pass, chapter and lottery windows, counts down the
 * time left, and highlights the entries that have something to collect. OnCreate connects the
 * buttons once, while OnShow refreshes the texts on each opening. RefreshHighlights runs on
 * showing and again whenever a window is hidden, so the highlights follow what the player did
 * elsewhere.
 */
#include "features/festival/major_festivals_entrance_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/festival/major_festival_glory_model.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "ui/animations/anim_mgr.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/ui_mgr.h"

using Entrance = MajorFestivalsEntranceUICtrl;

template class RegisterClass<Entrance>;

namespace {

// Only the title depends on the month. GetTextID adds 100 per month, so in month 3 the title is
// text 31200305, while the button's text is looked up unchanged.
constexpr int kTitleOfMonth = 31200005, kChapterButton = 31200010;

// Stops the old animations before starting new ones, so repeated calls don't stack them.
void Highlight(bool isOn, SceneObject& breath, Image& streamer, Tween& sequence) {
    KillTweens(breath);
    // A pulse that is killed halfway would leave the object enlarged.
    breath.SetLocalScale({1, 1, 1});
    sequence.Kill();
    streamer.Object().SetActive(isOn);
    if (!isOn) return;
    AnimMgr::PlayTaskStarAnimation(breath, 1.1f, 1);
    Rectangle& light = *streamer.Object().GetRectangle();
    light.SetAnchoredPosition({-162, 0.5f});
    // The light crosses from x = -162 to 158 in half a second, then rests before the next pass.
    sequence = Sequence::Start().Append(TweenAnchored(light, Axis::X, 158, 0.5f)).Wait(2).SetLoops(-1);
}

}  // namespace

void Entrance::OnCreate() {
    closeButton->clicked.Add([this] {
        Hide();
        panel->SetActive(false);
    });
    luckyChallengeEnterButton->clicked.Add([] {
        TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_CLICK_LUCKY_DRAW, "");
        UIMgr::ShowUI("MajorFestivalsLotteryUI");
    });
    easterEnterButton->clicked.Add([] {
        TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_CLICK_GLORY_REWARD, "");
        UIMgr::ShowUI("MajorFestivalGloryRewardUI");
    });
    levelChangeEnterButton->clicked.Add(this, &Entrance::EnterChapter);
    UIMgr::Event_UIHide.Add({this, [this](UIBase&) { RefreshHighlights(); }});
}

void Entrance::OnShow() {
    UIBase::OnShow();
    panel->SetActive(true);
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear);
    titleText->SetText(L10NMgr::GetText(MajorFestivalsModel::GetTextID(kTitleOfMonth)));
    levelChangeEnterButtonText->SetText(Format("{0} {1}<color=#FFDE02FF>/{2}</color>", L10NMgr::GetText(kChapterButton),
                                               MajorFestivalsChapterModel::CurrentChapterLevel(),
                                               MajorFestivalsChapterModel::MaxChapterLevel()));
    // Step ignores a time of 0, so resetting to 0 makes the next nonzero time count as new and be
    // written.
    shownSeconds = 0;
    RefreshHighlights();
}

void Entrance::Step(float) {
    const auto record = MonthlyActivityModel::Find(MonthlyActivityType::MaojorFestival);
    const int left = record ? record->GetRemainTime() : 0;
    // The text is written only when the number changes: for 90, 90, 89 it is set twice. At 0 the
    // last text stays.
    if (left != 0 && std::exchange(shownSeconds, left) != left)
        titleTimeText->SetText(GlobalVariable::GetMajorTimeStr(left));
}

void Entrance::RefreshHighlights() {
    // A window can also be hidden while the hub itself is inactive, and then both highlights are
    // switched off.
    const bool isSeen = Object().IsActive();
    const bool canDraw = MajorFestivalsModel::IsActivityOpen() && MajorFestivalsLotteryModel::TicketMount() >= 1;
    Highlight(isSeen && canDraw, *luckyChallengeEnterBreath, *luckyStreamerImage, luckyChallengeSequence);
    Highlight(isSeen && MajorFestivalGloryModel::HaveRewardToReceive(), *easterEnterBreath, *easterStreamerImage,
              easterSequence);
}

// If the check fails, the tap has no effect: nothing is reported and the hub stays open.
void Entrance::EnterChapter() {
    // The chapter is unknown while the festival's data is being loaded.
    if (!MajorFestivalsModel::IsActivityOpen() || !MajorFestivalsChapterModel::CurrentLevelData()) return;
    TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_CLICK_IN_CHAPTER, "");
    Hide();
    UIMgr::HideUI("MainUI");
    UIMgr::ShowUI("MajorFestivalsSceneUI");
}
