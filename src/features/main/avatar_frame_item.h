#pragma once

#include "ui/lists/qel_wrap_content_item.h"

class Image;

/// A frame around the avatar that the player can choose.
class AvatarFrameItem : public QelWrapContentItem {
public:
    Ref<Image> iconLocked;
    Ref<Image> iconUnlocked;

    BOOST_DESCRIBE_CLASS(AvatarFrameItem, (QelWrapContentItem), (iconLocked, iconUnlocked), (), ())
};
