/*
 * Fills a reward icon and its count label, which RefreshUI hides and ShowWithCount shows again
 * afterwards.
 */
#include "features/island/glory/ms_glory_reward_sub_item.h"

#include "core/player/com_util.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "ui/rewards/common_item_frame.h"
#include "ui/rewards/item_cell.h"

template class RegisterClass<MSGloryRewardSubItem>;

void MSGloryRewardSubItem::RefreshUI(int id, int count, bool playAnimation) {
    cell->Show(id);
    if (playAnimation) cell->cellFrame->RefreshUI(id, false, true);
    itemCount->SetText(ComUtil::GetStringAdd(ComUtil::Text_x, count));
    // Hidden on each refresh, so that a reused icon does not keep a count that ShowWithCount made
    // visible.
    itemCount->Object().SetActive(false);
}

void MSGloryRewardSubItem::ShowWithCount(int id, int count) {
    RefreshUI(id, count, false);
    itemCount->Object().SetActive(true);
}
