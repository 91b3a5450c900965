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

/// A dot for each offer; the highlight glides to the one that is shown.
class MSActivitySlider : public Component {
public:
    static constexpr int kMostDots = 14;

    void InitIndex(int newCount, int index);
    void MoveIndex(int step);  ///< round and round

    Event<void(int)> Event_MoveEnd;

    Ref<MSActivitySliderItem> dot;  ///< the pattern
    Ref<Label> sliderText;          ///< for more offers than dots

private:
    void ShowNumber(int index);

    std::vector<MSActivitySliderItem*> dots;
    int currentIndex = 0, count = 0;
    Tween glide;

    BOOST_DESCRIBE_CLASS(MSActivitySlider, (Component), (dot, sliderText), (), ())
};
