/*
 * Provides the bond widgets that open the detail window, and the text for a bond's bonus. Each
 * widget remembers the bond it was last refreshed with, and a click passes that id to the window.
 */
#include "features/creatures/bonds/yoke_widgets.h"

#include "config/rows/monster_rows.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "map/creatures/yoke_helper.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<YokeButtonItem>;
template class RegisterClass<YokeDetailItem>;

// The attack bonus wins if it is above zero; otherwise the health bonus is used. Fractions are cut
// off, so 0.125 gives "12%".
std::string BonusPercentage(const YokeBonusData& bond) {
    const float bonus = bond.attackBonus > 0 ? bond.attackBonus : bond.healthBonus;
    return Format("{0}%", static_cast<int>(bonus * 100));
}

void YokeButtonItem::Created() {
    yokeButton->clicked.Add(this, &YokeButtonItem::OnYokeButtonClick);
}

void YokeButtonItem::RefreshUI(int yokeId) {
    id = yokeId;
    yokeIcon->SetPicture(GlobalVariable::GetYokeIcon_1(id));
    // The mask takes the icon's picture, so both keep the same outline.
    yokeMask->SetPicture(yokeIcon->GetPicture());
}

void YokeButtonItem::OnYokeButtonClick() {
    UIMgr::ShowUI("YokeDetailUI", id);
    Event_OnYokeButtonClick(id);
}

void YokeDetailItem::Created() {
    // The id is read at the time of the click, so Refresh can reuse the widget for another bond.
    yokeButton->clicked.Add(this, [this] { UIMgr::ShowUI("YokeDetailUI", yokeId); });
}

// `TableData` must not be null. The icon depends on whether the bond is active, and the count
// reads like "2/3".
void YokeDetailItem::Refresh(const YokeBonusGameData& data, bool buttonEnable) {
    const YokeBonusData& bond = *data.TableData;
    yokeId = bond.id;
    yokeButton->SetInteractable(buttonEnable);
    yokeName->SetText(L10NMgr::GetText(bond.yokeName));
    yokeIcon->SetPicture(data.Actived() ? GlobalVariable::GetYokeIcon_1(yokeId)
                                        : GlobalVariable::GetYokeIcon_3(yokeId));
    yokeCount->SetText(Format("{0}/{1}", data.CurrentCount, bond.activateCount));
    yokeDescribe->SetText(Format(L10NMgr::GetText(bond.describeText), BonusPercentage(bond)));
}
