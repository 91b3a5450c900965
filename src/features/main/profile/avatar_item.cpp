#include "features/main/profile/avatar_item.h"

#include "account/platform/third_party_avatar_mgr.h"
#include "assets/animations/anim_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/format.h"
#include "engine/draw/material.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/main/profile/avatar_data.h"

template class RegisterClass<AvatarItem>;

void AvatarItem::Created() {
    if (itemButton) itemButton->clicked.Add(this, &AvatarItem::OnItemButtonClick);
}

void AvatarItem::SetData(std::shared_ptr<AvatarData> entry) {
    if (isPlaying && entry == data) return;  // scrolling sets the same data again, which must not stop the animation
    data = std::move(entry);
    RefreshUI();
}

void AvatarItem::RefreshUI() {
    if (!UserInforModel::avatarAnimationDic().contains(data->ID())) {
        SetUIShow(data->IsUnlocked());
        return;
    }
    SetUIShow(false);
    isPlaying = true;
    AnimMgr::PlayAvatarUnlockAnimation(*this, [self = Ref(this)] {
        if (!self) return;
        UserInforModel::RemoveAvatarAniamation(self->data->ID());
        self->SetUIShow(self->data->IsUnlocked());
    });
}

void AvatarItem::SetUIShow(bool isUnlocked) {
    isPlaying = false;
    selectedBg->SetColor({1, 1, 1, 0.5f});
    iconUnlocked->Object().SetActive(false);
    iconLocked->SetColor({1, 1, 1, 1});
    iconLocked->Object().SetLocalScale({1, 1, 1});
    iconLocked->Object().SetActive(!isUnlocked);
    avatarImage->SetMaterial(isUnlocked ? nullptr : grayMaterial);
    thirdPartyIcon->Object().SetActive(false);
    ShowFigure(isUnlocked);
    if (data->IsThirdParty() && UserInforModel::IsPlatformAccount()) ShowAccountPicture();
    iconSelected->SetActive(data->IsSelected());
    selectedBg->Object().SetActive(data->IsSelected() || !isUnlocked);
}

void AvatarItem::ShowFigure(bool isUnlocked) {
    const GameAvatar avatar = GlobalVariable::GetGameAvatarSprite(data->ID());
    avatarSkeleton->Object().SetActive(avatar.skeleton != nullptr);
    if (!avatar.skeleton) {
        avatarImage->SetPicture(avatar.sprite);
        return;
    }
    const std::string_view wanted = isUnlocked ? "idle2" : "idle";
    avatarSkeleton->SetPlan(avatar.skeleton);
    if (avatarSkeleton->PlayingOn(0) != wanted) avatarSkeleton->Play(0, wanted, isUnlocked);
}

void AvatarItem::ShowAccountPicture() {
    avatarSkeleton->Object().SetActive(false);
    thirdPartyIcon->Object().SetActive(true);
    thirdPartyIcon->SetPicture(UISpriteAtlasMgr::LoadSprite(Format(ThirdParty_Icon_Name, data->ID()), "UserInfor"));
    const auto show = [self = Ref(this)](int avatarID, const std::string&, std::shared_ptr<Picture> picture) {
        if (!self || self->data->ID() != avatarID) return;
        self->avatarImage->SetPicture(std::move(picture));
        self->avatarImage->SetMaterial(self->cropMaterial);
    };
    ThirdPartyAvatarMgr::GetThirdPartyAvatar(data->ID(), PlayerModel::Data().AvatarUrl(), show);
}

void AvatarItem::OnItemButtonClick() {
    if (!isPlaying) Event_OnAvatarClick(std::shared_ptr(data));
}
