#pragma once

#include "engine/scene/component.h"

class Image;
class Label;

/// Shows the badge and the level of the tier that a number of trophies reaches. Its layout is "TierBadge".
class TierBadge : public Component {
public:
    void Show(int trophies);

    Ref<Image> segmentImage;
    Ref<Label> segmentLevelText;

    BOOST_DESCRIBE_CLASS(TierBadge, (Component), (segmentImage, segmentLevelText), (), ())
};
