// Who listens to the board, in the order in which they act.

#include "config/rows/shop_rows.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/easter_eggs/easter_eggs_dialogue.h"
#include "features/activities/qitianle_model.h"
#include "features/anniversary/anniversary_model.h"
#include "features/chapters/chapter_model.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/merge_activity/monster_merge_activity_model.h"
#include "features/festival/monthly_activity_model.h"
#include "features/island/pieces/island_pieces.h"
#include "features/league/league_model.h"
#include "features/main/backpack_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/world_war_mgr.h"
#include "features/shop/purchase_mgr.h"
#include "features/shop/shop_ui_ctrl.h"
#include "features/tasks/task_model.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guides/guide_progress.h"
#include "map/board/board_events.h"
#include "map/board/map_mgr.h"
#include "map/objects/widgets/exchange_activity_item_slider.h"
#include "map/touch/map_entrances.h"
#include "protocol/messages.h"

namespace {

using Board = BoardEvents;

template <class R, class... Args>
void Hear(Event<R(Args...)>& event, std::initializer_list<std::type_identity_t<R (*)(Args...)>> listeners) {
    for (const auto listener : listeners) event.Add(listener);
}

[[maybe_unused]] const bool isListening = [] {
    Hear(Board::did, {&TaskModel::RecordOperateWithTaskTag});
    Hear(Board::complete, {&MapMgr::RefreshAllActivityItem});
    Hear(Board::ready, {&TaskModel::Response_MapLoadFinish});
    Hear(Board::entered, {&MonthlyActivityModel::HearOfEntry});
    Hear(Board::welcomed, {&PurchaseMgr::RestoreQuietly});

    Hear(Board::entrancesShown, {&MapMgr::RefreshQitianleEntrance});
    Hear(Board::entranceTapped, {&MapEntrances::Enter});

    Hear(Board::built, {&MajorFestivalsModel::HearOfNewObject});
    Hear(Board::paused, {&IslandPieces::Pause});
    Hear(Board::resumed, {&IslandPieces::Resume});
    Hear(Board::putAway, {&IslandPieces::PutAway});

    Hear(Board::merged, {&ActivityTaskUIModel::HearOfMerge, &TaskModel::HearOfMerge, &QitianleModel::HearOfMerge,
                         &LeagueModel::HearOfMerge, &ExchangeActivityModel::HearOfMerge});
    Hear(Board::mergeMakes, {&TutorialMgr::HearOfMerge});
    Hear(Board::extraResult, {&MonsterMergeActivityModel::ExtraResult});

    Hear(Board::tapBegins, {&TutorialMgr::CheckNewMandatory_ClickCrystal});
    Hear(Board::talks, {&EasterEggsDialogue::Answers});
    Hear(Board::tapped, {&QitianleModel::HearOfTap});
    Hear(Board::tapGives, {&MajorFestivalsModel::HearOfTap, &BackpackModel::HearOfTap, &AnniversaryModel::HearOfTap});
    Hear(Board::goldFound, {&TutorialMgr::OpenGoldBlowUPTutorial});
    Hear(Board::stoneFound, {&TutorialMgr::OpenStoneBlowUPTutorial});

    Hear(Board::harvested, {&LeagueModel::HearOfHarvest});
    Hear(Board::harvestDone, {&TutorialMgr::HearOfHarvest, &QitianleModel::HearOfHarvest});
    Hear(Board::harvestStops, {&TutorialMgr::HearOfBreak});

    Hear(Board::exchangeProgress, {&ExchangeActivityModel::ProgressOf});
    Hear(Board::exchangeNeed, {&ExchangeActivityModel::CountNeeded});

    Hear(Board::cured, {&PlunderInitialPromptUIModel::HearOfCuredCell});
    Hear(Board::scored, {&ChapterModel::AddChapterScore});
    Hear(Board::allLandDied, {&ChapterModel::HearThatAllLandDied});
    Hear(Board::landed, {&TaskModel::Update});
    Hear(Board::areasCleared, {&MapMgr::ClearIslandAreas});

    Hear(Board::gemsWanted, {[] { ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop); }});
    Hear(Board::areaWanted, {[](const PurchaseData& product) {
             PurchaseMgr::StartPurchase(RechargeProto::RECHARGE_TYPE_NORMAL, product.id, product.productId, "");
         }});
    Hear(Board::weatherChosen, {&LeagueModel::HearOfWeather});

    Hear(Board::viewMoved, {&TutorialMgr::HearOfMovedView});
    Hear(Board::viewBehindBattle, {&WorldWarMgr::ViewBehindBattle});
    Hear(Board::showsDrag, {&TutorialMgr::ShowsDrag});
    Hear(Board::mayDrag, {&TutorialMgr::CanDrag});
    Hear(Board::mayTouch, {&TutorialMgr::CanOperationObject});

    Hear(GuideProgress::Event_ShowStep, {&TutorialUIModel::ShowUI});
    Hear(GuideProgress::Event_HideStep, {&TutorialUIModel::CloseUI});
    return true;
}();

}  // namespace
