/*
 * Reacts when the player taps an entrance on the home map. Enter finds the name in a table and
 * runs the matching function, which checks its own conditions and then opens a window, starts a
 * tutorial or shows a toast with the reason. A name without an entry does nothing. Flags in
 * PlayerProfile make sure that some first visits are reported only once. The listeners keep the
 * look of the Qitianle entrance in step with its model.
 */
#include "map/touch/map_entrances.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "config/rows/const_values.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/listener.h"
#include "engine/motion/skeleton.h"
#include "features/activities/daily_chest/daily_reward.h"
#include "features/activities/qitianle_model.h"
#include "features/island/ms_model.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/evolution_entrance.h"
#include "map/board/map_mgr.h"
#include "storage/player_profile.h"
#include "ui/notices/toast.h"
#include "ui/windows/over_chat.h"
#include "ui/windows/ui_mgr.h"

namespace {
constexpr int kOpensAtLevel = 22900015, kMirrorOpensAtLevel = 33200015, kIslandUnknown = 33200019;

int PlayerLevel() {
    return PlayerModel::Data().Level();
}

void EnterSevenDays() {
    if (!QitianleModel::IsOpen()) return ShowToast(kOpensAtLevel, QitianleModel::ParticipateLevel());
    UIMgr::ShowUI("QitianleUI");
    // Reached only when the window is opened, so a tap that ends in the toast doesn't count as
    // following the hand.
    QitianleModel::HandFollowed();
}

void EnterEvolution() {
    // Comes before the level check, so the hand disappears even if the player's level is too low
    // to enter.
    MapMgr::EvolutionaryHandHide();
    if (PlayerLevel() < EvolutionEntrance::EvolutionOpenLevel) {
        return ShowToast(kOpensAtLevel, EvolutionEntrance::EvolutionOpenLevel);
    }
    TDGAModel::UserDefineEvent(SelfEvent::EVOLUTIONARYSYSTEM_CLICK_LAND, "");
    constexpr int kUsed = 2;
    PlayerProfile::SaveEvolutionarySystemStart(kUsed);
    // While this tutorial is locked and not complete, the tap unlocks it instead of opening the
    // window. The click has been reported and the start saved by then.
    if (GuideProgress::IsTutorialLockAndNotComplete(TutorialSection::PurificationHouse))
        return GuideProgress::UnLockTutorial(TutorialSection::PurificationHouse);
    OverChat::ShowOverChat("EvolutionUI");
}

void OpenDailyChest() {
    const auto& tree = MapMgr::Instance()->dailyReward;
    // Both an empty reference and an object without a DailyReward lead to null, and the tap then
    // does nothing.
    if (auto* chest = tree ? tree->Get<DailyReward>() : nullptr) chest->CollectDailyReward();
}

void EnterSideMaps() {
    // ShowSideMaps runs first and opens the window at any level. The level only decides whether
    // the visit goes on to be reported.
    if (!MapEntrances::ShowSideMaps() || PlayerLevel() < MSModel::ENTRANCE_UNLOCK_LEVEL()) return;
    // The saved flag limits the report to the first visit that gets this far.
    if (PlayerProfile::LoadMS_DuplicateEntrance()) return;
    TDGAModel::UserDefineEvent(SelfEvent::MS_DuplicateEntrance, "MS_DuplicateEntrance");
    PlayerProfile::SaveMS_DuplicateEntrance(true);
}

void EnterMirror() {
    const auto opensAt = TableDataMgr::GetSingleConstValue(ConstValues::SkinPieceUnlockUserLevel);
    // Without a row for this constant there is no level limit. If the row says 12, a player at
    // level 11 gets the toast and one at level 12 enters.
    if (opensAt && PlayerLevel() < opensAt->value) return ShowToast(kMirrorOpensAtLevel, opensAt->value);
    UIMgr::ShowUI("SkinPiecesEnranceUI");
    // The window has already opened at this point; the flag only keeps later visits from being
    // reported again.
    if (PlayerProfile::Load240_OpenMagicMirrorEntrance()) return;
    TDGAModel::UserRightEvent(SelfEvent::MagicMirror_OpenMagicMirrorEntrance, "魔镜参与度", "入口");
    PlayerProfile::Save240_OpenMagicMirrorEntrance(true);
}

struct Entrance {
    std::string_view name;
    void (*enter)();
};
constexpr Entrance kEntrances[] = {
    {MapEntrances::QitianleEntrance, EnterSevenDays},
    {MapEntrances::EvolutionaryEntrance, EnterEvolution},
    {MapEntrances::DailyReward, OpenDailyChest},
    {MapEntrances::AnniversaryEntrance, EnterSideMaps},
    {MapEntrances::SkinPiecesEntrance, EnterMirror},
    {MapEntrances::MiraclePlacementEntrance, [] { UIMgr::ShowUI("MiraclePlacementUI"); }},
};

// These listeners exist for the whole run of the program, so an event may arrive when there is no
// board. Both refresh functions check for that.
const Listener arrives{QitianleModel::Event_EnteranceCanShow, &MapMgr::RefreshQitianleEntrance},
    moves{QitianleModel::Event_UpdateTaskProgress, &MapMgr::RefreshQitianleTaskState},
    claims{QitianleModel::Event_StageTagetChange, &MapMgr::RefreshQitianleTaskState};
}  // namespace

void MapEntrances::Enter(std::string_view name) {
    const auto* found = std::ranges::find(kEntrances, name, &Entrance::name);
    if (found != std::end(kEntrances)) found->enter();
}

bool MapEntrances::ShowSideMaps() {
    using enum TutorialSection;
    // The comma shows the toast and then returns false, which also stops EnterSideMaps before its
    // report.
    if (!MSModel::GetIslandStatusConfigResult) return ShowToast(kIslandUnknown), false;
    UIMgr::ShowUI("DuplicateEnranceUI");
    // Hide the current step here, because `NextStep` only does so if the tutorial is at `IslandEntrance`.
    if (IsRunning(MSEntranceGuide)) {
        GuideProgress::HideCurrentStep(MSEntranceGuide);
        GuideProgress::NextStep(MSEntranceGuide, GuideStep::IslandEntrance);
    } else if (!GuideProgress::IsTutorialComplete(Anniversary)) {
        GuideProgress::NextStep(Anniversary, GuideStep::AnniversaryEntrance);
        GuideProgress::NextStep(Anniversary, GuideStep::AnniversaryEntranceAgain);
    }
    return true;
}

void BoardHost::RefreshQitianleEntrance() {
    const MapMgr* board = Instance();
    if (!board) return;
    // The entrance needs both the home map and the model's consent. The animation is refreshed
    // afterwards in either case.
    board->qitianleEntrance->Object().SetActive(IsIn(GameState::MainSceneMode) && QitianleModel::IsShow());
    RefreshQitianleTaskState();
}

void BoardHost::RefreshQitianleTaskState() {
    if (const MapMgr* board = Instance()) {
        // The livelier state follows the model: "idle2" plays while a tip can be shown, "idle"
        // otherwise.
        board->qitianleEntrance->Play(0, QitianleModel::CanShowTipAnmation() ? "idle2" : "idle", true);
    }
}
