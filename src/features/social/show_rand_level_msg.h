#pragma once

#include "engine/scene/component.h"

class Image;
class Label;

/// Shows a rank: a medal for the first three, a number for all others. Its layout is "RankBadge".
class ShowRandLevelMsg : public Component {
public:
    static constexpr int kNotRanked = -1;

    /// `rank` counts from 1, or is `kNotRanked`.
    void Init(int rank);

    Ref<Image> defaultImage, specialImage;
    Ref<Label> myRandText;

    BOOST_DESCRIBE_CLASS(ShowRandLevelMsg, (Component), (defaultImage, specialImage, myRandText), (), ())
};
