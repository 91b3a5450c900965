#pragma once

#include "ui/lists/qel_wrap_content_item.h"

class Image;

/// An avatar that the player can choose.
class AvatarItem : public QelWrapContentItem {
public:
    Ref<Image> selectedBg;
    Ref<Image> iconLocked;
    Ref<Image> iconUnlocked;

    BOOST_DESCRIBE_CLASS(AvatarItem, (QelWrapContentItem), (selectedBg, iconLocked, iconUnlocked), (), ())
};
