#include "features/main/profile/avatar_frame_item.h"

#include "assets/animations/anim_mgr.h"
#include "core/log/debug.h"
#include "engine/draw/material.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/main/profile/avatar_data.h"
#include "ui/widgets/avatar_component.h"

template class RegisterClass<AvatarFrameItem>;

void AvatarFrameItem::Created() {
    if (avatarFrameButton) avatarFrameButton->clicked.Add(this, &AvatarFrameItem::OnAvatarFrameButtonClick);
}

void AvatarFrameItem::SetData(std::shared_ptr<AvatarData> entry) {
    if (isPlaying && entry == data) return;  // scrolling sets the same data again, which must not stop the animation
    data = std::move(entry);
    RefreshUI();
}

void AvatarFrameItem::RefreshUI() {
    if (!UserInforModel::frameAnimationDic().contains(data->ID())) {
        SetUIShow(data->IsUnlocked());
        return;
    }
    SetUIShow(false);
    isPlaying = true;
    Debug::Log("", "Avatar", Format("播放解锁头像动画:+{0}", data->ID()));
    AnimMgr::PlayAvatarFrameUnlockAnimation(*this, [self = Ref(this)] {
        if (!self) return;
        UserInforModel::RemoveFrameAnimation(self->data->ID());
        self->SetUIShow(self->data->IsUnlocked());
    });
}

void AvatarFrameItem::SetUIShow(bool isUnlocked) {
    isPlaying = false;
    iconUnlocked->Object().SetActive(false);
    iconLocked->SetColor({1, 1, 1, 1});
    iconLocked->Object().SetLocalScale({1, 1, 1});
    iconLocked->Object().SetActive(!isUnlocked);
    ShowAvatarFrame(*avatarFrame, data->ID());
    for (const Ref<Image>& image : {avatarFrame, avatarBg}) image->SetMaterial(isUnlocked ? nullptr : grayMaterial);
    iconImage->SetColor(isUnlocked ? Icon_Unlocked_Color : Icon_Locked_Color);
    iconSelected->SetActive(data->IsSelected());
}

void AvatarFrameItem::OnAvatarFrameButtonClick() {
    if (!isPlaying) Event_OnAvatarFrameClick(std::shared_ptr(data));
}
