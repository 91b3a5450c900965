#pragma once

#include "engine/scene/component.h"

class Image;
class Label;

/// The player's rank as a badge: a medal for the first three, else the number.
class ShowRandLevelMsg : public Component {
public:
    /// From 1; -1 for none.
    void Init(int rank);

    Ref<Image> defaultImageBg, defaultImage, specialImage;
    Ref<Label> myRandText;

    BOOST_DESCRIBE_CLASS(ShowRandLevelMsg, (Component), (defaultImageBg, defaultImage, specialImage, myRandText), (),
                         ())
};
