/*
 * Draws one avatar in the profile's list as a still sprite, an animated skeleton or the picture of
 * the player's platform account. ShowLook first sets the state that all avatars share, then lets
 * ShowFigure choose between sprite and skeleton, and last lets ShowAccountPicture override that
 * choice. The reveal overrides work on the avatar queue in UserInforModel.
 */
#include "features/main/profile/avatar_item.h"

#include "account/platform/third_party_avatar_mgr.h"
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
#include "ui/animations/anim_mgr.h"

template class RegisterClass<AvatarItem>;

bool AvatarItem::IsNew() const {
    return UserInforModel::avatarAnimationDic().contains(Data()->ID());
}

void AvatarItem::ForgetNew() {
    UserInforModel::RemoveAvatarAniamation(Data()->ID());
}

void AvatarItem::PlayReveal(std::function<void()> done) {
    AnimMgr::PlayAvatarUnlockAnimation(*this, std::move(done));
}

void AvatarItem::ShowLook(bool isUnlocked) {
    selectedBg->SetColor({1, 1, 1, 0.5f});
    // The half-transparent overlay has two uses: it marks the selected avatar and it covers a
    // locked one.
    selectedBg->Object().SetActive(Data()->IsSelected() || !isUnlocked);
    avatarImage->SetMaterial(isUnlocked ? nullptr : grayMaterial);
    // Hidden first because the row may have shown a platform avatar before; ShowAccountPicture
    // turns it on again where needed.
    thirdPartyIcon->Object().SetActive(false);
    ShowFigure(isUnlocked);
    if (Data()->IsThirdParty() && UserInforModel::IsPlatformAccount()) ShowAccountPicture();
}

void AvatarItem::ShowFigure(bool isUnlocked) {
    const GameAvatar avatar = GlobalVariable::GetGameAvatarSprite(Data()->ID());
    avatarSkeleton->Object().SetActive(avatar.skeleton != nullptr);
    if (!avatar.skeleton) {
        avatarImage->SetPicture(avatar.sprite);
        return;
    }
    const std::string_view wanted = isUnlocked ? "idle2" : "idle";
    avatarSkeleton->SetPlan(avatar.skeleton);
    // A redraw with an unchanged lock state leaves the running animation alone, so it does not
    // jump back to its start.
    if (avatarSkeleton->PlayingOn(0) != wanted) avatarSkeleton->Play(0, wanted, isUnlocked);
}

void AvatarItem::ShowAccountPicture() {
    avatarSkeleton->Object().SetActive(false);
    thirdPartyIcon->Object().SetActive(true);
    thirdPartyIcon->SetPicture(UISpriteAtlasMgr::LoadSprite(Format(ThirdParty_Icon_Name, Data()->ID()), "UserInfor"));
    // The picture may arrive after the row is gone or holds another entry. If the row asked for
    // 9903 and now shows avatar 5, the ids differ and the picture is dropped. The crop material is
    // set only here, so the earlier look stays until the picture is there.
    const auto show = [self = Ref(this)](int avatarID, const std::string&, std::shared_ptr<Picture> picture) {
        if (!self || self->Data()->ID() != avatarID) return;
        self->avatarImage->SetPicture(std::move(picture));
        self->avatarImage->SetMaterial(self->cropMaterial);
    };
    ThirdPartyAvatarMgr::GetThirdPartyAvatar(Data()->ID(), PlayerModel::Data().AvatarUrl(), show);
}
