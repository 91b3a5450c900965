#pragma once

#include "engine/scene/component.h"

class AlphaGroup;
class Image;

/// A reward for a number of check-ins.
class CheckStageRewardItem : public Component {
public:
    Ref<AlphaGroup> canvas;
    Ref<Image> whiteImage;

    BOOST_DESCRIBE_CLASS(CheckStageRewardItem, (Component), (canvas, whiteImage), (), ())
};
