/*
 * Draws one avatar frame in the profile's list and answers the WardrobeItem overrides from the
 * frame reveal queue in UserInforModel, where a queued id means that the unlock animation is still
 * due.
 */
#include "features/main/profile/avatar_frame_item.h"

#include "engine/draw/material.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/main/profile/avatar_data.h"
#include "features/player/avatars/avatar_component.h"
#include "ui/animations/anim_mgr.h"

template class RegisterClass<AvatarFrameItem>;

bool AvatarFrameItem::IsNew() const {
    return UserInforModel::frameAnimationDic().contains(Data()->ID());
}

void AvatarFrameItem::ForgetNew() {
    UserInforModel::RemoveFrameAnimation(Data()->ID());
}

void AvatarFrameItem::PlayReveal(std::function<void()> done) {
    AnimMgr::PlayAvatarFrameUnlockAnimation(*this, std::move(done));
}

void AvatarFrameItem::ShowLook(bool isUnlocked) {
    ShowAvatarFrame(*avatarFrame, Data()->ID());
    // The null material matters as much as the gray one: it takes the gray off a row that was last
    // drawn for a locked frame.
    for (const Ref<Image>& image : {avatarFrame, avatarBg}) image->SetMaterial(isUnlocked ? nullptr : grayMaterial);
    iconImage->SetColor(isUnlocked ? Icon_Unlocked_Color : Icon_Locked_Color);
}
