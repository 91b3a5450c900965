#pragma once

#include <memory>

#include "ui/lists/qel_wrap_content_item.h"

class AvatarData;
class Button;
class Image;
class Material;
class Skeleton;

/// One avatar in the list to choose from. A newly unlocked avatar is shown locked first, then its padlock disappears.
class AvatarItem : public QelWrapContentItem {
public:
    static constexpr std::string_view ThirdParty_Icon_Name = "icon_thirdParty_{0}";

    Event<void(const std::shared_ptr<AvatarData>&)> Event_OnAvatarClick;

    const std::shared_ptr<AvatarData>& Data() const { return data; }
    void SetData(std::shared_ptr<AvatarData> entry);
    void RefreshUI();
    void SetUIShow(bool isUnlocked);
    void OnItemButtonClick();

    void Created() override;

    std::shared_ptr<Material> grayMaterial, cropMaterial;
    Ref<Image> avatarImage, selectedBg, iconLocked, iconUnlocked, thirdPartyIcon;
    Ref<Skeleton> avatarSkeleton;
    Ref<SceneObject> iconSelected;
    Ref<Button> itemButton;

private:
    void ShowFigure(bool isUnlocked);
    void ShowAccountPicture();

    std::shared_ptr<AvatarData> data;
    bool isPlaying = false;

    BOOST_DESCRIBE_CLASS(AvatarItem, (QelWrapContentItem),
                         (grayMaterial, cropMaterial, avatarImage, selectedBg, iconLocked, iconUnlocked, thirdPartyIcon,
                          avatarSkeleton, iconSelected, itemButton),
                         (), ())
};
