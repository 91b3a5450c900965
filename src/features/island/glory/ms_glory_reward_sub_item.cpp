#include "features/island/glory/ms_glory_reward_sub_item.h"

#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "ui/rewards/item_cell.h"

static const RegisterClass<MSGloryRewardSubItem> registration;

// STUB: without the animation of its frame.
void MSGloryRewardSubItem::RefreshUI(int id, int count, bool) {
    cell->Show(id);
    itemCount->SetText(Format("x{0}", count));
    itemCount->Object().SetActive(false);
}
