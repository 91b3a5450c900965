/*
 * Fills the pictures that explain a seat, using the seat's table row. The parameter is an `int` id
 * rather than an object, so no seat has to be on the board.
 */
#include "features/island/miracles/miracle_ruin_ui_ctrl.h"

#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "features/island/island_tools.h"
#include "guides/tutorial_section.h"

template class RegisterClass<MiracleRuinUICtrl>;

void MiracleRuinUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    const auto seat = TableDataMgr::GetSingleBaseData(std::any_cast<int>(param1));
    // For an unknown id the pictures stay as they were and the guide is not completed.
    if (!seat) return;
    miracleImage->SetPicture(ComUtil::GetSprite(TextOf(seat->targetItem)));
    for (const auto& image : secondMiracleIconImageList) image->SetPicture(ComUtil::GetSprite(TextOf(seat->needItem)));
    for (const auto& image : threeMiracleIconImageList)
        image->SetPicture(ComUtil::GetSprite(TextOf(seat->needItem - 1)));
    island::CompleteGuide(TutorialSection::MSMiracleSeatGuide);
}
