#pragma once

#include "engine/scene/component.h"

class Image;
class Label;

/// Shows the tier that belongs to a number of trophies: its badge and its level. The layout is "TierBadge".
class TierBadge : public Component {
public:
    void Show(int trophies);

    Ref<Image> segmentImage;
    Ref<Label> segmentLevelText;

    BOOST_DESCRIBE_CLASS(TierBadge, (Component), (segmentImage, segmentLevelText), (), ())
};
