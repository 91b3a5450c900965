/*
 * Shows one reward in an item cell. The extra image for VIP points gets its endless pulse once, at
 * creation, and `Init` only switches the image on or off.
 */
#include "features/activities/activity_normol_reward_item.h"

#include "config/dm_data_id.h"
#include "engine/motion/lasting.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "ui/rewards/common_item_frame.h"
#include "ui/rewards/item_cell.h"

template class RegisterClass<ActivityNormolRewardItem>;

void ActivityNormolRewardItem::Created() {
    MakeLasting(TweenScale(*exrtraImage, 1.1f, 1).SetLoops(-1, LoopType::Yoyo));
}

void ActivityNormolRewardItem::Init(int id, int count) {
    showId = id;
    itemCell->Show(id, count);
    itemCell->cellFrame->SetAnimationStatus(true);
    exrtraImage->SetActive(DMDataID{id} == DMDataID::VIPExp);
}
