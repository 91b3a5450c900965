#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;
class Material;
class Picture;
class Skeleton;

/// Shows a player's avatar in its frame, and the player's level if wanted. Layouts contain it as "use": "Avatar", and
/// may resize it with "scale".
class AvatarComponent : public Component {
public:
    Event<void()> Event_OnAvatarButtonClick;

    /// If `playerLevel` is 0, the badge with the level is hidden.
    void ShowAvatar(int avatarID, int frameID, std::string_view avatarUrl, int playerLevel = 0);
    /// `avatarAndFrame` contains the ids of the avatar and its frame, packed into one number as in the server's
    /// messages.
    void ShowAvatar(int avatarAndFrame, std::string_view avatarUrl, int playerLevel = 0);
    void ShowAvatar(unsigned avatarAndFrame, std::string_view avatarUrl, int playerLevel = 0) {
        ShowAvatar(static_cast<int>(avatarAndFrame), avatarUrl, playerLevel);
    }
    void OnAvatarButtonClick() { Event_OnAvatarButtonClick(); }

    void Created() override;

    std::shared_ptr<Material> cropMaterial;  ///< makes a downloaded picture round
    Ref<Button> avatarButton;
    Ref<Image> avatarIcon, avatarFrame;
    Ref<Skeleton> avatarSkeleton;
    Ref<Label> level;

private:
    void RefreshAvatar(int avatarID, int frameID, std::string_view avatarUrl);
    void CallBack_GetThirdPartyAvatar(int oldID, const std::string& oldUrl, std::shared_ptr<Picture> newAvatar);

    int currentAvatar = 0;
    std::string currentUrl;

    BOOST_DESCRIBE_CLASS(AvatarComponent, (Component),
                         (cropMaterial, avatarButton, avatarIcon, avatarFrame, avatarSkeleton, level), (), ())
};

/// Shows the frame on the image, and adopts the size and pivot of the frame's picture.
void ShowAvatarFrame(Image& image, int frameID);
