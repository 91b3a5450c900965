/*
 * Fills the panels over a running chapter and carries out what their buttons mean for the run.
 * Created connects the buttons, InitData refreshes a panel when it is shown, and the events tell
 * the outside which panel or screen comes next. Buying time, giving up, leaving and resetting
 * change the state of the run here, through ChapterModel, ChapterFlow and LocalCache. Leaving and
 * resetting are ignored once the goal is met.
 */
#include "features/chapters/scene/chapter_scene_panels.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/time_util.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/chapters/chapter_flow.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/countdown_scene_object.h"
#include "features/chapters/scene/ancient_god_guide_ui_ctrl.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/weather/leaf_mgr.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "ui/widgets/price_button.h"

namespace {
using TimePanel = ChapterSceneAddTimeAndChallengeFaileInterface;
using AskExitPanel = ChapterSceneChallengeAskExitInterface;
using GoalPanel = ChapterSceneCheckPassingTaskInterface;

constexpr std::string_view kWindow = "ChapterSceneUI";
// kOfferWhenUp and kOffer are formatted with the time on sale, kGoal with the goal's name and
// level, and kRunIsKept with a price.
constexpr int kTimeIsUp = 21900002, kOfferWhenUp = 21900003, kMoreTime = 22000002, kOffer = 22000003;
constexpr int kGoal = 27100002, kRunIsKept = 20900002;
}  // namespace

template class RegisterClass<TimePanel>;
template class RegisterClass<AskExitPanel>;
template class RegisterClass<GoalPanel>;
template class RegisterClass<ChapterSceneExitInterface>;
template class RegisterClass<ChapterSceneResetInterface>;

// --- time

void TimePanel::Created() {
    closeButton->clicked.Add(this, &TimePanel::Close);
    buyButton->clicked.Add(this, &TimePanel::Buy);
    StartGlow(&icon->Object(), kWindow);
}

void TimePanel::InitData(ChapterSceneAddTimeType type) {
    Appear();
    const bool isUp = type == ChapterSceneAddTimeType::ChallengeFaile;
    TitleText_Failed->SetEnabled(isUp);
    TitleText_AddTime->SetEnabled(!isUp);
    DesText->SetText(L10NMgr::GetText(isUp ? kTimeIsUp : kMoreTime));
    buyDesText->SetText(Format(L10NMgr::GetText(isUp ? kOfferWhenUp : kOffer), ChapterModel::AddTimeValue()));
    buyButton->Show(DMDataID::Gem, ChapterModel::CurrentChapterAddTimePrice());
}

void TimePanel::Buy() {
    const int price = ChapterModel::CurrentChapterAddTimePrice();
    // Too few gems leave the panel open and the run unchanged; the price is read again at the next
    // press.
    if (!HasGems(price)) {
        Event_AddDiamond();
        return Debug::Log("Chapter Model -->>>>No Gem So Open Gem Shop");
    }
    PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_DIAMOND, GameProto::ECMT_BUY_LEVEL_TIME, -price);
    AddTimeCalLBack();
}

void TimePanel::AddTimeCalLBack() {
    SoundMgr::PlayMoreTime();
    // There may be no countdown display; the time is added all the same, only without the flight.
    if (const auto& countDown = GlobalVariable::chapterSceneCountDown) {
        countDown->PlayFlyInAnimationFromUIElement(*icon, ChapterModel::AddTimeValue());
    }
    // The purchase is booked before Close, whose check of the clock must come last.
    ChapterModel::timeAddCount += ChapterModel::AddTimeValue();
    ++ChapterModel::CurrentChapterInfo().add_time_count;
    Close();
}

void TimePanel::Close() {
    Event_HideUI();
    // Both the close button and a purchase end here. With a limit of 300, a clock at 300 gives up
    // the run, while 299 only closes the panel.
    if (ChapterModel::TimerCount() >= ChapterModel::TotalTimeCount()) ChapterFlow::Take(ChapterSignal::GiveUp);
    Hide();
}

// --- before leaving a challenge

void AskExitPanel::Created() {
    stuckExitButton->clicked.Add([this] {
        Event_ExitButtonClick();
        Debug::Log("确定退出游戏，进入退出页面");
        Hide();
    });
    addTimeButton->clicked.Add([this] {
        Event_AddTimeButtonClick();
        Hide();
    });
    addItemButton->clicked.Add([this] {
        Hide();
        Event_AddItemButtonClick();
    });
}

void AskExitPanel::InitData() {
    Appear();
    const auto turn = [](SceneObject& light) {
        return TweenAngles(light, {0, 0, -359}, 9, RotateMode::LocalAxisAdd).SetEase(Ease::Linear);
    };
    const auto shrink = [](SceneObject& icon) {
        return TweenScale(icon, 0.9f, 1).From(Vec3(1, 1, 1)).SetEase(Ease::Linear);
    };
    // The loops run without end, so reopening the panel must not start a second pair over the
    // first. The lights turn by 359 degrees in 9 seconds.
    if (!rotateAni.IsPlaying()) {
        rotateAni = Sequence::Start().Append(turn(*timeLight1)).Join(turn(*boxLight1)).SetLoops(-1);
    }
    if (!scaleAni.IsPlaying()) {
        // Yoyo plays every other round backwards: the icons shrink from 1 to 0.9 in one second and
        // grow back in the next.
        scaleAni = Sequence::Start().Append(shrink(*timeIcon)).Join(shrink(*boxIcon)).SetLoops(-1, LoopType::Yoyo);
    }
}

// --- the goal

void GoalPanel::Created() {
    closeButton->clicked.Add(this, &GoalPanel::Close);
    StartGlow(&iconImage->Object(), kWindow);
}

void GoalPanel::InitData() {
    Appear();
    const auto level = ChapterModel::CurrentLevelData();
    if (!level) return;
    if (const auto goal = TableDataMgr::GetSingleMapObjectData(level->finishCondition)) {
        desText->SetText(Format(L10NMgr::GetText(kGoal), L10NMgr::GetText(goal->name), goal->level));
    }
    ShowObjectPicture(*iconImage, level->finishCondition);
    needCountText->SetText(ComUtil::GetStringAdd(ComUtil::Text_x, level->needCount));
    timeSceneObject->SetActive(ChapterModel::IsChallengeChaper());
    timeText->SetText(TimeUtil::ConvertSecondsToDateTimeString(ChapterModel::TotalTimeCount(), false));
}

void GoalPanel::Close() {
    TDGAModel::ChapterAutoGuideEvent("GUIDE_Chapter_{0}_Pass_Task_UI_Close");
    // In a challenge, ChapterSceneUICtrl waits for this event to begin the banner and the
    // countdown.
    Event_HideUI();
    Hide();
    // Raises the same event as the end of the ancient god's explanation, so the board guides can
    // begin where that tutorial is already complete.
    if (GuideProgress::IsTutorialComplete(TutorialSection::RescueAncientGod)) {
        AncientGodGuideUICtrl::Event_AncientGodGuideUIHide();
    }
}

// --- leaving

void ChapterSceneExitInterface::Created() {
    cancelButton->clicked.Add([this] {
        Debug::Log("Chapter Model Cancel Exit Chapter");
        Hide();
        Event_HideInterface();
    });
    resetChapterButton->clicked.Add([this] {
        Event_ResetChapter();
        Hide();
        Debug::Log("Chapter Model Reset Chapter");
    });
    returnCmapButton->clicked.Add([this] { Leave(Event_BackBaseCamp, "Chapter Model Return Cmap"); });
    worldMapButton->clicked.Add([this] { Leave(Event_BackChapterSelect, "Chapter Model In ChapterSelectUI"); });
}

void ChapterSceneExitInterface::InitData() {
    Appear();
    // each exit raises the price by 1
    const int price = std::min(ChapterModel::CurrentChapterNeedAp() + 1, ConstValueMgr::ChapterMaxAp());
    desText->SetText(Format(L10NMgr::GetText(kRunIsKept), price));
}

void ChapterSceneExitInterface::Leave(Event<void()>& way, std::string_view logLine) {
    if (ChapterModel::IsGoalMet()) return;
    // Counted before the save, so that the stored run includes this exit; the event follows the
    // save because it takes the player away.
    ++ChapterModel::CurrentChapterInfo().continuous_cache_count;
    LocalCache::SaveChapterData(false);  // also saves the board, so that the run can be continued
    way();
    Debug::Log(logLine);
}

void ChapterSceneResetInterface::Created() {
    cancelButton->clicked.Add([this] {
        Hide();
        Event_HideInterface();
    });
    resetButton->clicked.Add(this, &ChapterSceneResetInterface::Reset);
}

void ChapterSceneResetInterface::Reset() {
    if (ChapterModel::IsGoalMet()) return;
    // The status changes before the save: in Leave the same call stores a run that goes on, while
    // here the run has to be over by then.
    ChapterModel::SetChapterStatus(ChapterState::ChapterScelet);
    LeafMgr::RemoveWindGameData();
    LocalCache::SaveChapterData(false);  // also deletes the saved board, because the run is over
    Debug::Log("重置关卡并回到选关页面");
    Event_BackChapterSelect();
}
