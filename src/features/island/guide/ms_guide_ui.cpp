/*
 * Shows one page of the island's guide, and moves the guide on when the page closes. `OnShow`
 * reads the page from its parameter, starts the timer that blocks early taps, and lets `FillPage`
 * choose the panel and texts. The close button and accepted taps end in `ClickMaskCallBack`, which
 * hides the window and then runs the follow-up of the closed page. The step stored in
 * `GuideProgress` decides which text the dialogue shows and what its closing does.
 */
#include "features/island/guide/ms_guide_ui.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/island/areas/ms_map_unlock_slider.h"
#include "features/island/guide/island_arrows.h"
#include "features/island/island_events.h"
#include "features/island/island_tools.h"
#include "guides/guide_progress.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/land/sealed_area.h"
#include "map/touch/ms_guide_arrow_tip.h"
#include "storage/player_profile.h"
#include "ui/effects/text_display_one_by_one.h"
#include "ui/motion/ui_animation.h"
#include "ui/widgets/event_trigger_listener.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MSGuideUI>;

namespace {
using enum MSGuideEnum;
using enum TutorialSection;

/// The text ids of the first three pages, which share `commonPanel`.
constexpr struct {
    // The rows are indexed by `MSGuideEnum`, so they must stay in the order `NpcGuide`,
    // `WorkerGuide`, `WorkerIntroduceGuide`.
    int title, description;
} kCommonPages[] = {{34400002, 34400004}, {34400011, 34400013}, {34400006, 34400010}};
constexpr int kGreeting = 34400001, kLandIsOpen = 34400005;

void CountIslanderPage() {
    using Profile = PlayerProfile;
    // The check also stores its flag, so opening the page again does not report the event a second
    // time.
    if (island::IsFirstTime(Profile::LoadMS_NpcIntroductionOpen, Profile::SaveMS_NpcIntroductionOpen))
        TDGAModel::UserDefineEvent(SelfEvent::MS_NpcIntroductionOpen, "弹出NPC介绍弹窗");
    if (island::IsFirstTime(Profile::LoadMS_NpcDialogueOpeningIntroduction,
                            Profile::SaveMS_NpcDialogueOpeningIntroduction))
        TDGAModel::UserDefineEvent(SelfEvent::MS_NpcDialogueOpeningIntroduction, "弹出NPC开场介绍");
}

void LeadToFirstArea() {
    constexpr int kFirstArea = 100;
    // The page can also be closed while the guide is at another step. Then the camera, the step
    // and the arrow stay as they are.
    if (!GuideProgress::IsRunningAt(MSMergeNpcGuide, GuideStep::IslanderPage)) return;
    TDGAModel::UserDefineEvent(SelfEvent::MS_NpcIntroductionClose, "关闭NPC介绍弹窗");
    GuideProgress::NextStep(MSMergeNpcGuide, GuideStep::IslanderPage);
    if (const auto row = TableDataMgr::GetSingleGreenHillMapUnlockData(kFirstArea))
        island::LookAt(MapMgr::GetWorldPosByPoint(sealed_area::WidgetPlace(row->area, row->barPos)));
    auto& areas = MapMgr::msmapUnlockCacheDict();
    // If the area is already open, skip the step in which the player opens it.
    if (!areas.contains(kFirstArea)) {
        IslandArrows::SetMSGuideArrow(nullptr);
        // The dialogue opens before the step moves on, because `FillPage` picks the text about the
        // open land only at `FirstIslandArea`.
        UIMgr::ShowUI("MSGuideUI", NpcDialogue);
        return GuideProgress::NextStep(MSMergeNpcGuide, GuideStep::FirstIslandArea);
    }
    // An area can be listed without a slider. The guide has already advanced by then, but there is
    // no sign to point at.
    if (!areas.at(kFirstArea).slider) return;
    SceneObject& sign = areas.at(kFirstArea).slider->Object();
    MSGuideArrowTip& arrow = IslandArrows::MSGuideArrow();
    arrow.PointAt(sign, {0, 345});
    arrow.Object().SetLocalScale({100, 100, 100});
}

// The same dialogue page serves several steps, so the step at the moment of closing selects the
// follow-up. At a step not listed here, closing has no further effect.
void EndDialogue() {
    const int step = GuideProgress::GetSectionIndex(MSMergeNpcGuide);
    if (step == GuideStep::IslandGreeting) {
        if (island::IsFirstTime(PlayerProfile::LoadMS_NpcDialogueOpeningIntroductionFinish,
                                PlayerProfile::SaveMS_NpcDialogueOpeningIntroductionFinish))
            TDGAModel::UserDefineEvent(SelfEvent::MS_NpcDialogueOpeningIntroductionFinish, "NPC开场介绍完毕");
        GuideProgress::NextStep(MSMergeNpcGuide, GuideStep::IslandGreeting);
        IslandEvents::greetingRead();
    } else if (step == GuideStep::MergeIslanders) {  // the greeting was repeated after a restart
        IslandEvents::greetingRead();
    } else if (step == GuideStep::IslandFarewell) {
        TDGAModel::UserDefineEvent(SelfEvent::MS_OpenLandIntroductionClose, "关闭开地介绍弹窗");
        GuideProgress::NextStep(MSMergeNpcGuide, GuideStep::IslandFarewell);
        GuideProgress::CompleteSection(MSMergeNpcGuide, true);
    }
}
}  // namespace

void MSGuideUI::OnCreate() {
    entranceButton->clicked.Add(this, &MSGuideUI::OnEntranceButtonClick);
    closeButton->clicked.Add(this, &MSGuideUI::ClickMaskCallBack);
    EventTriggerListener::Get(*backGround).onClick = [this](SceneObject&) { OnTap(); };
}

void MSGuideUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    mSGuideEnum = std::any_cast<MSGuideEnum>(param1);
    const bool isEntrance = mSGuideEnum == EntranceGuide;
    des2Text->Object().SetActive(false);
    closeButton->Object().SetActive(!isEntrance);
    TransformExpansion::PlayUIAnimation(*backGround, UIAnimationEnum::Appear).SetMaskCallBack([this] { OnTap(); });
    // Drops the timer of an earlier showing, because the entrance page starts none of its own that
    // would replace it.
    timer = {};
    // The hint appears when the wait ends. With a `waitTime` of 2, a tap after one second is
    // ignored, and the hint then tells that the page can be closed.
    if (!isEntrance)
        timer = TimerMgr::OpenOneTimerWithSecond(waitTime, {this, [this] { des2Text->Object().SetActive(true); }});
    FillPage();
}

void MSGuideUI::OnHide() {
    UIBase::OnHide();
    // Raise this here and not after a tap, because a new sign-in may close the page.
    if (mSGuideEnum == EntranceGuide) Event_Entrance(false);
}

// `WorkerGuide` has the value 1, so only `pages[1]` is active and the common panel shows the texts
// 34400011 and 34400013. `NpcDialogue` has the value 4, which is not below 3, so the common panel
// is hidden.
void MSGuideUI::FillPage() {
    const auto kind = static_cast<std::size_t>(mSGuideEnum);
    for (std::size_t page = 0; page < pages.size(); ++page) pages[page]->SetActive(page == kind);
    commonPanel->SetActive(kind < std::size(kCommonPages));
    if (kind < std::size(kCommonPages)) {
        titleText->SetText(L10NMgr::GetText(kCommonPages[kind].title));
        desText->SetText(L10NMgr::GetText(kCommonPages[kind].description));
    }
    if (mSGuideEnum == NpcGuide) CountIslanderPage();
    if (mSGuideEnum == EntranceGuide) Event_Entrance(true);
    if (mSGuideEnum != NpcDialogue) return;
    // Any step other than `FirstIslandArea` gets the greeting, including `MergeIslanders`, at
    // which it is repeated after a restart.
    const bool isLandOpen = GuideProgress::GetSectionIndex(MSMergeNpcGuide) == GuideStep::FirstIslandArea;
    npcDialogueText->InitGuidDialogueAndStartShow(L10NMgr::GetText(isLandOpen ? kLandIsOpen : kGreeting), waitTime);
}

// A tap must not close the entrance page, because its button also sets the guide's step and moves
// the camera.
void MSGuideUI::OnTap() {
    if (mSGuideEnum != EntranceGuide) ClickMaskCallBack();
}

void MSGuideUI::ClickMaskCallBack() {
    if (TimerMgr::IsTimerOpen(timer)) return;
    // copied, because hiding this page may open another one, which changes `mSGuideEnum`
    const MSGuideEnum closed = mSGuideEnum;
    // Hiding comes before the follow-up, because `LeadToFirstArea` may show this same window again
    // with the dialogue, and a later `Hide` would close that.
    Hide();
    if (closed == NpcGuide) LeadToFirstArea();
    if (closed == NpcDialogue) EndDialogue();
    // The page can be shown when its guide is locked or already complete, so the section is
    // completed only if it is still pending.
    if (closed == WorkerGuide && GuideProgress::IsTutorialUnlockAndNotComplete(MSGetWorkerGuide))
        GuideProgress::CompleteSection(MSGetWorkerGuide, true);
}

void MSGuideUI::OnEntranceButtonClick() {
    TDGAModel::UserDefineEvent(SelfEvent::MS_EntranceButtonClick, "点击开场UI[确定]按钮");
    if (GuideProgress::IsTutorialUnlockAndNotComplete(MSEntranceGuide)) {
        GuideProgress::SetStep(MSEntranceGuide, GuideStep::IslandEntrance);
        CameraGestureMgr& camera = *CameraGestureMgr::Instance();
        camera.ScaleCameraInstant(ComUtil::Camera_InitSize);
        camera.MoveCamera(MapMgr::Instance()->anniversaryEntrance->Position() + Vec3{0, 3, 0}, 0.25f);
    }
    // Hide the page even if the guide is not running, because no other button closes it.
    Hide();
}
