#pragma once

#include "engine/scene/component.h"

class Image;
class Label;

/// A place in a ranking: a medal for the first three, else its number on a plain mark. Layout "RankBadge".
class ShowRandLevelMsg : public Component {
public:
    static constexpr int kNotRanked = -1;

    /// From 1.
    void Init(int rank);

    Ref<Image> defaultImage, specialImage;
    Ref<Label> myRandText;

    BOOST_DESCRIBE_CLASS(ShowRandLevelMsg, (Component), (defaultImage, specialImage, myRandText), (), ())
};
