/*
 * Lets the player fill and empty the slots of the attack or defence line-up, and shows the bonds
 * and the power that result. `Init` connects the widgets, and `Open` loads the line-up that
 * `PlunderUIModel::uiState` selects. A tap on a candidate or a slot changes the shared data in
 * `PlunderUIModel` and the counts in `YokeHelper` first, and then redraws from them. Closing the
 * panel ends in `EndEditing`, which hands the result to the model and resets the state.
 */
#include "features/plunder/window/plunder_line_up_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "features/creatures/bonds/yoke_widgets.h"
#include "features/creatures/creature_portrait.h"
#include "features/creatures/line_up/battle_sort_ui.h"
#include "features/creatures/line_up/line_up_power_labels.h"
#include "features/plunder/plunder_ui_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/creatures/yoke_helper.h"
#include "storage/player_profile.h"
#include "ui/dialogs/describe_ui.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/motion/ui_animation.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<PlunderLineUpItem>;
template class RegisterClass<PlunderLineUpUICtrl>;

namespace {
// Every state other than `PlunderBattleUI` counts as defence, even `PlunderMainUI` after
// `EndEditing`.
bool EditsAttack() {
    return PlunderUIModel::uiState == PlunderUIEnum::PlunderBattleUI;
}

// Returns a reference, so that writing to a slot changes the model's own line-up. Empty slots hold
// null.
PlunderLineUp& Edited() {
    return EditsAttack() ? PlunderUIModel::battleLineUpList : PlunderUIModel::defensiveLineUpList;
}

// Attack and defence have separate bond counts. Pair each call with a `CountOut` in the same
// state, or the bonds shown no longer fit the line-up.
void CountIn(const PlunderLineUpData& creature) {
    (EditsAttack() ? YokeHelper::AddOneMonster_Attacker : YokeHelper::AddOneMonster_Defener)(creature.objectData->id);
}

void CountOut(const PlunderLineUpData& creature) {
    const auto remove = EditsAttack() ? YokeHelper::RemoveOneMonster_Attacker : YokeHelper::RemoveOneMonster_Defener;
    remove(creature.objectData->id);
}
}  // namespace

void PlunderLineUpItem::RefreshMask() {
    maskImage->Object().SetActive(data && data->HasState(PlunderUIModel::EditedState()));
}

void PlunderLineUpItem::OnItemButtonClick() {
    const BiologicalState edited = PlunderUIModel::EditedState();
    // A creature that is already in the line-up is ignored, so a second tap cannot put it in two
    // slots. Only a tap on its slot takes it out.
    if (data && edited != BiologicalState::None && !data->HasState(edited)) Event_ClickItem(*data);
}

bool PlunderLineUpUICtrl::IsGuided() {
    const auto& states = GuideProgress::TutorialStateDict();
    const auto guide = states.find(TutorialSection::UnlockingPlunder);
    // A section without an entry counts as not running.
    return guide != states.end() && guide->second == TutorialState::Unlock;
}

// Call this before `Open`, which fills the lists that are bound here.
void PlunderLineUpUICtrl::Init() {
    closeButton->clicked.Add(this, &PlunderLineUpUICtrl::OnCloseButtonClick);
    conserveButton->clicked.Add(this, &PlunderLineUpUICtrl::OnConserveButtonClick);
    helpButton->clicked.Add(this, &PlunderLineUpUICtrl::OnHelpButtonClick);
    attributeButton->clicked.Add(this, &PlunderLineUpUICtrl::OnAttributeButtonClick);
    battleSortUI->Event_SortRuleChange.Add(this, &PlunderLineUpUICtrl::Event_SortRuleChangeHandler);
    for (const auto& slot : fiveLineUpButton) {
        slot->Event_CancelLineUp.Add(this, &PlunderLineUpUICtrl::Event_CancelLineUp);
    }

    candidates.Bind(*creatureList, [](PlunderLineUpItem& cell, PlunderLineUpData* data) { cell.SetData(data); });
    // Connects the tap when a cell is created and not in the binding above, which can run many
    // times for the same cell.
    candidates.rowCreated.Add(
        [this](PlunderLineUpItem& cell) { cell.Event_ClickItem.Add(this, &PlunderLineUpUICtrl::Event_ClickItem); });
    // The row takes a reference, so the lists of bonds must not contain null.
    const auto showBond = [](YokeDetailItem& row, const YokeBonusGameData* bond) { row.Refresh(*bond, true); };
    activatedYokeDataList.Bind(*activatedYokeScroll, showBond);
    inactivatedYokeDataList.Bind(*inactivatedYokeScroll, showBond);
}

// Set `PlunderUIModel::uiState` before calling this, because the title, the members and the bonds
// all depend on it.
void PlunderLineUpUICtrl::Open() {
    constexpr int kAttackTitle = 29300004, kDefenceTitle = 29300005;
    // no mask, because the raid window already has one
    TransformExpansion::PlayUIAnimation(Object(), UIAnimationEnum::Appear).SetMaskEnable(false);
    // The list must not scroll while the guide's hand points at one of its creatures.
    const bool isGuided = EditsAttack() && GuideProgress::IsTutorialNotComplete(TutorialSection::UnlockingPlunder);
    creatureList->ScrollRect()->SetEnabled(!isGuided);
    PlunderUIModel::Event_LineUpEdited();
    creatureList->Object().SetActive(true);
    battleSortUI->FoldUp(PlunderUIModel::sort);

    lineUpTitleText->SetText(L10NMgr::GetText(EditsAttack() ? kAttackTitle : kDefenceTitle));
    // The members are counted from nothing each time. Without the reset, those from the last
    // opening would count twice.
    YokeHelper::ResetYoke();
    for (const PlunderLineUpData* member : Edited()) {
        if (member) CountIn(*member);
    }
    RefreshYoke();
    RefreshLineUpPanel();
    // Clears the type chosen last time before the list is built.
    PlunderUIModel::choiceType = MonsterType::None;
    RebuildList();
    candidates.ScrollTo(0);
}

void PlunderLineUpUICtrl::RebuildList() {
    candidates.Show(PlunderUIModel::GetMonsterTypeData_Sort());
}

// --- the player's actions

void PlunderLineUpUICtrl::Event_ClickItem(PlunderLineUpData& creature) {
    constexpr int kLineUpIsFull = 29900012;
    const int slot = PlunderUIModel::FindLineUpPostion();
    // A negative slot means that none is free. This returns before anything has changed.
    if (slot < 0) return ShowToast(kLineUpIsFull);
    // The creature's state, its slot and its bond count belong together, and `Event_CancelLineUp`
    // has to undo all three. The slot keeps only a pointer, so the creature must outlive its place
    // in the line-up.
    creature.SetState(PlunderUIModel::EditedState(), true);
    Edited()[static_cast<std::size_t>(slot)] = &creature;
    CountIn(creature);
    PlunderUIModel::Event_LineUpEdited();
    RefreshYoke();
    RefreshLineUpPanel();
    candidates.Refresh();
}

void PlunderLineUpUICtrl::Event_CancelLineUp(PlunderLineItem& slot) {
    // The slot raises its event before it empties itself, so it still has its creature here. That
    // is also why only the power and the bonds are redrawn below, and not the slots.
    PlunderLineUpData* creature = slot.Data();
    if (!creature) return;
    PlunderUIModel::OnCancelLineUp(*creature);
    CountOut(*creature);
    PlunderUIModel::Event_LineUpEdited();
    RebuildList();
    RefreshCombat();
    RefreshYoke();
}

// Expects `PlunderUIModel::sort` to hold the new rule already.
void PlunderLineUpUICtrl::Event_SortRuleChangeHandler() {
    RebuildList();
    PlayerProfile::SavePlunderBattleSort(PlunderUIModel::sort);
}

// Does the same as the close button, apart from the analytics event during the guide. Closing
// therefore keeps the changes too.
void PlunderLineUpUICtrl::OnConserveButtonClick() {
    if (IsGuided()) TDGAModel::UserDefineEvent(SelfEvent::Trigger_Guide_ID_14115, "");
    OnCloseButtonClick();
}

void PlunderLineUpUICtrl::OnCloseButtonClick() {
    // The list stays visible until the panel has finished hiding, and `Open` turns it on again.
    TransformExpansion::PlayUIAnimation(Object(), UIAnimationEnum::Hide).OnComplete([list = creatureList] {
        list->Object().SetActive(false);
    });
    plunderMainUI->SetActive(true);
    EndEditing();
}

void PlunderLineUpUICtrl::EndEditing() {
    // Without current line-up data, nothing is passed on and `uiState` stays as it is.
    if (!PlunderUIModel::GetCurrentLineupData()) return;
    // From here on `EditsAttack()` is false, so anything that concerns the attack line-up must be
    // done before this.
    PlunderUIModel::uiState = PlunderUIEnum::PlunderMainUI;
    PlunderUIModel::RefreshLineUpList();
    PlunderUIModel::Event_LineUpEdited();
}

void PlunderLineUpUICtrl::OnHelpButtonClick() {
    constexpr int kTitle = 29900014, kContent = 29900015;
    Explain(kTitle, kContent);
}

void PlunderLineUpUICtrl::OnAttributeButtonClick() {
    TDGAModel::UserDefineEvent(
        EditsAttack() ? SelfEvent::PLUNDER_LINEUP_RESTRAINT_ATTACK : SelfEvent::PLUNDER_LINEUP_RESTRAINT_DEFENSE, "");
    UIMgr::ShowUI("PlunderAttributeInterUI");
}

// --- display

void PlunderLineUpUICtrl::RefreshYoke() {
    // Reads the counts in `YokeHelper`, so call `CountIn` or `CountOut` first.
    const bool attacks = EditsAttack();
    activatedYokeDataList.Show(attacks ? YokeHelper::GetActivatedYoke_Attacker()
                                       : YokeHelper::GetActivatedYoke_Defender());
    inactivatedYokeDataList.Show(attacks ? YokeHelper::GetInactivatedYoke_Attacker()
                                         : YokeHelper::GetInactivatedYoke_Defener());
    activatedYokeDataList.ScrollTo(0);
    inactivatedYokeDataList.ScrollTo(0);
}

void PlunderLineUpUICtrl::RefreshLineUpPanel() {
    // The layout needs at least as many slot widgets as the line-up has places; otherwise `at`
    // throws.
    for (std::size_t slot = 0; slot < Edited().size(); ++slot) fiveLineUpButton.at(slot)->SetData(Edited()[slot]);
    RefreshCombat();
}

void PlunderLineUpUICtrl::RefreshCombat() {
    // Both power labels are dereferenced here, so the layout must set them.
    ShowLineUpPower(Edited(), *powerMountText, *powerAdditionMountText, contentSizeText.Get());
}
