/*
 * Shows in a tip how the creatures' power compares with what an area needs, both as a bar and as
 * text.
 */
#include "monsters/handbook/monster_power_unlock_tip_ui_ctrl.h"

#include <algorithm>
#include <array>

#include "config/row.h"
#include "config/rows/map_rows.h"
#include "core/player/com_util.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "map/board/map_mgr.h"
#include "ui/widgets/progress_bar.h"
#include "ui/windows/ui_base.h"

template class RegisterClass<MonsterPowerUnlockTipUICtrl>;

void MonsterPowerUnlockTipUICtrl::OnShow(const std::any& param1) {
    constexpr std::array kKindsThatNeedPower = {1, 3, 5};
    UIBase::OnShow(param1);
    // The pointer form of any_cast yields null for a parameter of another type instead of
    // throwing, so the check below can leave bar and text untouched.
    const auto* area = std::any_cast<RowPtr<MapUnlockData>>(&param1);
    if (!area || !*area || std::ranges::count(kKindsThatNeedPower, (*area)->type) == 0) return;
    powerBar->Show(MapMgr::biologicalPower, (*area)->count);
    sliderText->SetText(
        Format("{0}/{1}", MapMgr::biologicalPower, Format(ComUtil::Text_Cusomize_Color, "F3C027", (*area)->count)));
}
