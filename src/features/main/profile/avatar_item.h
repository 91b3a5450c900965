/*
 * Declares the list row for an avatar, which can appear as a sprite, a skeleton or an account
 * picture.
 */
#pragma once

#include "features/main/profile/wardrobe_item.h"

class Skeleton;

/// One avatar in the list to choose from.
class AvatarItem : public WardrobeItem {
public:
    // The avatar's id fills the placeholder, so id 9903 loads the sprite "icon_thirdParty_9903"; a
    // new platform avatar needs a sprite named this way.
    static constexpr std::string_view ThirdParty_Icon_Name = "icon_thirdParty_{0}";

    std::shared_ptr<Material> cropMaterial;
    Ref<Image> avatarImage, selectedBg, thirdPartyIcon;
    Ref<Skeleton> avatarSkeleton;

private:
    void ShowLook(bool isUnlocked) override;
    bool IsNew() const override;
    void ForgetNew() override;
    void PlayReveal(std::function<void()> done) override;
    void ShowFigure(bool isUnlocked);
    void ShowAccountPicture();

    BOOST_DESCRIBE_CLASS(AvatarItem, (WardrobeItem),
                         (cropMaterial, avatarImage, selectedBg, thirdPartyIcon, avatarSkeleton), (), ())
};
