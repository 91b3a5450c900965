/*
 * Registers the placement window, its entrance button and its pooled item, and opens the window
 * when the button is clicked.
 */
#include "features/island/miracles/miracle_placement.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/island/crops/ms_slider.h"
#include "ui/pools/pool_mgr.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MiraclePlacementItem>;
template class RegisterClass<MiraclePlacementUI>;
template class RegisterClass<MiraclePlacementUIEntrance>;

void MiraclePlacementItem::Close() {
    // Returns the item to its own pool, so it does not end up among the plain `CollectRuinItem`
    // objects.
    PoolMgr_MiraclePlacementItem::RecycleOneMiraclePlacementItem(this);
}

void MiraclePlacementUIEntrance::Created() {
    button->clicked.Add([] { UIMgr::ShowUI("MiraclePlacementUI"); });
}
