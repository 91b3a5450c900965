/*
 * Draws one cell of the pass from a `MajorGloryRewardData`. `SetData` stores the data and sets
 * each widget that depends on it, because the same cell can be given another level later. The
 * click handler is added once and reads the stored data.
 */
#include "features/festival/pass/major_festival_glory_reward_item.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/player/com_util.h"
#include "core/resources/atlas_def.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/plunder/daily_stages/plunder_daily_reward_item.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<MajorFestivalGloryRewardItem>;

/// alpha of a cell without a reward
static constexpr float kEmptyAlpha = 0.3f;

void MajorFestivalGloryRewardItem::Created() {
    itemButton->clicked.Add([this] { UIMgr::ShowUI("MapObjectMsgUI", data.rewardID); });
}

void MajorFestivalGloryRewardItem::SetData(const MajorGloryRewardData& newData) {
    data = newData;
    // A reward id of 0 marks an empty cell: it is drawn faintly and has no button.
    const bool hasReward = data.rewardID != 0, isClaimed = data.state == PlunderRewardState::RECEIVE;
    bgImage->SetPicture(UISpriteAtlasMgr::LoadSprite(
        data.gloryReward ? "MF_glory_recive_item_3" : "MF_glory_recive_item_1", AtlasDef::MajorFestivalsActivity));
    bgImage->SetNativeSize();
    bgImage->SetColor({1, 1, 1, hasReward ? 1 : kEmptyAlpha});
    line->SetActive(data.showLine);
    dayParent->SetActive(data.showDay);
    dayText->SetText(TextOf(data.day));

    itemCount->SetText(Format("x{0}", data.rewardCount));
    itemCount->SetColor(HexColor(data.gloryReward ? 0xad3f34 : 0x6b5e4b));
    itemButton->Object().SetActive(hasReward);
    if (hasReward) {
        // The scale is set for both tracks, so a cell that changes track does not keep the scale
        // of the other one.
        const float scale = data.gloryReward ? 1 : 0.8f;
        itemButton->Object().SetLocalScale({scale, scale, 1});
        for (Image* icon : {itemImage.Get(), itemMask.Get()})
            UIUtil::SetSpritePreserveAspectAndSize(*icon, ComUtil::GetSprite(TextOf(data.rewardID)), {75, 75});
    }

    bgLight->Object().SetActive(hasReward && data.state == PlunderRewardState::WAIT_RECEIVE);
    // The native size comes first, as the cell may still have `Small_Size` from earlier data. A
    // cell of the paid track then keeps the native size, and one of the free track is set to 126 x
    // 122.
    bgLight->SetNativeSize();
    if (!data.gloryReward) bgLight->Object().GetRectangle()->SetSize(Small_Size);
    // A claimed level darkens its empty cells too, in a different colour, but only a cell with a
    // reward gets the icon.
    receivedBG->Object().SetActive(isClaimed);
    receivedBG->SetColor(HexColor(hasReward ? 0x3C2F37 : 0x5A5753));
    receivedIcon->SetActive(isClaimed && hasReward);
}
