// The part of `ChapterSceneUICtrl` that controls a run: banner, countdown, clock, and the switch to the settlement
// window.

#include "account/analytics/adjust_model.h"
#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/chapter_rows.h"
#include "core/app/player_wait.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer.h"
#include "engine/base/debug.h"
#include "engine/scene/task.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "features/chapters/chapter_flow.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/scene/chapter_scene_tip_interface.h"
#include "features/chapters/scene/chapter_scene_ui_ctrl.h"
#include "features/social/chat_ui_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_index.h"
#include "ui/animations/anim_mgr.h"
#include "ui/windows/ui_mgr.h"

namespace {

constexpr int kChallengeBegins = 21700006;
constexpr int kFirstChallenge = 5;

/// The additional analytics events of one of the first chapters. These chapters also have no chat button.
struct FirstChapter {
    SelfEvent entered;
    AdjustModel::Token finished;
};
// The position in the table is the chapter number minus 1, so the rows must stay in chapter order
// without gaps.
constexpr FirstChapter kFirstChapters[] = {
    {SelfEvent::FIRST_IN_CHAPTER_1, AdjustModel::Adjust_Event_Chapter_1_Finish},
    {SelfEvent::FIRST_IN_CHAPTER_2, AdjustModel::Adjust_Event_Chapter_2_Finish},
    {SelfEvent::FIRST_IN_CHAPTER_3, AdjustModel::Adjust_Event_Chapter_3_Finish},
    {SelfEvent::FIRST_IN_CHAPTER_4, AdjustModel::Adjust_Event_Chapter_4_Finish},
    {SelfEvent::FIRST_IN_CHAPTER_5, AdjustModel::Adjust_Event_Chapter_5_Finish},
};

const FirstChapter* AsFirstChapter() {
    const int index = MapIndex::CurrentChapterIndex;
    // Chapter 1 gives row 0 and chapter 5 gives row 4; 0 and 6 lie outside and give null.
    return index >= 1 && index <= std::ssize(kFirstChapters) ? &kFirstChapters[index - 1] : nullptr;
}

bool IsFirstTryOf(int chapter) {
    return MapIndex::CurrentChapterIndex == chapter && ChapterModel::CurrentChapterInfo().pass_count == 0;
}

void ReportFinish() {
    const FirstChapter* first = AsFirstChapter();
    if (!first || ChapterModel::ChapterStatus() != ChapterState::ChapterSuccess) return;
    AdjustModel::SendAdjustEventNoRepeat(first->finished);
    ZorvGameCallNative::EventTouTiaoCustomizeEvent(Format("stage_{0}_complete", MapIndex::CurrentChapterIndex),
                                                   "player_level", TextOf(PlayerModel::Data().Level()));
}

}  // namespace

// --- the start

void ChapterSceneUICtrl::OnSetActiveTrue() {
    const auto level = ChapterModel::CurrentLevelData();
    if (level && level->hasEnemy == 1) {
        SoundMgr::PlayHasEnemyChapterBGM();
    } else {
        SoundMgr::PlayChapterSelectBGM();
    }
    chapterSceneInterfaceSceneObject->SetActive(true);
    auto& bars = *chapterSceneInterfaceSceneObject->Get<AlphaGroup>();
    // A fade begun by HideBarsSoon may still be waiting and would hide the bars of the new run.
    // Alpha, touches and the active flag are restored because the end of the last run changed
    // them.
    KillTweens(bars);
    bars.SetAlpha(1);
    bars.SetBlocksTouches(true);
    isChapterFinish = false;
    startInfo->SetActive(false);
    // Step does nothing in this state, so no clock runs until ChapterFlow moves on.
    ChapterModel::SetChapterStatus(ChapterState::InChapterScene);
    RefreshChatButton();
    const FirstChapter* first = AsFirstChapter();
    if (first && ChapterModel::CurrentChapterInfo().pass_count == 0) {
        TDGAModel::UserDefineEvent(first->entered, "");
    }
    mTime = 0;
    startCountDown = CHAPTER_START_COUNT_DOWN;
    tipInterface->Initialze();
    InChapterScene();
    if (IsFirstTryOf(1)) GuideProgress::UnLockTutorial(TutorialSection::RescueAncientGod);
    RegisterBars();
}

void ChapterSceneUICtrl::RefreshChatButton() {
    chatButton->Object().SetActive(ChatUIModel::ChatSwitch() && !AsFirstChapter());
}

void ChapterSceneUICtrl::InChapterScene() {
    const bool isChallenge = ChapterModel::IsChallengeChaper();
    apText->SetText(TextOf(PlayerModel::Data().CurrentAP()));
    timeSceneObject->SetActive(isChallenge);
    shopButton->Object().SetActive(isChallenge);
    Event<void()>& goalRead = tipInterface->checkTaskInterface_Chall->Event_HideUI;
    // A handler can be left over from a run that was abandoned before the goal was read; with two
    // of them the challenge would start twice.
    goalRead.RemoveOwner(this);
    if (isChallenge) {
        if (IsFirstTryOf(kFirstChallenge) && ChapterModel::CurChapterTips()) UIMgr::ShowUI("AncientGodGuideUI");
        tipInterface->ShowCheckTaskView();
        goalRead.Add(this, &ChapterSceneUICtrl::StartChallenge);
        return;
    }
    // Without a challenge the flow begins at once and the banner only plays on top of it; the hand
    // waits until the banner has gone.
    ChapterFlow::Take(ChapterSignal::Begin);
    const auto level = ChapterModel::CurrentLevelData();
    PlayBanner(level ? level->name : 0, [this] {
        AnimMgr::PlayColorAnimation(*startInfo, ComUtil::Color_A, 0.5f, [this] {
            startInfo->SetActive(false);
            GuideTipOfChapter();
        });
    });
}

// Plays in two stages: first the background with the text hidden, then the text. whenRead runs
// after the second stage. startInfo stays active, so the caller must hide it or, like
// StartChallenge, keep it for the countdown digits.
void ChapterSceneUICtrl::PlayBanner(int textId, std::function<void()> whenRead) {
    startInfo->SetActive(true);
    startInfoText->Object().SetActive(false);
    AnimMgr::PlayChapterSceneTipAnimation(*startInfoTipBackGroundTrans, startInfoTipBackGroundDesTrans.Get(),
                                          [this, textId, whenRead = std::move(whenRead)] {
                                              startInfoText->SetText(L10NMgr::GetText(textId));
                                              startInfoText->Object().SetActive(true);
                                              AnimMgr::PlayChapterSceneTipAnimation2(startInfoText->Object(), whenRead);
                                          });
}

void ChapterSceneUICtrl::StartChallenge() {
    // Only the first closing of the goal panel may start the challenge; a later one must not play
    // the banner again.
    tipInterface->checkTaskInterface_Chall->Event_HideUI.RemoveOwner(this);
    PlayBanner(kChallengeBegins, [this] {
        TweenColor(*startInfoText, ComUtil::Color_ChapterStartCountdown_A, 0.5f).OnComplete([] {
            ChapterFlow::Take(ChapterSignal::BannerOver);
            Debug::Log("开始计时");
        });
    });
}

// --- each frame

void ChapterSceneUICtrl::Step(float seconds) {
    switch (ChapterModel::ChapterStatus()) {
        case ChapterState::ChallengeCountDown:
            return CountDown(seconds);
        case ChapterState::ChapterStart:
            return StartRun();
        case ChapterState::ChapterRun:
            return Run(seconds);
        case ChapterState::ChapterPause:
            return ResumeIfWon();
        case ChapterState::ChapterSuccess:
        case ChapterState::ChapterFailed:
            return FinishRun();
        default:
            return;
    }
}

bool ChapterSceneUICtrl::IsNextSecond(float seconds) {
    mTime += seconds;
    if (mTime < 1) return false;
    // Time beyond the full second is dropped: three frames of 0.4 add up to 1.2, return true and
    // leave 0. The countdown and the clock of the run share mTime, so StartRun clears it between
    // them.
    mTime = 0;
    return true;
}

void ChapterSceneUICtrl::CountDown(float seconds) {
    // The state lasts until the final animations are over, so the count must stop at 0 by itself.
    if (startCountDown <= 0 || !IsNextSecond(seconds)) return;
    startInfoText->SetText(TextOf(startCountDown));
    // A count of 3 shows 3, 2 and 1, one second apart. The step from 1 to 0 marks the last digit,
    // and isLast is copied because the callback runs later.
    const bool isLast = --startCountDown == 0;
    AnimMgr::PlayChapterStartCountdown(*startInfoText, [this, isLast] {
        if (!isLast) return;
        AnimMgr::PlayColorAnimation(*startInfo, ComUtil::Color_A, 0.15f, [this] {
            ChapterFlow::Take(ChapterSignal::CountDownOver);
            startInfo->SetActive(false);
        });
    });
}

void ChapterSceneUICtrl::StartRun() {
    mTime = 0;
    startCountDown = 0;
    // The signal has to end ChapterStart; otherwise Step would come here in each frame and clear
    // mTime again.
    ChapterFlow::Take(ChapterSignal::FirstFrame);
    StartGuides();
}

void ChapterSceneUICtrl::Run(float seconds) {
    // Stops both the clock and the idle count, so neither the time limit nor a new hint arrives
    // during a wait or after the goal is met.
    if (PlayerWait::IsOn() || ChapterModel::IsGoalMet()) return;
    // The clock also counts in chapters without a limit. In a challenge with a limit of 300,
    // second 300 is still counted, and the next frame opens the offer of more time.
    if (!ChapterModel::IsChallengeChaper() || ChapterModel::TimerCount() < ChapterModel::TotalTimeCount()) {
        if (IsNextSecond(seconds)) ChapterModel::SetTimerCount(ChapterModel::TimerCount() + 1);
    } else {
        Debug::Log("挑战模式失败了,询问是否需要购买时间 继续游戏!!!");
        tipInterface->ChallengeFaileAddTime();
    }
    CountIdleTime(seconds);
}

// --- the end

void ChapterSceneUICtrl::FinishRun() {
    // Success and failure can last for many frames, but only the first one gets past this line;
    // OnSetActiveTrue sets the flag back for the next run.
    if (std::exchange(isChapterFinish, true)) return;
    ResetGuides();
    tipInterface->Initialze();
    ReportFinish();
    TDGAModel::ChapterAutoGuideEvent("GUIDE_Chapter_{0}_Success_Or_Failed");
    LocalChapterInfo& info = ChapterModel::CurrentChapterInfo();
    if (info.has_cache == Cache_Have) info.ClearSnapshot();
    Debug::Log("这里需要进行关卡胜利以及失败后的处理");
    ChapterSceneInChapterBilling();
}

void ChapterSceneUICtrl::ChapterSceneInChapterBilling() {
    // Skip the settlement if a new login has discarded the run in the meantime.
    const auto settle = [result = ChapterModel::ChapterStatus()] {
        if (ChapterModel::ChapterStatus() == result) ChapterModel::ChapterSceneInChapterBilling();
    };
    // After a win, settle is handed to the task that purifies the remaining dead land. After a
    // failure the bars vanish at once and settle runs 0.2 seconds later.
    if (ChapterModel::ChapterStatus() == ChapterState::ChapterSuccess) {
        HideBarsSoon();
        StartTask(*this, ChapterModel::ChapterScenePurificationAllDead(settle));
    } else {
        chapterSceneInterfaceSceneObject->SetActive(false);
        Timer::AddDelayFunc(0.2f, settle);
    }
}

/// Makes the bars and buttons around the board unusable at once, but hides them only when the star and the coins of the
/// last goal have reached them.
void ChapterSceneUICtrl::HideBarsSoon() {
    constexpr float kSecondsOfFlight = 1.2f, kFadeSeconds = 0.2f;
    auto& bars = *chapterSceneInterfaceSceneObject->Get<AlphaGroup>();
    bars.SetBlocksTouches(false);
    // The fade starts after 1.2 seconds and the node is switched off at 1.4. The callback holds
    // the node itself, not the window, and OnSetActiveTrue can cancel the fade with KillTweens.
    TweenAlpha(bars, 0, kFadeSeconds).SetDelay(kSecondsOfFlight).OnComplete([node = chapterSceneInterfaceSceneObject] {
        node->SetActive(false);
    });
}
