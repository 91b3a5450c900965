#pragma once

#include <memory>

#include "core/text/hex_color.h"
#include "ui/lists/qel_wrap_content_item.h"

class AvatarData;
class Button;
class Image;
class Material;

/// One avatar frame in the list to choose from. A newly unlocked frame plays an animation, as an `AvatarItem` does.
class AvatarFrameItem : public QelWrapContentItem {
public:
    static constexpr Color Icon_Locked_Color = HexColor(0x686868), Icon_Unlocked_Color = HexColor(0x364967);

    Event<void(const std::shared_ptr<AvatarData>&)> Event_OnAvatarFrameClick;

    const std::shared_ptr<AvatarData>& Data() const { return data; }
    void SetData(std::shared_ptr<AvatarData> entry);
    void RefreshUI();
    void SetUIShow(bool isUnlocked);
    void OnAvatarFrameButtonClick();

    void Created() override;

    std::shared_ptr<Material> grayMaterial;
    Ref<Image> avatarFrame, avatarBg, iconImage, iconLocked, iconUnlocked;
    Ref<SceneObject> iconSelected;
    Ref<Button> avatarFrameButton;

private:
    std::shared_ptr<AvatarData> data;
    bool isPlaying = false;

    BOOST_DESCRIBE_CLASS(AvatarFrameItem, (QelWrapContentItem),
                         (grayMaterial, avatarFrame, avatarBg, iconImage, iconLocked, iconUnlocked, iconSelected,
                          avatarFrameButton),
                         (), ())
};
