#pragma once

#include "ui/lists/qel_wrap_content_item.h"

class Image;

/// A day of the monthly check-in.
class DailyCheckItem : public QelWrapContentItem {
public:
    Ref<SceneObject> canReceiveImage;
    Ref<SceneObject> receivedBG;
    Ref<Image> receivedIcon;

    BOOST_DESCRIBE_CLASS(DailyCheckItem, (QelWrapContentItem), (canReceiveImage, receivedBG, receivedIcon), (), ())
};
