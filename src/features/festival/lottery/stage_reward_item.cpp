/*
 * Fills the widgets of one stage reward from its own copy of the data. SetData stores the copy and
 * redraws, while the received mark is set separately through SetReceived.
 */
#include "features/festival/lottery/stage_reward_item.h"

#include "core/app/global_variable.h"
#include "engine/base/format.h"
#include "engine/draw/picture.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "ui/rewards/common_item_frame.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<StageRewardItem>;

void StageRewardItem::Created() {
    // The id is read at the time of the click, so this single subscription stays right after later
    // calls of SetData.
    rewardButton->clicked.Add({this, [this] { UIMgr::ShowUI("MapObjectMsgUI", data.RewardID); }});
}

void StageRewardItem::SetData(const StageGiftRewardItemData& newData) {
    data = newData;
    RefreshUI();
}

void StageRewardItem::RefreshUI() {
    const auto picture = GlobalVariable::GetMonsterAvatar(data.RewardID);
    for (const Ref<Image>& icon : rewardIcon) {
        icon->SetPicture(picture);
        icon->SetVisible(picture != nullptr);
    }
    needCount->SetText(TextOf(data.NeedCount));
    rewardFrame->RefreshUI(data.RewardID, true, false);
}

void StageRewardItem::SetReceived(bool isReceived) {
    received->SetActive(isReceived);
}
