#pragma once

#include <memory>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "ui/lists/list_of.h"

class AvatarComponent;
class AvatarData;
class AvatarFrameItem;
class AvatarItem;
class Button;
class Image;
class Label;
class ProgressBar;
class QelWrapContent;
class TabBar;

/// The profile's page for choosing an avatar and a frame. The player can try on locked ones, but not confirm them.
class UserInfor_AvatarInfor : public Component {
public:
    using Entry = std::shared_ptr<AvatarData>;

    Event<void()> Event_OnBackButtonClick;

    void Initialize();
    void ShowUI();
    /// Selects the avatar and frame that the player currently uses, which discards an unconfirmed choice.
    void ResetSelectAvatar();
    void RefreshPreview(const AvatarData& data);
    void ShowPickedPair();
    void RefreshConfirmButton();
    void Response_ClickAvatar(const Entry& data);
    void Response_ClickAvatarFrame(const Entry& data);

    Ref<Button> backButton, confirmButton;
    Ref<Image> confirmImage;
    Ref<TabBar> lookTabs;  ///< switches between avatars and frames
    Ref<QelWrapContent> headWrapContent, frameWrapContent;
    Ref<AvatarComponent> avatarComponent;
    Ref<Label> unlockDescribe;
    Ref<ProgressBar> unlockSlider;

private:
    void ShowList(int tab);
    void OnConfirmButtonClick();
    bool IsPairUnlocked() const;

    ListOf<AvatarItem, Entry> avatars;
    ListOf<AvatarFrameItem, Entry> frames;
    Entry selectedAvatar, selectedFrame;

    BOOST_DESCRIBE_CLASS(UserInfor_AvatarInfor, (Component),
                         (backButton, confirmButton, confirmImage, lookTabs, headWrapContent, frameWrapContent,
                          avatarComponent, unlockDescribe, unlockSlider),
                         (), ())
};
