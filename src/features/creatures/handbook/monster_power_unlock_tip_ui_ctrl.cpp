/*
 * Fills a tip window with the text for an area's kind of unlock and with a bar that compares the
 * player's power with the power the area needs. OnShow takes the row out of its parameter and
 * ConditionText maps the row's type to a text id; an id of 0 ends the work before any widget
 * changes.
 */
#include "features/creatures/handbook/monster_power_unlock_tip_ui_ctrl.h"

#include "config/row.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "map/board/map_mgr.h"
#include "ui/widgets/progress_bar.h"
#include "ui/windows/ui_base.h"

template class RegisterClass<MonsterPowerUnlockTipUICtrl>;

namespace {
/// Returns the text that tells what opens an area of this type; 0 if power has nothing to do with it.
int ConditionText(MapUnlockDataType type) {
    switch (type) {
        case MapUnlockDataType::MonsterPowerUnlock:
            return 24100002;
        case MapUnlockDataType::RechargeUnlock:
            return 92017402;
        case MapUnlockDataType::WhateverRechargeOrReachLevel:
            return 92017403;
        default:
            return 0;
    }
}
}  // namespace

void MonsterPowerUnlockTipUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The pointer form of any_cast gives null instead of throwing when the parameter is empty or
    // holds another type.
    const auto* area = std::any_cast<RowPtr<MapUnlockData>>(&param1);
    const int text = area && *area ? ConditionText(MapUnlockDataType{(*area)->type}) : 0;
    // A missing row also gives 0, so the lines below can use the row without testing it again.
    if (text == 0) return;
    desText1->SetText(L10NMgr::GetText(text));
    powerBar->Show(MapMgr::biologicalPower, (*area)->count);
    sliderText->SetText(
        Format("{0}/{1}", MapMgr::biologicalPower, Format(ComUtil::Text_Cusomize_Color, "F3C027", (*area)->count)));
}
