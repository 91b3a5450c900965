/*
 * Draws one reward line from a shared HandBookRewardData and passes claims back to it. Show reads
 * all it displays from that object, so Claim only has to change the data and run Show again.
 */
#include "features/handbook/rewards/hand_book_reward_item.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "core/app/global_variable.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/handbook/hand_book_reward_model.h"
#include "ui/rewards/reward_row.h"
#include "ui/widgets/progress_bar.h"

template class RegisterClass<HandBookRewardItem>;

void HandBookRewardItem::Created() {
    recieveButton->clicked.Add(this, &HandBookRewardItem::Claim);
}

void HandBookRewardItem::Show(std::shared_ptr<HandBookRewardData> line) {
    data = std::move(line);
    sliderText->SetText(data->Text());
    desText->SetText(data->Des());
    sliderValue->Fill(data->FillAmount());
    icon->SetPicture(UISpriteAtlasMgr::LoadSprite(data->Data().icon, ""));
    handBookReward_RewardItems->Show(data->RewardList());

    const bool canClaim = data->CanRecieve();
    rewardAllRecieve->SetActive(data->CheckAllRecieve());
    recieveButton->Object().SetActive(!data->CheckAllRecieve());
    recieveButton->SetInteractable(canClaim);
    // Both cases are set, because the same row is drawn again after a claim and may change from
    // claimable to grey.
    recieveButtonImage->SetMaterial(canClaim ? nullptr : GlobalVariable::GetGreyMaterial());
    if (canClaim) TDGAModel::UserDefineEvent(SelfEvent::Handbook_Reward_Reach, TextOf(data->Data().id));
}

void HandBookRewardItem::Claim() {
    // The pointer is null until the first Show.
    if (!data) return Debug::LogError("致命的错误-----》》》》》》》 此处不应为空！");
    data->RecieveReward();
    // Passes a copy of the pointer, so the move inside Show puts the same object back.
    Show(data);
}
