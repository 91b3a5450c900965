#include "features/activities/list/phone_chat_activity_ui.h"

#include "assets/animations/anim_mgr.h"
#include "config/const_values.h"
#include "config/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/log/debug.h"
#include "core/player/com_util.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/activity_task_ui.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/all_activity_ui_ctrl.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<PhoneChatActivityUI>;

namespace {
constexpr Vec2 kChatGiftPlace{290.8f, -229};
}  // namespace

void PhoneChatActivityUI::OnCreate() {
    bindPhoneButton->clicked.Add(this, &PhoneChatActivityUI::OnBindPhoneButtonClick);
    giftButton->clicked.Add([this] { giftDetail->SetActive(!giftDetail->IsActive()); });
}

void PhoneChatActivityUI::OnShow() {
    UIBase::OnShow();
    FillGift();
    giftAnimationSequence.Kill();
    Rectangle& gift = *giftButton->Object().GetRectangle();
    gift.Object().SetLocalScale({1, 1, 1});
    gift.SetAnchoredPosition(kChatGiftPlace);
    giftAnimationSequence = AnimMgr::PlayCanReceiveTipAnimation(gift);
    const bool isAtHome = GlobalVariable::GetGameState() == GameState::MainSceneMode;
    bindPhoneButton->Object().SetActive(isAtHome);
    notAtHomeText->SetActive(!isAtHome);
}

void PhoneChatActivityUI::FillGift() {
    const auto item = TableDataMgr::GetSingleConstValue(ConstValues::BindRewardProduct);
    const auto diamonds = TableDataMgr::GetSingleConstValue(ConstValues::BindRewardDiamond);
    if (!item || !diamonds) return Debug::LogError("the gift for a phone number is missing in ConstValue");
    giftItem1Image->SetPicture(ComUtil::GetSprite(TextOf(item->value)));
    giftItem1Text->SetText("x1");
    giftItem2Image->SetPicture(ComUtil::GetSprite("icon_diamond"));
    giftItem2Text->SetText(Format("x{0}", diamonds->value));
}

void PhoneChatActivityUI::OnBindPhoneButtonClick() {
    Hide();
    if (UIMgr::IsOpen("ChatUI")) UIMgr::HideUI("ChatUI");
    auto* hub = UIMgr::ShowUI<AllActivityUICtrl>("AllActivityUI");
    if (!hub) return;
    hub->RefreshUI(AllActivityUICtrl::ContentType::ActivityTask, false);
    hub->ActivityTaskContent()->ShowActivity(ActivityTaskUIModel::BIND_MOBILE_ACTIVITY_ID);
}
