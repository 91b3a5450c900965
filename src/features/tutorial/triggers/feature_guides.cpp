/*
 * Moves the guides for raids, full stores and the anniversary along as the player acts. The
 * listeners connect game events to the methods of FeatureGuides, which compare a section's current
 * step with the constants below and then set, finish or skip a step. Where the step depends on
 * filled slots or sent creatures, it is worked out from the game state rather than counted up, so
 * a repeated event leads to the same step. PlunderExit and PlunderFightingValue carry the end of a
 * raid over to the main map, where CheckPlunderTutorialIndex reads them.
 */
#include "features/tutorial/triggers/feature_guides.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/app/map_scene_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "engine/base/listener.h"
#include "features/anniversary/outpost_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/raid/screen/plunder_in_progress_ui_ctrl.h"
#include "features/shop/shop_ui_model.h"
#include "features/tasks/task_model.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_model.h"
#include "guides/guide_progress.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/objects/map_object.h"
#include "map/saves/base_camp_model.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/windows/ui_base.h"

using enum TutorialSection;

namespace {

// The steps of neighbouring slots are this far apart. The line-up constants depend on it:
// kLineUpEmpty + 10 * 5 is 14110, which is kLineUpFull.
constexpr int kStepsPerSlot = 10;
constexpr int kLineUpDoor = 14050, kLineUpEmpty = 14060, kLineUpFull = 14110;
constexpr int kRaidLooks = 21029, kRaidDrags = 21030, kRaidChooses = 21040, kRaidDropped = 21050,
              kRaidBeforeBattle = 21060, kRaidPlaced = 21080, kRaidAllSent = 21110, kRaidLast = 21120;
// The index is the number of creatures already sent: none gives 21120, one gives 21070, and three
// give 21100. From four on, GuideBattle uses kRaidAllSent instead.
constexpr int kRaidStepAfterSending[] = {kRaidLast, 21070, 21090, 21100};
constexpr int kGoldStoreRow = 102, kStoneStoreRow = 103, kGoldInShop = 24010, kStoneInShop = 25010;

int StepOf(TutorialSection section) {
    return GuideProgress::GetSectionIndex(section);
}
// Relies on the steps shown by GuideBattle all having greater numbers than kRaidBeforeBattle. A
// new battle step needs such a number too.
bool IsBattleGuided() {
    return !IsDone(PlunderFighting) && StepOf(PlunderFighting) > kRaidBeforeBattle;
}

/// Shows the next step of a battle: placing the chosen creatures, or choosing the next one.
void GuideBattle() {
    // A creature that is ready to enter must be placed before another one is chosen, so this case
    // comes before any counting.
    if (PlunderInProgressModel::readyEnterSence) return GuideProgress::SetStep(PlunderFighting, kRaidPlaced);
    const auto* window = PlunderInProgressUICtrl::Instance();
    // Without the raid window there is nothing to choose from, which counts as having no more
    // creatures and leads to kRaidAllSent.
    const bool hasMore = window && window->GetPlunderCanOperableMonster() >= 0;
    // Slots may be null, so they are checked before GoToBattle is called.
    const auto sent = static_cast<std::size_t>(std::ranges::count_if(
        PlunderInProgressModel::MonsterList, [](const auto* slot) { return slot && slot->GoToBattle(); }));
    const bool hasStep = hasMore && sent < std::size(kRaidStepAfterSending);
    GuideProgress::SetStep(PlunderFighting, hasStep ? kRaidStepAfterSending[sent] : kRaidAllSent);
}

// Does nothing if the shop row is missing or the player has too few stars for it, because the
// guide would then lead to a store that cannot be bought yet.
void OpenStoreGuide(TutorialSection section, int shopRow) {
    const auto store = TableDataMgr::GetSingleBuildShopData(shopRow);
    if (IsIn(GameState::MainSceneMode) && store && TaskModel::BaseCampStarCount() >= store->unlockStarCount) {
        GuideProgress::UnLockTutorial(section);
    }
}

void HearOfEndedRaid(bool hasStar) {
    // Kept for CheckPlunderTutorialIndex, which chooses the guide for a won or a lost raid by it.
    FeatureGuides::PlunderFightingValue = hasStar ? 1 : 0;
    FeatureGuides::StopFinghtTutorial();
}

/// Shows the hand that points at the gate. It was hidden while a reward covered the gate.
void ShowGateAgain() {
    if (GuideProgress::IsRunningAt(Anniversary, GuideStep::AnniversaryEntrance))
        GuideProgress::ShowCurrentStep(Anniversary);
}

using Raid = PlunderInProgressModel;
// PutDown has two handlers, and each of them checks the current step itself. At kRaidDrags, for
// example, only OnDragEnd acts, because ChoiceBattleMonster waits for kRaidChooses or a battle
// step.
const Listener listeners[] = {
    {ShopUIModel::Event_Used, [] { FeatureGuides::CloseBlowUPTutorial(); }},
    {PlunderUIModel::Event_LineUpEdited, &FeatureGuides::AdjustPlunderTutorialIndex},
    {Raid::Event_PlunderProgressChange, [](auto, auto phase) { FeatureGuides::SwitchingPlunderState(phase); }},
    {Raid::Event_ChoiceChanged, &FeatureGuides::PutMonsterIntoScene},
    // A tap also puts creatures down, so it must continue the guide just like the drag that the guide shows.
    {Raid::Event_PutDown, &FeatureGuides::ChoiceBattleMonster, &FeatureGuides::OnDragEnd},
    {Raid::Event_RaidEnded, &HearOfEndedRaid},
    {OutpostModel::Event_LineUpEdited, &FeatureGuides::AdjustOutpostTutorialIndex},
    {GetObjectUICtrl::Event_Confirmed, &ShowGateAgain},
};

}  // namespace

void FeatureGuides::CheckMergeItem(int id) {
    if (!IsIn(GameState::MainSceneMode) || id != TutorialMgr::DRAGON_ID) return;
    // Without this check, each later merge that makes the same object would be reported as a step
    // of the guide again.
    if (!IsRunning(Save)) return;
    GuideProgress::NextStep(Save, TutorialMgr::SAVE_MERGE);
    TDGAModel::UserRightEvent(SelfEvent::NewGuid_MergeEggOperation, "强制合蛋", "");
}

// --- raids

void FeatureGuides::AdjustPlunderTutorialIndex() {
    if (IsDone(UnlockingPlunder)) return;
    const int filled = PlunderUIModel::GetCurrentBattleLineUpMount();
    if (PlunderUIModel::uiState == PlunderUIEnum::PlunderBattleUI) {
        const bool hasMore = std::ssize(MonsterMgr::AllMonsterLineUpList()) > filled;
        // With 2 slots filled and 4 creatures available, this is 14060 + 10 * 2 = 14080. Once
        // every creature is in the line-up, the guide goes to kLineUpFull, even if slots are still
        // empty.
        return GuideProgress::SetStep(UnlockingPlunder, hasMore ? kLineUpEmpty + kStepsPerSlot * filled : kLineUpFull);
    }
    // The team editor is closed. Continue if a team was saved, or else lead to the editor again.
    if (filled == 0 && StepOf(UnlockingPlunder) > kLineUpDoor) GuideProgress::SetStep(UnlockingPlunder, kLineUpDoor);
    if (filled > 0) GuideProgress::NextStep(UnlockingPlunder, kLineUpFull);
}

void FeatureGuides::CheckPlunderTutorialIndex() {
    if (IsIn(GameState::PlunderMode)) {
        MapSceneMgr::CloseFullSceneMask();
        // A player who is already in a raid needs no guide to get there.
        if (!IsDone(UnlockingPlunder)) GuideProgress::SkipChooseTutorial(UnlockingPlunder);
        GuideProgress::UnLockTutorial(PlunderFighting);
    }
    // Runs back on the main map, after a raid has ended in this session. Only one of the two
    // closing guides is shown: as soon as either is done, neither is unlocked again.
    if (IsIn(GameState::MainSceneMode) && PlunderExit && IsDone(PlunderFighting) && !IsDone(PlunderFail) &&
        !IsDone(PlunderWin)) {
        GuideProgress::UnLockTutorial(PlunderFightingValue != 0 ? PlunderWin : PlunderFail);
    }
}

// Each phase acts only if the guide is not yet past it, so a repeated phase does not set the guide
// back. BattlePeriod only begins the battle steps; ChoiceBattleMonster and PutMonsterIntoScene
// continue them.
void FeatureGuides::SwitchingPlunderState(PlunderInProgressUIState phase) {
    if (IsDone(PlunderFighting)) return;
    if (phase == PlunderInProgressUIState::SafetyPeriod && StepOf(PlunderFighting) <= kRaidLooks) {
        GuideProgress::SetStep(PlunderFighting, kRaidDrags);
    }
    if (phase == PlunderInProgressUIState::BattlePeriod && !IsBattleGuided()) GuideBattle();
    if (phase == PlunderInProgressUIState::BattleOverPeriod) GuideProgress::SkipChooseTutorial(PlunderFighting);
}

void FeatureGuides::ChoiceBattleMonster() {
    if (StepOf(PlunderFighting) == kRaidChooses) return GuideProgress::NextStep(PlunderFighting, kRaidChooses);
    if (IsBattleGuided()) GuideBattle();
}

void FeatureGuides::OnDragEnd() {
    if (IsDone(PlunderFighting)) return;
    Debug::Log(StepOf(PlunderFighting));
    if (StepOf(PlunderFighting) == kRaidDrags) GuideProgress::SetStep(PlunderFighting, kRaidDropped);
}

void FeatureGuides::PutMonsterIntoScene() {
    if (IsBattleGuided()) GuideBattle();
}

void FeatureGuides::StopPlunderFightingTutorial() {
    if (IsBattleGuided()) GuideProgress::NextStep(PlunderFighting, kRaidAllSent);
}

void FeatureGuides::StopFinghtTutorial() {
    if (!IsDone(PlunderFighting)) {
        GuideProgress::SetStep(PlunderFighting, kRaidLast);
        GuideProgress::NextStep(PlunderFighting, kRaidLast);
        GuideProgress::SkipChooseTutorial(PlunderFighting);
    }
    // Set even if the guide was done before, because CheckPlunderTutorialIndex needs both this
    // flag and a finished PlunderFighting.
    PlunderExit = true;
}

// --- full stores

void FeatureGuides::OpenGoldBlowUPTutorial(int amount, bool checkMount) {
    const PlayerData& player = PlayerModel::Data();
    // An amount that fits exactly starts no guide: with a ceiling of 1000 and 950 coins, 50 is
    // fine and 51 starts it.
    if (!checkMount || amount > player.GoldCeiling() - player.CurrentGold()) OpenStoreGuide(CoinBlowUP, kGoldStoreRow);
}

void FeatureGuides::OpenStoneBlowUPTutorial(int amount, bool checkMount) {
    const PlayerData& player = PlayerModel::Data();
    if (!checkMount || amount > player.StoneCeiling() - player.CurrentStone())
        OpenStoreGuide(StoneBlowUP, kStoneStoreRow);
}

void FeatureGuides::CloseBlowUPTutorial(const UIBase* hidden) {
    // A null `hidden` means that the call does not come from a closing window, as with Event_Used,
    // and then the guides may end at once. If a window is given, it must be the shop.
    if (hidden && hidden->Name() != "ShopUI") return;
    // Ends a guide only at its step in the shop. A guide that is still on its way there goes on.
    if (GuideProgress::IsRunningAt(StoneBlowUP, kStoneInShop)) GuideProgress::SkipChooseTutorial(StoneBlowUP);
    if (GuideProgress::IsRunningAt(CoinBlowUP, kGoldInShop)) GuideProgress::SkipChooseTutorial(CoinBlowUP);
}

// --- anniversary

/// Moves the guide to the outpost's next free seat, or to the save button if no seat or creature is left.
void FeatureGuides::AdjustOutpostTutorialIndex() {
    // Once the guide is past the save button, later changes to the outpost must not pull it back
    // to the seats.
    if (!IsRunning(Anniversary) || StepOf(Anniversary) > GuideStep::SaveOutpost) return;
    const int filled = OutpostModel::GetLineUpMount();
    // Leaves out creatures that are in the base camp's home with no AP left; all others count.
    const auto awake = std::ranges::count_if(MonsterMgr::AllMonsterLineUpList(), [](const PlunderLineUpData* creature) {
        return !creature->HasState(BiologicalState::InBaseCampHome) ||
               BaseCampModel::GetMonsterAP(creature->monsterOnlyId) != 0;
    });
    // The guide has no steps for additional seats that were bought.
    const int next = std::min(GuideStep::FirstSeat + kStepsPerSlot * filled, GuideStep::SaveOutpost);
    // More awake creatures than filled seats means that one is left for the next seat. With 1 seat
    // filled and 3 awake, the guide goes to FirstSeat + 10, or to SaveOutpost if that comes first;
    // with 1 filled and 1 awake, it goes straight to SaveOutpost.
    GuideProgress::SetStep(Anniversary, awake > filled ? next : GuideStep::SaveOutpost);
}

void FeatureGuides::AfterAnniversaryStep(int index) {
    TDGAModel::UserRightEvent(SelfEvent::Anniversary_Guide, "tutorial", index);
    if (index == GuideStep::OutpostManned) TDGAModel::UserDefineEvent(SelfEvent::Anniversary_Outpost_Count_1, "");
}

void FeatureGuides::ArriveAtAnniversary() {
    // The order of the steps below matters. The guide is unlocked first, because the two checks
    // after that apply only to a running guide. A guide that is done or gets skipped also returns
    // before the camera moves.
    if (IsDone(Anniversary)) return;
    // Continue a guide that was begun in an earlier session.
    if (StepOf(Anniversary) > GuideStep::AnniversaryNews) GuideProgress::UnLockTutorial(Anniversary);
    // Skip the guide if the player has already stationed creatures here.
    const auto isStationed = [](const PlunderLineUpData* creature) {
        return creature->HasState(BiologicalState::InOutpost);
    };
    // The limit is TapOutpost because creatures found in the outpost after that step may have been
    // put there by following the guide, which is no reason to skip it.
    if (IsRunning(Anniversary) && StepOf(Anniversary) <= GuideStep::TapOutpost &&
        std::ranges::any_of(MonsterMgr::AllMonsterLineUpList(), isStationed)) {
        return GuideProgress::SkipChooseTutorial(Anniversary);
    }
    // The player may have come by the button on the main screen, so skip the steps that lead to this map.
    if (IsRunning(Anniversary) && StepOf(Anniversary) < GuideStep::TapOutpost) {
        GuideProgress::SetStep(Anniversary, GuideStep::TapOutpost);
    }
    const auto& houses = MapMgr::sleepBuildingList();
    if (!houses.empty()) CameraGestureMgr::Instance()->MoveCamera(houses.front()->Object().Position(), 1);
}

void FeatureGuides::DisconnectAdjustIndex() {
    // The player is already on the map, so the guide need not lead there.
    if (IsIn(GameState::AnniversaryScene)) return;
    TutorialModel::InitAdjustTutorialIndex(Anniversary);
}
