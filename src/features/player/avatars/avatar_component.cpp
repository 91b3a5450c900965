/*
 * Draws a player's avatar as a plain picture, a skeleton animation or a downloaded account
 * picture, with its frame and level. The overloads of `ShowAvatar` end in `RefreshAvatar`, which
 * remembers the id and URL it was asked for. A download answers later through
 * `CallBack_GetThirdPartyAvatar`, which compares its request with these two, so one component can
 * be reused for different players.
 */
#include "features/player/avatars/avatar_component.h"

#include "account/platform/third_party_avatar_mgr.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "engine/base/format.h"
#include "engine/draw/material.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<AvatarComponent>;

namespace {
constexpr int kAnybody = 0;  ///< id of the avatar for players who have not chosen one

/// Returns true for the avatars that show the picture of the player's platform account.
bool ThirdPartyAvatar(int avatarID) {
    constexpr int kForAccount = 99;
    // An id without a row counts as an ordinary avatar.
    const auto row = TableDataMgr::GetSingleHeadIconData(avatarID);
    return row && row->unlockType == kForAccount;
}
}  // namespace

void ShowAvatarFrame(Image& image, int frameID) {
    image.SetPicture(GlobalVariable::GetAvatarFrame(frameID));
    // Size and pivot are taken from the picture, so it has to be set first.
    image.SetNativeSize();
    UIUtil::ApplyTexturePivotToImage(image);
}

void AvatarComponent::Created() {
    avatarButton->clicked.Add(this, &AvatarComponent::OnAvatarButtonClick);
}

void AvatarComponent::ShowAvatar(int avatarID, int frameID, std::string_view avatarUrl, int playerLevel) {
    RefreshAvatar(avatarID, frameID, avatarUrl);
    level->SetText(TextOf(playerLevel));
    // Hides the parent, so that the badge disappears together with its number.
    level->Object().Parent()->SetActive(playerLevel != 0);
}

void AvatarComponent::ShowAvatar(int avatarAndFrame, std::string_view avatarUrl, int playerLevel) {
    const auto [avatar, frame] = GlobalVariable::DeserializeAvtarAndAvatarFrame(avatarAndFrame);
    ShowAvatar(avatar, frame, avatarUrl, playerLevel);
}

void AvatarComponent::RefreshAvatar(int avatarID, int frameID, std::string_view avatarUrl) {
    // Both are stored before the request, because the callback checks its answer against them.
    currentAvatar = avatarID;
    currentUrl = avatarUrl;
    // Removes the round crop that an earlier downloaded picture may have left on the icon.
    avatarIcon->SetMaterial(nullptr);
    avatarSkeleton->Object().SetActive(false);
    if (ThirdPartyAvatar(avatarID)) {
        // until the picture is downloaded, show the default avatar instead of the previous player's
        avatarIcon->SetPicture(GlobalVariable::GetGameAvatarSprite(kAnybody).sprite);
        ThirdPartyAvatarMgr::GetThirdPartyAvatar(
            avatarID, currentUrl, [self = Ref(this)](int id, const std::string& url, std::shared_ptr<Picture> picture) {
                if (self) self->CallBack_GetThirdPartyAvatar(id, url, std::move(picture));
            });
    } else if (const GameAvatar avatar = GlobalVariable::GetGameAvatarSprite(avatarID); !avatar.skeleton) {
        avatarIcon->SetPicture(avatar.sprite);
    } else {
        // Showing the same avatar again keeps its animation running instead of starting it over.
        if (avatarSkeleton->Plan() != avatar.skeleton) {
            avatarSkeleton->SetPlan(avatar.skeleton);
            avatarSkeleton->Play(0, "idle2", true);
        }
        avatarSkeleton->Object().SetActive(true);
    }
    ShowAvatarFrame(*avatarFrame, frameID);
}

void AvatarComponent::CallBack_GetThirdPartyAvatar(int oldID, const std::string& oldUrl,
                                                   std::shared_ptr<Picture> newAvatar) {
    // Drops a late answer. If avatar A was requested and B is shown by now, the picture of A must
    // not replace it.
    if (oldID != currentAvatar || oldUrl != currentUrl) return;
    avatarIcon->SetPicture(std::move(newAvatar));
    avatarIcon->SetMaterial(cropMaterial);
}
