/*
 * Declares a list row made of a frame, its background and an icon, with the look and the reveal
 * handling that WardrobeItem leaves to its subclasses.
 */
#pragma once

#include "core/text/hex_color.h"
#include "features/main/profile/wardrobe_item.h"

/// One avatar frame in the list to choose from.
class AvatarFrameItem : public WardrobeItem {
public:
    // Tints for iconImage: neutral gray while the frame is locked, dark blue once it is unlocked.
    static constexpr Color Icon_Locked_Color = HexColor(0x686868), Icon_Unlocked_Color = HexColor(0x364967);

    Ref<Image> avatarFrame, avatarBg, iconImage;

private:
    void ShowLook(bool isUnlocked) override;
    bool IsNew() const override;
    void ForgetNew() override;
    void PlayReveal(std::function<void()> done) override;

    BOOST_DESCRIBE_CLASS(AvatarFrameItem, (WardrobeItem), (avatarFrame, avatarBg, iconImage), (), ())
};
