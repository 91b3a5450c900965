#pragma once

#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Image;
class Label;

/// One dot of an `MSActivitySlider`.
class MSActivitySliderItem : public Component {
public:
    Ref<Image> highlight;

    BOOST_DESCRIBE_CLASS(MSActivitySliderItem, (Component), (highlight), (), ())
};

/// Shows a dot for each offer. The highlight moves to the dot of the current offer.
class MSActivitySlider : public Component {
public:
    static constexpr int kMostDots = 14;

    void InitIndex(int newCount, int index);
    void MoveIndex(int step);  ///< wraps around at both ends
    void FinishMove() { glide.Complete(); }

    Event<void(int)> Event_MoveEnd;

    Ref<MSActivitySliderItem> dot;  ///< template, copied for each offer
    Ref<Label> sliderText;          ///< for example "3/15"; shown below the dots if there are more than `kMostDots`

private:
    void ShowNumber(int index);

    std::vector<MSActivitySliderItem*> dots;
    int currentIndex = 0, count = 0;
    Tween glide;

    BOOST_DESCRIBE_CLASS(MSActivitySlider, (Component), (dot, sliderText), (), ())
};
