// What the features do when something happens on the board, in the order in which they do it.
//
// The classes of the board have events of their own, such as `MapMgr::Event_MapObjectReturnPool`. Features listen to
// them in their own files: search for the event's name.

#include "config/rows/shop_rows.h"
#include "engine/base/listener.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/easter_eggs/easter_eggs_dialogue.h"
#include "features/activities/qitianle_model.h"
#include "features/anniversary/anniversary_model.h"
#include "features/battle/world_war_mgr.h"
#include "features/chapters/chapter_model.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/merge_activity/monster_merge_activity_model.h"
#include "features/festival/monthly_activity_model.h"
#include "features/island/pieces/island_piece.h"
#include "features/league/league_model.h"
#include "features/player/backpack_model.h"
#include "features/player/payment/purchase_mgr.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/shop/shop_ui_ctrl.h"
#include "features/tasks/task_model.h"
#include "features/tutorial/tutorial_mgr.h"
#include "map/board/board_events.h"
#include "map/board/map_mgr.h"
#include "map/touch/map_entrances.h"
#include "protocol/messages.h"

namespace {

/// Calls the function if the object has an `IslandPiece`.
template <void (IslandPiece::*kFunction)()>
void OnPiece(MapObject& object) {
    if (auto* piece = object.Object().Get<IslandPiece>()) (piece->*kFunction)();
}

const Listener listeners[] = {
    {BoardEvents::taskDeed, &TaskModel::RecordOperateWithTaskTag},
    {BoardEvents::complete, &MapMgr::RefreshAllActivityItem},
    {BoardEvents::ready, &TaskModel::Response_MapLoadFinish},
    {BoardEvents::firstMapShown, &MonthlyActivityModel::HearOfEntry},
    {BoardEvents::gameEntered, &PurchaseMgr::RestoreQuietly},
    {BoardEvents::visitEnded, &MonthlyActivityModel::AgainRequestServerGameData},

    {BoardEvents::entrancesShown, &MapMgr::RefreshQitianleEntrance},
    {BoardEvents::entranceTapped, &MapEntrances::Enter},

    {BoardEvents::takenOut, &OnPiece<&IslandPiece::ResetIslandProgress>},
    {BoardEvents::paused, &OnPiece<&IslandPiece::Pause>},
    {BoardEvents::resumed, &OnPiece<&IslandPiece::Resume>},
    {BoardEvents::putAway, &OnPiece<&IslandPiece::PutAway>},

    // The happiness board counts merges when the home map reports them.
    {BoardEvents::merged, &ActivityTaskUIModel::HearOfMerge, &TaskModel::HearOfMerge, &QitianleModel::HearOfMerge,
     &LeagueModel::HearOfMerge, &ExchangeActivityModel::HearOfMerge},
    {BoardEvents::mergeMakes, &TutorialMgr::HearOfMerge},
    {BoardEvents::extraResult, &MonsterMergeActivityModel::ExtraResult},

    {BoardEvents::tapBegins, &TutorialMgr::CheckNewMandatory_ClickCrystal},
    {BoardEvents::talks, &EasterEggsDialogue::Answers},
    {BoardEvents::tapped, &QitianleModel::HearOfTap},
    {BoardEvents::tapGives, &MajorFestivalsModel::HearOfTap, &BackpackModel::HearOfTap, &AnniversaryModel::HearOfTap},
    {BoardEvents::goldFound, &TutorialMgr::OpenGoldBlowUPTutorial},
    {BoardEvents::stoneFound, &TutorialMgr::OpenStoneBlowUPTutorial},

    {BoardEvents::harvested, &LeagueModel::HearOfHarvest, &HappyForwardModel::HearOfHarvest},
    // The seven-day event sends its progress after the report of the harvest, so it does not listen to `harvested`.
    {BoardEvents::workerFreed, &TutorialMgr::HearOfHarvest, &QitianleModel::HearOfHarvest},
    {BoardEvents::harvestStops, &TutorialMgr::HearOfBreak},

    {BoardEvents::cured, &PlunderInitialPromptUIModel::HearOfCuredCell},
    {BoardEvents::scored, &ChapterModel::AddChapterScore},
    {BoardEvents::allLandDied, &ChapterModel::HearThatAllLandDied},
    {BoardEvents::landed, &TaskModel::Update},
    {BoardEvents::areasCleared, &MapMgr::ClearIslandAreas},

    {BoardEvents::gemsWanted, [] { ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop); }},
    {BoardEvents::areaWanted,
     [](const PurchaseData& product) {
         PurchaseMgr::StartPurchase(RechargeProto::RECHARGE_TYPE_NORMAL, product.id, product.productId, "");
     }},
    {BoardEvents::weatherChosen, &LeagueModel::HearOfWeather},

    {BoardEvents::viewMoved, &TutorialMgr::HearOfMovedView},
    {BoardEvents::viewBehindBattle, &WorldWarMgr::ViewBehindBattle},
    {BoardEvents::showsDrag, &TutorialMgr::ShowsDrag},
    {BoardEvents::mayDrag, &TutorialMgr::CanDrag},
    {BoardEvents::mayTouch, &TutorialMgr::CanOperationObject},
};

}  // namespace
