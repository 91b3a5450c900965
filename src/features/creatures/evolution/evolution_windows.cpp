/*
 * Runs the windows around the recipe panel, which does the evolving itself; they hand it a
 * command, a recipe and a callback for success. The main window takes the recipe from the
 * selection in `EvolutionModel`, and the activity window from `ShowData` and `CMD`, which must be
 * set before it is shown. The guide passes a fixed recipe and then plays in a loop, each step
 * booking the next. The result window gets just the id of what was won.
 */
#include "features/creatures/evolution/evolution_windows.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/evolution/evolution_model.h"
#include "features/creatures/evolution/evolution_show_monster_interface.h"
#include "features/creatures/evolution/evolutionary_monster_select_interface.h"
#include "features/player/backpack_model.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/looks/creature_figure.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/dialogs/describe_ui.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/over_chat.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<EvolutionUICtrl>;
template class RegisterClass<EvolutionGetRewardUICtrl>;
template class RegisterClass<EvolutionActivityUICtrl>;
template class RegisterClass<EvolutionGudeUICtrl>;

namespace {
constexpr int kMaterialTitle = 31400005, kMaterialExplained = 31400006, kLevel = 21500008;
constexpr int kDemonstrated = 73606;

void ExplainMaterial() {
    TDGAModel::UserDefineEvent(SelfEvent::EVOLUTIONARYSYSTEM_CLICK_MAT_TIP, "");
    Explain(kMaterialTitle, kMaterialExplained);
}

void ExplainResult() {
    TDGAModel::UserDefineEvent(SelfEvent::EVOLUTIONARYSYSTEM_CLICK_MONSTER_TIP, "");
    // The row is null while no recipe is selected, and the tap then opens nothing.
    if (const auto result = EvolutionModel::currentMonsterObjectData()) UIMgr::ShowUI("MapObjectMsgUI", result->id);
}
}  // namespace

void EvolutionUICtrl::OnCreate() {
    materialTipButton->clicked.Add(&ExplainMaterial);
    resultTipButton->clicked.Add(&ExplainResult);
    EvolutionModel::InitDataFromTableData();
    // The selection is static and outlives the window, so a new window sets it back to the first
    // recipe, one of the rarest.
    EvolutionModel::CurrentSelectIndex = 0;
    EvolutionModel::CurrentSelectType = EvolutionSelectSwichType::Equa;
    monsterSelectInterface->Event_RefreshSelectItem.Add(this, &EvolutionUICtrl::RefreshUI);
    BackpackModel::Event_OneBackpackItemChanged.Add(this, [this](int id, int) {
        if (id == EvolutionModel::kMaterial) ShowMaterial();
    });
}

void EvolutionUICtrl::OnShow() {
    UIBase::OnShow();
    TDGAModel::UserDefineEvent(SelfEvent::EVOLUTIONARYSYSTEM_SHOW_UI, "");
    ShowMaterial();
    RefreshUI();
    monsterSelectInterface->InitData();
    // Comes after `RefreshUI`, because the event makes the panel lay out its slots again from the
    // recipe it holds.
    EvolutionModel::EvolutionStateChange();
}

void EvolutionUICtrl::RefreshUI() {
    // No callback is needed: the window stays open after a success, and the panel draws the new
    // amounts itself.
    showMonsterInterface->InitData(CmdProto::EvolveMonster, EvolutionModel::EvolutionMonsterShowInterfaceData(),
                                   nullptr);
}

void EvolutionUICtrl::ShowMaterial() {
    matCountText->SetText(TextOf(BackpackModel::GetCount(EvolutionModel::kMaterial)));
}

// --- the result

void EvolutionGetRewardUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The parameter must hold exactly an `int`, or `any_cast` throws. The recipe panel passes
    // `addItem.id`, which is one.
    const auto row = TableDataMgr::GetSingleMapObjectData(std::any_cast<int>(param1));
    if (!row) return;
    qualityIcon->SetPicture(GlobalVariable::GetMapobjectQualityIcon(row->rarity));
    nameText->SetText(L10NMgr::GetText(row->name));
    // `detachGrid` chooses between the figure with a level and a plain picture. Each part is set
    // either way, so that nothing remains from the result shown before.
    SetShown(*levelText, row->detachGrid);
    SetShown(*monsterSkeleton, row->detachGrid);
    SetShown(*rewardIconImage, !row->detachGrid);
    if (!row->detachGrid) return rewardIconImage->SetPicture(GlobalVariable::GetMapObejctSprite(TextOf(row->id)));
    levelText->SetText(Format(L10NMgr::GetText(kLevel), row->level));
    ShowIdle(*monsterSkeleton, row->id, row->objectType * 10);
}

// --- the window for an evolution recipe from an activity

void EvolutionActivityUICtrl::OnCreate() {
    // Reads `ShowData` at the tap, not when the window is created, so it follows a change of
    // recipe.
    resultTipButton->clicked.Add([] { UIMgr::ShowUI("MapObjectMsgUI", ShowData.addItem.id); });
}

void EvolutionActivityUICtrl::OnShow() {
    UIBase::OnShow();
    // Close the window after a success: the recipe may have reached its limit of uses.
    showMonsterInterface->InitData(CMD, ShowData, [this] {
        // Tell the listeners before the window goes away.
        Event_EvolutionSuccess();
        Hide();
    });
    ShowWhetherPossible();
}

void EvolutionActivityUICtrl::ShowWhetherPossible() {
    // The panel answers from its slots, so its `InitData` has to run first.
    const bool isPossible = showMonsterInterface->ShowEvolutionButton();
    EnvloveButton->SetActive(isPossible);
    tipNoMatText->SetActive(!isPossible);
}

// --- the guide

void EvolutionGudeUICtrl::OnCreate() {
    closeButton->clicked.Add(this, &EvolutionGudeUICtrl::Close);
    if (const auto row = TableDataMgr::GetSingleMapObjectData(kDemonstrated))
        monster2NameText->SetText(L10NMgr::GetText(row->name));
    monster2LevelText->SetText("Lv.8");
}

void EvolutionGudeUICtrl::OnShow() {
    UIBase::OnShow();
    ShowRecipe();
}

void EvolutionGudeUICtrl::OnHide() {
    UIBase::OnHide();
    // Drops the step that is still due. Each step books another, so the loop would otherwise go on
    // behind the hidden window.
    stepTimer = {};
}

void EvolutionGudeUICtrl::Later(void (EvolutionGudeUICtrl::*step)()) {
    // There is one timer for all steps, so a newly booked step takes the place of the last. A
    // round takes 6 s: the recipe at 0, the flight at 2, the reward at 4, and then the recipe
    // again.
    stepTimer = TimerMgr::OpenOneTimerWithSecond(2, [this, step] { (this->*step)(); });
}

void EvolutionGudeUICtrl::ShowRecipe() {
    outLine->SetActive(true);
    outLine2->SetActive(false);
    // The button appears with the reward and goes when the round restarts, so the guide can be
    // closed only from second 4 to 6 of each round.
    SetShown(*closeButton, false);
    TransformExpansion::PlayUIAnimation(*outLine, UIAnimationEnum::Appear).SetMaskEnable(false);
    // Command 0 keeps the panel from sending anything, so the -1 never reaches a request. Three
    // entries and one material fill four slots, which count as met while the guide is open.
    showMonsterInterface->InitData(
        0, {{{50610, 1}, {1, 1}, {2, 1}}, {{EvolutionModel::kMaterial, 250}}, -1, {kDemonstrated, 1}}, nullptr);
    Later(&EvolutionGudeUICtrl::ShowFlight);
}

void EvolutionGudeUICtrl::ShowFlight() {
    showMonsterInterface->GuideAnimation();
    Later(&EvolutionGudeUICtrl::ShowReward);
}

void EvolutionGudeUICtrl::ShowReward() {
    SetShown(*closeButton, true);
    // Ends the effect that `GuideAnimation` switched on one step earlier.
    showMonsterInterface->GuideHide();
    outLine->SetActive(false);
    outLine2->SetActive(true);
    // Integer division drops the last two digits: 73606 / 100 = 736, times 10 gives 7360. The
    // result window gets this argument from `objectType * 10`.
    ShowIdle(*monster2Skeleton, kDemonstrated, kDemonstrated / 100 * 10);
    TransformExpansion::PlayUIAnimation(*outLine2, UIAnimationEnum::Appear).SetMaskEnable(false);
    Later(&EvolutionGudeUICtrl::ShowRecipe);
}

void EvolutionGudeUICtrl::Close() {
    Hide();
    OverChat::ShowOverChat("EvolutionUI");
}
