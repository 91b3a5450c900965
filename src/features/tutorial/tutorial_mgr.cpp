/*
 * Connects the guides to the map, the windows, the player's data and the server. `Created`
 * subscribes the handlers, and a finished map load then runs `CheckToShowTutorialUI`, which
 * corrects the progress, shows the guides that are due and sets `isInit`. While `isInit` is set,
 * `Step` repeats the checks that no event triggers. Loading new table rows or calling
 * `RestInitValue` clears it until the next map load. Progress to be saved is turned into text and
 * compared with `cachedTutorialDataString`, so that unchanged progress is not sent again.
 */
#include "features/tutorial/tutorial_mgr.h"

#include <algorithm>

#include "account/analytics/adjust_model.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/chapter_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/app/running_game.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "features/chapters/chapter_model.h"
#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guides/guide_progress.h"
#include "guides/section_steps.h"
#include "guides/tutorial_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<TutorialMgr>;

constinit Ref<TutorialMgr> TutorialMgr::instance;

using enum TutorialSection;

namespace {

constexpr int kProgressVersion = 2, kFirstAreaOpened = 13040, kLastBeginnerChapter = 2;
// The cells on which the eggs must lie for the first lesson. The drag that `kDragRules` allows in
// its merge step starts at the first of them, {8, 2}, so change both together.
constexpr Point kInitEggPoints[] = {{8, 2}, {7, 3}, {7, 4}};
constexpr const char* kEggsAreGone = "蛋不在初始位置, 跳过第一个教程";

// True from a map load until the tables are reloaded or `RestInitValue` is called. Checks that
// read the board depend on it.
constinit bool isInit = false;
// The progress that the server is known to have, as text.
std::string cachedTutorialDataString;

// One missing egg is enough for true; a cell that doesn't exist or is empty counts as missing. The
// answer is false outside the main scene and during a map load, when the cells say nothing about
// the eggs.
bool AreEggsGone() {
    if (!IsIn(GameState::MainSceneMode) || MapMgr::isMapInitializeLoading) return false;
    return !std::ranges::all_of(kInitEggPoints, [](Point point) {
        const MapGrid* cell = MapMgr::GetMapGridData(point);
        return cell && cell->Entity() && cell->Entity()->Id() == TutorialMgr::EGG_ID;
    });
}

void Response_GameStateChanged(GameState) {
    GuideProgress::HideAllSteps();
    if (isInit) Debug::LogFormat("当前玩家最大关卡数：{0}", ChapterModel::LockedChaterStartIndex());
}

void Event_LevelChanged() {
    if (PlayerModel::Data().Level() == 2) TDGAModel::UserDefineEvent(SelfEvent::Trigger_Guide_ID_30, "");
}

/// Shows the hint about energy in the chapter selection, and hides it elsewhere.
void PlaceEnergyHint() {
    // This runs again and again from `Step`, so it leaves early unless the guide stands at the
    // hint's step.
    if (IsIn(GameState::LoginModel) || !GuideProgress::IsRunningAt(APNotEnough, TutorialMgr::APNotEnough_Tip)) return;
    const bool belongsHere = IsIn(GameState::ChooseLevelMode);
    // Nothing to do if the hint is already visible where it belongs, or hidden elsewhere. This
    // keeps `Step` from showing it anew each time.
    if (belongsHere == TutorialUIModel::IsUIActive(APNotEnough)) return;
    if (belongsHere) return GuideProgress::ShowCurrentStep(APNotEnough);
    GuideProgress::HideCurrentStep(APNotEnough);
}

/// Hides the hint that the storage for coins or stone is full, once the player has spent some.
template <TutorialSection kHint>
void PutOffStoreHint(int change) {
    // `change` is negative when the player spends: -50 hides the hint, while 0 or +50 leaves it.
    if (change >= 0 || !IsRunning(kHint)) return;
    GuideProgress::HideCurrentStep(kHint);
    GuideProgress::LockTutorial(kHint);
}

}  // namespace

void TutorialMgr::Created() {
    // Set before the subscriptions, because handlers such as `CheckToShowTutorialUI` use
    // `instance` without a check.
    instance = this;
    GlobalVariable::Event_GameStateChange.Add({this, &Response_GameStateChanged});
    CameraGestureMgr::Event_CheckTutorailOver.Add({this, &CheckShowTutorialOver});
    UIMgr::Event_UIShow.Add({this, &ResponseUIShow});
    UIMgr::Event_UIHide.Add({this, &ResponseUIHide});
    TutorialModel::Event_GetTableData.Add({this, &LoadTableData});
    TutorialModel::Event_GetTutorialVersionNum.Add({this, [] { return kProgressVersion; }});
    // Players above level 1 without saved progress skip all guides, because they could not complete the first ones.
    TutorialModel::Event_JudgeException.Add({this, [] { return PlayerModel::Data().Level() > 1; }});
    GuideProgress::Event_CheckTutorialState.Add({this, &CheckTutorialState});
    GuideProgress::Event_RuntimeAdjustIndex.Add({this, &RuntimeAdjustIndex});
    GuideProgress::Event_SaveGameData.Add({this, &SaveGameDataToLocal});
    GuideProgress::Event_IndexChangeEnd.Add({this, &AfterIndexChange});
    GuideProgress::Event_SectionComplete.Add({this, &SectionCompleted});
    GuideProgress::Event_ShowTutorial.Add({this, &TutorialModel_Event_ShowTutorial});
    MapMgr::Event_MapInitialzeLoadFinish.Add({this, &CheckToShowTutorialUI});
    MapMgr::Event_MapObjectOutPool.Add({this, &HearOfNewObject});
    MapMgr::Event_MapObjectReturnPool.Add({this, &HearOfRemovedObject});
    PlayerModel::Data().Event_LevelChanged.Add({this, &Event_LevelChanged});
    PlayerModel::Data().Event_GoldChange.Add({this, &PutOffStoreHint<CoinBlowUP>});
    PlayerModel::Data().Event_StoneChange.Add({this, &PutOffStoreHint<StoneBlowUP>});
}

void TutorialMgr::LoadTableData() {
    // New rows mean that progress is about to be restored, so `Step` has to wait for the next map
    // load.
    isInit = false;
    const auto rows = TableDataMgr::GetAllTutorialTableDatas();
    TutorialModel::LoadTableData({rows.begin(), rows.end()});
}

void TutorialMgr::RestInitValue() {
    isInit = false;
    if (instance) instance->guildMask->SetActive(false);
}

void TutorialMgr::UnLockTutorial(TutorialSection section) {
    GuideProgress::UnLockTutorial(section);
}

// --- checks

void TutorialMgr::CheckToShowTutorialUI() {
    if (GuideProgress::TutorialCurrentIndexDict().empty()) return;  // no player has signed in
    // Must be set before `CheckTutorialState`, which otherwise returns before its checks of the
    // board.
    isInit = true;
    instance->guildMask->SetActive(false);
    RecycleBoardArrows();
    DisconnectAdjustIndex();
    // The order matters. This may complete `Save`; `CheckTutorialState` then sees that and
    // completes `NewMandatory_Merge` as well; after that the guides to show are chosen.
    RuntimeAdjustIndex();
    CheckTutorialState();
    GuideProgress::CheckToShowTutorial();
    if (IsIn(GameState::MainSceneMode)) CheckNewMandatory();
    if (IsIn(GameState::AnniversaryScene)) ArriveAtAnniversary();
    Event_TutorialLoadOver();
}

void TutorialMgr::RuntimeAdjustIndex() {
    if (IsRunning(Save) && AreEggsGone()) {
        Debug::LogError(kEggsAreGone);
        Complete(Save);
    }
    // Players beyond the beginner chapters don't need the first lesson: an index of 2 keeps it, 3
    // completes it. Having any task star completes it too.
    if (ChapterModel::LockedChaterStartIndex() > kLastBeginnerChapter) Complete(Save);
    if (PlayerModel::Data().TaskStar() > 0) Complete(Save);
}

void TutorialMgr::CheckTutorialState() {
    if (IsDone(Save)) {
        Complete(Save);
        Complete(NewMandatory_Merge);
    } else if (auto* camera = CameraGestureMgr::Instance()) {
        camera->MoveCameraInstant(Vec3(ComUtil::BaseCampCameraInitPos));
    }
    // A reference, so the assignment below changes the stored state. `Save` is unlocked here once
    // `NewMandatory_Merge` is done, and just from `Lock`, so that a state reached later is not set
    // back.
    TutorialState& first = GuideProgress::TutorialStateDict()[Save];
    if (IsDone(NewMandatory_Merge) && first == TutorialState::Lock) first = TutorialState::Unlock;
    if (IsDone(APNotEnough)) Complete(APNotEnough);
    if (!isInit) return;  // the other checks need a loaded board
    CheckPlunderTutorialIndex();
    CheckMSEntranceGuideTutorialIndex();
    ShowTip();
}

void TutorialMgr::Step(float) {
    if (!isInit || RunningGame::IsAutoReconnecting) return;
    // An egg that is moving may be missing from its cell for a moment, which must not end the
    // lesson.
    if (!IsDone(Save) && AreEggsGone() && !IsOnTheMove(EGG_ID)) {
        Debug::LogError(kEggsAreGone);
        // close the announcement of the first lesson, if it is open
        UIMgr::HideUI("NewMandatoryGuideUI");
        GuideProgress::SkipChooseTutorial(Save);
        // Runs the whole check again, because skipping `Save` can make other guides due and no map
        // load follows.
        CheckToShowTutorialUI();
    }
    KeepLinkPossible();
    RepeatLostAnnouncement();
    PlaceEnergyHint();
}

// --- reactions to steps and windows

void TutorialMgr::AfterIndexChange(int index, TutorialSection section) {
    Event_TutorialLoadOver();
    // The comparison is strict: step 20010 doesn't open the window, a later one does.
    if (section == PurificationHouse && index > EVOLUTIARY_OVER) UIMgr::ShowUI("EvolutionGuideUI");
    // A start of -1 counts as over, so such a section can't hold back the event for completed
    // guides.
    const auto isOver = [](const auto& start) { return start.second == -1 || IsDone(start.first); };
    // Checked at each change of step, so listeners can hear this event more than once.
    if (std::ranges::all_of(GuideProgress::TutorialIndexStartDict(), isOver)) Event_AllTutorialCompleted();
    if (section == Anniversary || section == AnniversarySkip) AfterAnniversaryStep(index);
    if (section == Evilforest && index == kFirstAreaOpened) CheckNewMandatory_MoveMap();
}

void TutorialMgr::SectionCompleted(TutorialSection section) {
    TutorialUIModel::RecycleInstance(section);
    if (section == PlunderFighting)
        AdjustModel::SendAdjustEventRepeat(AdjustModel::Adjust_Event_Plunder_Tutorial_Complete);
}

void TutorialMgr::TutorialModel_Event_ShowTutorial(int index, TutorialSection section) {
    const bool isAwayFromStores = (section == CoinBlowUP || section == StoneBlowUP) && !IsIn(GameState::MainSceneMode);
    const bool waitsForReward =
        section == Anniversary && index == GuideStep::AnniversaryEntrance && !PlayerModel::IsUnlockRewardDiamonPlayed;
    const bool waitsForIsland = section == Anniversary && IsIn(GameState::MainSceneMode) && IsRunning(MSEntranceGuide);
    // The step has already been announced when this handler runs, so a step that doesn't fit the
    // moment is hidden again. Its progress is not changed here.
    if (isAwayFromStores || waitsForReward || waitsForIsland) GuideProgress::HideCurrentStep(section);
    // The guides for the island and the anniversary both begin at the same gate, so show only the island's.
    if (section == MSEntranceGuide) GuideProgress::HideCurrentStep(Anniversary);
}

void TutorialMgr::ResponseUIShow(UIBase& shown) {
    // The opening of the window reports step 10000 and its closing, in `ResponseUIHide`, reports
    // step 10010.
    if (shown.Name() == "APNotEnoughTutorialUI") GuideProgress::NextStep(APNotEnough, APNotEnough_Wait);
    if (shown.Name() == "MSOrderUI") MSNpcOrderUIShow();
}

void TutorialMgr::ResponseUIHide(UIBase& hidden) {
    if (!isInit) return;
    if (hidden.Name() == "APNotEnoughTutorialUI") GuideProgress::NextStep(APNotEnough, APNotEnough_Show);
    CloseBlowUPTutorial(&hidden);
    OnUIMSNpcOrderGuideHide(hidden);
    if (hidden.Name() == "MSGuideUI") CheckMSCollectTipGuide();
    // The rest concerns this one window. Put reactions to other windows above this line.
    if (hidden.Name() != "DuplicateEnranceUI") return;
    for (const auto& [section, step] :
         {std::pair(Anniversary, GuideStep::AnniversaryCard), std::pair(MSEntranceGuide, GuideStep::IslandCard)}) {
        // The player closed the window at the step that needs it, so the guide goes back and can
        // lead there again. `PreviousStep` logs an error for a step that isn't current, hence the
        // check.
        if (GuideProgress::IsRunningAt(section, step)) TutorialModel::PreviousStep(section, step);
    }
}

void TutorialMgr::OpenGuidMask(float seconds, std::function<void()> callback) {
    if (instance) instance->guildMask->SetActive(true);
    // The timer outlives this call, so the lambda owns the callback. It reads `instance` again
    // because the component may be gone by then.
    TimerMgr::OpenOneTimerWithSecond(seconds, [callback = std::move(callback)](const std::any&) {
        if (instance) instance->guildMask->SetActive(false);
        if (callback && isInit) callback();
    });
}

// --- saving

void TutorialMgr::SaveGameDataToLocal(const TutorialGameData& data) {
    SaveGameDataToServer(data.ToText());
}

void TutorialMgr::SaveGameDataToServer(const std::string& text) {
    if (text == cachedTutorialDataString) return;
    // The text is remembered only after a successful send, so the next save tries again after a
    // failure.
    if (NetMgr::SendString(CmdProto::SaveTutorial, text, MapMode::Normol)) cachedTutorialDataString = text;
}

void TutorialMgr::KnowSavedProgress(const TutorialGameData& data) {
    // Uses the same `ToText` as `SaveGameDataToLocal`, because the two results are compared as
    // strings.
    cachedTutorialDataString = data.ToText();
}
