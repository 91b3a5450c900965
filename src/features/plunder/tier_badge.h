#pragma once

#include "engine/scene/component.h"

class Image;
class Label;

/// The badge of the tier that so many trophies reach, with the numeral of its level. Layout "TierBadge".
class TierBadge : public Component {
public:
    void Show(int trophies);

    Ref<Image> segmentImage;
    Ref<Label> segmentLevelText;

    BOOST_DESCRIBE_CLASS(TierBadge, (Component), (segmentImage, segmentLevelText), (), ())
};
