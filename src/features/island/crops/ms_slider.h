#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Image;

/// One segment of an `MSSlider`.
class MSSliderSubItem : public Component {
public:
    void Init(bool show, bool playAnimation);
    void TurnedOff() override { tween.Kill(); }

    Ref<Image> fImage, hImage;  ///< fill and frame

private:
    Tween tween;

    BOOST_DESCRIBE_CLASS(MSSliderSubItem, (Component), (fImage, hImage), (), ())
};

/// Shows how many stages of a ruin or harvests of a crop are left: one segment for each. The segment that disappears
/// next blinks.
class MSSlider : public Component {
public:
    void Init(int currentValue, int maxValue);

    Ref<MSSliderSubItem> preset;
    std::vector<Ref<MSSliderSubItem>> list;  ///< never shrinks; unused segments are hidden

    BOOST_DESCRIBE_CLASS(MSSlider, (Component), (preset), (), ())
};
