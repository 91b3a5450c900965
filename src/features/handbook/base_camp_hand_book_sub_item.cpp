/*
 * Draws one handbook entry according to its status and handles clicks on it. A click on a new
 * entry goes through `View`, which marks it as viewed, reports it, starts the flying points,
 * redraws the cell and raises the event that leads to the bonus banner. A click on an entry
 * already viewed opens its details, and a locked one does not react.
 */
#include "features/handbook/base_camp_hand_book_sub_item.h"

#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/handbook/base_camp_chain_score_dialog.h"
#include "features/handbook/base_camp_hand_book_ui_ctrl.h"
#include "features/handbook/handbook_nodes.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<BaseCampHandBookSubItem>;

constinit Event<void(const Handbook_IdData&, float, float)> BaseCampHandBookSubItem::Event_AddMonsterPowerAnimation;

void BaseCampHandBookSubItem::Created() {
    button->clicked.Add(this, &BaseCampHandBookSubItem::OnButtonClick);
}

void BaseCampHandBookSubItem::Init() {
    // Text key used instead of the object's name while the entry is locked.
    constexpr int kUnknown = 34500002;
    const MapObjectData& row = *data->tableData;
    // `Init` runs again after a view and when the cell gets another entry, so each part below is
    // set for both outcomes and nothing is left from the earlier state.
    const bool isLocked = data->Status() == HandbookStatus::Locked;
    const bool isNew = data->Status() == HandbookStatus::UnlockButNoClick;
    Object().SetName(Format("entry{0}", row.id));
    arrowImage->Object().SetActive(!data->hideArrow);
    endImage->SetActive(data->end);

    UIUtil::SetSpritePreserveAspectAndSize(*iconImage, GlobalVariable::GetMapObejctSprite(TextOf(row.id)), {100, 100});
    // Null removes the material that a locked entry had set before.
    iconImage->SetMaterial(isLocked ? GlobalVariable::GetItemSpriteShiftHSLMaterial() : nullptr);
    iconImage->Object().SetActive(!isNew);
    nameText->SetText(L10NMgr::GetText(isLocked ? kUnknown : row.name));
    nameText->Object().SetActive(!isNew);
    helpImage->SetActive(isLocked);
    openBox->SetActive(isNew);
    rewardText->SetActive(isNew);
    redDot->SetActive(isNew);
}

void BaseCampHandBookSubItem::OnButtonClick() {
    if (data->Status() == HandbookStatus::UnlockButNoClick) return View();
    if (data->Status() == HandbookStatus::Unlocked) UIMgr::ShowUI("MapObjectMsgUI", data->tableData->id);
}

void BaseCampHandBookSubItem::View() {
    // Read the bonus before the click is booked; afterwards the old value is gone and the banner
    // would have no rise to show.
    const float oldBonus = BaseCampChainScoreDialog::ShownBonus();
    HandbookModel::ClickHandBook_IdData(*data);
    // `ClickHandBook_IdData` ignores entries that a new login has replaced
    if (data->Status() != HandbookStatus::Unlocked) return;
    // Reached only if the status really changed, so an ignored click sends no report and starts no
    // animation.
    HandbookModel::ReportView(*data);
    BaseCampHandBookUICtrl::Instance->PlayFlyInAnimationFromUIElement_Lingshi(*iconImage, data->tableData->chainScore);
    // The status is now `Unlocked`, so this replaces the chest with the picture and name.
    Init();
    Event_AddMonsterPowerAnimation(*data, oldBonus, BaseCampChainScoreDialog::ShownBonus());
}
