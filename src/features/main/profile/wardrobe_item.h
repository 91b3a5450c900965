#pragma once

#include <functional>
#include <memory>

#include "ui/lists/qel_wrap_content_item.h"

class AvatarData;
class Button;
class Image;
class Material;

/// The common part of `AvatarItem` and `AvatarFrameItem`: a cell in the list to choose from. A newly unlocked entry is
/// shown locked first, then its padlock disappears.
class WardrobeItem : public QelWrapContentItem {
public:
    Event<void(const std::shared_ptr<AvatarData>&)> picked;

    const std::shared_ptr<AvatarData>& Data() const { return data; }
    void SetData(std::shared_ptr<AvatarData> entry);

    void Created() override;

    std::shared_ptr<Material> grayMaterial;
    Ref<Image> iconLocked, iconUnlocked;
    Ref<SceneObject> iconSelected;
    Ref<Button> itemButton;

protected:
    virtual void ShowLook(bool isUnlocked) = 0;
    /// Returns true until the player has seen that the entry was unlocked.
    virtual bool IsNew() const = 0;
    virtual void ForgetNew() = 0;
    virtual void PlayReveal(std::function<void()> done) = 0;

private:
    void RefreshUI();
    void SetUIShow(bool isUnlocked);

    std::shared_ptr<AvatarData> data;
    bool isPlaying = false;

    BOOST_DESCRIBE_CLASS(WardrobeItem, (QelWrapContentItem),
                         (grayMaterial, iconLocked, iconUnlocked, iconSelected, itemButton), (), ())
};
