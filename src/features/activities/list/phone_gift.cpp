/*
 * Runs the gift button shared by the page and the window: a click opens or closes the details, and
 * an animation draws attention to it. InitGift() must run before ShowGift(), which can be
 * repeated.
 */
#include "features/activities/list/phone_gift.h"

#include "config/rows/const_values.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "engine/base/debug.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "ui/animations/anim_mgr.h"

static constexpr Vec2 kGiftPlace{290.8f, -229};

void PhoneGift::InitGift() {
    giftDetail->SetActive(false);
    giftButton->clicked.Add([this] { giftDetail->SetActive(!giftDetail->IsActive()); });
}

void PhoneGift::ShowGift() {
    // Ends an earlier run first, so that two animations never move the button at once and the new
    // one starts from its resting place.
    StopGiftAnimation();
    giftAnimationSequence = AnimMgr::PlayCanReceiveTipAnimation(*giftButton->Object().GetRectangle());
    const auto item = TableDataMgr::GetSingleConstValue(ConstValues::BindRewardProduct);
    const auto diamonds = TableDataMgr::GetSingleConstValue(ConstValues::BindRewardDiamond);
    if (!item || !diamonds) return Debug::LogError("the gift for a phone number is missing in ConstValue");
    giftItem1Image->SetPicture(ComUtil::GetSprite(TextOf(item->value)));
    giftItem1Text->SetText("x1");
    giftItem2Image->SetPicture(ComUtil::GetSprite("icon_diamond"));
    giftItem2Text->SetText(Format("x{0}", diamonds->value));
}

void PhoneGift::StopGiftAnimation() {
    // Killing the animation leaves the button wherever it was, so scale and position are put back
    // by hand.
    giftAnimationSequence.Kill();
    giftButton->Object().SetLocalScale({1, 1, 1});
    giftButton->Object().GetRectangle()->SetAnchoredPosition(kGiftPlace);
}
